import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import type { SimilarGoods } from '@client/contract/pictureSearch';
import { KWImage } from '@client/ui/image/KWImage';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { CheckBox } from '../controls/CheckBox';
import { TallSheet } from '../dialogs/TallSheet';
import { CheckForm } from '../form/toggleForms';
import { usePersistentState } from '../hooks/usePersistentState';
import { EmptyView } from '../list/EmptyView';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

const { t } = i18n;

const HIGH_RATE = 0.9;

export interface RatedGoods extends Pick<SimilarGoods, 'id' | 'code' | 'name' | 'imgUrl'> {
  /** The similarity, from 0 to 1. */
  rate: number;
  /** Ready to show, with its currency sign. */
  price?: string;
}

interface SearchResultProps<Goods> {
  results: readonly Goods[];
  /** Receives the ticked goods that are visible. */
  onConfirm(goods: Goods[]): void;
}

/** Shows goods with their similarity rates as a grid in which the user ticks some. */
export function showSearchResultModal<Goods extends RatedGoods>(props: SearchResultProps<Goods>): void {
  const sheet = slideModal.show(<SearchResults {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
  });
}

function SearchResults<Goods extends RatedGoods>({
  results,
  onConfirm,
  onClose,
}: SearchResultProps<Goods> & { onClose(): void }) {
  const styles = useKitStyles(getStyles);
  const [isCloseOnly, setCloseOnly] = usePersistentState<boolean>(false, 'searchResultCloseOnly');
  const [ticked, setTicked] = useState<readonly Goods[]>([]);
  const shown = results.filter(({ rate }) => !isCloseOnly || rate >= HIGH_RATE);
  const chosen = ticked.filter((goods) => shown.includes(goods));

  return (
    <TallSheet title={t('_pictureSearch.title')} onClose={onClose}>
      <CheckForm
        valueType="boolean"
        title={t('_pictureSearch.closeOnly')}
        value={isCloseOnly}
        style={styles.filter}
        onChange={(isOn) => setCloseOnly(Boolean(isOn))}
      />
      {shown.length === 0 && <EmptyView emptyViewType="SEARCH" desc={t('_pictureSearch.nothing')} />}
      <ScrollView contentContainerStyle={styles.grid}>
        {shown.map((goods) => {
          const isTicked = ticked.includes(goods);
          return (
            <Pressable
              key={goods.id}
              role="checkbox"
              aria-checked={isTicked}
              style={styles.cell}
              onPress={() => setTicked(isTicked ? ticked.filter((one) => one !== goods) : [...ticked, goods])}
            >
              <View style={[styles.picture, goods.rate >= HIGH_RATE && styles.high]}>
                <KWImage source={goods.imgUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
                <CheckBox checked={isTicked} style={styles.check} />
                <View style={styles.strip}>
                  <EText numberOfLines={1} style={styles.price}>
                    {goods.price}
                  </EText>
                  <EText style={styles.rate}>{`${(100 * goods.rate).toFixed(1)}%`}</EText>
                </View>
              </View>
              <EText numberOfLines={1} style={styles.name}>
                {goods.name}
              </EText>
              <EText numberOfLines={1} style={styles.code}>
                {goods.code}
              </EText>
            </Pressable>
          );
        })}
      </ScrollView>
      <ActionButton
        size="large"
        title={`${t('confirm').trim()} (${chosen.length})`}
        disabled={chosen.length === 0}
        buttonStyle={styles.confirm}
        buttonProps={{ interval: 1000 }}
        onPress={() => {
          onClose();
          onConfirm(chosen);
        }}
      />
    </TallSheet>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    filter: { alignSelf: 'flex-start', margin: 10, marginBottom: 4 },
    grid: { flexDirection: 'row', flexWrap: 'wrap', padding: 5 },
    cell: { width: '50%', maxWidth: 236, padding: 5 },
    picture: {
      aspectRatio: 1,
      justifyContent: 'space-between',
      borderRadius: radius.radiusSm,
      overflow: 'hidden',
      backgroundColor: colors.grayColor,
    },
    high: { borderWidth: 2, borderColor: colors.primaryThemeColor },
    check: { margin: 6 },
    strip: { flexDirection: 'row', backgroundColor: colors.coverLightBackgroundColor },
    price: { flex: 1, paddingHorizontal: 6, fontSize: fonts.sizeAssist, color: '#fff' },
    rate: {
      paddingHorizontal: 6,
      fontSize: fonts.sizeAssist,
      fontWeight: '700',
      color: '#fff',
      backgroundColor: colors.primaryThemeColor,
    },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    code: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    confirm: { marginHorizontal: 10, marginVertical: 6 },
  });
