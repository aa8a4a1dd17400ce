/*
 * Builds the items of the provider form and sends them as an addition, an edit of one provider or
 * a batch edit. The base class holds the loaded record, the ids and the sending, while this class
 * supplies the provider's items, rights and requests. Whichever way a save goes, it ends in
 * handleSaveSuccess, which syncs the partners before it announces the change.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { PartnerChanged } from '@client/base/events/eventMaps';
import { i18n } from '@client/base/i18n/i18n';
import type { SaveResult } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import type { ProviderRecord } from '@client/contract/providers';
import { PartnerKind } from '@client/contract/values';
import { signedNumberKeyboard } from '@client/platform/keyboard';
import { inputRules } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { action, makeObservable, override } from 'mobx';
import { ProviderApi } from '@/core/api/ProviderApi';
import { UserApi } from '@/core/api/UserApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { loadFieldView } from '@/core/session/loadFieldView';
import { UserStore } from '@/core/session/UserStore';
import { providerOptionalFields } from '../partner-form/optionalFields';
import { PartnerEditStore } from '../partner-form/PartnerEditStore';
import { type ItemProps, inGroup, partnerItems, prefixField } from '../partner-form/partnerItems';
import { syncPartners } from '../partner-form/syncPartners';

const { t } = i18n;
/**
 * Items that belong to a single provider, such as the name or the opening balance. setIds hands
 * them to startBatch when several providers are edited.
 */
const PERSONAL_KEYS = [
  ...['nameshort', 'phone', 'birthday', 'special', 'addr', 'rem', 'idCardFiled'],
  ...['vipcode', 'openingPayable'],
];

/**
 * A function, so that each setup gets a new object and asks for the keyboard anew.
 */
const balanceInput = (): ItemProps => ({
  keyboardType: signedNumberKeyboard(),
  valueCheckProcessHandler: inputRules.moneyAmount,
});

/** The form that adds a provider, edits one, or sets the same values on several. */
@injectable()
export class ProviderEditStore extends PartnerEditStore<ProviderRecord> {
  readonly menuCode = 'altimo_provider_prop';
  providePropsTds: string[] = [];

  protected readonly kind = PartnerKind.provider;
  protected readonly rights = permissionMap.basicMessage.provider;

  constructor(
    readonly api: ProviderApi,
    dbSvc: DBSyncSvc,
    permissionSvc: PermissionSvc,
    readonly userStore: UserStore,
    readonly userApi: UserApi,
    private readonly bizParamsStore: BizParamsStore,
    docSvc: DocSvc,
  ) {
    super(dbSvc, permissionSvc, docSvc);
    makeObservable(this);
  }

  /**
   * Turns a null model into undefined, so callers have one value to test for "no record loaded".
   */
  get providerModel(): ProviderRecord | undefined {
    return this.model ?? undefined;
  }

  /**
   * A failure is only logged, so the form can still open, with the field lists left as they were.
   * A missing view counts as an empty list.
   */
  async getCustPropSelfView(): Promise<void> {
    try {
      this.showFields((await loadFieldView(this.userStore, this.userApi, this.menuCode)) ?? []);
    } catch (error) {
      kwlog(`getCustPropSelfView: ${error}`);
    }
  }

  /**
   * An action of its own, because the code after an await no longer runs inside the action that
   * started it. Both lists change together.
   */
  @action private showFields(keys: string[]): void {
    this.providePropsTds = keys;
    this.filterProps = keys;
  }

  protected fetchRecord(id = this.id): Promise<ProviderRecord> {
    return this.api.getProviderMessage({ pk: id, action: 'edit' });
  }

  /**
   * Without a loaded record the items start from one that has just the name the form was opened
   * with.
   */
  @override setup(): void {
    super.setup();
    const make = partnerItems(this.model ?? { nameshort: this.name });
    // Both must hold: the right to see balances and the setting that shows money.
    const seesBalance =
      this.permissionSvc.hasPermission(this.rights.balanceSum.id) && this.bizParamsStore.isShowMoney();
    // Hidden only for an existing provider whose balance the user may not see. On a new one the
    // item stays visible even without that right, since the user enters the amount and no stored
    // figure is revealed.
    const opening = { ...balanceInput(), hidden: Boolean(this.model) && !seesBalance };
    this.addItems([
      ...inGroup('1', [
        make.name(),
        make.phone('phonePrefix'),
        make.input('vipcode', t('_customer.providerCode')),
        make.shop(),
      ]),
      ...inGroup('2', [make.textarea('addr', t('addr'))]),
      ...inGroup(
        '3',
        providerOptionalFields.map((field) =>
          make.optional(field, field.key === 'openingPayable' ? opening : {}),
        ),
      ),
      ...inGroup('4', [make.birthday(), make.special(t('_partner.specialProvider'))]),
      ...inGroup('5', [make.textarea('rem', t('remark')), make.idCard('idCardFiled')]),
    ]);
  }

  setIds(ids: string): void {
    this.startBatch(ids, PERSONAL_KEYS);
  }

  /**
   * The right is checked before either path, so a refused save sends nothing. With ids the batch
   * request is used and the single save below is never reached.
   */
  @override async save(): Promise<SaveResult> {
    this.assertMaySave();
    if (this.ids) return this.saveSeveral(this.ids);
    // An addition has no pk, and the spread then leaves the key out of the request altogether.
    const { fields, response } = await this.sendPartner((jsonparam, pk) =>
      this.api.editProviderMessage({ ...(pk && { pk }), jsonparam }),
    );
    // The id comes from the response, because a new provider has none until it is saved.
    await this.handleSaveSuccess({ id: response.val, title: fields.nameshort });
    return response;
  }

  /**
   * Two items each fill more than one field: the phone brings its prefix along, and the identity
   * card's second value goes to idCardFiled2.
   */
  protected fieldsToSend(): Partial<ProviderRecord> {
    return this.recordToSend({
      phone: (item) => ({ phone: item.paramValue, ...prefixField('phonePrefix', item) }),
      idCardFiled: ({ paramValue, paramValue1 }) => ({ idCardFiled: paramValue, idCardFiled2: paramValue1 }),
    });
  }

  private async saveSeveral(pks: string): Promise<SaveResult> {
    const response = await this.api.batchEditProviders({ pks, ...this.batchFields() });
    // The summary is empty, as no single id or title stands for several providers.
    await this.handleSaveSuccess({});
    return response;
  }

  /**
   * The sync is awaited first, so listeners that read partners from the local database are not
   * told before it has finished.
   */
  async handleSaveSuccess(summary: PartnerChanged): Promise<void> {
    await syncPartners(this.dbSvc);
    EventBus.emit(EventTypes.ProviderDidChangedEvent, summary);
  }
}
