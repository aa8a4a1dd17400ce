import type { FormItem } from './formItem';

export interface FormSection<Item = FormItem> {
  groupName: string;
  data: readonly Readonly<Item>[];
}

const isWholeNumber = (name: string) => /^(0|[1-9]\d*)$/.test(name);

/** Groups items by name. Integer names come first in numeric order, the others in order of appearance. */
export function formSections<Item>(
  items: Iterable<Item>,
  groupOf: (item: Item) => string | number | undefined,
): FormSection<Item>[] {
  const groups = new Map<string, Readonly<Item>[]>();
  for (const item of items) {
    const name = String(groupOf(item) ?? '');
    groups.set(name, [...(groups.get(name) ?? []), item]);
  }
  const names = [...groups.keys()];
  const numbered = names.filter(isWholeNumber).sort((a, b) => Number(a) - Number(b));
  return [...numbered, ...names.filter((name) => !isWholeNumber(name))].map((groupName) => ({
    groupName,
    data: groups.get(groupName)!,
  }));
}
