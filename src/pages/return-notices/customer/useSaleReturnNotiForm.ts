/*
 * Builds the configuration of the page on which a customer's return notice is entered, counted and
 * confirmed. The two rights that come from `useReturnNoticeForm`, `canSave` and `canStockOut`,
 * decide which rows, buttons and scan handling the page gets. Editing goes through the goods entry
 * and counting through the store's counter, and both work on the one `store` that is passed in.
 * The notice is set up first, because the counting needs its `stockOut` as the action to confirm.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { sameId } from '@client/base/util/sameId';
import { toError } from '@client/platform/crash-report/toError';
import type { BillPartner } from '@/billing/billRecord';
import { checkCounted } from '@/billing/counting/checkCounted';
import { useCounting } from '@/billing/counting/useCounting';
import { pickCustomer, pickShop, pickStaff } from '@/billing/items/itemPickers';
import { customerReturnNoticeKind } from '@/billing/kinds/customerReturnNotice';
import { labelSections } from '@/billing/lines/labelSections';
import type { LineRow, StyleRow } from '@/billing/lines/listRows';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { mayUseSaved } from '@/billing/screen/useLeaveGuard';
import { useNavigation } from '@/core/navigation/useNavigation';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { ScannerSource } from '@/hooks/useScannerCodes';
import { useReturnNoticeForm } from '../useReturnNoticeForm';
import type { SaleReturnNotiFormStore } from './SaleReturnNotiFormStore';

/** The lines take the customer's prices. */
async function changeCustomer(store: SaleReturnNotiFormStore, customer: BillPartner | undefined) {
  // No customer compares as an empty id. Choosing the customer that is already set ends here, so
  // the prices on the lines stay as they are.
  if (sameId(customer?.id || '', store.customerItemValue)) return;
  // The choice is started but not awaited yet, so the prices are recalculated while it may still
  // be running. The function ends only when both are done.
  const chosen = store.chooseCustomer(customer);
  // The argument is true once the notice has goods. A failed recalculation is shown in an alert
  // and goes no further, so the choice is still awaited below.
  await store
    .caculatePriceDiscountForCustomerChanged(store.spus.length > 0)
    .catch((error) => alertHelper.alert(toError(error)));
  await chosen;
}

