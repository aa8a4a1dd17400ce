import type { NativeSide, NativeView } from '../../NativeSide';
import type { FocusedField } from './FocusedField';
import { pause } from './pause';

interface FieldState {
  text: string;
  /** The events sent so far, by which the client's changes of the text are matched with the typing. */
  eventCount: number;
  /** The next key replaces the text. */
  isSelected: boolean;
}

export const ENTER = '\n';

/** The tests don't wait for as long as a person who types. */
const LONGEST_PAUSE = 15;
/** Separates what is typed from what was typed before it. */
const BREAK = 500;

/** The native text fields: what is in them and which one has the focus. */
export class TextFields {
  private readonly states = new Map<number, FieldState>();
  private focusedTag?: number;
  /** When the last key was pressed, by the time that its event reports. */
  private time = 0;

  constructor(
    private readonly native: NativeSide,
    private readonly focusedField: FocusedField,
  ) {}

  /** The field with the focus, as it is rendered now. */
  get focused(): NativeView | undefined {
    return this.current(this.focusedTag);
  }

  /** The text in a field, which the client may not have rendered yet. */
  textOf(field: NativeView): string {
    return this.states.get(field.tag)?.text ?? String(field.props.text ?? '');
  }

  focus(view: NativeView | undefined): void {
    const next = this.current(view?.tag);
    const former = this.focused;
    this.focusedTag = next?.tag;
    if (next && next.tag !== former?.tag) {
      const state = this.stateOf(next);
      if (next.props.selectTextOnFocus) state.isSelected = state.text !== '';
      this.native.tell(next, 'topFocus', { target: next.tag });
    }
    if (former && next?.tag !== former.tag) {
      this.native.tell(former, 'topEndEditing', { text: this.textOf(former), target: former.tag });
      this.native.tell(former, 'topBlur', { target: former.tag });
    }
    this.focusedField.follow(next, next ? this.textOf(next).length : 0);
  }

  /** Takes the focus from a field that is no longer rendered. */
  laidOut(): void {
    if (this.focusedTag !== undefined && !this.focused) this.focus(undefined);
    else this.focusedField.laidOut();
  }

  command(field: NativeView, name: string, args: readonly unknown[]): void {
    if (name === 'focus') setTimeout(() => this.focus(field));
    if (name === 'blur') {
      setTimeout(() => {
        if (this.focusedTag === field.tag) this.focus(undefined);
      });
    }
    if (name === 'setTextAndSelection') this.setText(field, args);
  }

  private setText(field: NativeView, [eventCount, text, start, end]: readonly unknown[]): void {
    const state = this.stateOf(field);
    // The user has typed more since.
    if (Number(eventCount) < state.eventCount) return;
    if (typeof text === 'string') state.text = text;
    state.isSelected = state.text !== '' && start === 0 && end === state.text.length;
  }

  /** Lets the next key replace the text of the field with the focus. */
  selectAll(): void {
    const field = this.focused;
    if (!field) throw new Error('No field has the focus.');
    this.stateOf(field).isSelected = true;
  }

  /** Empties the field with the focus. */
  clear(): void {
    if (this.focused) this.change(this.focused, '');
  }

  /**
   * Presses keys whose events are `gap` milliseconds apart, also on a busy machine. Each goes to the field that has the focus
   * then; without one it is lost.
   */
  async type(keys: string, gap: number): Promise<void> {
    this.time = Math.max(this.time + BREAK, performance.now());
    for (const key of keys) {
      this.time += gap;
      if (this.focused) this.press(this.focused, key);
      await pause(Math.min(gap, LONGEST_PAUSE));
    }
  }

  private press(field: NativeView, key: string): void {
    const state = this.stateOf(field);
    if (key !== ENTER || field.props.submitBehavior === 'newline') {
      this.change(field, state.isSelected ? key : state.text + key);
      return;
    }
    const event = { text: state.text, target: field.tag, timeStamp: this.time };
    this.native.tell(field, 'topSubmitEditing', event);
    if ((field.props.submitBehavior ?? 'blurAndSubmit') === 'blurAndSubmit') this.focus(undefined);
  }

  private change(field: NativeView, text: string): void {
    const state = this.stateOf(field);
    state.text = text;
    state.isSelected = false;
    state.eventCount += 1;
    const event = { text, eventCount: state.eventCount, target: field.tag, timeStamp: this.time };
    this.native.tell(field, 'topChange', event);
  }

  private current(tag: number | undefined): NativeView | undefined {
    return tag === undefined ? undefined : this.native.find((view) => view.tag === tag)?.[0];
  }

  private stateOf(field: NativeView): FieldState {
    const known = this.states.get(field.tag);
    if (known) return known;
    const state = { text: this.textOf(field), eventCount: 0, isSelected: false };
    this.states.set(field.tag, state);
    return state;
  }
}
