import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { sameValue } from '@/components/form-edit/formItem';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

/** What a customer or provider form is opened for. Without `id` and `ids` it adds one. */
export interface PartnerFormTarget {
  id?: string;
  /** The partners to edit together, joined by ",". */
  ids?: string;
  /** The name that a new partner starts with. */
  name?: string;
}

type Right = { id: string };

/** What the customer and provider forms share: opening, checks, rights and the edit of several partners. */
export abstract class PartnerEditStore<Model extends object = object> extends FormEditStore<Model> {
  @observable loadState: 'loading' | 'loaded' | 'failed' = 'loading';
  name = '';
  ids?: string;

  protected abstract readonly rights: { add: Right; edit: Right };

  constructor(
    readonly dbSvc: DBSyncSvc,
    readonly permissionSvc: PermissionSvc,
    docSvc?: DocSvc,
  ) {
    super(docSvc);
    makeObservable(this);
  }

  protected abstract override fetchRecord(): Promise<Model>;

  /** Loads the user's choice of optional fields. Never rejects. */
  abstract getCustPropSelfView(): Promise<void>;

  /** Turns the items that are there into a form for several partners. */
  abstract setIds(ids: string): void;

  /** Never rejects: a failed load shows a toast and sets `loadState`. */
  async open({ id, ids, name }: PartnerFormTarget = {}): Promise<void> {
    await this.getCustPropSelfView();
    this.setName(name);
    await this.setID(id);
    runInAction(() => {
      if (ids) this.setIds(ids);
      this.markUnchanged();
      this.loadState = this.id && !this.model ? 'failed' : 'loaded';
    });
  }

  get mayEdit(): boolean {
    return this.permissionSvc.hasPermission(this.rights.edit.id);
  }

  setName(name = ''): void {
    this.name = name;
  }

  /** Why the visible items cannot be saved, if they cannot. */
  get fault(): string | undefined {
    const shown = this.sections.flatMap(({ data }) => data).filter(({ hidden }) => !hidden);
    for (const { title, paramValue, isRequired, valueCheckProcessHandler } of shown) {
      const text = textOf(paramValue).trim();
      if (isRequired && !text) return title + i18n.t('cannotBeEmptySuffix');
      const errorMsg = text && valueCheckProcessHandler?.(text)?.errorMsg;
      if (errorMsg) return punctuate`${title}：${errorMsg}`;
    }
    return undefined;
  }

  /** Removes the items that belong to one partner and empties the others, so that no default is sent. */
  @action protected startBatch(ids: string, personalKeys: readonly string[]): void {
    this.ids = ids;
    for (const key of personalKeys) this.rowsMap.delete(key);
    for (const key of [...this.rowsMap.keys()]) {
      this.updateItemPropsForKey(key, { ...sameValue(''), placeholder: i18n.t('_partner.unchanged') });
    }
  }

  /** The filled items of an edit of several partners. Throws at a required item without a value. */
  protected batchFields(): Record<string, unknown> {
    const fields: Record<string, unknown> = {};
    for (const { key, title, paramValue, hidden, isRequired } of this.rowsMap.values()) {
      if (hidden) continue;
      if (isRequired && !paramValue) throw new Error(title + i18n.t('cannotBeEmptySuffix'));
      if (key && paramValue) fields[key] = paramValue;
    }
    return fields;
  }

  protected assertMaySave(): void {
    // After a failed load, a save would overwrite the partner with a blank form.
    if (this.id && !this.model) throw new Error(i18n.t('loadingFailedTryAgain'));
    const right = this.model || this.ids ? this.rights.edit : this.rights.add;
    if (!this.permissionSvc.hasPermission(right.id)) throw new Error(i18n.t('noOperationPermission'));
  }
}
