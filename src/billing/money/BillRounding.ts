import { action, makeObservable, observable } from 'mobx';
import { type BillLine, getSKUKey, isOtherCharge } from '../lines/billLine';
import { type RoundingSettings, SERVER_ROUNDING } from './rounding';

/** The rounding of a form: its own, or the server's precision while an edited bill has its loaded goods. */
export class BillRounding {
  @observable.ref sysSetting: RoundingSettings;
  /** The form's own settings. */
  originSysSetting: RoundingSettings;
  @observable useServerRound = false;
  /** SKU keys of the lines last checked, sorted. */
  lastSkus: string[] = [];

  constructor(settings: RoundingSettings) {
    this.sysSetting = settings;
    this.originSysSetting = settings;
    makeObservable(this);
  }

  @action update(part: Partial<RoundingSettings>) {
    this.originSysSetting = { ...this.originSysSetting, ...part };
    this.sysSetting = { ...this.sysSetting, ...part };
  }

  @action reset() {
    this.sysSetting = this.originSysSetting;
    this.useServerRound = false;
    this.lastSkus = [];
  }

  /** Call with an edited bill's lines before they are rounded. Once its goods differ, it never switches back. */
  @action updateServerRound(lines: readonly BillLine[]) {
    const isFirst = this.lastSkus.length === 0;
    if (!isFirst && !this.useServerRound) return;
    // Grouping reorders lines and takes the charges out; neither is a change of the goods.
    const keys = lines
      .filter((line) => !isOtherCharge(line))
      .map(getSKUKey)
      .sort();
    if (isFirst) {
      this.useServerRound = true;
      this.sysSetting = { ...this.originSysSetting, ...SERVER_ROUNDING };
      kwlog(`设置精度---${JSON.stringify(this.sysSetting)}`);
      kwlog(`设置原精度---${JSON.stringify(this.originSysSetting)}`);
    } else if (keys.join(',') !== this.lastSkus.join(',')) {
      this.useServerRound = false;
      this.sysSetting = this.originSysSetting;
      kwlog(`设置xx精度---${JSON.stringify(this.sysSetting)}`);
    }
    // An empty list would make the next call a first one again.
    this.lastSkus = keys.length ? keys : [''];
  }
}
