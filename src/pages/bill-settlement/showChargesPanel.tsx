/*
 * Shows the charges list in a modal and passes the confirmed charges to the settlement page
 * through its params. From the header the user can switch to the editor of charge kinds; the panel
 * closes for that and opens anew when the editor is done. The layout is read once per opening and
 * decides both the panel's side and where the editor appears.
 */
import { container } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { StyleSheet } from 'react-native';
import type { SpecialGoodsEditParams, SpecialGoodsParams } from '@/billing/charges/chargeParams';
import { SpecialGoodsScreenView } from '@/billing/charges/SpecialGoodsScreenView';
import { isSalesKind, tradeSideOf } from '@/billing/goods/billKinds';
import type { BillSettlementParams } from '@/billing/save/settlementParams';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { Navigation } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';

/** Lets the user edit the bill's other charges above the settlement page: in a sheet, or on a pad in a column. */
export function showChargesPanel(params: BillSettlementParams, navigation: Navigation): void {
  const isColumn = container.resolve(UserStore).horizontalMode;

  // The panel is not kept behind the editor. When editing completes, the settlement page hears of
  // it first, and only then does a new panel open, so that `getSpecialSkus` is asked again after
  // the page had its chance to update.
  function editKinds() {
    const editParams: SpecialGoodsEditParams = {
      completeHanlder: () => EventBus.emit(EventTypes.SpecialGoodsChanged),
      editCompleteHandler() {
        params.specialGoodsEditCompleteHandler?.();
        showChargesPanel(params, navigation);
      },
    };
    void panel.hide();
    if (isColumn) showSidePanel({ route: 'SpecialGoodsEdit', params: editParams });
    else navigation.navigate('SpecialGoodsEdit', editParams);
  }

  // Purchases hide the score discount, and only sales kinds pass the customer on.
  const list: SpecialGoodsParams = {
    hiddenScoreDiscount: tradeSideOf(params.billType) === 'purchase',
    specialSKUs: params.getSpecialSkus?.(),
    customer: isSalesKind(params.billType) ? params.customer : undefined,
    // The charges are handed over before the panel hides.
    completeHanlder(charges) {
      params.onSpecialGoodsChange?.(charges);
      void panel.hide();
    },
  };
  // The handlers refer to `panel` before it is assigned. That works because they run on a press,
  // after `show` has returned; a call during `show` would throw.
  const panel = slideModal.show(
    <ChargesPanel list={list} isColumn={isColumn} onEdit={editKinds} onClose={() => panel.hide()} />,
    { slideModalType: isColumn ? 'right' : 'bottom' },
  );
}

interface ChargesPanelProps {
  list: SpecialGoodsParams;
  isColumn: boolean;
  onEdit(): void;
  onClose(): void;
}

/**
 * The sheet takes 70% of the window's height, so 560 of 800, and follows when the window is
 * resized. The column fills the height instead and therefore needs the top inset as padding.
 * `isColumn` stays as it was when the panel opened.
 */
function ChargesPanel({ list, isColumn, onEdit, onClose }: ChargesPanelProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const { top } = useInsets();
  return (
    <ModalWrap
      title={t('otherCharges')}
      leftNode={<HeaderWord text={t('edit')} onPress={onEdit} />}
      style={isColumn ? [styles.column, { paddingTop: top }] : [styles.sheet, { height: 0.7 * height }]}
      bottomWrapStyle={styles.body}
      onClose={onClose}
    >
      <SpecialGoodsScreenView route={{ params: list }} showConfirmButton />
    </ModalWrap>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, width: 375, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  sheet: { maxHeight: '100%', borderTopLeftRadius: 8, borderTopRightRadius: 8 },
  body: { flex: 1 },
});
