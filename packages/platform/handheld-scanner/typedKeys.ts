/** A control without a text field into which numbers are typed, such as the number keys. */
export interface KeyTarget {
  /**
   * Called for each key with all keys of its run, in place of those that the last call had, and their usual pause. `isFirst`
   * begins a run, which may turn out to be a code. Returns false if the control has not seen the beginning of the run.
   */
  type(run: readonly string[], isFirst: boolean, pause: number): boolean;
  /** Called for Enter with the run's text and its usual pause between keys. Returns false if the text is a code. */
  enter(text: string, pause: number): boolean;
}

const targets: KeyTarget[] = [];

/** The keys of a terminal that reach the scanner's invisible field, because no other field has the focus. */
export const typedKeys = {
  /** The control that opened last takes the keys. */
  target: (): KeyTarget | undefined => targets.at(-1),

  take(target: KeyTarget): () => void {
    targets.push(target);
    return () => void targets.splice(targets.indexOf(target), 1);
  },
};
