/*
 * Connects the store of a sales bill made from an order with its screen: it opens the bill, builds
 * the road to saving, and returns the handlers for scanner, rows, menu and bottom bar. Three kinds
 * of use are told apart. In WMS a pressed line asks for a quantity, with RFID billing the lines
 * are locked and filled by reading tags, and otherwise the common line editor opens. Changes made
 * through changeLine end in the store, which recalculates the bill; saving passes checkDelivers
 * first and is followed by the success page in place of the form.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { BillType } from '@/billing/BillType';
import { ORDERED } from '@/billing/counting/countedLines';
import { countingBar } from '@/billing/counting/countingBar';
import { readTagsAgainst } from '@/billing/counting/readTagsAgainst';
import { pickStaff } from '@/billing/items/itemPickers';
import type { LineChange } from '@/billing/lines/BillLines';
import { type BillLine } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { round } from '@/billing/money/rounding';
import { hasVerifycode, storedValuePay } from '@/billing/sales/storedValue';
import { checkOpenWithoutPartner } from '@/billing/save/checkPayment';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { billVertify, pickOwnCharges } from '@/billing/screen/billPickers';
import { replaceFormBySuccess } from '@/billing/screen/replaceFormBySuccess';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { SaleBillByOrderFormStore } from './SaleBillByOrderFormStore';

/**
 * One line with a quantity other than 0 is enough, and a negative one counts too. A bill with
 * nothing but zeros is stopped with a toast.
 */
function checkDelivers(store: SaleBillByOrderFormStore): boolean {
  if (store.skus.some(({ num }) => numberOf(num))) return true;
  toast.show(i18n.t('zeroQuantity'));
  return false;
}

/** Everything that the screen of a sales bill from an order does, for a phone and for a pad. */
export function useSaleByOrderForm(store: SaleBillByOrderFormStore, orderId: string): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const { isWms } = store.appStore;
  const { RFIDBill, horizontalMode } = store.usertStore;
  // WMS entries concern quantities, so the price is locked there. Elsewhere the key is left out,
  // and useGoodsEntry decides by itself.
  const entry = useGoodsEntry(store, {
    ...(isWms && { canEditPrice: false }),
    lineEditor: { alwaysShowGroupField: store.useByGroup },
  });
  useBillOpening(store, { id: orderId });

  const road = useSaveRoad(store, {
    checks: [checkDelivers],
    skipsSettlement: isWms,
    // The verification code is checked first, and the check for a missing partner runs just when
    // that one passes.
    maySave: () => hasVerifycode(store) && checkOpenWithoutPartner(store),
    settlement: () => ({
      ...storedValuePay(store),
      billType: BillType.SaleByOrder,
      // The store's id is the order's, whose deposit must stay among the bills to verify.
      getBillId: () => undefined,
      orderId,
    }),
    openSuccess: (config) => replaceFormBySuccess(navigation, 'SaleBillByOrderForm', config),
  });

  // Shared by the quantity dialog and the panes. The limit of the order is enforced here for WMS
  // alone, and a change without num counts as 0, which cannot be over.
  function changeLine(line: BillLine, change: LineChange, index: number) {
    if (isWms && store.isOverOrder(line, change.num ?? 0)) return toast.show(t('overQuantityAllowed'));
    store.skuDidChnagedAtIndex(change, index, line.mat_propdres_styleid, true, true);
  }

  function askQuantity(line: BillLine, index: number) {
    const pieces = store.piecesPerEntry(line);
    // piecesPerEntry gives 1 for goods without packs, so a pack of 1 is asked for as single pieces
    // as well.
    const isPack = pieces !== 1;
    alertHelper.alertInput({
      title: t(isPack ? 'packs' : 'enterSaleQuantity'),
      placeholder: isPack
        ? t('labelValue', { label: t('piecesPerPack'), value: pieces })
        : t('saleLineQuantityHint'),
      keyboardType: 'numeric',
      maxLength: 50,
      confirmHandler(typed) {
        const text = typed.trim();
        // The product is negative when the signs differ: for a line ordered as -4, an entry of 3
        // gives -12 and is refused, while -3 gives 12 and passes. An entry of 0 passes for both.
        if (!numberUtil.isNumber(text) || Number(text) * numberOf(line.originNum) < 0)
          return toast.show(t('enterNumber'));
        // The entry is rounded before it is converted. With packs of 12, an entry of 2 reaches
        // changeLine as num 24, so the limit is compared in pieces and not in packs.
        changeLine(line, store.quantityOfEntry(line, round(text, store.getNumRound())), index);
      },
    });
  }

  function showRFID() {
    readTagsAgainst(store, ORDERED.planned, {
      billType: BillType.Sale,
      navigation,
      // The store sets the lines and hands back the reads that do not fit, each with its
      // checkError, for the reading page.
      onReads: (reads) => store.checkMatsByRFIDScan(reads),
    });
  }

  const actions: MenuActions = {
    vertify: () => billVertify(store, navigation.navigate),
    otherCharges: () => pickOwnCharges(store),
  };
  // With RFID the quantities have to come from the tags, so lines are not edited by hand. WMS
  // keeps its quantity dialog even then.
  const isLocked = RFIDBill && !isWms;

  return {
    onMore: store.navRightItems.length ? () => showBillMenu(store.navRightItems, actions) : undefined,
    moreTestID: 'sale_by_order_nav_more_btn',
    pickers: { deliver: pickStaff, flag: () => pickOwnCharges(store) },
    onScannerCode(code, source) {
      // handleBarCodePre may take care of a code itself or turn it down; the store looks for goods
      // just when it returns true. The promise can be dropped because handleAddGoodsByCode catches
      // its own failures.
      if (code && store.handleBarCodePre(code, source)) void store.handleAddGoodsByCode(code);
    },
    rows: {
      canEditPrice: entry.canEditPrice,
      originNumLabel: t('_statistics.unDeliver'),
      isLineLocked: () => isLocked,
      onPressOneDetailItem(line, index) {
        if (isWms) askQuantity(line, index);
        else if (!isLocked) entry.editLine(line, index);
      },
      // Editing a whole style needs its group among the loaded ones. WMS and RFID billing get no
      // such button, as it would go around their ways of counting.
      styleItems(row) {
        const group = !isWms && !RFIDBill && findGroup(store.spus, row.mat_propdres_styleid);
        return group
          ? [{ key: 'modify', text: t('edit'), onPress: () => entry.goSelMatDetailToModify(group) }]
          : [];
      },
    },
    panes: { skuDidChanged: changeLine, hiddenCustomerCornerMark: true },
    bottomBar: {
      ...countingBar({
        confirmTitle: road.confirmTitle,
        confirm: road.confirm,
        isRFID: RFIDBill,
        hasScan: store.hasScan,
        startTitle: t('scanRfidTags'),
        readTags: showRFID,
      }),
      ...(horizontalMode && { subBtnItems: store.bottomBtnItems }),
      // A button whose key has no entry in actions is ignored instead of throwing.
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
}
