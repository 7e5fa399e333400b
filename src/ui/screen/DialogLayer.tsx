/*
 * Draws the detail sheet, the side panels and the dialogs from two sources: the screen state says
 * what the player has opened, the game state which dialogs it asks for. The tables in dialogs
 * supply title and content for each. Contents sit in Suspense boundaries of their own, so one that
 * is still loading doesn't hide the others.
 */
import { Suspense } from 'react';
import { useGameValue } from '../../state/use-game-state';
import { BottomSheet } from '../kit/BottomSheet';
import { DIALOGS, SHEETS, type SheetContent, SIDE_PANELS } from './dialogs';
import { type Sheet, SheetProvider, type SheetType, useScreen, useScreenValue } from './screen-state';

/** Everything that is open above the page. */
export function DialogLayer() {
  return (
    <>
      <DetailSheet />
      {SIDE_PANELS.map(({ panel }) => (
        <PanelSheet key={panel} panel={panel} />
      ))}
      <Dialogs />
    </>
  );
}

function Dialogs() {
  const panels = useScreenValue((screen) => screen.panels);
  // The places in the list, so that a new day draws nothing here.
  const asked = useGameValue((game) =>
    DIALOGS.flatMap((dialog, at) => ('isOpen' in dialog && dialog.isOpen(game) ? [at] : [])),
  );
  // An open panel that stops time holds back those dialogs asked for by the game that stop time
  // too; they appear once it closes. Dialogs that don't stop time, and other panels, aren't
  // affected.
  const isBusy = DIALOGS.some((dialog) => 'panel' in dialog && dialog.stopsTime && panels.includes(dialog.panel));
  return DIALOGS.map((dialog, at) => {
    const isOpen =
      'panel' in dialog ? panels.includes(dialog.panel) : asked.includes(at) && !(isBusy && dialog.stopsTime);
    if (!isOpen) return null;
    return (
      <Suspense key={'panel' in dialog ? dialog.panel : dialog.name}>
        <dialog.Dialog />
      </Suspense>
    );
  });
}

/**
 * Without a sheet, or with a type the table lacks, an empty closed BottomSheet is still drawn. The
 * body is keyed by type: going to another type starts it afresh, while new data of the same type
 * keeps its state.
 */
function DetailSheet() {
  const { closeSheet } = useScreen();
  const sheet = useScreenValue((screen) => screen.sheet);
  // The compiler can't pair a type with its own data through a lookup.
  const content = sheet ? (SHEETS[sheet.type] as SheetContent<SheetType> | undefined) : undefined;
  if (!sheet || !content) return <BottomSheet isOpen={false} onClose={closeSheet} />;
  return (
    <BottomSheet isOpen onClose={closeSheet} title={content.title(sheet.data)} showHeader={!content.hidesHeader}>
      <SheetBody key={sheet.type} sheet={sheet} content={content} />
    </BottomSheet>
  );
}

/**
 * The provider stands outside Suspense and passes the sheet with its data to the content, which
 * gets no props.
 */
function SheetBody({ sheet, content }: { sheet: Sheet; content: SheetContent<SheetType> }) {
  return (
    <SheetProvider value={sheet}>
      <Suspense>
        <content.Content />
      </Suspense>
    </SheetProvider>
  );
}

/**
 * Stays mounted for each side panel, open or not, and passes the state on as isOpen. It reads just
 * its own flag, so another panel's opening doesn't change the value it watches.
 */
function PanelSheet({ panel: id }: { panel: (typeof SIDE_PANELS)[number]['panel'] }) {
  const { close } = useScreen();
  const isOpen = useScreenValue((screen) => screen.panels.includes(id));
  const panel = SIDE_PANELS.find((side) => side.panel === id);
  return (
    <BottomSheet isOpen={isOpen} onClose={() => close(id)} title={panel?.title}>
      {panel && (
        <Suspense>
          <panel.Panel />
        </Suspense>
      )}
    </BottomSheet>
  );
}
