import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { term } from '@/core/params/term';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { HomeStore } from './HomeStore';

/** The heading of the best sellers, with their search and the way to their setting. */
export const HotGoodsTitle = observer(function HotGoodsTitle(props: { store: HomeStore; onReload(): void }) {
  const { store, onReload } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  function search(text: string) {
    store.setSearchText(text);
    onReload();
  }
  const openSetting = () =>
    master_navigate('HotGoodsSetting', {
      completeHandler(options) {
        store.setHotGoodsOptions(options);
        onReload();
      },
    });
  return (
    <View style={styles.row}>
      <EText role="heading" style={styles.title}>
        {t('_table.saleWellTable')}
      </EText>
      <ListSearchBar
        filterHidden
        value={store.searchText}
        placeholder={term.styleNumName}
        contanierStyle={styles.search}
        testID="home-goods-search"
        onChangeText={search}
      />
      <Pressable role="button" aria-label={t('_home.hotSetting')} style={styles.more} onPress={openSetting}>
        <IconFont name="more" size={24} color={colors.secondaryInfoColor} />
      </Pressable>
    </View>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      marginTop: 8,
      marginBottom: 3,
      marginHorizontal: space.hSpacingSm,
      paddingLeft: space.hSpacingSm,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { maxWidth: '40%', fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    search: { flex: 1, paddingRight: 0 },
    more: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });
