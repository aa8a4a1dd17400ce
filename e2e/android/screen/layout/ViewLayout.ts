/*
 * Mirrors a tree of native views as Yoga nodes, lets Yoga compute it at the screen's size, and
 * turns the result into places keyed by view tag. One walk down creates the nodes. A second walk
 * adds up the offsets of the surrounding views and subtracts how far lists are scrolled. The
 * scroll positions are shared with the caller, and extra heights are stored there before any
 * offset is read.
 */
import { type Config, Edge, Errata, loadYoga, type Node, type Yoga } from 'yoga-layout/load';
import type { NativeView, Place, ScreenSize } from '../../NativeSide';
import { type Position, type ScrollPositions, START } from '../ScrollPositions';
import { isPad, systemBars } from '../systemBars';
import { isList } from '../viewKinds';
import { isWindow } from '../windowsOf';
import { applyStyle } from './applyStyle';
import { measurerOf } from './measurerOf';

type Frame = Pick<Place, 'x' | 'y' | 'width' | 'height'>;

/** The keyboard library's view around a list that has to scroll further. */
const isListExtension = ({ type }: NativeView) => type.startsWith('ClippingScrollView');

/**
 * Searches depth first and tests the view itself before its children, so the first list in tree
 * order wins.
 */
function listIn(view: NativeView): NativeView | undefined {
  if (isList(view)) return view;
  for (const child of view.children) {
    const found = listIn(child);
    if (found) return found;
  }
}

/** Lays views out as React Native does. */
export class ViewLayout {
  private readonly config: Config;

  private constructor(
    private readonly yoga: Yoga,
    private readonly size: ScreenSize,
    private readonly textScale: number,
    private readonly scrolling: ScrollPositions,
  ) {
    this.config = yoga.Config.create();
    this.config.setErrata(Errata.All);
    // Yoga rounds to this pixel grid: 10.4 becomes 10.33 with a factor of 3, and 10.5 with 2.
    this.config.setPointScaleFactor(isPad(size) ? 2 : 3);
  }

  /**
   * Loading Yoga is asynchronous, which a constructor cannot be, so instances come from here.
   */
  static async load(size: ScreenSize, textScale: number, scrolling: ScrollPositions): Promise<ViewLayout> {
    return new ViewLayout(await loadYoga(), size, textScale, scrolling);
  }

  placesOf(views: readonly NativeView[]): Map<number, Place> {
    const { width, height } = this.size;
    const nodes = new Map<NativeView, Node>();
    const root = this.yoga.Node.create(this.config);
    root.setWidth(width);
    root.setHeight(height);
    this.addNodes(root, views, nodes);
    root.calculateLayout(width, height);
    const places = this.readPlaces(views, nodes);
    // Nodes live in WebAssembly memory, which the garbage collector does not reclaim. Free them
    // only after readPlaces has copied their numbers.
    root.freeRecursive();
    return places;
  }

  private addNodes(parent: Node, views: readonly NativeView[], nodes: Map<NativeView, Node>): void {
    for (const view of views) parent.insertChild(this.nodeOf(view, nodes), parent.getChildCount());
  }

  private nodeOf(view: NativeView, nodes: Map<NativeView, Node>): Node {
    const node = this.yoga.Node.create(this.config);
    nodes.set(view, node);
    applyStyle(node, view.props);
    // Must follow applyStyle, because the insets replace the padding set there.
    if (view.type === 'RNCSafeAreaView') this.applyInsets(node, view.props);
    if (isWindow(view)) {
      node.setWidth(this.size.width);
      node.setHeight(this.size.height);
    }
    const measure = measurerOf(view, this.textScale);
    // Yoga allows no children on a node that measures itself. Views inside a text, field or switch
    // therefore get no node and no place.
    if (measure) node.setMeasureFunc(measure);
    else this.addNodes(node, view.children, nodes);
    return node;
  }

  /** Keeps a view's content clear of the system's bars. */
  private applyInsets(node: Node, props: NativeView['props']): void {
    const bars = systemBars(this.size);
    const edges = props.edges as Record<string, string> | undefined;
    const keepClear = (name: 'Top' | 'Bottom', edge: Edge, inset: number) => {
      // Without `edges` both insets are added; with it, an edge that it doesn't name is off. A
      // padding of 16 and an inset of 24 give 40 when additive and 24 with 'maximum'.
      const mode = edges?.[name.toLowerCase()] ?? (edges ? 'off' : 'additive');
      if (mode === 'off') return;
      const own = Number(props[`padding${name}`] ?? props.paddingVertical ?? props.padding) || 0;
      node.setPadding(edge, mode === 'maximum' ? Math.max(own, inset) : own + inset);
    };
    keepClear('Top', Edge.Top, bars.status);
    keepClear('Bottom', Edge.Bottom, bars.navigation);
  }

  private readPlaces(views: readonly NativeView[], nodes: ReadonlyMap<NativeView, Node>) {
    const boxes = new Map<number, Frame>();
    for (const [view, node] of nodes) {
      const { left, top, width, height } = node.getComputedLayout();
      boxes.set(view.tag, { x: left, y: top, width, height });
    }
    for (const view of nodes.keys()) {
      const list = isListExtension(view) && listIn(view);
      if (list) this.scrolling.setExtraHeight(list, Number(view.props.contentInsetBottom ?? 0));
    }
    const places = new Map<number, Place>();
    // `page` follows scrolling and `still` ignores it. A row at 500 in a list at 100 that is
    // scrolled by 200 gets pageY 100 - 200 + 500 = 400, but stillY 600.
    const read = (view: NativeView, page: Position, still: Position) => {
      const box = boxes.get(view.tag);
      if (!box) return;
      const own = isWindow(view) ? START : { x: page.x + box.x, y: page.y + box.y };
      const ownStill = isWindow(view) ? START : { x: still.x + box.x, y: still.y + box.y };
      places.set(view.tag, { ...box, pageX: own.x, pageY: own.y, stillX: ownStill.x, stillY: ownStill.y });
      const scrolled = isList(view) ? this.scrolling.keepWithin(view, boxes) : START;
      const content = { x: own.x - scrolled.x, y: own.y - scrolled.y };
      for (const child of view.children) read(child, content, ownStill);
    };
    for (const view of views) read(view, START, START);
    return places;
  }
}
