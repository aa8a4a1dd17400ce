import type { Navigation } from '@/core/navigation/Navigation';
import type { BillType } from '../BillType';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { RFIDResultViewModal } from '../rfid/RFIDResultViewModal';
import type { CountFields, ReadLine } from './countedLines';

/** Opens the sheet of the RFID reader, which matches its reads against the planned quantities of the form's lines. */
export function readTagsAgainst(
  { skus, customer }: Pick<CoreBillFormStore, 'skus' | 'customer'>,
  planned: CountFields['planned'],
  options: {
    billType: BillType;
    navigation: Navigation;
    /** The reader starts as soon as the sheet is open. */
    autoScan?: boolean;
    onReads(reads: ReadLine[]): void;
  },
) {
  RFIDResultViewModal.showRFIDResultView({
    isWant: true,
    isDeliver: true,
    // Tags that an earlier read has put on the lines count again.
    skus: skus.map((line) => ({
      ...line,
      num: line[planned] ?? line.num,
      uniCodes: undefined,
      _fromUniCode: undefined,
    })),
    navigation: options.navigation,
    customer,
    billType: options.billType,
    autoScan: options.autoScan,
    onConfirm: options.onReads,
  });
}
