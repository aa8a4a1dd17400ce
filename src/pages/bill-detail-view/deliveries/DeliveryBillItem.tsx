/*
 * Draws one delivery as a card: a header that can be pressed, one row per style, and the actions
 * at the foot. The two kinds of row it accepts are first brought to one set of facts, so the
 * drawing code doesn't need to know which it got. Unfolding adds a grid of colours and sizes under
 * every style at once. The card keeps only its unfolded state; opening, sharing and disabling are
 * left to callbacks of the caller.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { styleEntries } from '../detail/styleEntries';
import { ColorSizeGrid } from './ColorSizeGrid';
import { type DeliveryCardData, isDelivery, type SizeEntry } from './deliveryCard';

export interface DeliveryBillItemProps {
  data: DeliveryCardData;
  /** The size dictionary, which orders the columns. */
  allSizes: readonly SizeEntry[];
  /** Set on a customer's own page, where the card leaves the customer's name out. */
  dwId?: Id;
  onHeaderClick(): void;
  /**
   * Leaving out this or `disable` leaves out its button. A disabled delivery shows neither, even
   * when both are set.
   */
  share?(): void;
  disable?(): void;
}

/**
 * The two kinds name the same facts differently, such as `billNo` and `billno`. A sale order
 * yields no lines, so its card has no style rows and no button to unfold.
 */
const factsOf = (row: DeliveryCardData) =>
  isDelivery(row)
    ? {
        number: row.billNo,
        num: row.totalNum,
        customer: row.clientName,
        staff: row.staffName,
        state: row.invalidFlag,
        lines: row.details,
      }
    : {
        number: row.billno,
        num: row.num,
        customer: row.dwname,
        staff: row.deliver,
        state: row.invalidflag,
        lines: [],
      };

/** One delivery with its goods by style, which unfold into colours and sizes. */
export function DeliveryBillItem({
  data,
  allSizes,
  dwId,
  onHeaderClick,
  share,
  disable,
}: DeliveryBillItemProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Kept by id, because lists recycle their cards.
  const [expandedId, setExpandedId] = useState<string>();
  // Derived from the id and not stored as a flag. If a card unfolded for "a" is reused for "b",
  // the comparison fails and "b" appears folded; back on "a" it is unfolded again, unless another
  // row was unfolded in between.
  const isExpanded = expandedId === data.id;
  const { number, num, customer, staff, state, lines } = factsOf(data);
  // Shows the voided mark and takes away the share and void buttons. Opening and unfolding still
  // work.
  const isDisabled = sameId(state, BillState.disabled);

  // Draws one button of the foot. The callback is wrapped so that it doesn't receive the press
  // event as an argument. `isFlipped` mirrors the icon top to bottom, which lets one glyph serve
  // for both unfold and fold.
  const action = (icon: GlyphName, title: string, onPress: () => void, isFlipped = false) => (
    <Pressable role="button" style={styles.action} onPress={() => onPress()}>
      <View style={isFlipped && styles.flipped}>
        <IconFont name={icon} size={18} color={colors.secondaryInfoColor} />
      </View>
      <EText style={styles.fact}>{title}</EText>
    </Pressable>
  );

  // Number and quantity are tested with `Boolean`, because a bare 0 or empty string left by `&&`
  // would be rendered as text outside a text component, which React Native rejects. The second
  // header line drops missing parts before joining: with `dwId` set and no staff, only `prodate`
  // remains, without a separator. The foot draws its dividing line only if style rows stand above
  // it.
  return (
    <View style={styles.card}>
      <Pressable role="button" style={styles.row} onPress={() => onHeaderClick()}>
        <View style={styles.bar} />
        <View style={styles.texts}>
          <View style={styles.titleRow}>
            {Boolean(number) && (
              <EText numberOfLines={1} style={[styles.text, styles.strong]}>{`#${number}`}</EText>
            )}
            <StatusChips
              tags={[{ title: t('voided'), hide: !isDisabled, style: { color: colors.dangerColor } }]}
            />
          </View>
          <EText numberOfLines={1} style={styles.fact}>
            {[data.prodate, !isIdSet(dwId) && customer, staff].filter(Boolean).join(' · ')}
          </EText>
        </View>
        {Boolean(num) && (
          <EText style={[styles.figure, styles.strong]}>
            {t('_detail.quantity', { num, unit: t('numUnit') })}
          </EText>
        )}
        <IconFont name="open" size={16} color={colors.arrowBackgroundColor} />
      </Pressable>
      {[...styleEntries(lines)].map(([styleId, { overData: style, data: skus }]) => (
        <View key={styleId}>
          <View style={[styles.row, styles.divided]}>
            <ImageView
              docIDs={style.mat_propdres_style_fileid}
              docUrls={style.mat_propdres_style_fileidSigned}
              style={styles.picture}
            />
            <EText numberOfLines={2} style={[styles.text, styles.texts]}>
              <EText style={styles.strong}>{style.show_mat_propdres_styleid}</EText>
              {` ${style.mat_propdres_style_name ?? ''}`}
            </EText>
            <EText style={styles.figure}>{style.num}</EText>
          </View>
          {isExpanded && (
            <ColorSizeGrid
              allSizes={allSizes}
              skus={skus.map((line) => ({
                colorName: line.show_mat_propdres_colorid ?? '',
                sizeName: line.show_mat_propdres_sizeid ?? '',
                num: line.num,
              }))}
            />
          )}
        </View>
      ))}
      <View style={[styles.actions, lines.length > 0 && styles.divided]}>
        {lines.length > 0 &&
          action(
            'unfold',
            t(isExpanded ? 'packUp' : 'expand'),
            () => setExpandedId(isExpanded ? undefined : data.id),
            isExpanded,
          )}
        {share && !isDisabled && action('share', t('share'), share)}
        {disable && !isDisabled && action('delete', t('void'), disable)}
      </View>
    </View>
  );
}

/**
 * `row` serves both the header and the styles, and `divided` adds the line above a style. `texts`
 * takes the free width and so pushes the figures to the right edge, where `tabular-nums` gives
 * their digits equal widths.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { marginBottom: 8, backgroundColor: colors.primaryBackgroundColor },
    row: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 6,
      paddingHorizontal: space.hSpacingSm,
    },
    divided: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    bar: { width: 3, height: 32, borderRadius: 2, backgroundColor: colors.primaryThemeColor },
    texts: { flex: 1 },
    titleRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    strong: { fontWeight: '600' },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: { fontSize: fonts.sizeBase, fontVariant: ['tabular-nums'], color: colors.primaryInfoColor },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    actions: {
      flexDirection: 'row',
      justifyContent: 'flex-end',
      gap: 20,
      paddingHorizontal: space.hSpacingSm,
    },
    action: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    flipped: { transform: [{ scaleY: -1 }] },
  });
