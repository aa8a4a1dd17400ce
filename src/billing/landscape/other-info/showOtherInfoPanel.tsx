/*
 * Opens a panel on a working copy of the bill's other information and writes the copy back on
 * confirmation. The panel's inputs change only `form`; `confirm` commits the edits and then
 * reports the edited items. Pickers that need the bill itself are wrapped, so that they confirm
 * first and then work on the store.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { observer } from 'mobx-react-lite';
import { Keyboard, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import type { ItemForm } from '../../items/itemPickers';
import type { ItemActions } from '../../screen/BillFormConfig';
import { BillItemSection } from '../../screen/BillItemSection';
import { openWorkingCopy } from './workingCopy';

/**
 * Items whose picker works on the bill itself, so that the panel confirms first: a page of the main stack, which the
 * panel would cover, and the put-away mode, on which other items depend.
 */
const DIRECT_KEYS = ['logistics', 'wmsLocatOnMode', 'wmsLocatId'];

/** Edits the bill's other information in a panel at the right edge. Closing it without confirming drops the edits. */
export function showOtherInfoPanel(store: CoreBillFormStore, actions: ItemActions): void {
  // Comes before the panel is shown, since this fills the `otherInfoMiddleData` that the panel
  // lists. Each opening starts again from the bill, which is how unconfirmed edits get dropped.
  const { form, commit } = openWorkingCopy(store);

  function confirm() {
    void panel.hide();
    // The panel's own inputs get no `onItemBlur`, because the bill does not have their values yet.
    // It is made up for here, once per edited item, after the commit.
    for (const item of commit()) actions.onItemBlur?.(item);
  }

  // A copy, so that the wrapped pickers do not end up in the caller's `actions`.
  const pickers = { ...actions.pickers };
  for (const key of DIRECT_KEYS) {
    pickers[key] = (item) => {
      // Must come first: the picker below gets the real store, which has the panel's edits only
      // after the commit.
      confirm();
      actions.pickers?.[key]?.(item, store);
    };
  }

  Keyboard.dismiss();
  // `confirm` and the wrapped pickers refer to `panel` above, which works because they run on a
  // press, after this assignment.
  const panel = slideModal.show(
    <OtherInfoPanel
      store={store}
      form={form}
      actions={{ ...actions, pickers, onItemBlur: undefined }}
      onConfirm={confirm}
      onClose={() => panel.hide()}
    />,
    { slideModalType: 'right', isSwipeable: false },
  );
}

interface OtherInfoPanelProps {
  store: CoreBillFormStore;
  /**
   * Receives the edits in place of `store`, which the panel needs for the list of items.
   */
  form: ItemForm;
  actions: ItemActions;
  onConfirm(): void;
  onClose(): void;
}

const OtherInfoPanel = observer(function OtherInfoPanel({ store, ...props }: OtherInfoPanelProps) {
  const { t } = useTranslation();
  const { top } = useInsets();
  // `handled` lets a press on an item count at once while the keyboard is open, instead of merely
  // closing the keyboard.
  return (
    <ModalWrap
      title={t('bill.otherInfo')}
      style={[styles.column, { paddingTop: top }]}
      bottomWrapStyle={styles.body}
      onClose={props.onClose}
    >
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled">
        <BillItemSection
          store={store}
          form={props.form}
          items={store.otherInfoMiddleData}
          options={props.actions}
        />
      </KeyboardAwareScrollView>
      <FootBar>
        <Button kind="main" text={t('confirm')} testID="other_info_confirm" onPress={props.onConfirm} />
      </FootBar>
    </ModalWrap>
  );
});

/**
 * The modal's rounded top corners are reset, as the panel fills the height of the screen at its
 * edge.
 */
const styles = StyleSheet.create({
  column: { flex: 1, width: 375, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  body: { flex: 1 },
});
