/*
 * Carries out two edits of the landscape bill form that reach beyond a single item: the discount
 * of the whole bill and its other charges. The discount is checked, stored and then announced on
 * the event bus. The charges are edited in a modal card backed by a `SpecialGoodsStore`, and reach
 * the form only when the card completes.
 */
import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { SpecialGoodsStore } from '../charges/SpecialGoodsStore';
import { isPurchaseKind } from '../goods/billKinds';
import { DISCOUNT_KEY, discountFault, takeBillDiscount } from '../items/billDiscount';
import { sameValue } from '../items/billFormItem';
import type { ChargesForm } from '../items/itemPickers';
import type { ItemActions } from '../screen/BillFormConfig';
import { Othercharges } from './Othercharges';

/** Takes a typed bill discount and announces it to the goods list. */
export function updateMainDiscount(store: CoreBillFormStore, text: string, actions: ItemActions): void {
  // Checked before anything changes, so a refused text leaves the bill and the goods list as they
  // were.
  const fault = discountFault(store, text);
  if (fault) {
    toast.show(fault);
    return;
  }
  takeBillDiscount(store, text, actions.onDiscountChange);
  // Reads the discount back from the store rather than using `text`, so the item shows what was
  // actually taken. It must therefore follow `takeBillDiscount`.
  store.updateFormItemPropsForKey(DISCOUNT_KEY, sameValue(store.maindiscountValue));
  EventBus.emit(EventTypes.BillFormDidChgMainDiscountEvent, {
    maindiscount: Number(store.maindiscountValue),
    priceRound: store.priceRound,
    skuPriceRound: store.sysSetting.skuPriceRound,
  });
}

/** Shows the bill's other charges in a card. */
export function otherCharges(form: ChargesForm): void {
  const store = container.resolve(SpecialGoodsStore);
  store.setParams({
    specialSKUs: form.specialSKUs,
    customer: form.customer,
    hiddenScoreDiscount: isPurchaseKind(form.billType),
  });
  showCharges(form, store);
}

/**
 * Editing the kinds of charges closes the card, and completing that edit calls this function again
 * with the same form and store. Leaving the side panel without completing does not bring the card
 * back.
 */
function showCharges(form: ChargesForm, store: SpecialGoodsStore): void {
  function editKinds() {
    void card.hide();
    showSidePanel({
      route: 'SpecialGoodsEdit',
      params: { editCompleteHandler: () => showCharges(form, store) },
    });
  }

  const card = modalPortal.show(
    <Othercharges
      store={store}
      onEdit={editKinds}
      onCancel={() => card.hide()}
      completeHandler={(charges) => {
        void card.hide();
        // The charges are set before the total is passed on to the payment, which would otherwise
        // be worked out without them. Cancelling skips both steps.
        form.setSpecialGoods(charges);
        form.handleTotalSumToPayway();
      }}
    />,
  );
}
