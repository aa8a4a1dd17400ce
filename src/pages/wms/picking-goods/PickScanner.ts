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

/** Why no row takes a piece, as the key of its text. */
type Refusal = Parameters<typeof i18n.t>[0];

/** The text for a piece beyond the plan. It has a sound of its own. */
export const OVER_COUNT: Refusal = 'overQuantityAllowed';

interface PickScan<Row> {
  /** All rows of the page. Read again after each request, since they may have been reloaded. */
  rows(): readonly Row[];
  findRow(goods: StyleCodeResult): Row | Refusal;
  /** The lines that name the counted goods in the message. */
  describe(row: Row): string[];
  seconds?: number;
}

const { ADD_MAT_FAILURE_FILE, ADD_MAT_SUCCESS_FILE, OVER_COUNT_FILE } = scanSound;

function refuse(text: Refusal, show: (text: string) => void, sound: ScanSoundFile = ADD_MAT_FAILURE_FILE) {
  scanSound.playSound(sound);
  show(i18n.t(text));
}

const showToast = (text: string) => toast.show(text);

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
        if (isRepeated) return void refuse('uniqueCodeUsed', alertHelper.alert);
        claim.reserve(code);
      }
      const goods = await scanDataSvc.loadStyleResultByCode(code);
      if (!goods) return void refuse('noPickingGoodsForCode', showToast);
      if (await scanDataSvc.isUniCodeOccupied(code)) {
        return void refuse('dres_uni_code_occupied', alertHelper.alert);
      }
      const row = scan.findRow(goods);
      if (typeof row === 'string') {
        return void refuse(row, showToast, row === OVER_COUNT ? OVER_COUNT_FILE : undefined);
      }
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
