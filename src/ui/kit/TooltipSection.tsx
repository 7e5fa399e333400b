import type { ReactNode } from 'react';

/** A part of a large tooltip under a small heading. */
export function TooltipSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="flex flex-col gap-0.5">
      <h4 className="text-2xs font-semibold text-gold">{title}</h4>
      {children}
    </section>
  );
}
