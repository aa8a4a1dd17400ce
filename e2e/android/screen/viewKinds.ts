import type { NativeView } from '../NativeSide';

export const isField = (view: NativeView) => view.type === 'AndroidTextInput';
export const isHorizontalList = (view: NativeView) => /HorizontalScrollView$/.test(view.type);
export const isList = (view: NativeView) => /ScrollView$/.test(view.type);
export const isVerticalList = (view: NativeView) => isList(view) && !isHorizontalList(view);

/** Whether what lies outside the view can be neither seen nor touched. */
export const clipsContent = (view: NativeView) =>
  isList(view) || view.props.overflow === 'hidden' || view.props.overflow === 'scroll';

/** Whether the view and all that is in it are left out of the screen, as the pages below the open one are. */
export const isLeftOut = ({ type, props }: NativeView) =>
  props.display === 'none' || (type === 'RNSScreen' && props.activityState === 0);

export const textIn = (view: NativeView): string =>
  String(view.props.text ?? '') + view.children.map(textIn).join('');
