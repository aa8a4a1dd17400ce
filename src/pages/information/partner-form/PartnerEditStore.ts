import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isSameValue } from '@client/base/util/ownChanges';
import type { PartnerKind } from '@client/contract/values';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { type FormItem, sameValue } from '@/components/form-edit/formItem';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { awaitNewRecords } from '@/core/database/newRecords';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { PermissionSvc } from '@/core/params/PermissionSvc';
import {
  type FormItems,
  NewPartners,
  type PartnerRecord,
  type SavedPartner,
  type SendPartner,
} from './NewPartners';

/** What a customer or provider form is opened for. Without `id` and `ids` it adds one. */
export interface PartnerFormTarget {
  id?: string;
  /** The partners to edit together, joined by ",". */
  ids?: string;
  /** The name that a new partner starts with. */
  name?: string;
}

type Right = { id: string };

/** The parts of an item that a user enters, besides its `value`. */
const ENTERED = ['paramValue', 'paramValue1', 'subTitle', 'extraItems'] as const;

/** What the customer and provider forms share: opening, checks, rights and the edit of several partners. */
export abstract class PartnerEditStore<
  Model extends PartnerRecord = PartnerRecord,
> extends FormEditStore<Model> {
  @observable loadState: 'loading' | 'loaded' | 'failed' = 'loading';
  name = '';
  ids?: string;

  protected abstract readonly kind: PartnerKind;
  protected abstract readonly rights: { add: Right; edit: Right };

  private readonly newPartners = new NewPartners<Partial<Model>>({
    lookup: {
      idsOf: (partner) => this.idsLike(partner),
      sync: () => this.dbSvc.syncDataWithType('sc_dwxx'),
    },
    merge: (mine, loaded, stored) => this.merge(mine, loaded, stored),
    load: (id) => this.fetchRecord(id),
    startNext: (sent) => this.startNext(sent),
  });
  /** The partners that other devices have added, for `newPartners`. */
  private othersLoaded?: Promise<unknown>;

  constructor(
    readonly dbSvc: DBSyncSvc,
    readonly permissionSvc: PermissionSvc,
    docSvc?: DocSvc,
  ) {
    super(docSvc);
    makeObservable(this);
  }

  protected abstract override fetchRecord(id?: string): Promise<Model>;

  /** Loads the user's choice of optional fields. Never rejects. */
  abstract getCustPropSelfView(): Promise<void>;

  /** Turns the items that are there into a form for several partners. */
  abstract setIds(ids: string): void;

  /** Never rejects: a failed load shows a toast and sets `loadState`. */
  async open({ id, ids, name }: PartnerFormTarget = {}): Promise<void> {
    if (!id && !ids) this.othersLoaded = awaitNewRecords('partners');
    await this.getCustPropSelfView();
    this.setName(name);
    await this.setID(id);
    runInAction(() => {
      if (ids) this.setIds(ids);
      this.markUnchanged();
      this.loadState = this.id && !this.model ? 'failed' : 'loaded';
    });
  }

  get mayBeStored(): boolean {
    return this.newPartners.mayBeStored;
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

  /** Sends the partner on the form. After a new one, the form is empty for the next. */
  protected async sendPartner(send: SendPartner<Partial<Model>>): Promise<SavedPartner<Partial<Model>>> {
    if (this.id) {
      const fields = await this.mergedFields();
      return { fields, response: await send(fields, this.id) };
    }
    const saved = await this.newPartners.save(this.fieldsToSend(), new Map(this.rowsMap), send);
    await this.startNext();
    return saved;
  }

  /** Empties the form for the next partner, except for what was entered after `sent`. */
  private async startNext(sent?: FormItems): Promise<Partial<Model>> {
    const items = sent ? [...this.rowsMap.values()] : [];
    this.setName('');
    await this.setModel(null);
    this.newPartners.startFrom(this.fieldsToSend());
    for (const item of items) this.enter(item, sent?.get(item.key ?? ''));
    return this.fieldsToSend();
  }

  /** Puts on the form what `item` has and `sent` has not. */
  private enter(item: Readonly<FormItem>, sent: Readonly<FormItem> | undefined): void {
    const changed = ENTERED.filter((part) => !isSameValue(item[part], sent?.[part]));
    this.updateItemPropsForKey(item.key, Object.fromEntries(changed.map((part) => [part, item[part]])));
    if (!changed.includes('paramValue')) return;
    this.updateItemPropsForKey(item.key, { value: item.value });
    this.rowsMap.get(item.key ?? '')?.onTextareaInput?.(textOf(item.paramValue));
  }

  /** The partners with this name and phone number. Another phone number is that of somebody else. */
  private async idsLike({ nameshort = '', phone = '' }: Partial<PartnerRecord>): Promise<string[]> {
    await this.othersLoaded;
    const name = nameshort.trim();
    const found = await container.resolve(CustomerDao).getItems({ filterStr: name, isAll: true }, this.kind);
    return found
      .filter((partner) => partner.name === name && (partner.phone ?? '') === phone.trim())
      .map(({ id }) => String(id));
  }

  protected assertMaySave(): void {
    // After a failed load, a save would overwrite the partner with a blank form.
    if (this.id && !this.model) throw new Error(i18n.t('loadingFailedTryAgain'));
    const right = this.model || this.ids ? this.rights.edit : this.rights.add;
    if (!this.permissionSvc.hasPermission(right.id)) throw new Error(i18n.t('noOperationPermission'));
  }
}
