import { i18n } from '@client/base/i18n/i18n';
import type { FormSave } from '@client/contract/operation';
import { action } from 'mobx';
import { FormEditStore } from './FormEditStore';

/** The common part of the inputs in a form's first group. */
export const typed = (title: string) => ({
  groupName: 1,
  title,
  placeholder: i18n.t('inputOne', { name: title }),
});

/** The store of a `RecordForm`, whose record has to be there before a save. */
export class RecordFormStore<Model extends object = object> extends FormEditStore<Model> {
  /** The record to edit has not arrived, or failed to load. */
  get lacksRecord(): boolean {
    return Boolean(this.id) && !this.model;
  }

  /** The record that "Open it again" loads. Empty if there is none. */
  get storedId(): string {
    return this.id;
  }

  /** Lets the next save change this version of the record, which the user has not seen. */
  @action overwriteVersion(version: string): void | Promise<void> {
    if (this.model) this.model = { ...this.model, version };
  }

  /** Throws without the record, because the request would overwrite it with empty fields. */
  protected requestFor(jsonparam: Partial<Model>): FormSave<Partial<Model>> {
    if (this.lacksRecord) throw new Error(i18n.t('loadFailedRetry'));
    return { ...(this.id && { pk: this.id }), jsonparam };
  }
}
