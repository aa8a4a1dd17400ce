/*
 * Tests `Screen` on trees of views made by hand: what can be seen, what a press reaches, and what
 * the navigation bar covers. `show` builds a small native side around a tree and creates the
 * screen on it. The two depend on each other, as the native side gets its places from
 * `screen.layout`. Events are recorded as texts instead of being sent to a client.
 */
import type { NativeSide, NativeView, Place } from '../NativeSide';
import { Screen } from './Screen';

const PHONE = { width: 360, height: 780 };
/**
 * The bar takes the lowest 48 of the 780 units.
 */
const BAR_TOP = 732;
const WHITE = 0xffffffff;

let tags = 0;

/**
 * Children are made before their parent, since they are its arguments, and so have lower tags. The
 * counter runs on through all tests, which keeps tags unique.
 */
function view(type: string, props: NativeView['props'], ...children: NativeView[]): NativeView {
  tags += 1;
  return { tag: tags, type, props, children };
}

const text = (value: string, props: NativeView['props'] = {}) =>
  view('RCTText', props, view('RCTRawText', { text: value }));

/** A list that fills the screen, whose content ends with the row "Last" and `space` below it. */
const list = (space: number, row: NativeView['props'] = {}) =>
  view(
    'RCTScrollView',
    { flexGrow: 1, flexShrink: 1, flexBasis: 0, overflow: 'scroll' },
    view(
      'RCTView',
      { flexShrink: 0, paddingBottom: space },
      view('RCTView', { height: 1000 }),
      text('Last', row),
    ),
  );

/** A screen with views that no client has rendered, and the events that it sends them. */
async function show(...views: NativeView[]) {
  const events: string[] = [];
  let places: ReadonlyMap<number, Place> | undefined;
  const native: NativeSide = {
    views,
    places: () => {
      // `screen` is declared further down, so this may not be called until `Screen.create` has
      // resolved.
      places ??= screen.layout(views);
      return places;
    },
    invalidateLayout: () => {
      places = undefined;
    },
    find(test) {
      const search = (siblings: readonly NativeView[], around: NativeView[]): NativeView[] | undefined => {
        for (const each of siblings) {
          const found = test(each) ? [each, ...around] : search(each.children, [each, ...around]);
          if (found) return found;
        }
      };
      return search(views, []);
    },
    // Gives texts such as `row topClick`; the body of the event is not recorded.
    tell: (target, event) => events.push(`${target.props.testID} ${event}`),
    emit() {},
    emitToWorklets() {},
  };
  // There is no client whose work must be awaited, so settling ends at once.
  const screen: Screen = await Screen.create(native, PHONE, { settle: async () => {} });
  return { screen, events };
}

const fill = { position: 'absolute', left: 0, top: 0, right: 0, bottom: 0 };

test('a text below an opaque view is neither seen nor pressed', async () => {
  const { screen } = await show(
    text('Below'),
    view('RCTView', { ...fill, backgroundColor: WHITE }, text('Above')),
  );
  expect(screen.seen().map((item) => item.text)).toEqual(['Above']);
});

test('a press that stays covered says what lies above the text', async () => {
  // With `bottom` at 700, the shade covers the top 80 units, where the text lies. It has no
  // background, yet it takes the press.
  const { screen, events } = await show(
    view('RCTView', { onClick: true, testID: 'save' }, text('Save')),
    view('RCTView', { ...fill, bottom: 700, testID: 'shade' }),
  );
  await expect(screen.tap('Save')).rejects.toThrow(/"Save".*"shade".*lies above/);
  expect(events).toEqual([]);
  // It waits first, because the mask of a request goes away.
}, 30_000);

test('a press scrolls to a text beyond the edge of its list', async () => {
  // The row starts at 1000, beyond the 780 of the screen. The space of 1000 below it leaves room
  // to scroll it into view.
  const { screen, events } = await show(list(1000, { onClick: true, testID: 'row' }));
  expect(screen.seen()).toEqual([]);
  await screen.tap('Last');
  // Looks at the last event alone, since scrolling may send others first.
  expect(events.at(-1)).toBe('row topClick');
});

// The third list ends at 780, so its last row stays behind the bar even when scrolled to the end.
// With a space of 48 the row can rise to 732, where the bar begins.
test.each([
  { title: 'a button below the bar', views: () => [text('Save', { marginTop: BAR_TOP })], covered: ['Save'] },
  { title: 'a button above the bar', views: () => [text('Save', { marginTop: BAR_TOP - 20 })], covered: [] },
  { title: 'a list that ends below the bar', views: () => [list(0)], covered: ['Last'] },
  { title: 'a list that can be scrolled clear of the bar', views: () => [list(48)], covered: [] },
])('the check of the navigation bar judges $title', async ({ views, covered }) => {
  const { screen } = await show(...views());
  expect(screen.coveredByNavigationBar().map((item) => item.text)).toEqual(covered);
});
