/*
 * Holds the tree of views that the renderer completed last, and gives the screen and the client
 * what they need to know of it. A new tree and an animation both end in `noteChange`, which
 * applies the animated properties, drops the layout and plans one report. The layout is computed
 * when somebody next asks for a place. Events return to the client through the handler that the
 * renderer registers, together with the view's own handle.
 */
import type { NativeView, Place } from '../NativeSide';
import { host } from './host';
import { withFallback } from './imitate';

type Props = Record<string, unknown>;

/** A view with the client's own object for it, which receives its events. */
interface ShadowNode extends NativeView {
  handle: unknown;
  children: ShadowNode[];
  /** Reanimated identifies native objects by this key. */
  REANIMATED_MAGIC_KEY: true;
}

type EventHandler = (handle: unknown, event: string, body: object) => void;

const NOWHERE: Place = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0, stillX: 0, stillY: 0 };

let shown: ShadowNode[] = [];
/**
 * Until the renderer registers its handler, events go nowhere.
 */
let handleEvent: EventHandler = () => {};
let placesByTag: ReadonlyMap<number, Place> = new Map();
let isLayoutValid = false;
let isReportPlanned = false;
/** The last place that each view was told of. */
const toldPlaces = new Map<number, string>();
/**
 * Tags of fields that have had their automatic focus. Without it, each later report would pull the
 * focus back to them.
 */
const focusedOnStart = new Set<number>();
/** The properties that animations have set, by the tag of their view. */
const animatedProps = new Map<number, Props>();

export const views = (): readonly NativeView[] => shown;

export function invalidateLayout(): void {
  isLayoutValid = false;
}

export function places(): ReadonlyMap<number, Place> {
  if (!isLayoutValid) {
    // Set before the computation, so that an `invalidateLayout` during it still counts and the
    // next call computes anew.
    isLayoutValid = true;
    placesByTag = host.screen.layout(shown);
  }
  return placesByTag;
}

export const placeOf = (view?: Pick<NativeView, 'tag'> | null): Place =>
  (view && places().get(view.tag)) ?? NOWHERE;

/** The first view that passes the test, and those around it, the innermost first. */
export function find(test: (view: NativeView) => boolean): NativeView[] | undefined {
  const search = (nodes: readonly ShadowNode[], around: ShadowNode[]): ShadowNode[] | undefined => {
    for (const node of nodes) {
      const path = [node, ...around];
      // A view is tested before its children. If a row and the text in it both pass, the row is
      // found.
      const found = test(node) ? path : search(node.children, path);
      if (found) return found;
    }
    return undefined;
  };
  return search(shown, []);
}

export function tell(view: NativeView, event: string, body: object): void {
  handleEvent((view as ShadowNode).handle, event, body);
}

function eachNode(visit: (node: ShadowNode) => void, nodes: readonly ShadowNode[] = shown): void {
  for (const node of nodes) {
    visit(node);
    eachNode(visit, node.children);
  }
}

/** Tells the views whose place has changed. */
function reportPlaces(): void {
  // Cleared first, so that a change caused by the events below plans a further report.
  isReportPlanned = false;
  const current = places();
  const changed: [ShadowNode, object][] = [];
  const fields: ShadowNode[] = [];
  eachNode((node) => {
    const place = current.get(node.tag);
    if (node.type === 'AndroidTextInput' && node.props.autoFocus && !focusedOnStart.has(node.tag))
      fields.push(node);
    if (!node.props.onLayout || !place) return;
    const { x, y, width, height } = place;
    // For example `0,20,360,48`. The position on the page is not part of it, so a view for which
    // only that changes is not told again.
    const key = [x, y, width, height].join();
    if (toldPlaces.get(node.tag) === key) return;
    toldPlaces.set(node.tag, key);
    changed.push([node, { x, y, width, height }]);
  });
  // The events wait until the walk is over, because a handler may complete a new tree.
  for (const [node, layout] of changed) tell(node, 'topLayout', { layout });
  host.screen.laidOut();
  // Comes after the layout events. Of several new fields, the last in the tree is focused last.
  for (const field of fields) {
    focusedOnStart.add(field.tag);
    host.screen.focus(field);
  }
}

/**
 * Runs for each new tree too, since the renderer may bring back its own values for animated
 * properties. It gives the node a new `props` object instead of changing the old one, which clones
 * may share.
 */
function applyAnimatedProps(): void {
  if (animatedProps.size === 0) return;
  eachNode((node) => {
    const own = animatedProps.get(node.tag);
    if (own) node.props = { ...node.props, ...own };
  });
}

function noteChange(): void {
  applyAnimatedProps();
  invalidateLayout();
  host.noteChange();
  // The host hears of every change, but changes before the report share one: three in a row lead
  // to a single `reportPlaces`.
  if (isReportPlanned) return;
  isReportPlanned = true;
  host.later(reportPlaces);
}

export function animate(changes: readonly { view: NativeView; props: Props }[]): void {
  for (const { view, props } of changes) {
    // Adds to what earlier animations set: `{ opacity: 0 }` and then `{ height: 10 }` leaves both.
    // For the same property the later value wins.
    animatedProps.set(view.tag, { ...animatedProps.get(view.tag), ...props });
  }
  noteChange();
}

const DEFAULT_PRIORITY = 32;

/** React Native's renderer draws through this object. For each change it makes new nodes. */
export const uiManager = withFallback(
  {
    createNode: (tag: number, type: string, _root: number, props: Props, handle: unknown): ShadowNode => ({
      tag,
      type,
      props: { ...props },
      handle,
      children: [],
      REANIMATED_MAGIC_KEY: true,
    }),
    // A shallow copy that shares its `children` array with the original. The variants with new
    // children start with an empty array, so that `appendChild` leaves the old tree alone.
    cloneNode: (node: ShadowNode): ShadowNode => ({ ...node }),
    cloneNodeWithNewChildren: (node: ShadowNode): ShadowNode => ({ ...node, children: [] }),
    cloneNodeWithNewProps: (node: ShadowNode, props: Props): ShadowNode => ({
      ...node,
      props: { ...node.props, ...props },
    }),
    cloneNodeWithNewChildrenAndProps: (node: ShadowNode, props: Props): ShadowNode => ({
      ...node,
      children: [],
      props: { ...node.props, ...props },
    }),
    appendChild(node: ShadowNode, child: ShadowNode) {
      node.children.push(child);
      return node;
    },
    createChildSet: (): ShadowNode[] => [],
    appendChildToSet: (set: ShadowNode[], child: ShadowNode) => set.push(child),
    // Replaces the whole tree whatever the root, so one root can be shown at a time.
    completeRoot(_root: number, set: ShadowNode[]) {
      shown = set;
      noteChange();
    },
    dispatchCommand: (view: ShadowNode, command: string, args: readonly unknown[]) =>
      host.screen.command(view, command, args),
    registerEventHandler(handler: EventHandler) {
      handleEvent = handler;
    },
    unstable_getCurrentEventPriority: () => DEFAULT_PRIORITY,
    unstable_DefaultEventPriority: DEFAULT_PRIORITY,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
  },
  () => () => undefined,
);
