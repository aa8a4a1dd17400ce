import { type ComponentType, memo } from 'react';
import type { BillFormParams } from './BillFormParams';

interface FormProps {
  navigation: object;
  route: { params?: BillFormParams };
}

/** The parameters that a form acts on. `selvoHasGoods` is for other pages, which read it from the navigation state. */
function ownParams({ route }: FormProps): Record<string, unknown> {
  return { ...route.params, selvoHasGoods: undefined };
}

/**
 * Renders the screen of a form again only when its own parameters have other values. A form sets its parameters when
 * it gets its first goods and after each save, which would otherwise render the whole bill.
 */
export function withSteadyParams<Props extends FormProps>(Form: ComponentType<Props>) {
  return memo(Form, (before, after) => {
    const [earlier, later] = [ownParams(before), ownParams(after)];
    const names = Object.keys({ ...earlier, ...later });
    return before.navigation === after.navigation && names.every((name) => earlier[name] === later[name]);
  });
}
