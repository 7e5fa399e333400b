import { vi } from 'vitest';

/** Waits until the check holds. A busy machine may need many seconds for what an idle one does at once. */
export const eventually = (check: () => void): Promise<void> => vi.waitFor(check, 30_000);
