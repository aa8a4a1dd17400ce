import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { askPayment } from '../items/itemPickers';
import { BalancePayItemKey } from '../money/payWays';
import { BillPayWayBlock } from '../widgets/pay/BillPayWayBlock';
import type { BillFormProps } from './BillFormConfig';

/** The pay items of a form that is saved without the settlement page. */
export const PaymentSection = observer(function PaymentSection({ store, config }: BillFormProps) {
  const { t } = useTranslation();
  return (
    <BillPayWayBlock
      payItems={store.payItems}
      balancePayItem={store.fromItemsMap.get(BalancePayItemKey)}
      earlier={store}
      paywayTotal={store.payment.saved ? '' : `(${t('actuallyPay')}:${store.paywayTotal})`}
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
