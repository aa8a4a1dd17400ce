import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { toError } from '@client/platform/crash-report/toError';
import { type ScanSoundFile, scanSound } from '@client/vek-component/scan/scanSound';
import { runInAction } from 'mobx';
import { ScanGate } from '@/billing/scan/ScanGate';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ScanDataSvc, StyleCodeResult } from '@/core/scan/ScanDataSvc';
import type { PickedRow } from './pickedRows';

/** Why no row takes a piece. */
export interface Refusal {
  text: string;
  sound?: ScanSoundFile;
}

interface PickScan<Row> {
  /** All rows of the page. Read again after each request, since they may have been reloaded. */
  rows(): readonly Row[];
  findRow(goods: StyleCodeResult): Row | Refusal;
  /** The lines that name the counted goods in the message. */
  describe(row: Row): string[];
  seconds?: number;
}

const { ADD_MAT_FAILURE_FILE, ADD_MAT_SUCCESS_FILE, OVER_COUNT_FILE } = scanSound;

/** The piece would exceed the plan. */
export const overCount = (): Refusal => ({ text: i18n.t('overQuantityAllowed'), sound: OVER_COUNT_FILE });

function refuse({ text, sound = ADD_MAT_FAILURE_FILE }: Refusal, show = (text: string) => toast.show(text)) {
  scanSound.playSound(sound);
  show(text);
}

/** Counts scanned pieces onto the rows of a picking page. */
export class PickScanner {
  private readonly gate = new ScanGate();

  constructor(
    private readonly scanDataSvc: ScanDataSvc,
    private readonly params: BizParamsStore,
  ) {}

  /** Resolves with the row that took the piece. Reports everything else itself and never rejects. */
  async count<Row extends PickedRow>(text: string, scan: PickScan<Row>): Promise<Row | undefined> {
    const { scanDataSvc, gate } = this;
    const code = text.trim();
    const claim = gate.newClaim();
    try {
      // Intended: while unique codes are in use, an ordinary barcode counts only once, too. The rest is typed.
      if (this.params.isEnableUinCode()) {
        const isRepeated =
          gate._pendingUniCodes.has(code) || scanDataSvc.billHasSameUniCodeSku(scan.rows(), code, 'uniCode');
        if (isRepeated) return void refuse({ text: i18n.t('uniqueCodeUsed') }, alertHelper.alert);
        claim.reserve(code);
      }
      const goods = await scanDataSvc.loadStyleResultByCode(code);
      if (!goods) return void refuse({ text: i18n.t('noPickingGoodsForCode') });
      if (await scanDataSvc.isUniCodeOccupied(code)) {
        return void refuse({ text: i18n.t('dres_uni_code_occupied') }, alertHelper.alert);
      }
      const row = scan.findRow(goods);
      if ('text' in row) return void refuse(row);
      this.add(row, code);
      const count = punctuate`${i18n.t('quantity')}：${row.__pickedNum}`;
      scanSound.playSound(ADD_MAT_SUCCESS_FILE);
      toast.show([i18n.t('added'), ...scan.describe(row), count].join('\n'), scan.seconds);
      return row;
    } catch (error) {
      scanSound.playSound(ADD_MAT_FAILURE_FILE);
      alertHelper.alert(toError(error));
      return undefined;
    } finally {
      claim.release();
    }
  }

  private add(row: PickedRow, code: string) {
    const num = decimalMath.plus(row.__pickedNum ?? 0, 1);
    runInAction(() => {
      row.__pickedNum = num;
      this.scanDataSvc.updateUniCode({ data: row, count: num + 1, code, key: 'uniCode' });
    });
  }
}
