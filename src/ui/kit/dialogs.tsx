import { type FocusEvent, type FormEvent, useEffect } from 'react';
import { create } from 'zustand';
import { replacePlayerDialogs } from '../../platform/dialogs';
import { Button } from './Button';
import { Overlay } from './overlay';
import { classNames, INPUT_STYLES, MODAL_STYLES } from './styles';
import { TextInput } from './TextInput';

interface Question {
  title?: string;
  /** Plain text; line breaks are kept. */
  text: string;
  confirmLabel?: string;
  cancelLabel?: string;
  /** Something is lost when the player agrees. */
  danger?: boolean;
}

interface OpenQuestion extends Question {
  id: number;
  /** A field with this text in it, as high as its lines need. */
  value?: string;
  /** There is nothing to decide. */
  isNotice?: boolean;
  /** The field's text, "" without a field; null: cancelled. */
  answer(result: string | null): void;
}

/** They are asked one after the other. Time rests meanwhile. */
export const useQuestions = create<OpenQuestion[]>(() => []);
let lastId = 0;

function ask(question: Omit<OpenQuestion, 'id' | 'answer'>): Promise<string | null> {
  return new Promise((resolve) => {
    lastId += 1;
    const id = lastId;
    const answer = (result: string | null) => {
      useQuestions.setState((open) => open.filter((other) => other.id !== id), true);
      resolve(result);
    };
    useQuestions.setState((open) => [...open, { ...question, id, answer }], true);
  });
}

/** Asks the player in the game's own dialog: true when they agree. */
export const confirmDialog = async (question: Question): Promise<boolean> => (await ask(question)) !== null;

/** Asks for a text; null when cancelled. */
export const promptDialog = (question: Question & { value?: string }): Promise<string | null> =>
  ask({ value: '', ...question });

export const alertDialog = async (notice: Question): Promise<void> => {
  await ask({ ...notice, isNotice: true });
};

/** Shows the questions above everything else. The page has one, which also answers the questions of the rules below. */
export function DialogHost() {
  const question = useQuestions((open) => open[0]);
  useEffect(() => {
    replacePlayerDialogs({
      confirm: (text) => confirmDialog({ text }),
      prompt: (text, value = '') => promptDialog({ text, value }),
      alert: (text) => alertDialog({ text }),
    });
    return () => replacePlayerDialogs(undefined);
  }, []);
  return question ? <QuestionDialog key={question.id} question={question} /> : null;
}

function QuestionDialog({ question }: { question: OpenQuestion }) {
  const { title, text, value, isNotice, danger, confirmLabel = '确定', cancelLabel = '取消', answer } = question;
  const cancel = () => answer(null);

  const submit = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    answer(String(new FormData(event.currentTarget).get('answer') ?? ''));
  };

  return (
    <Overlay
      role="alertdialog"
      aria-label={title ?? text}
      // The space bar presses the button that has the focus, and doesn't start the game.
      onKeyDown={(event) => event.code === 'Space' && event.stopPropagation()}
      className={classNames(MODAL_STYLES.overlay, 'layer-question')}
      backdropClassName={MODAL_STYLES.backdrop}
      panelClassName={classNames(MODAL_STYLES.base, MODAL_STYLES.sizes.sm)}
      onBackdrop={undefined}
      onEscape={cancel}
      focusesFirst
    >
      <form onSubmit={submit} className="flex min-h-0 flex-col gap-4 p-5">
        {title && <h2 className={MODAL_STYLES.title}>{title}</h2>}
        <p className="min-h-0 overflow-y-auto text-sm leading-relaxed whitespace-pre-line">{text}</p>
        {value !== undefined && <AnswerField aria-label={title ?? text} defaultValue={value} />}
        <div className="flex flex-row-reverse flex-wrap gap-2">
          <Button type="submit" variant={danger ? 'danger' : 'primary'}>
            {confirmLabel}
          </Button>
          {!isNotice && (
            <Button variant="secondary" onClick={cancel}>
              {cancelLabel}
            </Button>
          )}
        </div>
      </form>
    </Overlay>
  );
}

/** Most texts are there to be copied. */
const selectAll = ({ target }: FocusEvent<HTMLInputElement | HTMLTextAreaElement>): void => target.select();

function AnswerField(field: { 'aria-label': string; defaultValue: string }) {
  if (!field.defaultValue.includes('\n')) return <TextInput name="answer" onFocus={selectAll} {...field} />;
  return (
    <textarea
      name="answer"
      rows={12}
      onFocus={selectAll}
      className={classNames(INPUT_STYLES.base, INPUT_STYLES.sizes.sm)}
      {...field}
    />
  );
}
