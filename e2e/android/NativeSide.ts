/** A view that the client has rendered. Its attributes are those that React Native sends to the native view. */
export interface NativeView {
  tag: number;
  type: string;
  props: Record<string, unknown>;
  children: readonly NativeView[];
}

/** Where a view lies, in points. */
export interface Place {
  /** Within the parent view. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** On the screen, as far as its lists are scrolled. */
  pageX: number;
  pageY: number;
  /** On the screen if no list were scrolled. */
  stillX: number;
  stillY: number;
}

export interface ScreenSize {
  width: number;
  height: number;
}

/** What the screen needs of the native side, which runs in the client's context. */
export interface NativeSide {
  /** The roots of the rendered tree. */
  readonly views: readonly NativeView[];
  /** By the view's tag. */
  places(): ReadonlyMap<number, Place>;
  /** Call after a change of what the layout depends on, beside the tree itself. */
  invalidateLayout(): void;
  /** The first view that passes the test, and those around it, the innermost first. */
  find(test: (view: NativeView) => boolean): NativeView[] | undefined;
  /** Sends an event to a view, such as "topChange". */
  tell(view: NativeView, event: string, body: object): void;
  /** Sends an event to the listeners of a native module. */
  emit(event: string, body: unknown): void;
  /** Sends an event to the worklets that listen to a view. */
  emitToWorklets(tag: number, event: string, body: object): void;
}

/** What the native side asks of the screen. `Screen` implements it. */
export interface ScreenSide {
  /** By the view's tag. Called once after each change, when somebody needs a place. */
  layout(views: readonly NativeView[]): ReadonlyMap<number, Place>;
  /** The client calls a method of a native view, such as "focus", "setTextAndSelection" or "scrollTo". */
  command(view: NativeView, name: string, args: readonly unknown[]): void;
  /** Each new layout ends with this, after the client has been told of the places that have changed. */
  laidOut(): void;
  /** A field with `autoFocus` has appeared, or the client hides the keyboard (no field). */
  focus(field: NativeView | undefined): void;
}

/** What `AndroidPhone` passes to `Screen` beside the native side and the size. */
export interface ScreenOptions {
  /** The system's text size. 1 by default. */
  textScale?: number;
  /** Resolves when the client has finished its requests and has not rendered for `quietMs`. */
  settle(quietMs?: number): Promise<void>;
}
