/*
 * Opens a sheet for sending picked goods of several picking bills together, by order or by
 * customer. An optional switch above the lists chooses between owed goods and sales orders, and
 * its value is part of the scope that both lists share. A delivery from either side ends in the
 * same `onSuccess`, after the surrounding sheet has been told of the change. The caller gets a
 * single `close` with it, which also covers the sheet of an order if the delivery came from there.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { Period } from '@client/base/date/periods';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { PickingOrderType } from '@client/contract/warehouse';
import { Radio } from '@client/vek-component/controls/Radio';
import { useState } from 'react';
import type { SentGoods } from '../send-goods/afterDelivery';
import { CombineByCustomerView } from './CombineByCustomerView';
import { CombineByOrderView } from './CombineByOrderView';
import { CombineSendByCustomerStore } from './CombineSendByCustomerStore';
import { CombineSheet } from './CombineSheet';
import type { CombineRow } from './combineGroups';
import { showViewPickOrderDetail } from './showViewPickOrderDetail';

interface CombineSendProps {
  /** The warehouse. */
  invId: Id;
  /** Joined by ",". By default all shops. */
  shopIds?: string;
  /** The list holds orders and sales bills that owe goods, and the user chooses one kind. */
  allowOrderSwitch?: boolean;
  /**
   * The period narrows only the list by order; the list by customer gets just the warehouse, the
   * shops and the order type.
   */
  timeStart?: Period['start'];
  timeEnd?: Period['end'];
  /** Called after each delivery. `close` closes the sheet. */
  onSuccess(sent: SentGoods, close: () => Promise<void>): void;
}

/** Lets the user send the picked goods of several picking bills together. */
export function showCombineSendModal({ onSuccess, ...props }: CombineSendProps): void {
  const close = () => sheet.hide();
  // Hides the sheets from the inside out. Without `closeOrder`, as after a delivery by customer,
  // only the outer sheet is hidden.
  const closeAll = async (closeOrder?: () => Promise<void>) => {
    await closeOrder?.();
    await close();
  };
  const sheet = slideModal.show(
    <CombineSendView
      {...props}
      onSuccess={(sent, closeOrder) => onSuccess(sent, () => closeAll(closeOrder))}
      onClose={close}
    />,
    { maskClosable: false },
  );
}

type ViewProps = Omit<CombineSendProps, 'onSuccess'> & {
  /** `closeOrder` closes the sheet of the order, if the goods were sent from there. */
  onSuccess(sent: SentGoods, closeOrder?: () => Promise<void>): void;
};

function CombineSendView(props: ViewProps & { onClose(): void }) {
  const { invId, shopIds, allowOrderSwitch, timeStart, timeEnd, onSuccess, onClose } = props;
  const [chosenType, setChosenType] = useState(PickingOrderType.owedGoods);
  // The state starts with owed goods even if there is no switch, so without the switch the type is
  // left undefined and does not narrow the lists.
  const orderType = allowOrderSwitch ? chosenType : undefined;
  const types = [
    { key: PickingOrderType.owedGoods, title: i18n.t('_sendGoods.owedGoods') },
    { key: PickingOrderType.saleOrder, title: i18n.t('salesOrder') },
  ];
  // Both lists also use `orderType` as their key. A switch therefore mounts them anew, which
  // matters for the customer list because it copies its scope only at its first render.
  const scope = { invId, shopIds, orderType };
  return (
    <CombineSheet
      title={i18n.t('_sendGoods.combine')}
      onClose={onClose}
      byOrder={(onChanged) => (
        <CombineByOrderView
          key={orderType}
          {...scope}
          period={{ start: timeStart, end: timeEnd }}
          onChoose={({ id, remark, dwId, dwName }, reload) =>
            showViewPickOrderDetail({
              billId: id,
              remark,
              // The list and the surrounding sheet are refreshed first. The customer's id and name
              // come from the chosen order row and replace any that `sent` carries.
              onSuccess: (sent, closeOrder) => {
                reload();
                onChanged();
                onSuccess({ ...sent, dwid: dwId, customerName: dwName }, closeOrder);
              },
            })
          }
        />
      )}
      byCustomer={(onChanged) => (
        <CombineSendByCustomer
          key={orderType}
          {...scope}
          onSuccess={(sent) => {
            onChanged();
            onSuccess(sent);
          }}
        />
      )}
    >
      {allowOrderSwitch && (
        <Radio
          datas={types.map((type) => ({ ...type, isSelected: type.key === chosenType }))}
          onSelectChanged={({ key }) => setChosenType(key)}
        />
      )}
    </CombineSheet>
  );
}

const CombineSendByCustomer = withLocalStore(function CombineSendByCustomer({
  onSuccess,
  ...scope
}: Pick<ViewProps, 'invId' | 'shopIds' | 'onSuccess'> & { orderType?: Id }) {
  const store = useLocalStore<CombineSendByCustomerStore>();
  // Runs once, in the first render, and copies the warehouse, shops and order type into the store
  // before the child view receives it.
  useState(() => Object.assign(store, scope));

  async function confirm(groups: readonly CombineRow[]) {
    // Without a result nothing is reported, so the lists are not told of a change.
    const sent = await store.send(groups);
    if (sent) onSuccess(sent);
  }

  return (
    <CombineByCustomerView
      store={store}
      numField="totalActualNum"
      confirmTitle={i18n.t('merge_and_deliver')}
      onConfirm={confirm}
    />
  );
}, CombineSendByCustomerStore);
