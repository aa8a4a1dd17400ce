import { observer } from 'mobx-react-lite';
import type { BillFormProps } from '../screen/BillFormConfig';
import { RFIDModeSwitch } from '../screen/RFIDModeSwitch';
import { BillFormContent } from './content/BillFormContent';
import { BillHeader } from './header/BillHeader';
import { updateMainDiscount } from './landscapeBillOps';
import { showOtherInfoPanel } from './other-info/showOtherInfoPanel';
import type { PaneOptions } from './PaneOptions';

/** The left pane above its bottom bar. It is a second view on the form's store and configuration. */
export const BillPane = observer(function BillPane({
  store,
  config,
  panes,
}: BillFormProps & { panes: PaneOptions }) {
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
      <BillFormContent
        store={store}
        rows={config.rows}
        edits={panes}
        updateMainDiscount={(text) => updateMainDiscount(store, text, config)}
      />
    </>
  );
});
