import { createContext } from 'react';

/** Asks whether a page may be closed, which it is only on `done(true)`. */
type Ask = (done: (leave: boolean) => void) => void;

/** The pages of a side panel or a detail pane that ask before they are closed, in the order in which they were opened. */
export class PanelPages {
  private readonly pages: Ask[] = [];

  add(ask: Ask): () => void {
    this.pages.push(ask);
    return () => void this.pages.splice(this.pages.indexOf(ask), 1);
  }

  get isEmpty(): boolean {
    return this.pages.length === 0;
  }

  /** Asks each page, the topmost first, and calls `close` if none refuses. */
  leave(close: () => void, pages: readonly Ask[] = this.pages): void {
    const top = pages.at(-1);
    if (top) top((leaves) => leaves && this.leave(close, pages.slice(0, -1)));
    else close();
  }
}

/** Undefined outside side panels and detail panes. */
export const PanelPagesContext = createContext<PanelPages | undefined>(undefined);
