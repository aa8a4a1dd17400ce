/*
 * Draws the bar below a list whose rows are being checked: a select-all box with the number of
 * checked rows, and up to three action buttons. It keeps no state; the caller passes the check
 * state and the count and changes them in the callbacks.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Generic, so that onItemClick hands back the very object that was passed in and the caller can
 * compare it by identity.
 */
interface Props<Item> {
  isCheckAll?: boolean;
  checkedNum?: number;
  /** Up to three are shown. The first is the main button, at the right edge. */
  items?: readonly Item[];
  /**
   * Reports a press on the box or its texts. The caller decides whether that checks or unchecks
   * everything.
   */
  onTitleClick(): void;
  /** A promise keeps the button busy until it settles. */
  onItemClick(item: Item): unknown;
}

/**
 * Kept outside the component, so each render passes the same array.
 */
const SIZES = [15, 13];

/**
 * The key has to be unique among the items, as it identifies the buttons for React. Further items
 * after the third are dropped silently.
 */
export function GoodsListSelectBottomBar<Item extends { key: string; title: string }>(props: Props<Item>) {
  const { isCheckAll = false, checkedNum = 0, items = [] } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.bar}>
      {items.slice(0, 3).map((item, index) => (
        <Button
          key={item.key}
          kind={index ? 'second' : 'main'}
          text={item.title}
          sizes={SIZES}
          style={index ? styles.second : styles.main}
          onPress={() => props.onItemClick(item)}
        />
      ))}
      <Pressable role="checkbox" aria-checked={isCheckAll} style={styles.all} onPress={props.onTitleClick}>
        <CheckBox checked={isCheckAll} />
        <View style={styles.texts}>
          <EText style={styles.title}>{t('selectAll')}</EText>
          <EText style={styles.count}>{punctuate`${t('hasSelect')}（${checkedNum}）`}</EText>
        </View>
      </Pressable>
    </View>
  );
}

/**
 * The row is reversed, so the first child stands at the right edge. With [Enable, More], Enable is
 * rightmost, More is to its left, and the select-all area, rendered last, fills the remaining
 * width at the left.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 50,
      flexDirection: 'row-reverse',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 3,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    main: { minWidth: 110, maxWidth: '42%' },
    second: { minWidth: 72 },
    all: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
    title: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    count: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