/** Everything that the page of a customer's notice does. Users who may take goods back count them on their lines. */
export function useSaleReturnNotiForm(
  store: SaleReturnNotiFormStore,
  { id }: { id?: string } = {},
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const { counter } = store;
  const entry = useGoodsEntry(store, { stockShopKey: 'invId', noBeNegative: true });
  const printSvc = container.resolve(PrintSvc);
  const { printType } = customerReturnNoticeKind;

  const notice = useReturnNoticeForm(store, id, {
    texts: {
      partnerChanged: 'noticeCustomerChanged',
      dateChanged: 'customerNoticeDateChanged',
      noPartner: 'selectCustomerForReturn',
    },
    // The answer is returned to the form, which makes the question a step before the save.
    beforeSave: () => askToConfirm(punctuate`${t('confirmSaveReturnNotice')}？`),
    // The count is checked first. When `checkCounted` gives a falsy result, `&&` stops there and
    // the user is not asked to confirm.
    beforeStockOut: () => checkCounted(counter) && askToConfirm(punctuate`${t('confirmCountedReturn')}？`),
    // The list of customer notices listens for this event. The id tells it which notice has
    // changed.
    refresh: (changedId) => EventBus.emit('SaleReturnNotiByBillsRefresh', changedId),
    actions: {
      // Labels are made from the lines now in the store, so they need no saved notice, unlike
      // `print` below.
      printBarcode: () =>
        openBillLabels(printSvc, navigation, { skus: labelSections(store.spus), billType: store.billType }),
      // The print job gets only the notice's id and none of the lines on the page. `mayUseSaved`
      // therefore has to agree before anything is sent.
      print: async () =>
        (await mayUseSaved(store)) && printSvc.printBill({ printType, param: { pk: store.id } }, navigation),
    },
  });
  const { canSave, canStockOut } = notice;

  const edited = enteredRows(store, entry);
  // The two rights work separately here: without `canStockOut` the count is read-only, and without
  // `canSave` a line has no edit and delete items.
  const counting = useCounting(store, counter, {
    confirmTitle: t('confirmReturn'),
    confirm: notice.stockOut,
    isReadOnly: !canStockOut,
    // A line past its return period gets a second note. Other lines have `undefined` in that
    // place.
    notesOf: (line) => [line.rem, line.isBeyondBackLimit ? t('pastReturnPeriod') : undefined],
    rightItems: canSave
      ? (line: LineRow) => [
          { key: 'edit', text: t('edit'), onPress: () => entry.editLine(line, line.skuIndex) },
          {
            key: 'delete',
            type: 'delete',
            text: t('delete'),
            // A style can have several lines, so the style id alone would not tell which one to
            // delete. `skuIndex` picks the line.
            onPress: () => store.deleteSKU(line.mat_propdres_styleid, line.skuIndex),
          },
        ]
      : undefined,
  });

  // One scan either adds goods or counts them, and `scansAddGoods` is asked first. When adding, an
  // empty code is dropped, and `handleBarCodePre` must accept the code before it is looked up.
  // Otherwise the code goes to the counter if the user may take goods back. A user who may only
  // save sees a message, and one with neither right gets no reaction.
  function takeCode(code: string, source: ScannerSource | 'camera') {
    if (store.scansAddGoods) {
      if (code && store.handleBarCodePre(code, source)) void store.handleBarCodeByTip(code, source);
    } else if (canStockOut) void counter.handleBarCodeByTip(code, source);
    else if (canSave) toast.show(t('notPermitted'));
  }

  const openCamera = () =>
    navigation.navigate('Scan', {
      type: 'qrcode',
      shouldGoBackWhenRecieve: false,
      // The scan page may leave out the source, and the code then counts as coming from the
      // camera.
      completeHanlder: (code, source) => takeCode(code, source ?? 'camera'),
    });

  /** Counted lines have their own cells, which leave no place for the usual way of deleting a style. */
  const countedRows = {
    ...counting.rows,
    ...(canSave && {
      onPressItem: edited.onPressItem,
      // The delete item comes after the items that the editing rows already have.
      // `edited.styleItems` may be missing, in which case delete is the only one.
      styleItems: (row: StyleRow) => [
        ...(edited.styleItems?.(row) ?? []),
        {
          key: 'delete',
          type: 'delete',
          text: t('delete'),
          onPress: () => store.deleteSPUForID(row.mat_propdres_styleid),
        },
      ],
    }),
  };
  // The counting bar is shown as it is to users who cannot save. For the others its buttons move
  // over to make room for saving.
  const bar = counting.bottomBar;

  // Only a user with `canSave` and without `canStockOut` gets the plain editing rows; the other
  // three combinations get the counted ones. With `canSave`, the main button saves, the counting
  // bar's confirm button becomes the finish button, and its finish button, if it has a title,
  // becomes the extra item `count`.
  return {
    onMore: notice.onMore,
    pickers: {
      dwId: pickCustomer(({ originData }) => changeCustomer(store, originData)),
      seller: pickStaff,
      invId: pickShop,
    },
    headerRight: !canSave && counting.headerRight,
    goodsHead: canStockOut && counting.goodsHead,
    ...(canSave && {
      goodsBar: {
        onAddClick: entry.openGoodsList,
        onScanClick: openCamera,
        onlyWantMode: true,
        goodsWanted: false,
      },
    }),
    onScannerCode: takeCode,
    rows: canSave && !canStockOut ? edited : countedRows,
    bottomBar: !canSave
      ? bar
      : {
          confirmTitle: t('save'),
          onConfimClick: notice.save,
          // With an RFID reader, `bar` starts with a read.
          isShowFinished: true,
          finishTitle: bar.confirmTitle,
          onFinishConfimClick: bar.onConfimClick,
          subBtnItems: bar.finishTitle ? [{ key: 'count', title: bar.finishTitle }] : [],
          onSubBtnClick: bar.onFinishConfimClick,
        },
  };
}
