/**
 * Questions that code below the screens must put to the player. The page answers them with the game's own dialogs;
 * until those are there, with the browser's. Where there is no page nobody can agree, and the answer is no.
 */
interface PlayerDialogs {
  confirm(question: string): Promise<boolean>;
  /** null: cancelled. */
  prompt(question: string, value?: string): Promise<string | null>;
  alert(message: string): Promise<void>;
}

const hasPage = (): boolean => typeof window !== 'undefined';

const browserDialogs: PlayerDialogs = {
  confirm: async (question) => hasPage() && window.confirm(question),
  prompt: async (question, value) => (hasPage() ? window.prompt(question, value) : null),
  alert: async (message) => {
    if (hasPage()) window.alert(message);
  },
};

let dialogs = browserDialogs;

export function replacePlayerDialogs(next: PlayerDialogs | undefined): void {
  dialogs = next ?? browserDialogs;
}

export const askPlayer = (question: string): Promise<boolean> => dialogs.confirm(question);
export const promptPlayer = (question: string, value?: string): Promise<string | null> =>
  dialogs.prompt(question, value);
export const tellPlayer = (message: string): Promise<void> => dialogs.alert(message);
