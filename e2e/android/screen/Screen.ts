import type { Browser } from 'playwright-core';
import type { NativeSide, NativeView, Place, ScreenOptions, ScreenSide, ScreenSize } from '../NativeSide';
import type { Box } from './Box';
import { coveredByNavigationBar } from './coveredByNavigationBar';
import { Finger } from './input/Finger';
import { FocusedField } from './input/FocusedField';
import { Keyboard } from './input/Keyboard';
import { pause } from './input/pause';
import { ENTER, TextFields } from './input/TextFields';
import { ViewLayout } from './layout/ViewLayout';
import { type PaintedView, paintedViews } from './paintedViews';
import { Drawing } from './picture/Drawing';
import { ScrollPositions } from './ScrollPositions';
import { type SeenItem, seenItems } from './seenItems';
import { isPad } from './systemBars';
import { isField, isHorizontalList, isList, isVerticalList } from './viewKinds';
import { viewsAt } from './viewsAt';

/** Where to press: a place or, with its view, something that can be seen. */
type Target = Pick<SeenItem, 'x' | 'y'> & Partial<SeenItem>;

const EVERYWHERE: Box = {
  left: Number.NEGATIVE_INFINITY,
  top: Number.NEGATIVE_INFINITY,
  right: Number.POSITIVE_INFINITY,
  bottom: Number.POSITIVE_INFINITY,
};
const PATIENCE = 8000;
const POLL_MS = 100;
/** Enough for the goods of the sample business. */
const MOST_LOADS = 30;
/** How long a scanner waits between two keys. */
const SCANNER_GAP = 4;
const TYPING_GAP = 150;

/** The items with a text, or if there are none, those whose text contains it. */
function matching(items: readonly SeenItem[], target: string | RegExp): SeenItem[] {
  if (typeof target !== 'string') return items.filter(({ text }) => target.test(text));
  const exact = items.filter(({ text }) => text === target);
  return exact.length ? exact : items.filter(({ text }) => text.includes(target));
}

/** The screen of an imitated device: lays out what the client renders, and turns touches and keys into its events. */
export class Screen implements ScreenSide {
  readonly keyboard: Keyboard;
  private readonly scrolling: ScrollPositions;
  private readonly fields: TextFields;
  private readonly focusedField: FocusedField;
  private readonly finger: Finger;
  private viewLayout!: ViewLayout;

  private constructor(
    private readonly native: NativeSide,
    private readonly size: ScreenSize,
    private readonly options: ScreenOptions,
  ) {
    this.keyboard = new Keyboard(native, size);
    this.scrolling = new ScrollPositions(native);
    this.focusedField = new FocusedField(native, this.scrolling, this.keyboard);
    this.fields = new TextFields(native, this.focusedField);
    this.finger = new Finger(native, this.fields);
  }

  static async create(native: NativeSide, size: ScreenSize, options: ScreenOptions): Promise<Screen> {
    const screen = new Screen(native, size, options);
    screen.viewLayout = await ViewLayout.load(size, options.textScale ?? 1, screen.scrolling);
    return screen;
  }

  layout(views: readonly NativeView[]): ReadonlyMap<number, Place> {
    return this.viewLayout.placesOf(views);
  }

  laidOut(): void {
    this.fields.laidOut();
  }

  focus(field: NativeView | undefined): void {
    this.fields.focus(field);
  }

  command(view: NativeView, name: string, args: readonly unknown[]): void {
    if (isField(view)) this.fields.command(view, name, args);
    else if (isList(view)) this.scrollByCommand(view, name, args);
    else if (name === 'synchronizeFocusedInputLayout') {
      this.focusedField.reportPlace();
      this.native.emit('KeyboardController::layoutDidSynchronize', {});
    }
  }

  private scrollByCommand(list: NativeView, name: string, [x, y]: readonly unknown[]): void {
    if (name === 'scrollTo') this.scrolling.move(list, { x: Number(x ?? 0), y: Number(y ?? 0) }, false);
    if (name === 'scrollToEnd') this.scrolling.move(list, this.scrolling.endOf(list), false);
  }

  /** Ends the keyboard's movements. Nothing is sent to the client any more. */
  stop(): void {
    this.keyboard.stop();
  }

  /** What can be seen above the keyboard, from top to bottom and from left to right. */
  seen(): SeenItem[] {
    const painted = this.painted({ ...this.size, height: this.size.height - this.keyboard.height });
    return seenItems(painted, this.textOf).sort((one, other) => one.y - other.y || one.x - other.x);
  }

  /**
   * What the system's navigation bar covers even if all lists are scrolled to their ends, with its place then.
   * Backgrounds may reach below the bar.
   */
  coveredByNavigationBar(): SeenItem[] {
    return coveredByNavigationBar(this.painted(), this.size, this.scrolling, this.textOf);
  }

  /** Whether a dialog or panel of the client keeps touches from the page. */
  hasDialog(): boolean {
    return [...this.painted()].some(({ view }) => view.props.testID === 'layer_mask');
  }

  private painted(size = this.size): Generator<PaintedView> {
    return paintedViews(this.native.views, this.native.places(), size);
  }

