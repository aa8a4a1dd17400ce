import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { CommonActions } from '@react-navigation/native';
import { useRef } from 'react';
import { Keyboard } from 'react-native';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { detail_replace } from '@/core/navigation/masterDetailNav';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { kindOf } from '../kinds/allKinds';
import type { BillKind } from '../kinds/defineKind';
import type { SaveExtra } from '../save/BillSaver';
import type { BillSuccessConfig } from '../save/BillSuccessConfig';
import { changedBillChoices } from '../save/changedBillChoices';
import { checkEmptied } from '../save/checkEmptied';
import { checkMoneyNow, checkRefund } from '../save/checkPayment';
import { checkGoodsRules } from '../save/goodsRules';
import {
  checkDiscount,
  checkMissingPrices,
  checkUnaddedGoods,
  passesChecks,
  type SaveCheck,
} from '../save/saveChecks';
import { type BillSettlementParams, settlementParamsOf } from '../save/settlementParams';
import { showSettlementPanel } from '../save/showSettlementPanel';
import { openFromForm } from './openFromForm';

const CONFIRM_INTERVAL_MS = 1000;

export interface SaveRoadOptions<Store> {
  /**
   * Run in this order on a press of the main button, after `checkEmptied`, `checkDiscount` and `checkUnaddedGoods`,
   * and before `checkGoodsRules`.
   */
  checks: readonly SaveCheck<Store>[];
  /** That of the saved bill. Default: the kind of the form's `billType`. */
  kind?: BillKind;
  /** Never settled, on a pad either. */
  skipsSettlement?: boolean;
  /** Runs right before each request, after `checkRefund`; false keeps the bill unsaved. */
  maySave?(): boolean | Promise<boolean>;
  /** Replaces or adds parameters of the settlement page. */
  settlement?(): Partial<BillSettlementParams>;
  /** Replaces the usual way to the success page. */
  openSuccess?(config: BillSuccessConfig): void;
  afterSaved?(): void;
}

/** A saved bill holds its own payments, so the form shows them and saves without the settlement page. */
export const isStraightSave = (store: CoreBillFormStore): boolean =>
  store.isEdit && !store.isFromPending && !store.isNewPayWay();

/** The main button of a form: its checks, then the settlement page or a straight save, then the success page. */
export function useSaveRoad<Store extends CoreBillFormStore>(store: Store, options: SaveRoadOptions<Store>) {
  const navigation = useNavigation();
  const { checks, kind = kindOf(store.billType), skipsSettlement, maySave, settlement } = options;
  const { openSuccess, afterSaved } = options;

  const showsSettlement = !skipsSettlement && (store.usertStore.horizontalMode || !isStraightSave(store));

  /** The user was asked about a bill without goods, and keeps it. */
  const isKeptEmptied = useRef(false);
  async function checkGoodsLeft(isSettledNext?: boolean) {
    const answer = await checkEmptied(store, kind, navigation, isSettledNext);
    isKeptEmptied.current = answer === 'kept';
    return answer;
  }

  /**
   * `isNamed`: the settlement page has named the money that changes hands. `answeredTotal`: the bill total when the user was asked
   * about it, before the service sent a warning. Scanned goods may have been added since.
   */
  async function saveAndGoSuccess(
    open: OpenRoute = openFromForm,
    extra: SaveExtra = {},
    isNamed = showsSettlement,
    answeredTotal?: number,
  ) {
    const { totalsum } = store;
    const isPaymentClear = async () =>
      answeredTotal === totalsum ||
      ((await checkMoneyNow(store, isNamed && answeredTotal === undefined)) && checkRefund(store));
    if (store.isSaving || !(await isPaymentClear()) || (await maySave?.()) === false || store.isSaving)
      return;
    // "Save mine" may change the money of a saved bill.
    const choices = changedBillChoices(store, async () => {
      // Both may have taken goods off the bill. Whoever has left its money on the balance is not asked again.
      if (isKeptEmptied.current || (await checkGoodsLeft()))
        await saveAndGoSuccess(open, extra, isNamed && !store.isEdit);
    });
    const { ok, value: config } = await runWithLoading(() => store.save(extra), {
      failure: (error) =>
        showSaveFailure(error, {
          ...choices,
          skipped: extra.skipMsgIds,
          skipWarning: (skipMsgIds) => saveAndGoSuccess(open, { ...extra, skipMsgIds }, isNamed, totalsum),
          reopen:
            choices.reopen &&
            (() => {
              if (!navigation.isFocused()) masterNavigator.dispatch(CommonActions.goBack());
              return choices.reopen?.();
            }),
        }),
    });
    if (!ok) {
      // The settlement page takes no change while the form saves, but a refused save may have changed the bill.
      EventBus.emit(EventTypes.BillSettlementForceUpdate);
      return;
    }
    kwlog(`successConfg =${JSON.stringify(config)}`);
    if (openSuccess) openSuccess(config);
    else open('BillSuccess', { config });
    afterSaved?.();
  }

  function showSettlement() {
    const isPanel = store.usertStore.horizontalMode;
    const params: BillSettlementParams = {
      ...settlementParamsOf(store),
      async save() {
        // A refund that goes the way the money came leaves a bill without goods nothing to store.
        if (isPanel && !(await checkGoodsLeft())) return;
        await saveAndGoSuccess(isPanel ? navigation.navigate : detail_replace);
      },
      ...settlement?.(),
    };
    if (isPanel) showSettlementPanel(params);
    else openFromForm('BillSettlement', params);
  }

  /** The road without the checks. */
  async function save() {
    if (!(await runWithLoading(() => store.updatePriceBeforeSubmit())).ok) return;
    if (!(await checkMissingPrices(store))) return;
    if (showsSettlement) showSettlement();
    else await saveAndGoSuccess();
  }

  const confirm = useGuardedHandler(async () => {
    Keyboard.dismiss();
    if (!(await checkGoodsLeft(showsSettlement))) return;
    if (await passesChecks(store, [checkDiscount, checkUnaddedGoods, ...checks, checkGoodsRules]))
      await save();
  }, CONFIRM_INTERVAL_MS);

  const savesAtOnce = skipsSettlement || isStraightSave(store);
  const confirmTitle = savesAtOnce ? i18n.t('save') : i18n.t('_billing._billingButton.settle');
  return { confirm, confirmTitle, save, showSettlement };
}
