import type { FormEditStore } from '@/components/form-edit/FormEditStore';
import { sameValue } from '@/components/form-edit/formItem';

/** For tests: types each text into the item of its key. */
export function fillForm(store: FormEditStore, texts: Record<string, string>): void {
  for (const [key, text] of Object.entries(texts)) {
    store.updateItemPropsForKey(key, sameValue(text));
    store.rowsMap.get(key)?.onTextareaInput?.(text);
  }
}

export const shownKeys = ({ sections }: FormEditStore) =>
  sections.flatMap(({ data }) => data.map(({ key }) => key));
