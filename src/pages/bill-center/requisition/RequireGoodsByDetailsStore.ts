/*
 * Configures the list of requisition lines, one entry per line, for the shared by-details store.
 * Nearly everything is data handed to the base constructor: the request, the filters, the fields,
 * and the places where the fields appear. The names in `sort`, `row`, `sums` and `details` are
 * keys of `fields`, so a field has to be defined there before it can be used in them. The right to
 * see sums is applied after that.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { RequisitionLineRow } from '@client/contract/requisitions';
import { requireGoodsKind } from '@/billing/kinds/requireGoods';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { choiceRow, inputRow, option, pickerRow, styleSearchRow } from '@/components/list-filter/rowMakers';
import { styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { RequireGoodsApi } from '@/core/api/RequireGoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';
import { requisitionFilters, voidedRow } from './requisitionFilters';

const { t } = i18n;

/**
 * The keys are the codes of the `flag` filter below: 10 is not delivered, 15 partly delivered, 20
 * completed. The codes 0 and 50 have no colour here, so their lines get no tag.
 */
const STATE_COLORS: Partial<Record<string, string>> = { 10: '#FF5543', 15: '#4F71F2', 20: '#999999' };

const style = goods<RequisitionLineRow>('stylecode', 'stylename', 'fileid');

@injectable()
export class RequireGoodsByDetailsStore extends ByDetailsListStore<RequisitionLineRow> {
  /**
   * Both parameters stay plain ones, not fields, because `this` can't be used before `super`
   * returns; the callbacks below capture `params` instead. The request is passed as a bare
   * function, so it has to work without `api` as its `this`.
   */
  constructor(api: RequireGoodsApi, params: BizParamsStore) {
    super(requireGoodsKind, {
      title: 'detailsTab',
      request: api.fetchRequireGoodsListByDetail,
      filtersIn: 'jsonparam',
      search: 'billno',
      placeholder: 'searchRequestBillNo',
      hasPeriodInSearchBar: true,
      // The export knows the search text under another name than the list. `{ billno: 'YH1', rem:
      // 'x' }` becomes `{ concatPropdresStyleCodePropdresStyleName: 'YH1', rem: 'x' }`. Without a
      // `billno` the long key is left out altogether.
      exportParams: ({ billno, ...others }) => ({
        ...(billno !== undefined && { concatPropdresStyleCodePropdresStyleName: billno }),
        ...others,
      }),
      // A function, so the names of colour and size are read when the rows are built, not when the
      // store is.
      filters: () => [
        ...requisitionFilters(),
        voidedRow(),
        styleSearchRow('propdresStyleid'),
        pickerRow('propdresColorid', SearchPushType.SearchPushTypeColor, params.getColorName()),
        pickerRow('propdresSizeid', SearchPushType.SearchPushTypeSize, params.getSizeName()),
        choiceRow(
          'flag',
          t('billStatus'),
          option(t('all'), '', true),
          option(t('stockRequestPending'), '0'),
          option(t('notDelivered'), '10'),
          option(t('partlyDelivered'), '15'),
          option(t('completedStatus'), '20'),
          option(t('endedStatus'), '50'),
        ),
        inputRow('rem', t('remark')),
      ],
      pictures: { colorName: 'colorname', styleCode: 'stylecode' },
      billOf: ({ billno }) => ({ billno }),
      // Takes the head that `style` makes and sets its tags. The colour is looked up by the code
      // in `flagid`, while the text shown is `flag`.
      head(line) {
        const color = STATE_COLORS[line.flagid];
        return { ...style(line), tags: color ? [{ title: line.flag, style: { color } }] : [] };
      },
      // Leads to the goods by the id of the style, not to the requisition.
      titleOpens: ({ propdresStyleid: id }) => ({ screen: 'GoodsDetails', payLoad: { id } }),
      fields: {
        stylecode: styleNo(),
        stylename: text('name'),
        billno: text('billNo'),
        invname: text('requestingShop'),
        targetinvname: text('supplyingWarehouse'),
        colorname: text(() => params.getColorName()),
        sizename: text(() => params.getSizeName()),
        num: text('requestedQuantity', '0'),
        sendnum: text('deliveredQuantity', '0'),
        ordernum: text('stockRequestOrdered', '0'),
        diffnum: text('requisitionDifference', '0'),
        prodate: text('requestDate'),
        opstaffname: text('staff'),
        optime: text('operationTime'),
        rem: text('note'),
      },
      sort: ['billno', 'prodate', 'num'],
      row: ['invname', 'targetinvname', 'colorname', 'sizename', 'num', 'sendnum', 'ordernum', 'diffnum'],
      sums: ['num', 'sendnum', 'ordernum', 'diffnum'],
      details: [
        'stylecode',
        'stylename',
        'billno',
        'invname',
        'targetinvname',
        'colorname',
        'sizename',
        'num',
        'sendnum',
        'ordernum',
        'diffnum',
        'prodate',
        'opstaffname',
        'optime',
        'rem',
      ],
    });
    // Intended: requisitions have no right of their own to see sums.
    const { sumData } = permissionMap.purchaseOrder;
    // Has to follow `super`, which creates the object.
    this.bottomDataHidden = !container.resolve(PermissionSvc).hasPermission(sumData.id);
  }
}
