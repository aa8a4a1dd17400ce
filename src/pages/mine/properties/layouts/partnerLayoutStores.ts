/*
 * Holds the choice of optional fields for the customer and provider pages. The base class loads
 * the stored keys, marks the matching rows as selected, and on saving turns the rows back into one
 * text for the server and the user store. The subclasses supply the rows, the menu code and the
 * title, and may change the default keys. Loading has to come first, since setup builds the rows
 * from the selected keys.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { customPropFields } from '@/components/form-edit/customPropItems';
import { UserApi } from '@/core/api/UserApi';
import { loadFieldView, type PartnerMenuCode, setFieldView } from '@/core/session/loadFieldView';
import { UserStore } from '@/core/session/UserStore';
import {
  customerOptionalFields,
  type OptionalField,
  providerOptionalFields,
} from '@/pages/information/partner-form/optionalFields';
import { FieldLayoutStore, type FieldRow, shownText } from './FieldLayoutStore';

const { t } = i18n;

const rowOf = ({ showKey, text }: OptionalField): FieldRow => ({ key: showKey, title: t(text) });

/** The optional fields that the customer or provider pages show. */
export abstract class PartnerPropsCustomStore extends FieldLayoutStore {
  abstract readonly menuCode: PartnerMenuCode;

  constructor(
    protected readonly userStore: UserStore,
    userApi: UserApi,
  ) {
    super(userApi);
  }

  protected abstract rows(): FieldRow[];

  /** The ticked rows of a user without a stored layout. */
  protected defaultKeys(): string[] {
    return [];
  }

  setup(): void {
    // Selection is decided from the rows, so a stored key without a row has no effect here and is
    // not written back by the next save.
    const rows = this.rows().map((row) => ({ ...row, isSelected: this.selectedItemKeys.includes(row.key) }));
    this.showItems([rows]);
  }

  async getCustPropSelfView(): Promise<void> {
    // Only null or undefined brings in the defaults; a stored layout with no fields arrives as an
    // empty list and stays empty.
    this.selectedItemKeys =
      (await loadFieldView(this.userStore, this.userApi, this.menuCode)) ?? this.defaultKeys();
    this.setup();
  }

  async saveCustPropSelfView(): Promise<void> {
    const tds = shownText(this.propItems.flat());
    // The user store is updated after this await, so a failed save leaves the layout that is in
    // use unchanged.
    await this.saveRecord({ tds });
    setFieldView(this.userStore, this.menuCode, tds);
  }
}

const CITY = 'dwxxextendCity';

@injectable()
export class ProViderPropsCustomStore extends PartnerPropsCustomStore {
  readonly title = t('_customer.providerPropPersonal');
  readonly menuCode = 'altimo_provider_prop';

  constructor(userStore: UserStore, userApi: UserApi) {
    super(userStore, userApi);
  }

  /** The city follows the country here, although the form shows it last. */
  protected rows(): FieldRow[] {
    const rows = providerOptionalFields.map(rowOf);
    const city = rows.filter(({ key }) => key === CITY);
    // Takes the city out and puts it back after the country: [country, a, city] becomes [country,
    // city, a]. The city depends on the country row, as without it the city would not be put back
    // at all.
    return rows
      .filter(({ key }) => key !== CITY)
      .flatMap((row) => (row.key === 'dwxxextendCountry' ? [row, ...city] : row));
  }
}

@injectable()
export class CustomerPropsCustomStore extends PartnerPropsCustomStore {
  readonly title = t('_customer.customerPropPersonal');
  readonly menuCode = 'altimo_customer_prop';

  constructor(userStore: UserStore, userApi: UserApi) {
    super(userStore, userApi);
  }

  async getCustPropSelfView(): Promise<void> {
    // Must finish before the base method runs, because both the default keys and the rows are
    // built from the custom properties.
    if (!this.userStore.customerProps.length) await this.userStore.loadCustomerProps();
    await super.getCustPropSelfView();
  }

  /** Without a layout the form shows every field. */
  protected defaultKeys(): string[] {
    return this.rows().map(({ key }) => key);
  }

  protected rows(): FieldRow[] {
    const custom = customPropFields(this.userStore.customerProps).map(({ key, title }) => ({ key, title }));
    return [...customerOptionalFields.map(rowOf), ...custom];
  }
}
