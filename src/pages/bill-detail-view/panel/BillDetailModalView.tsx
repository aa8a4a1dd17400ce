import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import type { SalesBillInfo } from '@client/contract/saleDeliveries';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import { HostWidthView } from '@/components/host-width/HostWidth';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import type { Navigation } from '@/core/navigation/Navigation';
import { BillContent } from '../detail/BillContent';
import { billActions, COPY_TARGETS } from '../detail/billActions';
import { billButtons, MORE_KEYS } from '../detail/billButtons';
import { BillTypeMap } from '../detail/billKinds';
import { useBillDetail } from '../detail/useBillDetail';
import { savedBillSource } from '../region-control/billSource';
import { useBillRegionControl } from '../region-control/useBillRegionControl';
import { BillDetailModalStore } from './BillDetailModalStore';
import { PanelButtons } from './PanelButtons';

const WIDTH_RATIO = 0.7421875;

export interface BillDetailModalProps {
  billType: BillType;
  id: string;
  /** The navigation of the opening screen. */
  navigation: Navigation;
  /**
   * Carries out "edit", "share" and "print", which the panel does itself without it. "discard" reports that the
   * bill has been disabled and the panel has closed.
   */
  onBtnClick?(key: 'edit' | 'share' | 'print' | 'discard', result?: object): void;
  billno?: string;
  /** How many panels are open with this one. Default: 1. */
  modalDeep?: number;
  /** Of a delivery: the sales bills that it serves. */
  deliverSaleBillInfos?: readonly SalesBillInfo[];
  /** Replaces the second panel that a press on one of them opens. */
  showSaleDetailModal?(info: SalesBillInfo): void;
}

const BillDetailPanel = observer(function BillDetailPanel(props: BillDetailModalProps) {
  const { id, billType, navigation, onBtnClick, modalDeep = 1 } = props;
  const { t } = useTranslation();
  const store = useLocalStore<BillDetailModalStore>();
  const { reload, run } = useBillDetail(store, id, billType);
  const billRegionControl = useBillRegionControl(Boolean(kindOf(billType)?.hasAreaControl));
  const regionControlParams = () => billRegionControl?.(() => savedBillSource(billType, store.data));
  const close = useCloseOnce(modalDeep);

  const own = billActions(store, {
    navigation,
    reload,
    close,
    copyTargets: COPY_TARGETS,
    openCopy: (form, params) => navigation.replace(form, params),
    onShareTicket: onBtnClick && (() => onBtnClick('share')),
    onDisabled() {
      void modalPortal.hide();
      onBtnClick?.('discard', {});
    },
  });
  const byOpener = (key: 'edit' | 'share' | 'print') => (onBtnClick ? () => onBtnClick(key) : own[key]);

  const actions = {
    ...own,
    edit: byOpener('edit'),
    share: byOpener('share'),
    print: byOpener('print'),
    async regionControl() {
      await close();
      const params = regionControlParams();
      if (!params?.billSource) return;
      const unsubscribe = navigation.addListener('focus', () => {
        unsubscribe();
        if (regionControlParams()) showBillDetailPanel({ ...props, modalDeep: 1 });
      });
      navigation.push('RegionControl', { ...params, title: t('regionControl') });
    },
  };

  const showSalesBill = ({ salesBillId }: SalesBillInfo) =>
    showBillDetailPanel({ billType: BillType.Sale, id: salesBillId, navigation, modalDeep: modalDeep + 1 });

  return (
    <ModalWrap title={BillTypeMap[billType]?.name} onClose={modalPortal.hide} style={styles.frame}>
      <BillContent
        store={store}
        known={{ billno: props.billno, salesBillInfos: props.deliverSaleBillInfos }}
        browserMode="modal"
        onRetry={reload}
        onPartnerPress={own.openPartner}
        onSalesBillPress={props.showSaleDetailModal ?? showSalesBill}
      />
      <PanelButtons
        btns={billButtons(store, ['discard', 'logistics', 'share', 'print', 'edit']).map((button) =>
          button.key === 'logistics' && store.hasLogistics
            ? { ...button, title: t('logisticsDetails') }
            : button,
        )}
        moreData={[
          ...(regionControlParams()?.billSource
            ? [{ key: 'regionControl' as const, title: t('regionControl') }]
            : []),
          ...billButtons(store, [...MORE_KEYS, 'printBarCode']),
        ]}
        onPress={(key) => void run(actions[key])}
      />
    </ModalWrap>
  );
});

/** Closes the panel and those below it. A second call closes nothing else. */
function useCloseOnce(modalDeep: number): () => Promise<unknown> {
  const closing = useRef<Promise<unknown>>(undefined);
  return () => {
    closing.current ??= Promise.all(Array.from({ length: modalDeep }, () => modalPortal.hide()));
    return closing.current;
  };
}

/** A saved bill with its actions, for the modal portal. Open it with `showBillDetailPanel`. */
export const BillDetailModalView = withLocalStore(BillDetailPanel, BillDetailModalStore);

/** Shows a saved bill in a panel at the right edge of a pad. `modalPortal.hide` closes it. */
export function showBillDetailPanel(props: BillDetailModalProps): void {
  modalPortal.show(
    <HostWidthView ratio={WIDTH_RATIO} style={styles.panel}>
      <BillDetailModalView {...props} />
    </HostWidthView>,
    {
      containerStyle: { alignItems: 'flex-end', height: '100%' },
      animationIn: 'slideInRight',
      animationOut: 'slideOutRight',
    },
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  frame: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
});
