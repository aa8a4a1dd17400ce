import type { NativeSide, NativeView } from '../../NativeSide';
import { isField, textIn } from '../viewKinds';
import { viewsAt } from '../viewsAt';
import { pause } from './pause';
import type { TextFields } from './TextFields';

const TOUCH_MS = 60;

/** Says what lies at a place, for the message of a failed press. */
function describe(view: NativeView | undefined): string {
  if (!view) return 'nothing';
  const { testID, accessibilityLabel } = view.props;
  const text = textIn(view).trim().slice(0, 40) || accessibilityLabel || testID;
  return text ? `"${text}" (${view.type})` : `a view without text (${view.type})`;
}

const isIn = (view: NativeView, outer: NativeView): boolean =>
  view.tag === outer.tag || outer.children.some((child) => isIn(view, child));

const isDisabled = ({ props }: NativeView) =>
  (props.accessibilityState as { disabled?: boolean } | undefined)?.disabled === true;

/** Presses what lies at a place of the screen. */
export class Finger {
  constructor(
    private readonly native: NativeSide,
    private readonly fields: TextFields,
  ) {}

  /** Clicks the button, the field or the switch at a place, as accessibility services do. */
  async press(x: number, y: number, wanted?: NativeView): Promise<void> {
    const views = this.viewsAt(x, y, wanted);
    const field = views.find(isField);
    const toggle = views.find(({ type }) => type === 'AndroidSwitch');
    // A disabled button leaves the touch to what is around it.
    const buttons = views.filter(({ props }) => props.onClick);
    const button = buttons.find((view) => !isDisabled(view));
    if (field) {
      if (field.props.editable === false) throw new Error(`The field at ${x}, ${y} can't be edited.`);
      this.fields.focus(field);
    } else if (toggle) {
      const value = !(toggle.props.on ?? toggle.props.value);
      this.native.tell(toggle, 'topChange', { value, target: toggle.tag });
    } else if (button) {
      this.native.tell(button, 'topClick', {});
    } else if (buttons.length) {
      throw new Error(`${describe(buttons[0])} at ${x}, ${y} is disabled.`);
    } else {
      await this.touch(x, y, wanted);
    }
  }

  /** Sends the events of a finger, which the lists and the views around a button see as well. */
  async touch(x: number, y: number, wanted?: NativeView): Promise<void> {
    const [view] = this.viewsAt(x, y, wanted);
    if (!view) return;
    const event = () => ({
      identifier: 0,
      target: view.tag,
      pageX: x,
      pageY: y,
      locationX: 1,
      locationY: 1,
      screenX: x,
      screenY: y,
      timestamp: performance.now(),
      force: 1,
      targetSurface: 1,
    });
    const down = event();
    this.native.tell(view, 'topTouchStart', { ...down, touches: [down], changedTouches: [down] });
    await pause(TOUCH_MS);
    const up = event();
    this.native.tell(view, 'topTouchEnd', { ...up, touches: [], changedTouches: [up] });
    if (isField(view) && view.props.editable !== false) this.fields.focus(view);
  }

  /** Whether nothing else lies above a view at a place. */
  reaches({ x, y, view }: { x: number; y: number; view: NativeView }): boolean {
    const views = viewsAt(this.native.views, this.native.places(), x, y);
    const [top] = views;
    if (!top) return false;
    // Forms lay a text over a field without the focus, and let touches through.
    const isTextOfField = isField(top) && [top.props.placeholder, top.props.text].includes(textIn(view));
    return isTextOfField || views.some(({ tag }) => tag === view.tag) || isIn(view, top);
  }

  /** The views at a place. Throws if something else lies above the wanted one. */
  private viewsAt(x: number, y: number, wanted?: NativeView): NativeView[] {
    const views = viewsAt(this.native.views, this.native.places(), x, y);
    if (!wanted || this.reaches({ x, y, view: wanted })) return views;
    throw new Error(
      `${describe(wanted)} can't be pressed at ${x}, ${y}: ${describe(views[0])} lies above it.`,
    );
  }
}
