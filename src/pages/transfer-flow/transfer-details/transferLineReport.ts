import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { TransferLineRow } from '@client/contract/transfers';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { pickerRow, todayRow } from '@/components/list-filter/rowMakers';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { quantity, styleNo, text, transferMoney } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

/** What the reports of sent and of received goods differ in. */
interface TransferLines extends Pick<ReportDefinition<TransferLineRow>, 'request'> {
  title: TextKey;
  /** The server's names of the filters. */
  filters: Record<'sender' | 'receiver' | 'class' | 'color' | 'size', string>;
  otherShop: 'sender' | 'receiver';
  /** The fields with the names of the two shops. */
  sender: 'shopname' | 'inventoryrefName';
  receiver: 'shopname' | 'inventoryrefName';
  /** The server's export template. */
  target: string;
}

/** A report with one row per line of a transfer. */
export function transferLineReport({
  title,
  request,
  filters,
  otherShop,
  sender,
  receiver,
  target,
}: TransferLines): ReportDefinition<TransferLineRow> {
  const params = container.resolve(BizParamsStore);
  const picker = (key: string, type: SearchPushType, name: TextKey, placeholder: TextKey) => ({
    ...pickerRow(key, type, t(name)),
    placeholder: t(placeholder),
    // The other shop need not be one of the user's.
    ...(key === filters[otherShop] && { extInfo: { isShowAllInv: true } }),
  });
  const { SearchPushTypeShop, SearchPushTypeCategory, SearchPushTypeColor, SearchPushTypeSize } =
    SearchPushType;
  return {
    title,
    request,
    search: 'stylename',
    filters: () => [
      todayRow(),
      picker(filters.sender, SearchPushTypeShop, 'transferReportSender', 'selectSendingShop'),
      picker(filters.receiver, SearchPushTypeShop, 'receivingShopFilter', 'selectReceivingShop'),
      picker(filters.class, SearchPushTypeCategory, 'class', 'selectCategory'),
      picker(filters.color, SearchPushTypeColor, 'color', 'selectColor'),
      picker(filters.size, SearchPushTypeSize, 'size', 'selectSize'),
    ],
    head: goods('mat_code', 'mat_name', 'fileid'),
    fields: {
      mat_code: styleNo(),
      mat_name: text('name'),
      mat_color: text(() => params.getColorName()),
      mat_size: text(() => params.getSizeName()),
      billno: text('billNo'),
      prodate: text('date'),
      [sender]: text('transferReportSender'),
      [receiver]: text('receivingShopFilter'),
      num: quantity('num'),
      price: transferMoney('price'),
      mat_money: transferMoney('money'),
      seller: text('clerk'),
      rem: text('remark'),
    },
    sort: ['prodate', 'billno', 'mat_code', 'num'],
    row: ['mat_color', 'mat_size', 'num', 'mat_money', 'billno', 'prodate', sender, receiver],
    sums: ['num', 'mat_money'],
    details: [
      'mat_code',
      'mat_name',
      'mat_color',
      'mat_size',
      'num',
      'price',
      'mat_money',
      'billno',
      'prodate',
      sender,
      receiver,
      'seller',
      'rem',
    ],
    opens: 'details',
    exports: pdfAndExcel(target),
  };
}
