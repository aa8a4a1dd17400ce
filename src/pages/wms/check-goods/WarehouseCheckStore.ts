import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import type { LoadedBill } from '@/billing/billRecord';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import type { LineCounter } from '@/billing/counting/LineCounter';
import {
  type BillFormItem,
  BillFormItemType,
  type BillItemFields,
  getFormItem,
} from '@/billing/items/billFormItem';
import type { BillLine } from '@/billing/lines/billLine';
import { type SumGroups, sumItem } from '@/billing/money/bottomSums';

export const SCAN_SECONDS = 0.5;

/** Tells the user which line a scanned piece was counted onto. */
export function announceCounted(
  line: BillLine,
  sound: Parameters<typeof scanSound.playSound>[0] = scanSound.ADD_MAT_SUCCESS_FILE,
) {
  const { mat_propdres_style_name, show_mat_propdres_colorid, show_mat_propdres_sizeid } = line;
  const goods = joinTexts(
    [mat_propdres_style_name, show_mat_propdres_colorid, show_mat_propdres_sizeid],
    ',',
  );
  toast.show([i18n.t('added'), goods, punctuate`${i18n.t('quantity')}：${line.__checkNum}`].join('\n'));
  scanSound.playSound(sound);
}

/** The base of the forms on which the warehouse counts goods piece by piece, before or after they have left. */
export abstract class WarehouseCheckStore<Bill extends LoadedBill> extends CoreBillFormStore<Bill> {
  abstract readonly counter: LineCounter;

  protected configureCheck(emitChanged?: () => void) {
    this.configure({
      ...stockProfile,
      billType: BillType.checkGoods,
      prices: 'transfer',
      title: i18n.t('goodsCheck'),
      quickBill: false,
      countsPieces: true,
      keepsInput: true,
      // Goods are counted in pieces, so the rows show no prices.
      moneyRight: () => false,
      // The change event needs the bill that was saved.
      afterEdit: 'keep',
      emitChanged,
    });
  }

  /** The response had no list of goods. What the bill holds is unknown, so it can't be confirmed. */
  get lacksGoods(): boolean {
    const { pk, details } = this.getModel();
    return pk !== undefined && !details;
  }

  get bottomSumItems(): SumGroups {
    const { totalReceiveNum, shouldCheckCount } = this.counter;
    const { t } = i18n;
    return [
      [],
      [
        { ...sumItem(t('checkedQuantity'), totalReceiveNum), isMain: true },
        sumItem(t('totalNum'), shouldCheckCount),
      ],
    ];
  }

  protected factItem(key: string, titleKey: TextKey, fields: BillItemFields): BillFormItem {
    return getFormItem({ key, title: i18n.t(titleKey), disabled: true, ...fields });
  }

  protected remarkFact(fields: BillItemFields): BillFormItem {
    return this.factItem('remark', 'remark', {
      type: BillFormItemType.input,
      multiline: true,
      needCopy: true,
      ...fields,
    });
  }
}
