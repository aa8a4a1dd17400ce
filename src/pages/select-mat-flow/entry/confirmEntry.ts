import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { Alert } from '@client/print-module/alert/Alert';
import { BillType } from '@/billing/BillType';
import { isStockKind } from '@/billing/goods/billKinds';
import { mayReturnOverdue } from '@/billing/goods/mayReturnOverdue';
import type { PickOptions } from '@/billing/goods/pickingParams';
import { kindOf } from '@/billing/kinds/allKinds';
import { skuNames } from '@/billing/lines/lineText';
import { nextFrame } from '@/hooks/nextFrame';
import { cutList } from '../cutList';
import type { SizeItem } from '../detail/colorSections';
import type { SelectMatDetailStore as Store } from '../detail/SelectMatDetailStore';
import { messageOf } from '../messageOf';

async function passesStyleValidation(store: Store, lines: readonly SizeItem[]): Promise<boolean> {
  const { billType, dwid } = store.bill;
  if (!kindOf(billType)?.hasAreaControl || !isIdSet(dwid)) return true;
  const styleIds = lines.map((line) => Number(line.mat_propdres_styleid)).filter(Boolean);
  try {
    await store.matSvc.validateStyleSelection(Number(dwid), styleIds);
    return true;
  } catch (error) {
    if (!store.isDisposed) alertHelper.alert(messageOf(error));
    return false;
  }
}

/** Overdue returns that the user may not or will not bill are set to 0. A failed request lets the lines pass. */
async function passesReturnExpiry(store: Store, lines: readonly SizeItem[]): Promise<boolean> {
  const { t } = i18n;
  const { bizParamsStore, salesBackExpire } = store;
  const { billType, dwid } = store.bill;
  if (billType !== BillType.Sale || !isIdSet(dwid) || !salesBackExpire) return true;
  const overdue = await store.matSvc.handleSkusForBackExpire(lines, dwid, salesBackExpire);
  if (!overdue.length || store.isDisposed) return true;

  const title = t('overdueSkusTitle', {
    color: bizParamsStore.getColorName(),
    size: bizParamsStore.getSizeName(),
  });
  const entries = overdue.map((line) => {
    const days = t('overdueByDays', { count: line.beyondBackLimitDays });
    return `[${skuNames(line, ', ')}(${days})]`;
  });
  const list = cutList(entries.join(punctuate`、`));
  const goesOn = await mayReturnOverdue(store.matSvc, dwid, overdue, { title, list });
  if (!goesOn) store.chgNumForSizeItems(overdue, 0, true);
  return goesOn;
}

function mergesUnasked(store: Store): boolean {
  const { billType } = store.bill;
  const hasSizeHeader =
    store.isSizeHeader && billType === BillType.Sale && store.routeParam.mode !== 'tablet';
  return isStockKind(billType) || !store.userStore.isGoodsMergeNotice || hasSizeHeader;
}

/** Resolves with `isDisableMerge`, or with nothing when the user cancels. */
async function decideMerge(store: Store, lines: SizeItem[]): Promise<boolean | undefined> {
  const { t } = i18n;
  const { isMatToModify, hasRepeatSKU } = store.routeParam;
  if (isMatToModify || store.billLines.areReplaced) return true;
  const { flag, msg } = hasRepeatSKU?.(lines) ?? store.selectMatsStore.hasRepeatSKU(lines);
  if (!flag) return true;
  if (mergesUnasked(store)) return false;
  return new Promise((answer) =>
    Alert.alert({
      title: t('hint'),
      message: `${cutList(msg)} \n${t('mergeRepeats')}`,
      messageStyle: { textAlign: 'center' },
      maskClosable: false,
      buttons: [
        {
          text: t('mergeRepeatedGoods'),
          textStyle: { color: '#FF5500', fontSize: 16 },
          onPress: () => answer(false),
        },
        { text: t('dontMergeLines'), onPress: () => answer(true) },
        { text: t('cancel'), textStyle: { color: '#999', fontSize: 16 }, onPress: () => answer(undefined) },
      ],
    }),
  );
}

export type HandOver = (lines: SizeItem[], isDisableMerge: boolean, options: PickOptions) => void;

/**
 * Validates the style, checks the return period and settles the merge, then calls `handOver` at most once. It does
 * nothing while the page is not ready, another confirm is running, or after the page was left.
 */
export async function onConfimClick(store: Store, handOver: HandOver): Promise<void> {
  kwlog('选款详情点击添加');
  if (!store.addSwitch || store.isConfirming || store.loadState !== 'ready') return;
  if (store.routeParam.isFromGoodsDetail) store.goBack = true;
  // The expiry check marks the lines in place.
  const lines = store.checkedColorSizeItems.map((line) => ({ ...line }));
  // Scans may reach the bill during the checks. They are not among the lines.
  const { areReplaced: isReplace, replaced } = store.billLines;
  if (!lines.length) return toast.show(i18n.t('enterQuantityFirst'), 2);

  store.setConfirming(true);
  try {
    // The button shows that it was pressed before the bill is rendered, which takes a cheap phone a while.
    await nextFrame();
    const passes = (await passesStyleValidation(store, lines)) && (await passesReturnExpiry(store, lines));
    if (!passes || store.isDisposed) return;
    store.setAddSwitch(false);
    const isDisableMerge = await decideMerge(store, lines);
    if (isDisableMerge !== undefined) {
      store.finishReturnCheck();
      return handOver(lines, isDisableMerge, { isReplace, replaced });
    }
    kwlog('cancel merge');
    store.setAddSwitch(true);
  } finally {
    store.setConfirming(false);
  }
}
