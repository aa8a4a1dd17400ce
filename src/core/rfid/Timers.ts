/** Named timers. Starting one replaces the running timer of that name. */
export class Timers<Name extends string> {
  private readonly running = new Map<Name, ReturnType<typeof setTimeout>>();

  after(name: Name, milliseconds: number, run: () => void): void {
    this.cancel(name);
    const timer = setTimeout(() => {
      // Removed before `run`, so that a callback can start a timer of the same name and keep its
      // new entry.
      this.running.delete(name);
      run();
    }, milliseconds);
    this.running.set(name, timer);
  }

  every(name: Name, milliseconds: number, run: () => void, first = milliseconds): void {
    this.after(name, first, () => {
      // Rearmed before `run`, so that a callback that cancels this name ends the repetition;
      // rearming afterwards would undo the cancel.
      this.every(name, milliseconds, run);
      run();
    });
  }

  has(name: Name): boolean {
    return this.running.has(name);
  }

  cancel(name: Name): void {
    clearTimeout(this.running.get(name));
    this.running.delete(name);
  }

  cancelAll(): void {
    for (const name of [...this.running.keys()]) this.cancel(name);
  }
}
