import { i18n } from '@client/base/i18n/i18n';
import type { InputHandle } from './KeyboardAvoidContext';

interface Row {
  key: string;
}

/** The number inputs of one column, by the key of their row. Confirming one leads to the next. */
export class FocusChain {
  private readonly inputs = new Map<string, InputHandle>();

  /** The props of a row's input. `rows` returns all rows in their order on the page. */
  inputProps(key: string, rows: () => readonly Row[], isLast = rows().at(-1)?.key === key) {
    return {
      ref: this.refOf(key),
      confirmText: i18n.t(isLast ? 'keyboardDone' : 'nextRow'),
      keyboardProps: { confirmStyle: undefined, confirmTextStyle: undefined },
      onSubmitEditing: () => this.focusAfter(key, rows()),
    };
  }

  focus(key: string) {
    this.inputs.get(key)?.focus();
  }

  private refOf(key: string) {
    return (input: InputHandle | null) => {
      if (!input) return undefined;
      this.inputs.set(key, input);
      return () => {
        // A recycling list may have given the row to another cell already.
        if (this.inputs.get(key) === input) this.inputs.delete(key);
      };
    };
  }

  /** Focuses the first input below the row. After the last row nothing has the focus. */
  private focusAfter(key: string, rows: readonly Row[]) {
    const below = rows.slice(rows.findIndex((row) => row.key === key) + 1);
    const next = below.find((row) => this.inputs.has(row.key));
    if (next) this.focus(next.key);
  }
}
