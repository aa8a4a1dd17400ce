/*
 * Follows the field that `TextFields` gives the focus: scrolls the list around it, opens or closes
 * the keyboard, and sends the field's place and caret to the keyboard library's worklets. `follow`
 * starts this whenever the focus is set, and `laidOut` scrolls again after a layout has changed
 * the list's height. Both share the remembered view, whose tag leads to its current rendering and
 * place.
 */
import type { NativeSide, NativeView, Place } from '../../NativeSide';
import type { ScrollPositions } from '../ScrollPositions';
import { isVerticalList } from '../viewKinds';
import type { Keyboard } from './Keyboard';

const NO_FIELD = {
  target: -1,
  parentScrollViewTarget: -1,
  layout: { x: 0, y: 0, width: 0, height: 0, absoluteX: 0, absoluteY: 0 },
};

/** Keeps the field with the focus in view, and tells the keyboard library where it lies. */
export class FocusedField {
  private view?: NativeView;
  /** The list around the field, with the height that it had when the field was last scrolled into view. */
  private list?: { view: NativeView; height: number };
  private reported = '';

  constructor(
    private readonly native: NativeSide,
    private readonly scrolling: ScrollPositions,
    private readonly keyboard: Keyboard,
  ) {}

  follow(field: NativeView | undefined, textLength = 0): void {
    this.view = field;
    if (!field) {
      this.list = undefined;
      this.reportPlace();
      this.keyboard.close();
      return;
    }
    // Scrolling comes first, so that the place reported next is the one after the scroll.
    this.scrollIntoView();
    this.reportPlace();
    this.keyboard.open(field, () => {
      // The keyboard calls back later, when the focus may have moved on. The old field's caret
      // must not be reported then.
      if (this.view !== field) return;
      this.reportSelection(textLength);
      this.reportPlace();
    });
  }

  /** A list that becomes lower keeps the field in view, as Android's `ScrollView` does. */
  laidOut(): void {
    if (!this.view || !this.list) return;
    const places = this.native.places();
    const list = places.get(this.list.view.tag);
    const field = places.get(this.view.tag);
    if (!list || !field || Math.abs(list.height - this.list.height) < 0.5) return;
    // Tests the new place against the old height: a field that was scrolled out of sight before
    // stays there, and only the height is updated.
    const wasInView =
      field.pageY <= list.pageY + this.list.height && field.pageY + field.height >= list.pageY;
    this.list.height = list.height;
    if (wasInView) this.scrollIntoView();
  }

  reportPlace(): void {
    const [field, ...around] = this.find();
    const place = field && this.native.places().get(field.tag);
    const list = around.find((view) => isVerticalList(view) && view.props.scrollEnabled !== false);
    // A field that is no longer rendered or has no place is reported like a missing focus.
    const event = place ? this.placeEvent(field, place, list) : NO_FIELD;
    const json = JSON.stringify(event);
    // Repeated calls send an event only if something in it has changed.
    if (json === this.reported) return;
    this.reported = json;
    this.keyboard.tellWorklets('onFocusedInputLayoutChanged', event);
  }

  private placeEvent(field: NativeView, { x, y, width, height, pageX, pageY }: Place, list?: NativeView) {
    return {
      target: field.tag,
      parentScrollViewTarget: list?.tag ?? -1,
      layout: { x, y, width, height, absoluteX: pageX, absoluteY: pageY },
    };
  }

  private reportSelection(textLength: number): void {
    const [field] = this.find();
    if (!field) return;
    // Start and end are the same, so this is a caret behind the last character, not a selected
    // range.
    const end = { x: 0, y: this.native.places().get(field.tag)?.height ?? 0, position: textLength };
    const event = { target: field.tag, selection: { start: end, end } };
    this.keyboard.tellWorklets('onFocusedInputSelectionChanged', event);
  }

  /** The field as it is rendered now, and the views around it. */
  private find(): NativeView[] {
    const tag = this.view?.tag;
    return (tag !== undefined && this.native.find((view) => view.tag === tag)) || [];
  }

  private scrollIntoView(): void {
    const [field, ...around] = this.find();
    const view = around.find(isVerticalList);
    const places = this.native.places();
    const place = field && places.get(field.tag);
    const frame = view && places.get(view.tag);
    this.list = frame && { view, height: frame.height };
    if (!place || !frame) return;
    const below = place.pageY + place.height - (frame.pageY + frame.height);
    const above = frame.pageY - place.pageY;
    const { x, y } = this.scrolling.of(view);
    // Moves no further than the field's top edge allows. In a list from 100 to 400, a field from
    // 500 to 540 gives `below` 140 and `above` -400, so it moves by 140. With a height of 400 it
    // would move by 400, not 500, to keep its top visible. A field that juts out at both edges
    // stays put.
    if (below > 0 && above < 0) {
      this.scrolling.move(view, { x, y: y + Math.min(below, -above) }, false);
    } else if (above > 0 && below < 0) {
      this.scrolling.move(view, { x, y: y - Math.min(above, -below) }, false);
    }
  }
}
