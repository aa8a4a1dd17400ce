/*
 * Lists a partner's goods next to the own styles linked to them, with actions to bind, change,
 * unbind or add. The partner's ids are put into the local store before it loads, and the table
 * reads its rows from there. Reloads come from several sides: the parent's counter, an event on
 * the bus, the link page's callback and the actions here. Only unbinding waits before it reloads.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import { Identity, type PartnerGoodsRow } from '@client/contract/partners';
import type { TableColumn } from '@client/vek-component/table/Table';
import { useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useTheme } from '@/theme/useTheme';
import { batchAddGoods, partnerKey, unbindGoods } from '../partnerApi';
import { bindParams } from './bindParams';
import { GoodsAdminStore } from './GoodsAdminStore';
import { LinkWord } from './LinkWord';
import { PartnerGoodsTable } from './PartnerGoodsTable';
import { renderGoods } from './renderGoods';

/** Milliseconds until the server's list reflects a removed link. */
const RELOAD_DELAY = 1100;

interface LinkedGoodsListProps {
  isProvider: Identity;
  partnerId: string;
  /** Changing it loads the list again. */
  changes: number;
}

function LinkedGoods({ isProvider, partnerId, changes }: LinkedGoodsListProps) {
  const store = useLocalStore<GoodsAdminStore>();
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { colors } = useTheme();
  const load = useListLoad(store);
  // A ref and not state, because starting the timer must not cause a render.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Cancels the pending reload on unmount, so it doesn't run for a list that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  // A layout effect runs before the ordinary effects of the same commit, so those already find the
  // partner in the store.
  useLayoutEffect(() => store.setPartner(isProvider, partnerId), [store, isProvider, partnerId]);
  useEffect(() => {
    // The counter starts at 0, and skipping that value avoids an extra reload when the list first
    // appears.
    if (changes) void load(true);
  }, [changes, load]);
  useEvent(EventBus, 'ChangeWithoutAnswer', () => void load(true));

  // Memoised because PartnerGoodsTable expects columns that stay the same between renders.
  // Everything the handlers use is listed below, so a changed partner yields new handlers.
  const columns = useMemo((): TableColumn<PartnerGoodsRow>[] => {
    const reload = () => void load(true);
    const changeLink = (row: PartnerGoodsRow) =>
      navigation.navigate('ChangeGoodsBind', {
        isProvider,
        partnerId,
        ...bindParams(row),
        onRefresh: reload,
      });

    // Asks first, since the link is removed at once on the server. Declining ends here without a
    // request.
    async function handleClickUnbind({ bindRelId }: PartnerGoodsRow) {
      if (!(await askToConfirm(t('confirmUnbind')))) return;
      const { ok } = await runWithLoading(
        () => unbindGoods({ ...partnerKey(isProvider, partnerId), bindRelId }),
        { success: t('operateSuccess'), failure: 'toast' },
      );
      // An immediate reload could still show the removed link, hence the delay. A failed request
      // starts no timer.
      if (ok) timer.current = setTimeout(reload, RELOAD_DELAY);
    }

    async function addGoods({ partnerStyleId }: PartnerGoodsRow) {
      // The request takes a list of ids as JSON text, so even a single style is wrapped: the id
      // "12" is sent as ["12"].
      const customerSpuIds = JSON.stringify([partnerStyleId]);
      // The side can be fixed to PROVIDER because the add action is rendered for that side only.
      const { ok } = await runWithLoading(
        () => batchAddGoods({ ...partnerKey(Identity.PROVIDER, partnerId), customerSpuIds }),
        { success: t('operateSuccess'), failure: 'toast' },
      );
      if (ok) reload();
    }

    // A set bindRelId marks a linked row, which can be changed or unbound. An unlinked row offers
    // binding in the danger colour, which makes it stand out, and adding the style where the
    // partner is a customer.
    const actions = (row: PartnerGoodsRow) =>
      isIdSet(row.bindRelId) ? (
        <>
          <LinkWord text={t('changeBind')} onPress={() => changeLink(row)} />
          <LinkWord text={t('unbind')} onPress={() => handleClickUnbind(row)} />
        </>
      ) : (
        <>
          <LinkWord text={t('bindGoods')} color={colors.dangerColor} onPress={() => changeLink(row)} />
          {isProvider === Identity.PROVIDER && <LinkWord text={t('add')} onPress={() => addGoods(row)} />}
        </>
      );
    return [
      {
        key: 'partnerStyleId',
        title: t('_network.partnerGoods'),
        width: 108,
        align: 'left',
        render: ({ item }) => renderGoods(item, false),
      },
      {
        key: 'styleId',
        title: t('_network.myGoods'),
        width: 108,
        align: 'left',
        render: ({ item }) => renderGoods(item, true),
      },
      {
        key: 'bindRelId',
        title: t('link'),
        width: 86,
        align: 'left',
        render: ({ item }) => <View style={styles.actions}>{actions(item)}</View>,
      },
    ];
  }, [isProvider, partnerId, load, navigation, t, colors]);

  return <PartnerGoodsTable store={store} columns={columns} />;
}

/** The goods of a partner, each with its own style and what can be done with the link. */
export const LinkedGoodsList = withLocalStore(LinkedGoods, GoodsAdminStore);

const styles = StyleSheet.create({ actions: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 } });
