import { i18n } from '@client/base/i18n/i18n';
import { makeObservable, override } from 'mobx';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { type FormValue, sameValue } from '@/components/form-edit/formItem';
import type { DictEntry, EditableDictionary, EntryEditParams } from './EditableDictionary';

const { t } = i18n;

/** The form of one entry of a dictionary. */
export class EntryFormStore extends FormEditStore<DictEntry> {
  constructor(
    private readonly dictionary: EditableDictionary,
    private readonly params: EntryEditParams,
  ) {
    super();
    makeObservable(this);
    this.id = String(params.id ?? params.entry?.id ?? '');
  }

  /** A dictionary that cannot load an entry has entries with nothing but a name. */
  protected override async fetchRecord() {
    return (await this.dictionary.loadEntry?.(this.id)) ?? this.model!;
  }

  @override async loadGoodsForm() {
    const { id, entry } = this.params;
    await this.setModel((id ? await this.dictionary.loadEntry?.(String(id)) : entry) ?? null);
    this.markUnchanged();
  }

  @override setup() {
    super.setup();
    const values: Record<string, FormValue> = {
      name: this.params.name,
      ...this.params.values,
      ...this.model,
    };
    const items = [
      { key: 'name', title: t('name'), isRequired: true },
      ...(this.dictionary.formItems?.() ?? []),
    ];
    this.addItems(
      items.map((item) => ({
        placeholder: t('inputOne', { name: item.title }),
        ...item,
        ...sameValue(values[item.key!] ?? item.value),
      })),
    );
  }

  @override async save() {
    const typed = this.rowsMap.get('name')?.paramValue;
    if (!String(typed ?? '').trim())
      throw new Error(this.dictionary.emptyNameText ?? t('_goods.nameCanNotBeEmpty'));
    const { name = '', ...values } = await this.mergedFields();
    // A loaded record may lack its id, and without one the dictionary would add another entry.
    await this.dictionary.saveEntry({ ...values, ...(this.id && { id: this.id }), name: name.trim() });
  }
}
