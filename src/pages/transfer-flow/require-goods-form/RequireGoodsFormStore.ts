import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { BillSaveResult } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { RequisitionRecord } from '@client/contract/requisitions';
import type { Id } from '@client/contract/session';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import { CoreBillFormStore, type MenuEntry } from '@/billing/CoreBillFormStore';
import { BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, dateItem, remarkItem, staffItem } from '@/billing/items/itemMakers';
import { transferOutKind } from '@/billing/kinds/transferOut';
import type { BillLine } from '@/billing/lines/billLine';
import { fromPlainLine, plainIdsOf } from '@/billing/lines/plainLine';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { billBody } from '@/billing/save/billBody';
import { billMenu, saved } from '@/billing/screen/billMenu';
import { withSelvoFlag } from '@/billing/selvoUtils';
import { RequireGoodsApi } from '@/core/api/RequireGoodsApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

const ACTIVITY_ID = 28 as const;

type LoadedRequisition = Omit<RequisitionRecord, 'details'> & { details: BillLine[] };

/** Asks a warehouse or another shop for goods. It shows no amounts. */
@injectable()
export class RequireGoodsFormStore extends CoreBillFormStore<LoadedRequisition, BillSaveResult> {
  constructor(
    private readonly api: RequireGoodsApi,
    dao: ColorSizeDao,
    params: BizParamsStore,
    app: AppStore,
    scan: ScanDataSvc,
  ) {
    super(dao, params, app, scan);
    this.configure({
      ...stockProfile,
      billType: BillType.RequireGoods,
      prices: 'transfer',
      title: i18n.t('_billing.requireGoods'),
      moneyRight: () => false,
      requiresPackSize: true,
      // Intended: the lists of transfers reload, too. The screen announces the requisition itself.
      emitChanged: transferOutKind.event.emit,
    });
  }

  protected buildItems(bill?: LoadedRequisition) {
    const { t } = i18n;
    const groupName = BillFormSectionType.basic;
    return [
      choiceItem(bill, {
        key: 'targetinvid',
        title: t('supplyingWarehouse'),
        isRequired: true,
        placeholder: t('selectRequestWarehouse'),
      }),
      staffItem(bill, { isRequired: true }),
      dateItem(bill, { title: t('date'), groupName, placeholder: t('chooseDate') }),
      remarkItem(bill, { key: 'rem', type: BillFormItemType.input, needCopy: true, groupName }),
    ];
  }

  protected async requestBill(pk: string) {
    const bill = await this.api.fetchRequireGoodsForm({ doc_sign: 1, jsonparam: { pk } });
    const details = (bill.details ?? []).map((line) =>
      fromPlainLine(line, { code: line.stylecode, name: line.stylename }),
    );
    return { ...bill, details };
  }

  protected sendBill(extra: SaveExtra) {
    const { shopid, invid } = this.getModel();
    const ownShopId = this.usertStore.user?.invid;
    const body = billBody(this, {
      requiredText: 'stockFieldEmptySuffix',
      totals: ['totalnum'],
      // The codes are those of pieces in this shop, not of the ones that will be sent.
      mapLine: ({ uniCodes: _, _fromUniCode, ...line }) => line,
    });
    const jsonparam = {
      actid: ACTIVITY_ID,
      ...body,
      shopid: shopid ?? ownShopId,
      invid: invid ?? ownShopId,
      details: body.details.map((line) => ({ ...line, ...plainIdsOf(line) })),
      ...extra,
    };
    return this.api.saveRequireGoodsForm({ jsonparam: withSelvoFlag(jsonparam, this.selvoInfo, this.skus) });
  }

  get navRightItems(): MenuEntry[] {
    const { finish, print } = permissionMap.requireGoods;
    const isVoided = String(this.getModel().invalidflag) === '1';
    const offers = (right: { id: string }) => !isVoided && this.hasRight(right);
    return billMenu(
      [
        offers(finish) && saved('end', i18n.t('_billing.end')),
        offers(print) && saved('print', i18n.t('print')),
      ],
      this.getModel(),
    );
  }

  /** Nothing more will be sent for the requisition. */
  endBill(bill: { pk: Id }) {
    return this.api.endRequireGoods(bill);
  }
}
