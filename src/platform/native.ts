/** Whether the page runs inside the phone application. This build is the browser's: there is none. */
export function isNative(): boolean {
  return false;
}

export interface SharedFile {
  name: string;
  text: string;
  title: string;
}

/** Hands a file to the phone's share sheet; false where there is none, and the caller goes another way. */
export async function shareFile(_file: SharedFile): Promise<boolean> {
  return false;
}
