/*
 * Lets the user check suggested links between a partner's goods and own styles before storing them
 * together. The local store gets the partner from the route, loads the suggestions and feeds the
 * table. A single row can be corrected on the link page, which reloads this list and informs the
 * opener. The button confirms the rest with one request built from the partner and the search
 * term, after which the opener reloads and the page closes.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { searchTermOf } from '@client/base/util/appUtils';
import type { PartnerGoodsRow } from '@client/contract/partners';
import type { TableColumn } from '@client/vek-component/table/Table';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { confirmSuggestedGoods, partnerKey } from '../partnerApi';
import { bindParams } from './bindParams';
import { LinkWord } from './LinkWord';
import { PartnerGoodsTable } from './PartnerGoodsTable';
import { ReviewDetailStore } from './ReviewDetailStore';
import { renderGoods } from './renderGoods';

/** Goods of a partner that have the number of an own style. A row's link changes one, the button stores those listed. */
const ReviewDetail = observer(function ReviewDetail({ navigation, route }: ScreenProps<'ReviewDetail'>) {
  const { isProvider, partnerId, onRefresh } = route.params;
  // Comes from the withLocalStore wrapper at the end, so this component works only inside it.
  const store = useLocalStore<ReviewDetailStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const load = useListLoad(store);
  // Runs before the ordinary effects of the same commit, so a load started by one of them already
  // asks for the right partner.
  useLayoutEffect(() => store.setPartner(isProvider, partnerId), [store, isProvider, partnerId]);

  // Stable as long as the listed values are, which the table requires. It includes onRefresh, so
  // an opener that passes a new function each time would rebuild the columns.
  const columns = useMemo((): TableColumn<PartnerGoodsRow>[] => {
    const changeLink = (row: PartnerGoodsRow) =>
      navigation.navigate('ChangeGoodsBind', {
        isProvider,
        partnerId,
        ...bindParams(row),
        // Two lists are out of date after a save: this one and the opener's. The inner call
        // reaches the onRefresh from the route, not this method, because a shorthand method
        // doesn't bind its own name.
        onRefresh() {
          void load(true);
          onRefresh();
        },
      });
    // Both goods columns share one layout. The flag picks the key and which half of the row is
    // drawn: false shows the partner's style, true the own one.
    const goods = (title: string, showsOwn: boolean): TableColumn<PartnerGoodsRow> => ({
      key: showsOwn ? 'styleId' : 'partnerStyleId',
      title,
      width: 108,
      align: 'left',
      render: ({ item }) => renderGoods(item, showsOwn),
    });
    return [
      goods(t('_network.partnerGoods'), false),
      goods(t('_network.myGoods'), true),
      {
        key: 'bindRelId',
        title: t('link'),
        width: 86,
        align: 'left',
        render: ({ item }) => <LinkWord text={t('changeBind')} onPress={() => changeLink(item)} />,
      },
    ];
  }, [isProvider, partnerId, navigation, load, onRefresh, t]);

  async function confirm() {
    if (!(await askToConfirm(t('_network.confirmLinks')))) return;
    // No row ids are sent. The search term goes along so that the request is limited by the same
    // search as the list: with "A10" typed, only goods matching it are meant.
    const shown = { ...partnerKey(isProvider, partnerId), codeOrName: searchTermOf(store.searchText) };
    const { ok } = await runWithLoading(() => confirmSuggestedGoods(shown), { success: t('operateSuccess') });
    // After a failure the page stays open and the opener's list is left as it was.
    if (!ok) return;
    // Called before leaving, so the opener already starts its reload while this page closes.
    onRefresh();
    navigation.goBack();
  }

  // The button is disabled while the list is empty, as there would be nothing to confirm. Reading
  // store.rows here is why the component is an observer.
  return (
    <HeaderPage
      titleItem={t('_network.review')}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('bindGoods')} disabled={!store.rows.length} onPress={confirm} />
        </FootBar>
      }
    >
      <EText style={styles.hint}>{t('_network.reviewHint')}</EText>
      <PartnerGoodsTable store={store} columns={columns} />
    </HeaderPage>
  );
});

/**
 * Export for the navigation: the wrapper supplies the ReviewDetailStore that the component reads.
 */
export const ReviewDetailScreen = withLocalStore(ReviewDetail, ReviewDetailStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    hint: {
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
