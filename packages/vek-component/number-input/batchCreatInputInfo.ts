export interface InputNode {
  key: string;
  children?: InputNode[];
}

/** The order in which the number inputs of a list pass the focus on. */
export interface InputInfo {
  infoArr: Required<InputNode>[];
  flattenKeyArr: string[];
}

function childrenAt(element: unknown, path: readonly string[]): unknown[] {
  const value = path.reduce(
    (at, name) => (at instanceof Object ? Reflect.get(at, name) : undefined),
    element,
  );
  return path.length && Array.isArray(value) ? value : [];
}

/** One node per element, and one per child that the element holds at `path`. */
export function batchCreatInputInfo(
  list: readonly unknown[],
  path: string | readonly string[] = [],
): InputInfo {
  const infoArr = list.map((element, index) => ({
    key: String(index),
    children: childrenAt(element, [path].flat()).map((_, child) => ({ key: `${index}_${child}` })),
  }));
  const flattenKeyArr = infoArr.flatMap(({ key, children }) => [key, ...children.map((child) => child.key)]);
  return { infoArr, flattenKeyArr };
}
