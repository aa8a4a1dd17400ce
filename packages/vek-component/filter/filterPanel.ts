/** Minimum height of the filter panel's form. */
export const MIN_FILTER_PANEL_HEIGHT = 120;

export function getFilterPanelHeight(total: number, occupied: number): number {
  return Math.max(MIN_FILTER_PANEL_HEIGHT, total - Math.max(0, occupied));
}

interface Ordered {
  filterConfig?: { order?: number };
}

const orderOf = ({ filterConfig }: Ordered) => filterConfig?.order ?? Number.MAX_SAFE_INTEGER;

/** Sorts filter fields by their order; those without one come last. */
export function compareFilterConfigOrder(first: Ordered, second: Ordered): number {
  return orderOf(first) - orderOf(second);
}

/** Builds a handler that reports a field's new value as an object, the format that lists expect. */
export function buildItemChangeHandler<Value>(
  name: string,
  onChange?: (values: Record<string, Value>) => void,
) {
  return (value: Value) => onChange?.({ [name]: value });
}
