import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { askPayment } from '../items/itemPickers';
import { BalancePayItemKey } from '../money/payWays';
import { BillPayWayBlock } from '../widgets/pay/BillPayWayBlock';
import type { BillFormProps } from './BillFormConfig';
import { BillItemSection } from './BillItemSection';

/** What stands below a bill's goods rows. */
export const BillFormFoot = observer(function BillFormFoot({ store, config }: BillFormProps) {
  const { secondaryItems, accessaryItems } = store;
  return (
    <View style={styles.blocks}>
      {secondaryItems.length > 0 && <BillItemSection store={store} items={secondaryItems} options={config} />}
      {config.payment && <Payment store={store} config={config} />}
      {accessaryItems.length > 0 && <BillItemSection store={store} items={accessaryItems} options={config} />}
    </View>
  );
});

const Payment = observer(function Payment({ store, config }: BillFormProps) {
  const { t } = useTranslation();
  return (
    <BillPayWayBlock
      payItems={store.payItems}
      balancePayItem={store.fromItemsMap.get(BalancePayItemKey)}
      paywayTotal={`(${t('actuallyPay')}:${store.paywayTotal})`}
      historyPayTotal={
        store.isEdit ? punctuate`(${t('history')}${t('collection')}：${store.historyPayTotal})` : ''
      }
      banks={store.banks}
      wxBanks={store.wxBanks}
      alipayBanks={store.alipayBanks}
      mobilePayBanks={store.mobilePayBanks}
      selectFormItemAccountAtIndex={(item, index) => store.selectFormItemAccountAtIndex(item, index)}
      onFormItemTitleClick={(item) => store.onClickPayWayFormItem(item)}
      onFormItemValueClick={(item) => askPayment(item, store)}
      handleUnPay={() => store.clearPayWaysMoney()}
      {...config.payment}
    />
  );
});

const styles = StyleSheet.create({ blocks: { paddingVertical: 8, gap: 8 } });
