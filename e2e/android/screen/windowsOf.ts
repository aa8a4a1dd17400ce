import type { NativeView } from '../NativeSide';
import { isLeftOut } from './viewKinds';

export const isWindow = (view: NativeView) => view.type === 'RCTModalHostView';

/** The contents of the client's window and of its open modals, each of which lies above the earlier ones. */
export function windowsOf(views: readonly NativeView[]): (readonly NativeView[])[] {
  const modals: NativeView[] = [];
  const search = (siblings: readonly NativeView[]) => {
    for (const view of siblings) {
      if (isLeftOut(view)) continue;
      if (isWindow(view)) modals.push(view);
      search(view.children);
    }
  };
  search(views);
  return [views, ...modals.map(({ children }) => children)];
}
