/*
 * Supplies a bill form for counting whose bill is built in memory. It takes the stock profile,
 * overrides a few settings and replaces the steps that would load and send a bill, so the demo
 * needs no stored bill. `open` must be called once the store exists, as the constructor only
 * configures it.
 */
import { injectable } from '@client/base/container/storeContainer';
import { BillType } from '@/billing/BillType';
import { stockProfile } from '@/billing/billProfiles';
import type { LoadedBill } from '@/billing/billRecord';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { LineCounter } from '@/billing/counting/LineCounter';
import { remarkItem } from '@/billing/items/itemMakers';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';

/**
 * Style 0 becomes id `10001` with the code `A-100`. `size` is an index into the five labels, so it
 * must stay within 0 to 4. The quantities passed in run from 1 to 5 with the size, except -2 where
 * style and size are both 0.
 */
const lineOf = (style: number, color: string, size: number, num: number) => ({
  mat_propdres_styleid: String(10001 + style),
  show_mat_propdres_styleid: `A-${100 + style}`,
  mat_propdres_style_name: 'Linen shirt',
  mat_propdres_colorid: color,
  show_mat_propdres_colorid: color,
  mat_propdres_sizeid: String(size),
  show_mat_propdres_sizeid: ['S', 'M', 'L', 'XL', '2XL'][size],
  num,
});

/** 200 lines to count; the first one is a return. */
const details = Array.from({ length: 40 }, (_, style) =>
  [0, 1, 2, 3, 4].map((size) => lineOf(style, 'Light grey', size, style + size ? 1 + size : -2)),
).flat();

@injectable()
export class CountingDemoStore extends CoreBillFormStore {
  /**
   * Set up right after `super` returns and before `configure` runs, so the counter receives a
   * store that isn't configured yet.
   */
  readonly counter = new LineCounter(this);

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configure({
      ...stockProfile,
      billType: BillType.checkGoods,
      prices: 'transfer',
      moneyRight: transferOutKind.moneyRight,
      title: 'LineCounter',
      quickBill: false,
    });
  }

  protected buildItems(bill?: LoadedBill) {
    return [remarkItem(bill)];
  }

  /**
   * The hash is taken after the lines are set, so it describes the filled form; taken earlier it
   * would describe the state before them.
   */
  open() {
    this.setModel({ pk: '1', details });
    this.formHash = this.getFormHash();
  }

  protected async requestBill() {
    return { details };
  }

  /**
   * Resolves with an empty answer and passes nothing on.
   */
  protected async sendBill() {
    return {};
  }
}
