/*
 * Swaps in the foldable's main view and page frame, and hands back the phone's own elsewhere.
 */
import { DuoInsetGutter } from '@client/base/window/duoGutter';
import { isDuoHardware } from '@client/base/window/duoHardware';
import type { ComponentType, ReactElement } from 'react';
import type { Page } from '@/app/routes/route';

export const DUO_ROOT_PAGE_BG = '#000';

export function renderMainPushStack(
  renderPhoneStack: () => ReactElement,
  DuoMainView: ComponentType,
): ReactElement {
  return isDuoHardware() ? <DuoMainView /> : renderPhoneStack();
}

/**
 * Keyed by the page, so that repeated calls return the same wrapper. A new wrapper would be
 * another component type, and React would remount the page with its state lost.
 */
const framedPages = new WeakMap<Page, Page>();

/** On a foldable, frames a full-screen page with black gutters. */
export function withDuoRootPage(Screen: Page): Page {
  if (!isDuoHardware()) return Screen;
  const known = framedPages.get(Screen);
  if (known) return known;

  function Framed(props: object) {
    return (
      <DuoInsetGutter stripColor={DUO_ROOT_PAGE_BG}>
        <Screen {...props} />
      </DuoInsetGutter>
    );
  }
  Framed.displayName = `DuoRootPage(${Screen.displayName || Screen.name || 'Page'})`;
  framedPages.set(Screen, Framed);
  return Framed;
}
