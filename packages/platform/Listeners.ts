/**
 * Passes values to callbacks in the order they were added; the list is replaced, never mutated, so
 * a change takes effect from the next emit.
 */
export type Unsubscribe = () => void;

/** The listeners of one device event. */
export class Listeners<Value = void> {
  private entries: readonly { listener: (value: Value) => void }[] = [];

  readonly add = (listener: (value: Value) => void): Unsubscribe => {
    // The wrapper gives each subscription its own identity, even for the same function.
    const entry = { listener };
    this.entries = [...this.entries, entry];
    return () => {
      this.entries = this.entries.filter((each) => each !== entry);
    };
  };

  emit(value: Value): void {
    for (const { listener } of this.entries) listener(value);
  }

  clear(): void {
    this.entries = [];
  }
}