  /** Saves a picture of the screen. `imageAddress` turns an image's address into one that `browser` can load. */
  async shoot(browser: Browser, file: string, imageAddress: (uri: string) => string): Promise<void> {
    const drawing = new Drawing(this.native, {
      size: this.size,
      textScale: this.options.textScale ?? 1,
      keyboardHeight: this.keyboard.height,
      scrolling: this.scrolling,
      textOf: this.textOf,
      imageAddress,
    });
    const page = await browser.newPage({ viewport: this.size, deviceScaleFactor: isPad(this.size) ? 1 : 2 });
    try {
      await page.setContent(drawing.page(), { waitUntil: 'load' });
      await page.screenshot({ path: file });
    } finally {
      await page.close();
    }
  }

  /** Presses a text that can be seen (the first from the top, or the one with the index `nth`), or a place. */
  tap(text: string | RegExp, nth?: number): Promise<void>;
  tap(x: number, y: number): Promise<void>;
  async tap(target: string | RegExp | number, nthOrY = 0): Promise<void> {
    const { x, y, view } = await this.find(target, nthOrY);
    await this.finger.press(x, y, view);
    await this.settle();
  }

  /** Like `tap`, with the events of a real finger, which lists and the views around a button see first. */
  touch(text: string | RegExp, nth?: number): Promise<void>;
  touch(x: number, y: number): Promise<void>;
  async touch(target: string | RegExp | number, nthOrY = 0): Promise<void> {
    const { x, y, view } = await this.find(target, nthOrY);
    await this.finger.touch(x, y, view);
    await this.settle();
  }

  /** Types a code and Enter as a handheld terminal does, into whatever has the focus. */
  async scan(code: string): Promise<void> {
    await this.fields.type(`${code}${ENTER}`, SCANNER_GAP);
    await this.settle();
  }

  /** Replaces the text of the field with the focus. */
  async write(text: string, isSubmitted = false): Promise<void> {
    this.fields.selectAll();
    if (!text) this.fields.clear();
    await this.fields.type(isSubmitted ? `${text}${ENTER}` : text, TYPING_GAP);
    await this.settle();
  }

  /** Takes the focus from the field, which closes the keyboard. */
  async leave(): Promise<void> {
    this.fields.focus(undefined);
    await this.settle();
  }

  /** Moves the innermost list at a place by `distance`, and returns by how much it can be scrolled further. */
  async scroll(
    distance: number,
    { x = this.size.width / 2, y = this.size.height / 2, isSideways = false } = {},
  ): Promise<number> {
    const isWanted = isSideways ? isHorizontalList : isVerticalList;
    const list = viewsAt(this.native.views, this.native.places(), x, y).find(isWanted);
    if (!list) throw new Error(`There is no list at ${x}, ${y}.`);
    const from = this.scrolling.of(list);
    const wanted = isSideways ? { x: from.x + distance, y: 0 } : { x: 0, y: from.y + distance };
    this.scrolling.move(list, wanted, true);
    await this.settle();
    const [at, end] = [this.scrolling.of(list), this.scrolling.endOf(list)];
    return isSideways ? end.x - at.x : end.y - at.y;
  }

  /** Scrolls all lists of the open page to their ends. A list that loads more rows there is scrolled on. */
  async scrollToEnds(): Promise<void> {
    for (let loads = 0; loads < MOST_LOADS; loads += 1) {
      const lists = [...this.painted()]
        .map(({ view }) => view)
        .filter((view) => isVerticalList(view) && this.scrolling.of(view).y < this.scrolling.endOf(view).y);
      if (!lists.length) return;
      for (const list of lists) this.scrolling.move(list, this.scrolling.endOf(list), true);
      await this.settle();
    }
  }

  private readonly textOf = (field: NativeView) => this.fields.textOf(field);

  private async settle(): Promise<void> {
    await this.keyboard.movement;
    await this.options.settle();
  }

  /** Waits until a text can be seen, and scrolls to it if it lies beyond the edge of a list. */
  private async find(target: string | RegExp | number, nthOrY: number): Promise<Target> {
    if (typeof target === 'number') {
      if (nthOrY >= this.size.height - this.keyboard.height)
        throw new Error(`${target}, ${nthOrY} lies under the keyboard.`);
      return { x: target, y: nthOrY };
    }
    const end = Date.now() + PATIENCE;
    for (;;) {
      const seen = this.seen();
      const found = matching(seen, target)[nthOrY];
      const isLate = Date.now() > end;
      // The mask of a request may cover it for a while. A press that comes too late says what lies above.
      if (found && (isLate || this.finger.reaches(found))) return found;
      if (isLate) {
        const texts = seen.map(({ text }) => text).join(' | ');
        throw new Error(`"${target}" can't be seen. The screen shows: ${texts}`);
      }
      if (!found && this.scrollTo(target)) await this.settle();
      else await pause(POLL_MS);
    }
  }

  /** Returns false if no list can be scrolled to the text. */
  private scrollTo(target: string | RegExp): boolean {
    const unclipped = [...this.painted()].map((each) => ({ ...each, clip: EVERYWHERE }));
    const [item] = matching(seenItems(unclipped, this.textOf), target);
    const list = unclipped.find(({ view }) => view === item?.view)?.around.findLast(isVerticalList);
    const frame = list && this.native.places().get(list.tag);
    if (!item || !frame) return false;
    const { x, y } = this.scrolling.of(list);
    const wanted = { x, y: y + item.y - (frame.pageY + frame.height / 2) };
    return this.scrolling.move(list, wanted, true).y !== y;
  }
}
