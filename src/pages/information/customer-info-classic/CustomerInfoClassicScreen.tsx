/*
 * Shows a customer on one page with a head and three tabs: details, consumption and account
 * statement. The local store loads the customer and holds the active tab, and `useCustomerPage`
 * supplies the actions behind the edit, billing, collection, points and history links. The active
 * tab decides both the content and the foot buttons, so the two functions that choose them have to
 * agree. The statement tab works on a store of its own that the page store owns.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import type { ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CustomerHead } from '../customer-info/CustomerHead';
import { CustomerInfoData } from '../customer-info/CustomerInfoData';
import { MoreInformation } from '../customer-info/MoreInformation';
import { useCustomerPage } from '../customer-info/useCustomerPage';
import { StatementsType } from '../statements/StatementsType';
import { onShowStatements, StatementsViewClassic } from '../statements/StatementsViewClassic';
import { ClassicTab, CustomerInfoClassicStore } from './CustomerInfoClassicStore';

const CustomerInfoClassic = observer(function CustomerInfoClassic({
  navigation,
  route,
}: ScreenProps<'CustomerInfoClassic'>) {
  const { id, fromBill } = route.params;
  const { t } = useTranslation();
  const store = useLocalStore<CustomerInfoClassicStore>();
  // The id is given both to the load and as the key of the hook. `reload` is shared by the retry
  // button and by the page actions.
  const { error, reload } = useLoaded(() => store.load(id), id);
  const page = useCustomerPage(store, reload);
  const { activeTabIndex: tab, statementsStore } = store;
  const title = t('someOneInfo', { name: t('customer') });
  // The store has no customer until the first load is through. An error replaces the whole page
  // even if an earlier customer is still held, so the code below can rely on `customerItem`.
  if (!store.customerItem || error) {
    return (
      <HeaderPage titleItem={title}>
        <LoadStatus error={error} onRetry={reload} />
      </HeaderPage>
    );
  }

  // Checked once for both the content and the buttons, so that print and view don't appear beside
  // the no-permission view.
  const maySeeStatement = store.may(permissionMap.basicMessage.customer.statement);
  // One object for the embedded view and for the button that opens the statement, so both use the
  // same store.
  const statement = {
    store: statementsStore,
    statementsType: StatementsType.StatementsTypeCustomer,
    navigation,
  };

  // Picks the foot buttons for the active tab. The details tab has billing, preceded by
  // collection, and the statement tab has print and view. The consumption tab has none.
  function bottomButtons(): ButtonProps[] {
    if (tab === ClassicTab.customerInfo) {
      const bill: ButtonProps = {
        text: t('billing'),
        kind: 'main',
        disabled: page.isDisabled,
        onPress: page.bill,
      };
      // A page opened from a bill offers billing alone. Collection is left out there, and so are
      // the statement buttons below.
      return fromBill ? [bill] : [{ text: t('collection'), onPress: page.collect }, bill];
    }
    if (tab !== ClassicTab.checkBill || !maySeeStatement || fromBill) return [];
    // Read from the statement store during rendering, so the observer enables both buttons when
    // the statement can be saved.
    const disabled = !statementsStore.canSave;
    return [
      { text: t('print'), disabled, onPress: () => statementsStore.onPrint(navigation) },
      { text: t('_statement.view'), kind: 'main', disabled, onPress: () => onShowStatements(statement) },
    ];
  }

  // The last return covers the statement tab, as the other two tabs have left by then. Its
  // built-in buttons are switched off because this page draws print and view in its own foot bar.
  function content() {
    if (tab === ClassicTab.customSituation) return <CustomerInfoData store={store} />;
    // Pressing a sub-customer pushes a new page, so going back returns to this customer.
    if (tab === ClassicTab.customerInfo)
      return (
        <MoreInformation
          store={store}
          childTitle={t('classicPageSubCustomers')}
          onChildPress={(child) => navigation.push('CustomerInfoNew2', { id: child })}
        />
      );
    return maySeeStatement ? (
      <StatementsViewClassic {...statement} needShowBottomBtn={false} />
    ) : (
      <NoPermissionView />
    );
  }

  // An empty list leaves out the foot bar altogether instead of drawing an empty one. The titles
  // passed to `TabsView` below must stay in the order of `ClassicTab`, since the pressed index is
  // stored as it is.
  const buttons = bottomButtons();
  return (
    <HeaderPage
      titleItem={title}
      rightItem={t('edit')}
      onRightItemClick={page.edit}
      footer={
        buttons.length > 0 && (
          <FootBar>
            <ButtonRow buttons={buttons} />
          </FootBar>
        )
      }
    >
      <CustomerHead
        store={store}
        page={page}
        link={{ title: t('_customer.saleHistory'), onPress: page.history }}
      />
      <TabsView
        items={[title, t('_customer.consumptionSituation'), t('_table.accountChecking')].map((text) => ({
          key: text,
          item: { title: text },
        }))}
        activeItemIndex={tab}
        onTabItemClick={(index) => store.setActiveTabIndex(index)}
      />
      {content()}
    </HeaderPage>
  );
});

export const CustomerInfoClassicScreen = withLocalStore(CustomerInfoClassic, CustomerInfoClassicStore);
