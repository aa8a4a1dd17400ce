import type { InputHandle } from '@client/vek-component/number-keys/KeyboardAvoidContext';

/** The inputs of one column, by the key of their row. */
export class FocusChain {
  private readonly inputs = new Map<string, InputHandle>();

  /** The `ref` of a row's input. */
  refOf(key: string) {
    return (input: InputHandle) => {
      this.inputs.set(key, input);
      return () => {
        // A recycling list may have given the row to another cell already.
        if (this.inputs.get(key) === input) this.inputs.delete(key);
      };
    };
  }

  /** Focuses the first input below the row. After the last row nothing has the focus. */
  focusAfter(key: string, rows: readonly { key: string }[]) {
    const below = rows.slice(rows.findIndex((row) => row.key === key) + 1);
    const next = below.find((row) => this.inputs.has(row.key));
    if (next) this.inputs.get(next.key)?.focus();
  }
}
