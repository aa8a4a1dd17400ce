/*
 * Stacks the header, the optional RFID switch and goods head, and the lines of a bill, all working
 * on the same `store`. `panes` goes to both the header and the line edits, while `config` supplies
 * the pickers, the rows and the payment part.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { BillFormProps } from '../screen/BillFormConfig';
import { PaymentSection } from '../screen/PaymentSection';
import { RFIDModeSwitch } from '../screen/RFIDModeSwitch';
import { BillFormContent } from './content/BillFormContent';
import { BillHeader } from './header/BillHeader';
import { updateMainDiscount } from './landscapeBillOps';
import { showOtherInfoPanel } from './other-info/showOtherInfoPanel';
import type { PaneOptions } from './PaneOptions';

const styles = StyleSheet.create({ head: { paddingVertical: 8 } });

/** The left pane above its bottom bar. It is a second view on the form's store and configuration. */
export const BillPane = observer(function BillPane({
  store,
  config,
  panes,
}: BillFormProps & { panes: PaneOptions }) {
  // The RFID switch needs a handler in `goodsBar`, and the payment section needs both
  // `showsPayment` and `config.payment`. A fragment leaves the layout of these parts to the
  // parent.
  return (
    <>
      <BillHeader
        {...panes}
        store={store}
        pickers={config.pickers}
        onPriceTypePress={config.onPriceTypePress}
        onOtherInfoChange={() => showOtherInfoPanel(store, config)}
      />
      {config.goodsBar?.onRFIDClick && <RFIDModeSwitch store={store} />}
      {config.goodsHead && <View style={styles.head}>{config.goodsHead}</View>}
      <BillFormContent
        store={store}
        rows={config.rows}
        edits={panes}
        updateMainDiscount={(text) => updateMainDiscount(store, text, config)}
        foot={
          panes.showsPayment && config.payment ? <PaymentSection store={store} config={config} /> : undefined
        }
      />
    </>
  );
});
