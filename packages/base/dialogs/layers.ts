import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { onGlobalDataClear } from '../container/storeContainer';
import { onBackKey } from './backKey';

export type AnimationIn = 'slideInUp' | 'slideInRight' | 'fadeIn';
export type AnimationOut = 'slideOutDown' | 'slideOutRight' | 'fadeOut';

export interface LayerOptions {
  /** A tap on the mask closes the layer. */
  maskClosable: boolean;
  /** The back key neither closes the layer nor reaches the screen below. */
  ignoresBackKey?: boolean;
  /** A swipe towards the edge that the layer entered from closes it. */
  isSwipeable?: boolean;
  /** The keyboard focus stays on the page, as for suggestions below a text field. */
  leavesFocus?: boolean;
  /** Takes the codes that are scanned while the layer covers a page that takes scans. */
  onCode?: (code: string) => unknown;
  animationIn?: AnimationIn;
  animationOut?: AnimationOut;
  /** Places the content in the window; its background is the mask. */
  containerStyle?: StyleProp<ViewStyle>;
  onShown?: () => void;
  onHidden?: () => void;
}

/** Dialogs are closed by their buttons, panels by `hide`. Notices leave the screen below interactive. */
export type LayerKind = 'panel' | 'dialog' | 'notice';

export interface Layer extends LayerOptions {
  readonly id: number;
  readonly kind: LayerKind;
  readonly element: ReactElement;
  readonly leaving: boolean;
}

export interface LayerHandle {
  /** Resolves when the layer has closed. */
  hide(): Promise<void>;
}

/** The stack of overlays, last on top. The host renders it and reports when a layer has finished closing. */
class LayerStack {
  private layers: readonly Layer[] = [];
  private hosts = new Set<() => void>();
  private waiting = new Map<number, (() => void)[]>();
  private guards = new Map<number, (close: () => void) => void>();
  private lastId = 0;
  private backKey = () => {};

  subscribe = (host: () => void) => {
    this.hosts.add(host);
    return () => {
      this.hosts.delete(host);
      if (!this.hosts.size) for (const { id } of this.layers) this.drop(id);
    };
  };

  getSnapshot = () => this.layers;

  open(kind: LayerKind, element: ReactElement, options: LayerOptions): LayerHandle {
    if (!this.hosts.size) return { hide: async () => {} };
    this.lastId += 1;
    const id = this.lastId;
    // Re-subscribe on each opening, to take priority over the page below but not over the layer's own listeners.
    this.backKey();
    this.backKey = onBackKey(this.goBack);
    this.update([...this.layers, { ...options, id, kind, element, leaving: false }]);
    return { hide: () => this.close(id) };
  }

  close(id: number): Promise<void> {
    const layer = this.layers.find((each) => each.id === id);
    if (!layer) return Promise.resolve();
    const gone = new Promise<void>((resolve) => {
      this.waiting.set(id, [...(this.waiting.get(id) ?? []), resolve]);
    });
    if (!layer.leaving) {
      this.update(this.layers.map((each) => (each === layer ? { ...each, leaving: true } : each)));
    }
    return gone;
  }

  /** Has `ask` decide whether the user may close a layer by the back key or a tap on the mask. */
  guard(id: number, ask: (close: () => void) => void): () => void {
    this.guards.set(id, ask);
    return () => void this.guards.delete(id);
  }

  /** Closes a layer for the user. Its content may ask first. */
  leave(id: number) {
    const close = () => void this.close(id);
    const ask = this.guards.get(id);
    if (ask) ask(close);
    else close();
  }

  /** Closes the topmost panel, regardless of which caller opened it. */
  closeTopPanel(): Promise<void> {
    const top = this.staying.findLast(({ kind }) => kind === 'panel');
    return top ? this.close(top.id) : Promise.resolve();
  }

  /** Removes a layer once its exit animation has ended. */
  drop(id: number) {
    const layer = this.layers.find((each) => each.id === id);
    if (!layer) return;
    this.update(this.layers.filter((each) => each !== layer));
    if (!this.layers.length) this.backKey();
    layer.onHidden?.();
    for (const resolve of this.waiting.get(id) ?? []) resolve();
    this.waiting.delete(id);
  }

  get staying(): readonly Layer[] {
    return this.layers.filter(({ leaving }) => !leaving);
  }

  /** The layer that covers all others and the screen. */
  get front(): Layer | undefined {
    return this.staying.findLast(({ kind }) => kind !== 'notice');
  }

  private goBack = (): boolean => {
    const top = this.front;
    if (top && !top.ignoresBackKey) this.leave(top.id);
    return top !== undefined;
  };

  private update(layers: readonly Layer[]) {
    this.layers = layers;
    for (const host of this.hosts) host();
  }
}

export const layers = new LayerStack();

// Open overlays refer to the stores of the ended session. Dialogs stay, since one may explain why it ended.
onGlobalDataClear(() => {
  for (const { id, kind } of layers.staying) if (kind === 'panel') layers.close(id);
});
