import { i18n } from '@client/base/i18n/i18n';
import { isRefusal } from '@client/base/request/KWError';
import { isSameValue, type Merge, OwnChanges } from '@client/base/util/ownChanges';
import type { SaveResult } from '@client/contract/operation';
import type { FormItem } from '@/components/form-edit/formItem';
import { NewRecordSave, type RecordLookup } from '@/components/form-edit/NewRecordSave';

export interface PartnerRecord {
  nameshort: string;
  phone: string;
  delflag: string;
}

export type FormItems = ReadonlyMap<string, Readonly<FormItem>>;

/** What the form of new partners provides. */
interface Source<Fields> {
  lookup: RecordLookup<Fields>;
  merge: Merge<Fields>;
  load(id: string): Promise<Fields>;
  /** Empties the form, except for what was entered after `sent`. Resolves with what it would send now. */
  startNext(sent: FormItems): Promise<Fields>;
}

/** A new partner whose save got no response. */
interface Unanswered<Fields> {
  save: NewRecordSave<Fields>;
  /** What the form would send at the last attempt, and its items then. */
  form: Fields;
  items: FormItems;
  stored?: { id: string; changes: OwnChanges<Fields> };
}

/** Adds a partner, or changes the one with this id. */
export type SendPartner<Fields> = (fields: Fields, id?: string) => Promise<SaveResult>;

export interface SavedPartner<Fields> {
  fields: Fields;
  response: SaveResult;
}

const isSamePartner = (one: Partial<PartnerRecord>, other: Partial<PartnerRecord>) =>
  (['nameshort', 'phone'] as const).some((key) => one[key]?.trim() && one[key].trim() === other[key]?.trim());

/**
 * Saves the new partners of a form. A partner with the name or phone number of one whose save got no response is that one,
 * and any other is the next one. Either gets only what the user has changed since.
 */
export class NewPartners<Fields extends Partial<PartnerRecord>> {
  private unanswered: Unanswered<Fields>[] = [];
  /** The one that the form still shows. */
  private shown?: Unanswered<Fields>;

  constructor(private readonly source: Source<Fields>) {}

  /** The partner on the form may be stored: its last save had no response. */
  get mayBeStored(): boolean {
    return Boolean(this.shown?.save.mayBeStored);
  }

  /** Rejects once if the form still showed a stored partner, so that the user can check what is left on it. */
  async save(form: Fields, items: FormItems, send: SendPartner<Fields>): Promise<SavedPartner<Fields>> {
    const known = this.unanswered.findLast((partner) => isSamePartner(partner.form, form));
    if (known) this.shown = known;
    else await this.leaveStored(form);
    const partner = known ?? { save: new NewRecordSave(this.source.lookup), form, items };
    const stored = await this.findStored(partner);
    Object.assign(partner, { form, items });
    const saved = await (stored ? this.change(partner, stored, send) : this.add(partner, send));
    this.forget(partner);
    return saved;
  }

  /** Call it when the form was emptied: what it lacks from then on was not removed by the user. */
  startFrom(form: Fields): void {
    for (const { stored } of this.unanswered) {
      if (stored) stored.changes = new OwnChanges(form, this.source.merge);
    }
  }

  private async leaveStored(form: Fields): Promise<void> {
    const { shown } = this;
    if (!shown || !(await this.findStored(shown))) return;
    this.shown = undefined;
    const left = await this.source.startNext(shown.items);
    if (isSameValue(left, form)) return;
    throw new Error(i18n.t('savedCheckNext', { name: shown.form.nameshort ?? '' }));
  }

  private async findStored(partner: Unanswered<Fields>) {
    if (!partner.stored) {
      const found = await partner.save.findStored();
      if (found) partner.stored = { id: found.id, changes: new OwnChanges(found.fields, this.source.merge) };
    }
    return partner.stored;
  }

  private async add(partner: Unanswered<Fields>, send: SendPartner<Fields>): Promise<SavedPartner<Fields>> {
    const { form, save } = partner;
    try {
      return { fields: form, response: await save.send(form, () => send(form)) };
    } catch (error) {
      if (!isRefusal(error)) {
        this.unanswered = [...this.unanswered.filter((other) => other !== partner), partner];
        this.shown = partner;
      }
      throw error;
    }
  }

  private async change(
    partner: Unanswered<Fields>,
    { id, changes }: NonNullable<Unanswered<Fields>['stored']>,
    send: SendPartner<Fields>,
  ): Promise<SavedPartner<Fields>> {
    const record = await this.source.load(id);
    if (record.delflag === '1') {
      this.forget(partner);
      throw new Error(i18n.t('savedButDisabled', { name: record.nameshort ?? '' }));
    }
    const fields = changes.putOn(record, partner.form);
    // Without a change there is nothing to send, for which the user may lack the right to edit.
    const isChanged = !isSameValue(fields, record);
    const response = isChanged ? await send({ ...fields, action: 'edit' }, id) : { val: id, pk: id };
    return { fields, response };
  }

  private forget(partner: Unanswered<Fields>): void {
    this.unanswered = this.unanswered.filter((other) => other !== partner);
    this.shown = undefined;
  }
}
