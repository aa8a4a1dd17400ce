/*
 * Opens a sheet where picking bills can be merged by order or by customer. Choosing an order opens
 * a second sheet that does its own merge, while the customer side merges through its local store.
 * Either way `onSuccess` reports the merge first, and `onSent` follows only if the goods were sent
 * as well. That callback hands over to `afterDeliverPrintOrLogis`, which gets `onLeave` to close
 * the sheets.
 */
import { container, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import type { Period } from '@client/base/date/periods';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { useState } from 'react';
import type { HostPages } from '../host/openLogistics';
import { VAVUzoStore } from '../printing/VAVUzoStore';
import { afterDeliverPrintOrLogis, type SentGoods } from '../send-goods/afterDelivery';
import { CombineByCustomerView } from './CombineByCustomerView';
import { CombineByOrderView } from './CombineByOrderView';
import { CombinePickingByCustomerStore } from './CombinePickingByCustomerStore';
import { CombineSheet } from './CombineSheet';
import type { CombineRow } from './combineGroups';
import { showViewPrePickOrderDetail } from './showViewPrePickOrderDetail';
import { usePrePickMergeParams } from './usePrePickMergeParams';

interface CombinePickingProps extends HostPages {
  /** The warehouse. */
  invId: Id;
  timeStart?: Period['start'];
  timeEnd?: Period['end'];
  /** Called after each merge. */
  onSuccess(): void;
}

/** Lets the user merge picking bills before they are picked. Some shops then send them at once. */
export function showCombinePickingBeforePickModal({
  navigation,
  onCallClient,
  ...props
}: CombinePickingProps): void {
  // `sheet` is declared further down, so this may run only after `slideModal.show` has returned.
  const close = () => sheet.hide();
  const onSent: ViewProps['onSent'] = (sent, needLogis, closeOrder) =>
    afterDeliverPrintOrLogis(sent, {
      needLogis,
      vavUzoStore: container.resolve(VAVUzoStore),
      host: { navigation, onCallClient },
      // The sheet of the order, if there is one, is hidden first, and this sheet waits for that.
      onLeave: async () => {
        await closeOrder?.();
        await close();
      },
    });
  const sheet = slideModal.show(
    <CombinePickingBeforePickModal {...props} onSent={onSent} onClose={close} />,
    {
      maskClosable: false,
    },
  );
}

/**
 * The host pages stay in the outer function, where `onSent` uses them, so the views need not pass
 * them on.
 */
interface ViewProps extends Omit<CombinePickingProps, keyof HostPages> {
  /** Called if the merged goods were sent, too. `closeOrder` closes the sheet of the order, if there is one. */
  onSent(sent: SentGoods, needLogis: boolean, closeOrder?: () => Promise<void>): void;
}

function CombinePickingBeforePickModal(props: ViewProps & { onClose(): void }) {
  const { invId, timeStart, timeEnd, onSuccess, onSent, onClose } = props;
  return (
    <CombineSheet
      title={i18n.t('_sendGoods.mergeBeforePick')}
      onClose={onClose}
      byOrder={(onChanged) => (
        <CombineByOrderView
          isBeforePicking
          invId={invId}
          period={{ start: timeStart, end: timeEnd }}
          onChoose={(order, reload) =>
            showViewPrePickOrderDetail({
              order,
              onSent,
              // The order list is reloaded and the surrounding sheet is told before the caller
              // hears of the merge.
              onSuccess: () => {
                reload();
                onChanged();
                onSuccess();
              },
            })
          }
        />
      )}
      byCustomer={(onChanged) => (
        <CombinePickingByCustomer
          invId={invId}
          onSuccess={() => {
            onChanged();
            onSuccess();
          }}
          onSent={onSent}
        />
      )}
    />
  );
}

const CombinePickingByCustomer = withLocalStore(function CombinePickingByCustomer({
  invId,
  onSuccess,
  onSent,
}: Pick<ViewProps, 'invId' | 'onSuccess' | 'onSent'>) {
  const store = useLocalStore<CombinePickingByCustomerStore>();
  // The state initializer is used to run this once, during the first render, so `invId` is in the
  // store before the child view receives it. A later change of the prop would not reach the store.
  useState(() => Object.assign(store, { invId }));
  const { allowDirectDeliver, btnTextKey, loading, needLogis } = usePrePickMergeParams(invId);

  async function confirm(groups: readonly CombineRow[]) {
    // The two results are handled apart: a merge without delivery reports `onSuccess` alone, and
    // one with delivery reports `onSuccess` and then `onSent`.
    const { ok, sent } = await store.merge(groups, allowDirectDeliver);
    if (ok) onSuccess();
    if (sent) onSent(sent, needLogis);
  }

  return (
    <CombineByCustomerView
      store={store}
      numField="totalPlanNum"
      confirmTitle={i18n.t(btnTextKey)}
      isBusy={loading}
      onConfirm={confirm}
    />
  );
}, CombinePickingByCustomerStore);
