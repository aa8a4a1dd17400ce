import { createContext } from 'react';

/** The texts that are being typed. Their inputs report them only when editing ends, so a save ends all edits first. */
export class OpenEdits {
  private readonly ends = new Set<() => void>();

  /** Returns the function that removes the edit again. */
  add(end: () => void): () => void {
    this.ends.add(end);
    return () => void this.ends.delete(end);
  }

  end(): void {
    for (const end of [...this.ends]) end();
  }
}

export const OpenEditsContext = createContext(new OpenEdits());
