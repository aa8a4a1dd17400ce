import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { BillFormProps } from './BillFormConfig';
import { BillItemSection } from './BillItemSection';
import { PaymentSection } from './PaymentSection';

/** What stands below a bill's goods rows. */
export const BillFormFoot = observer(function BillFormFoot({ store, config }: BillFormProps) {
  const { secondaryItems, accessaryItems } = store;
  return (
    <View style={styles.blocks}>
      {secondaryItems.length > 0 && <BillItemSection store={store} items={secondaryItems} options={config} />}
      {config.payment && <PaymentSection store={store} config={config} />}
      {accessaryItems.length > 0 && <BillItemSection store={store} items={accessaryItems} options={config} />}
    </View>
  );
});

const styles = StyleSheet.create({ blocks: { paddingVertical: 8, gap: 8 } });
