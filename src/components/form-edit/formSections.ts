import type { FormItem } from './formItem';

export interface FormSection<Item extends FormItem = FormItem> {
  groupName: string;
  data: readonly Readonly<Item>[];
}

const isWholeNumber = (name: string) => /^(0|[1-9]\d*)$/.test(name);

/** Groups items by name. Integer names come first in numeric order, the others in order of appearance. */
export function formSections<Item extends FormItem>(items: Iterable<Readonly<Item>>): FormSection<Item>[] {
  const groups = new Map<string, Readonly<Item>[]>();
  for (const item of items) {
    const name = String(item.groupName ?? '');
    groups.set(name, [...(groups.get(name) ?? []), item]);
  }
  const names = [...groups.keys()];
  const numbered = names.filter(isWholeNumber).sort((a, b) => Number(a) - Number(b));
  return [...numbered, ...names.filter((name) => !isWholeNumber(name))].map((groupName) => ({
    groupName,
    data: groups.get(groupName)!,
  }));
}
