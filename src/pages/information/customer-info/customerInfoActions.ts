/*
 * Builds the buttons of a customer's page and what each one does. The store supplies the customer
 * and the mode, the page supplies shared handlers and the `allowed` wrapper for actions that need
 * a right, and `navigation` opens the targets. The lists are built anew with each call, so titles,
 * rights and the customer's data are those of that moment. `statement` is also returned by itself,
 * so that it can be used outside the lists.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { ActionItem } from '@/components/action-grid/ActionGrid';
import type { Navigation } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import type { CustomerInfoParams } from './CustomerInfoParams';
import type { CustomerInfoStore } from './CustomerInfoStore';
import { loadExportSetting } from './CustomerSettingStore';
import {
  handleTicketClick,
  showETicketBindRecordModal,
  showMoreInfo,
  showStatementSheet,
} from './customerSheets';
import type { CustomerPage } from './useCustomerPage';

const { t } = i18n;
const rights = permissionMap.basicMessage.customer;
const ORDER_DAYS = 180;

interface Host {
  store: CustomerInfoStore;
  page: CustomerPage;
  navigation: Navigation;
  params: CustomerInfoParams;
  reload(): void;
}

const item = (text: TextKey, source: GlyphName, handler: () => void): ActionItem => ({
  title: t(text),
  source,
  handler,
});

/** The actions of the overview, the bottom bar and the "more" panel. */
export function customerInfoActions({ store, page, navigation, params, reload }: Host) {
  const { id, bizParamsStore } = store;
  const { name, allowed, customerObj } = page;
  // Passed to the receipt actions. The shop is an empty string as long as the store has no
  // `customerItem`.
  const subject = { dwid: id, shopid: store.customerItem?.invid ?? '' };

  // The caller's callback gets the customer before the delivery page opens.
  function deliverOwed() {
    params.callBack?.(customerObj);
    navigation.navigate('SaleDeliverNewOwe', { customerItem: customerObj });
  }

  function deliverOrders() {
    const defaultValue = {
      dateStart: dateUtil.transferDaySinceToday(ORDER_DAYS),
      dateEnd: dateUtil.currentDate(),
    };
    navigation.navigate('SaleBillByOrderList', { defaultValue, customer: { id, name } });
  }

  // `allowed` returns a handler instead of running it, hence the extra call at the end of two
  // branches. Separate mode is tested first and needs the right to send goods. Mixed mode opens
  // the same page without a check here, and the remaining case needs the right to sell by order
  // and offers the orders of the last `ORDER_DAYS` days.
  function deliver() {
    if (bizParamsStore.isSeparateMode) allowed(permissionMap.sendGoods.send, deliverOwed)();
    else if (bizParamsStore.isMixedDeliverMode()) deliverOwed();
    else allowed(permissionMap.sale.byOrder, deliverOrders)();
  }

  const editOwed = allowed(rights.editOwedGoods, () =>
    navigation.navigate('OweEditor', { dwId: id, dwName: name, balance: store.getLastBalance() }),
  );

  // The setting has three outcomes. Exactly false opens the bill flow and ends here. True shows
  // the statement sheet and also reports the click. Anything else, such as an undefined setting,
  // shows the sheet without a report, so the comparison with false must not be shortened to a test
  // for a falsy value.
  async function openStatement() {
    const opensExport = await loadExportSetting();
    if (opensExport === false) return navigation.navigate('CustomerBillFlow', { dwId: id, dwName: name });
    showStatementSheet({ id, name }, navigation);
    if (opensExport)
      container
        .resolve(BuryingPointSvc)
        .send({ eventType: 'statement-export-btn-click', eventLabel: t('exportStatement') });
  }

  const statement = allowed(rights.statement, openStatement);
  // The delivery must stay first, because a page opened from a bill keeps only the first entry for
  // its bottom bar.
  const others = [
    item('deliverGoods', 'truck', deliver),
    ...(bizParamsStore.isSeparateMode ? [item('editOwedGoods', 'edit', editOwed)] : []),
    item('more', 'more', () => store.setShowMore(!store.showMoreButton)),
  ];

  // Wraps the entries of the "more" panel. The panel is closed before the action runs, so it is
  // not still open when the user comes back from the page that the action opened.
  const closingPanel = (action: ActionItem): ActionItem => ({
    ...action,
    handler() {
      store.setShowMore(false);
      action.handler();
    },
  });

  // `closingPanel` is applied to the whole list of `moreItems`, so an entry added there closes the
  // panel without further code. The other lists are not wrapped, and "more" itself must not be,
  // since it opens and closes the panel.
  return {
    statement,
    overviewItems: [
      item('collection', 'money', page.collect),
      item('partnerStatement', 'bill', statement),
      item('customerEReceipt', 'scan', () => handleTicketClick(store, subject, reload)),
      item('detail', 'customer', () => showMoreInfo(store, navigation)),
    ],
    bottomItems: params.fromBill ? others.slice(0, 1) : others,
    moreItems: [
      item('edit', 'edit', page.edit),
      item(
        '_customer.customerPortrait',
        'chart',
        allowed(rights.consumption, () =>
          navigation.navigate('CustomerStatistics', { id, name, showPortrait: true }),
        ),
      ),
      item(
        'accountStatement',
        'money',
        allowed(rights.statement, () => navigation.navigate('CustomerAccount', { dwid: id })),
      ),
      item(
        'salesFlow',
        'bill',
        allowed(rights.saleHistory, () => navigation.navigate('CustomerSaleFlow', { dwid: id })),
      ),
      item(
        '_customerInfo.takeGoodsFlow',
        'goods',
        allowed(rights.saleHistory, () => navigation.navigate('CustomerTakeGoodsFlow', { dwid: id })),
      ),
      item('eReceiptLinkHistory', 'calendar', () => showETicketBindRecordModal({ apiParams: subject })),
      item('_customerInfo.classic', 'grid', () => navigation.navigate('CustomerInfoClassic', { id })),
      item('settings', 'settings', () => navigation.navigate('CustomerSetting')),
    ].map(closingPanel),
  };
}
