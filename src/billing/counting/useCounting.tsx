/*
 * Turns a store and a `LineCounter` into the parts of a form's configuration that deal with
 * counting. Counts come in by camera, scanner, typing or RFID reader and end in the counter, which
 * the rows read back through `countsOf` and `scannedRow`. With a reader, typing is disabled. A
 * read-only form keeps its rows but has no scan button or confirm bar, and doesn't count scans.
 * The hook reads the store and the counter while rendering, so its caller has to be an observer to
 * follow their changes.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { CheckTag } from '@client/vek-component/counting/CheckTag';
import { CountCell } from '@client/vek-component/counting/CountCell';
import { SwipeCell, type SwipeItem } from '@client/vek-component/list/SwipeCell';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BillType } from '../BillType';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { LineRow } from '../lines/listRows';
import { scanFeedback } from '../scan/scanFeedback';
import type { BillFormConfig } from '../screen/BillFormConfig';
import { useFigureWidths } from '../widgets/goods/Figure';
import { showsMoney } from '../widgets/goods/SkuListCell';
import { countingBar } from './countingBar';
import { DifferencesSwitch } from './DifferencesSwitch';
import type { LineCounter } from './LineCounter';
import { readTagsAgainst } from './readTagsAgainst';

/**
 * What the hook doesn't take out by name, here `confirmTitle` and `confirm`, goes on to
 * `countingBar` in `...bar`. A new option that isn't destructured there ends up in it too.
 */
interface CountingOptions {
  confirmTitle: string;
  confirm(): unknown;
  /** The bill is only shown. */
  isReadOnly?: boolean;
  /** Counts come from scans only. */
  typingDisabled?: boolean;
  /** Small texts under a line's name. Default: its remark. */
  notesOf?(line: LineRow): readonly (string | undefined)[];
  /** Swipe actions of a line. */
  rightItems?(line: LineRow): readonly SwipeItem[];
  /** Called for a press on a line's name, for example to edit its remark. */
  onPressLine?(line: LineRow, index: number): void;
  /** Called when a line's count is about to be typed. */
  onTypeCount?(line: LineRow): void;
}

/** What a screen whose goods are counted passes to `BillFormFrame`. */
export function useCounting(
  store: CoreBillFormStore,
  counter: LineCounter,
  {
    isReadOnly = false,
    typingDisabled,
    notesOf = ({ rem }) => [rem],
    rightItems,
    onPressLine,
    onTypeCount,
    ...bar
  }: CountingOptions,
): Pick<BillFormConfig, 'headerRight' | 'goodsHead' | 'onScannerCode' | 'rows' | 'bottomBar'> {
  const navigation = useNavigation();
  const isRFID = store.usertStore.RFIDBill;

  // Matches tags against the field that the counter itself uses as its plan, so the sheet and the
  // lines go by the same quantities.
  function readTags() {
    readTagsAgainst(store, counter.fields.planned, {
      billType: BillType.checkGoods,
      navigation,
      autoScan: true,
      onReads(reads) {
        // The counter takes the reads first. The texts it returns are then shown one per line, and
        // an empty list shows no alert.
        const surpluses = counter.checkRFIdGoods(reads);
        if (surpluses.length) alertHelper.alert(surpluses.join('\n'));
      },
    });
  }

  // `countingBar` offers this only without a reader. The counts stay as they are unless the
  // question is confirmed.
  async function matchAll() {
    if (await askToConfirm(i18n.t('matchAllConfirm'))) counter.matchAll();
  }

  function openCamera() {
    navigation.navigate('Scan', {
      type: 'qrcode',
      shouldGoBackWhenRecieve: false,
      // `onScannerCode` passes its codes to the same method, so both ways of scanning count alike.
      completeHanlder: (code, source) => void counter.handleBarCodeByTip(code, source),
    });
  }

  return {
    headerRight: !isReadOnly && (
      <HeaderIcon name="scan" label={i18n.t('_scan.title')} testID="count_scan" onPress={openCamera} />
    ),
    goodsHead: <DifferencesSwitch counter={counter} />,
    // A scanner can send codes to a read-only form as well, so the user gets feedback there
    // instead of a count.
    onScannerCode(code, source) {
      if (isReadOnly) scanFeedback.notCounted();
      else void counter.handleBarCodeByTip(code, source);
    },
    rows: {
      isReadOnly,
      currentRow: () => counter.scannedRow,
      isLineShown: (line) => counter.isShown(line),
      renderLine(row) {
        const line = (
          <CountedLine
            row={row}
            counter={counter}
            hasMoney={showsMoney(store)}
            disabled={isReadOnly || isRFID || typingDisabled}
            notes={notesOf(row)}
            onPress={onPressLine && !isReadOnly ? () => onPressLine(row, row.skuIndex) : undefined}
            onOpen={onTypeCount && (() => onTypeCount(row))}
          />
        );
        if (!rightItems) return line;
        return (
          <SwipeCell rightItems={rightItems(row)} resetKey={row.rowKey}>
            {line}
          </SwipeCell>
        );
      },
      styleMark: ({ details }) => (
        <CheckTag checkStatus={counter.isAllChecked(details) ? 'check' : 'uncheck'} />
      ),
    },
    // Until the bill is loaded there is nothing to count.
    bottomBar:
      isReadOnly || !store.showConfirm
        ? { showConfirm: false }
        : countingBar({
            ...bar,
            isRFID,
            hasScan: counter.hasScan,
            readTags,
            matchAll: typingDisabled ? undefined : matchAll,
          }),
  };
}

interface CountedLineProps {
  row: LineRow;
  counter: LineCounter;
  /** Two columns for amounts follow the one for quantities. */
  hasMoney: boolean;
  disabled?: boolean;
  notes: readonly (string | undefined)[];
  onPress?(): void;
  onOpen?(): void;
}

/**
 * An observer of its own, so a line can follow the counter without rendering the whole form.
 * `cell` is spread after `countsOf`, so on a shared name the caller's prop wins, but it can't
 * override the props that follow it.
 */
const CountedLine = observer(function CountedLine({ row, counter, hasMoney, ...cell }: CountedLineProps) {
  const widths = useFigureWidths();
  return (
    <CountCell
      {...counter.countsOf(row)}
      colorName={row.show_mat_propdres_colorid}
      sizeName={row.show_mat_propdres_sizeid}
      {...cell}
      inputSpace={hasMoney ? widths.price + widths.total : undefined}
      isCurrent={counter.scannedRow?.rowKey === row.rowKey}
      rowKey={row.rowKey}
      onChange={(count) => counter.handleCheckCountChanged(row, count)}
    />
  );
});
