/*
 * Shows the shops of the organisation with their staff, and leads to the pages that add, edit or
 * list them. The store holds the data; the page decides when to load it: on first focus, on return
 * from a staff list, and on an event about a changed shop. Staff saved through the staff pages
 * opened here take a shorter way, as only the affected shops are reloaded. Shop headers are built
 * here and handed to OrgList, which draws the staff rows.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { ButtonRow } from '@/components/button/ButtonRow';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useStaffPages } from '../seller/useStaffPages';
import { askToOperateShop } from '../shop/shopChanges';
import { useShopPages } from '../shop/useShopPages';
import { showRecordMenu } from './enabling';
import { OrganizationStore, type OrgSection } from './OrganizationStore';
import { OrgList, staffChangeHandler } from './OrgList';
import { OrgShopItem, shopRowKey } from './OrgShopItem';
import { withListSplit } from './withListSplit';

const Organization = observer(function Organization() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useLocalStore<OrganizationStore>();
  const openRow = useOpenRowDetail();
  const shopPages = useShopPages();
  // OrgList has its own staff pages for its rows. These serve the add buttons, with the same
  // handler, so a new staff member also appears without a full reload.
  const staffPages = useStaffPages(staffChangeHandler(store));
  const { refresh: load } = usePageLoading(store);

  // The other staff lists change staff without reporting it, so the page reloads when the user is back.
  const isStale = useRef(true);
  const hasFocus = useScreenFocus();
  // The flag starts as true, so the first focus does the first load. It is cleared before loading,
  // so coming back from a page that didn't set it costs no request.
  useEffect(() => {
    if (!hasFocus || !isStale.current) return;
    isStale.current = false;
    load();
  }, [hasFocus, load]);
  // operateShop in the store leaves the list as it is, so a changed shop shows up through this
  // reload.
  useEvent(EventBus, EventTypes.ShopDidChangedEvent, load);
  useUnclearChanges(() => store.load());

  // Every way to a staff list must pass through here. With a plain navigate the flag would stay
  // false and the return would show old staff. The shop list doesn't need it, because shop changes
  // are heard as an event.
  function openStaffList(route: 'StaffSearch' | 'SellerList') {
    isStale.current = true;
    navigation.navigate(route);
  }

  // Two ids are in use: a new staff member is assigned by the shop's `depid`, while its page and
  // its edit form are opened by `id`. The operation that the menu passes is ignored, because the
  // store works from the shop itself.
  const renderListHeader = ({ shopData: shop }: OrgSection) => (
    <OrgShopItem
      data={shop}
      staffCount={shop.staffList.length}
      isLoadingStaff={shop.isLoadingStaff}
      isDisplayStaff={shop.isDisplayStaff}
      onShopClick={() => openRow('ShopInfo', { id: String(shop.id) }, shopRowKey(shop))}
      onAddStaffClick={() => staffPages.add(String(shop.depid))}
      onToggleStaffClick={() => store.toggleStaff(shop)}
      onOperateShopClick={() =>
        showRecordMenu(
          shop,
          () => shopPages.edit(String(shop.id)),
          () => askToOperateShop(shop, () => store.operateShop(shop)),
        )
      }
    />
  );

  // The drop-down reports only an index, so the order of its items must match the handler: 0 adds
  // a shop, 1 a staff member without a preset shop. The search bar doesn't filter this list but
  // opens the search page.
  return (
    <HeaderPage
      titleItem={t('_org.title')}
      rightItem={
        <DropDownList
          label={t('add').trim()}
          items={[{ title: t('_org.addShop') }, { title: t('addStaff') }]}
          contentView={<HeaderIcon name="add" />}
          dropdownExtStyle={{ width: 180, minHeight: 0 }}
          onItemClickAtIndex={(index) => (index === 0 ? shopPages.onAddShopClick() : staffPages.add())}
        />
      }
      footer={
        <FootBar>
          <ButtonRow
            buttons={[
              { text: t('_org.shops'), onPress: () => navigation.navigate('ShopList') },
              { text: t('_org.staff'), onPress: () => openStaffList('SellerList') },
            ]}
          />
        </FootBar>
      }
    >
      <ListSearchBar
        filterHidden
        placeholder={t('_org.searchStaff')}
        onPick={() => openStaffList('StaffSearch')}
      />
      <OrgList store={store} sections={store.sections} renderListHeader={renderListHeader} onRefresh={load} />
    </HeaderPage>
  );
});

/**
 * useLocalStore in the page relies on withLocalStore being wrapped around it with the same class.
 */
export const OrganizationScreen = withListSplit(withLocalStore(Organization, OrganizationStore));
