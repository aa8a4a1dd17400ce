/*
 * Builds the header band from a customer block and a details block, each of which can be left out
 * by its own flag. It keeps no state: both blocks get the store, and the callbacks are passed on
 * under the names the blocks use, so onCustomerChange arrives as onRoleChange.
 */
import { isDuoHardware } from '@client/base/window/duoHardware';
import { View } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import type { BillFormConfig } from '../../screen/BillFormConfig';
import type { HeaderOptions } from '../PaneOptions';
import { CustomerInfo } from './CustomerInfo';
import { DetailsInfo } from './DetailsInfo';
import { duoBillHeaderStyle, getStyles } from './headerStyles';

/**
 * Joins the header options of the pane with the two form settings that only the customer block
 * receives. onOtherInfoChange becomes the tap handler of the details block's tag.
 */
interface BillHeaderProps extends HeaderOptions, Pick<BillFormConfig, 'pickers' | 'onPriceTypePress'> {
  store: CoreBillFormStore;
  onOtherInfoChange(): void;
}

/** The band above the lines: who the bill is with, and its staff member, date and remark. */
export function BillHeader({ store, ...props }: BillHeaderProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.band, duoBillHeaderStyle(isDuoHardware())]}>
      {!props.hiddenCustomer && (
        <CustomerInfo
          store={store}
          pickers={props.pickers}
          hiddenCornerMark={props.hiddenCustomerCornerMark}
          onRoleChange={props.onCustomerChange}
          onPriceTypePress={props.onPriceTypePress}
          onOweEditorBtnClick={props.onOweEditorBtnClick}
        />
      )}
      {!props.hiddenDetailInfo && (
        <DetailsInfo
          store={store}
          hiddenCornerMark={props.hiddenDetailCornerMark}
          onTagClick={props.onOtherInfoChange}
        />
      )}
    </View>
  );
}
