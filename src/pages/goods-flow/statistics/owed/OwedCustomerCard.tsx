/*
 * Draws one customer's owed quantity as a card that unfolds into a table by colour and size. The
 * card keeps no state: whether it is open, and its rows, lie in the store's `cards` under `dwId`.
 * A press calls the store, the store changes the map, and the observer redraws. A list that reuses
 * the component for another customer therefore shows that customer's own state.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { OwedGroup } from '@client/contract/owedGoods';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { GoodsOweStaiticStore } from './GoodsOweStaiticStore';

export const OwedCustomerCard = observer(function OwedCustomerCard({
  store,
  row,
}: {
  store: GoodsOweStaiticStore;
  row: OwedGroup;
}) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Undefined until the customer's rows have loaded once, which draws the card closed. MobX also
  // tracks the lookup of a missing key, so the card redraws when the entry arrives. A new first
  // page replaces the map and thereby closes the card.
  const card = store.cards.get(row.dwId);
  // The first press has to fetch, so it runs with a loading indicator and reports a failure as a
  // toast. Once the card has an entry, the store reuses its rows and the toggle needs neither.
  const toggle = () => store.loadExpandDetailData(row);
  // The day tag needs a number above 0: for a missing value `Number` gives NaN, the comparison
  // fails and the tag is left out. A missing or empty `restNum` is shown as 0.
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-expanded={Boolean(card?.isExpand)}
        style={styles.head}
        onPress={() => (card ? toggle() : runWithLoading(toggle, { failure: 'toast' }))}
      >
        <View style={styles.line}>
          <EText numberOfLines={1} style={styles.name}>
            {row.dwName}
          </EText>
          {Number(row.owingDays) > 0 && (
            <EText
              style={styles.tag}
            >{`${t('hasOwe')}${row.owingDays}${t('daysSuffix', { count: row.owingDays })}`}</EText>
          )}
        </View>
        <View style={styles.line}>
          <EText style={styles.owed}>{`${t('_list._tag.owe')} ${row.restNum || 0}`}</EText>
          <EText style={styles.toggle}>{t(card?.isExpand ? 'packUp' : 'particulars').trim()}</EText>
          <View style={card?.isExpand && styles.upwards}>
            <IconFont name="unfold" size={16} color={colors.blueColor} />
          </View>
        </View>
      </Pressable>
      {card?.isExpand && (
        <ColorSizeTable
          fixedFontsSize
          tabData={store.tabData}
          dataList={card.colorGroups}
          keyFields="restNum"
        />
      )}
    </View>
  );
});

/**
 * `overflow: 'hidden'` cuts the table to the rounded corners. The `scaleY` of -1 mirrors the
 * unfold icon, so one glyph serves both states.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      marginTop: 10,
      marginHorizontal: 10,
      borderRadius: 8,
      overflow: 'hidden',
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { padding: space.hSpacingSm, gap: 6 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    tag: {
      paddingHorizontal: 4,
      borderRadius: 2,
      fontSize: fonts.sizeIcontext,
      color: colors.navKeyInfoColor,
      backgroundColor: '#FFECEC',
    },
    owed: { flex: 1, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.navKeyInfoColor },
    upwards: { transform: [{ scaleY: -1 }] },
    toggle: { fontSize: fonts.sizeAssist, color: colors.blueColor },
  });
