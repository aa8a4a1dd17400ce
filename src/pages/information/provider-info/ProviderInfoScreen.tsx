/*
 * Builds the provider page from a local store: a head with name and balance, a tab of facts, a tab
 * of figures, and a foot bar of actions. Opening the page gives the store its id and starts the
 * loads, and events about providers or bills load again through the same `reload`. Permissions
 * decide whether the balance, the facts, the edit button and the price rules are offered. As long
 * as there is no record, or when loading failed, a load status takes the place of the page.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { permissionMap } from '@client/contract/permissions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import type { ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { useTheme } from '@/theme/useTheme';
import { PartnerHead } from '../partner-list/PartnerHead';
import { useProviderActions } from '../provider-list/useProviderActions';
import { ProviderStatementsView } from '../statements/ProviderStatementsView';
import { StatementsType } from '../statements/StatementsType';
import { setUpStatement } from '../statements/setUpStatement';
import { ProviderDataView } from './ProviderDataView';
import { ProviderFacts } from './ProviderFacts';
import { ProviderInfoStore } from './ProviderInfoStore';

const rights = permissionMap.basicMessage.provider;
/**
 * The index of the figures in the tab list at the bottom of the page. Reordering those tabs means
 * changing it too.
 */
const DATA_TAB = 1;

const ProviderInfo = observer(function ProviderInfo({ navigation, route }: ScreenProps<'ProviderInfo'>) {
  const { id } = route.params;
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const { colors } = useTheme();
  const store = useLocalStore<ProviderInfoStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const seesMoney = useGlobalData(BizParamsStore).isShowMoney();
  // The price rules need both the feature switched on and the right to edit providers. Otherwise
  // the facts get no callback and leave the entry out.
  const offersPriceRules =
    useGlobalData(ProviderPriceRuleSvc).isEnabled && permissionSvc.hasPermission(rights.edit.id);
  const { providerItem: provider, activeTabIndex, statementsStore } = store;

  const { error, reload } = useLoaded(() => {
    // The id comes first, because the store's requests read it as they are built.
    store.id = id;
    void store.getCustPropSelfView();
    store
      .loadfPurchaseBillPendingData()
      .catch((failure) => kwlog(`loadfPurchaseBillPendingData: ${failure}`));
    // Only the record's promise is returned, so only its failure can replace the page with an
    // error. The field view and the pending count log their own failures, and the page works
    // without them.
    return store.load();
  }, id);
  useEvent(EventBus, EventTypes.ProviderDidChangedEvent, (changed) => {
    // A change event without an id may concern any provider, so it reloads as well. One that names
    // another provider is ignored.
    if (!changed?.id || changed.id === id) reload();
  });
  // Bills move the balance and the pieces still to be received, and `reload` fetches both again.
  useBillChanges('providers', reload);

  const name = provider?.nameshort ?? '';
  // As a hook this has to run before the early return below, when there may be no record yet. That
  // is why `name` falls back to ''.
  const open = useProviderActions({ id, name }, reload);
  const title = t('someOneInfo', { name: t('provider') });
  // An error also hides a record that was loaded earlier. Below this point `provider` is known to
  // be present.
  if (!provider || error) {
    return (
      <HeaderPage titleItem={title}>
        <LoadStatus error={error} onRetry={reload} />
      </HeaderPage>
    );
  }

  function showStatement() {
    const statementsType = StatementsType.StatementsTypeProvider;
    // The statement store is set to this provider before the panel is shown, so the view inside
    // starts with the right partner. The panel takes 65% of the window: 520 of a height of 800.
    setUpStatement(statementsStore, statementsType, { id, name });
    slideModal.show(
      <ModalWrap title={t('supplierStatement')} onClose={slideModal.hide} style={{ height: height * 0.65 }}>
        <ProviderStatementsView
          store={statementsStore}
          navigation={navigation}
          statementsType={statementsType}
        />
      </ModalWrap>,
      { slideModalType: 'bottom' },
    );
  }

  // The flag is a string, so it is compared with '1'; a plain truth test would take '0' as
  // disabled too.
  const isDisabled = provider.delflag === '1';
  // The right to see money in general and the right to this balance are both needed. The result
  // governs the head and the opening balance row alike.
  const showsBalance = seesMoney && permissionSvc.hasPermission(rights.balanceSum.id);
  const purchase: ButtonProps = {
    text: t('_table.purchase'),
    kind: 'main',
    disabled: isDisabled,
    onPress: open.purchase,
  };
  // `open.statement` is called during the render, and what it returns is the press handler.
  const statement = { text: t('partnerStatement'), onPress: open.statement(showStatement) };
  // A shortcut's key is used directly as the name of an action in `open`, so a new key in
  // `Shortcut` needs an action of the same name.
  const facts = permissionSvc.hasPermission(rights.detail.id) ? (
    <ProviderFacts
      store={store}
      showsBalance={showsBalance}
      onShortcut={({ key }) => open[key]()}
      onPriceRules={
        offersPriceRules ? () => navigation.navigate('ProviderPriceRule', { dwid: id, name }) : undefined
      }
    />
  ) : (
    <NoPermissionView />
  );

  // The statement button belongs to the facts tab only. On the figures tab the foot bar holds just
  // the purchase button.
  return (
    <HeaderPage
      titleItem={title}
      rightItem={permissionSvc.hasPermission(rights.edit.id) ? t('edit') : undefined}
      onRightItemClick={open.edit}
      footer={
        <FootBar>
          <ButtonRow buttons={activeTabIndex === DATA_TAB ? [purchase] : [statement, purchase]} />
        </FootBar>
      }
    >
      <PartnerHead
        name={name}
        tags={[
          { title: t('disabledStop'), style: { color: colors.arrowBackgroundColor }, hide: !isDisabled },
        ]}
        note={provider.show_invid}
        balance={showsBalance ? provider.balance : undefined}
      />
      <TabsView
        items={[t('detail'), t('_partner.figures')].map((text) => ({ key: text, item: { title: text } }))}
        activeItemIndex={activeTabIndex}
        onTabItemClick={(index) => store.setActiveTabIndex(index)}
      />
      {activeTabIndex === DATA_TAB ? <ProviderDataView store={store} /> : facts}
    </HeaderPage>
  );
});

export const ProviderInfoScreen = withLocalStore(ProviderInfo, ProviderInfoStore);
