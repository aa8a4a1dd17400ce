/*
 * Holds the form of one settlement account from loading to storing. `fetchRecord` reads the
 * account under the store's id, and `setup` turns it into form items or starts a new one with the
 * user's own shop. `save` sends the merged fields, refreshes the accounts kept in the session and
 * then moves the store to the id of the stored account.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type AccountForm, AccountType } from '@client/contract/accounts';
import { makeObservable, override } from 'mobx';
import { DropDownType, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { RecordFormStore, typed } from '@/components/form-edit/RecordFormStore';
import { UserStore } from '@/core/session/UserStore';
import { AccountApi } from './AccountApi';

const { t } = i18n;

/** The options of `busitypeid`. */
const uses = () => [
  { id: '0', name: t('_finance.salesAndPurchases') },
  { id: '1', name: t('sale') },
  { id: '2', name: t('_table.purchase') },
];

@injectable()
export class AccountEditStore extends RecordFormStore<AccountForm> {
  constructor(
    private readonly api: AccountApi,
    private readonly userStore: UserStore,
  ) {
    super();
    makeObservable(this);
  }

  protected override fetchRecord() {
    return this.api.getAccountMessage({ pk: this.id });
  }

  @override override setup() {
    super.setup();
    const { user } = this.userStore;
    // Only a new account takes the user's shop; a loaded one keeps its own. The shop id becomes
    // text, so 12 turns into "12", and a missing user gives "".
    const account: Partial<AccountForm> = this.model ?? {
      invid: String(user?.invid ?? ''),
      show_invid: user?.invname,
    };
    // A missing use counts as "0", for sales and purchases. The drop-down below looks up its name
    // by this id and shows an empty text for an id that isn't among the options.
    const { busitypeid = '0' } = account;
    const choice = { type: FormItemType.dropDown, noDel: true, isRequired: true };
    // The account type tells two gaps apart: a loaded account without a `typeid` gets
    // `AccountType.ZERO`, while a new one gets "", so the user still has to choose. The type can
    // be chosen only as long as there is no model.
    this.addItems([
      { ...typed(t('name')), key: 'name', maxLength: 50, isRequired: true, ...sameValue(account.name) },
      { ...typed(t('accountShortName')), key: 'nameshort', maxLength: 20, ...sameValue(account.nameshort) },
      {
        ...typed(t('accountType')),
        ...choice,
        key: 'typeid',
        dropDownType: DropDownType.account_typeid,
        placeholder: t('selectOne', { name: t('accountType') }),
        // Its payments belong to the pay ways of its type.
        disabled: Boolean(this.model),
        value: account.show_typeid ?? '',
        paramValue: account.typeid ?? (this.model ? AccountType.ZERO : ''),
      },
      {
        ...typed(t('shop')),
        ...choice,
        key: 'invid',
        dropDownType: DropDownType.shop,
        value: account.show_invid ?? '',
        paramValue: account.invid ?? '',
      },
      {
        ...typed(t('_finance.usedFor')),
        ...choice,
        key: 'busitypeid',
        dropDownType: DropDownType.custom,
        dropdownItems: uses(),
        value: uses().find(({ id }) => id === busitypeid)?.name ?? '',
        paramValue: busitypeid,
      },
      {
        key: 'isdefault',
        groupName: 1,
        type: FormItemType.switch,
        title: t('default'),
        ...sameValue(account.isdefault ?? '0'),
      },
    ]);
  }

  /** The form stays open, so a new account is edited from then on. */
  @override override async save() {
    // A failed request throws here, before the session or the id is touched. An answer without
    // `pk` keeps the current id.
    const { pk = this.id } = await this.api.editAccountMessage(this.requestFor(await this.mergedFields()));
    // The account is stored, whatever fails from here on.
    await this.userStore.loadAccounts().catch((error) => kwlog(`AccountAdd: ${error}`));
    // A failed refresh above is only logged, so this step is still reached. Without the new id,
    // the next save could go out as yet another new account.
    await this.setID(pk);
  }
}
