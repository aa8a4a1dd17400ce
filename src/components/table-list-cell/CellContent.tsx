import { useTranslation } from '@client/base/i18n/localization';
import { withoutColon } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { scrollBarWidth } from '@client/vek-component/list/scrollBarWidth';
import { EText } from '@client/vek-component/text/EText';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ContentValue } from './ContentValue';
import { FigureNote, figureNoteOf } from './FigureNote';
import { factWidths, factWidthsBefore } from './factWidths';
import { isGiven } from './isGiven';
import type { ContentItem } from './TableListCellItem';

interface CellContentProps {
  items: readonly ContentItem[];
  /** The row's main figure, if its label ends the first line. */
  figure?: ContentItem;
  /** Maximum lines of a label. */
  numberOfLine?: number;
  /** "columns" sizes the items by their texts, "halves" gives each at least half a line, "spread" spaces them apart. */
  layout?: 'columns' | 'halves' | 'spread';
}

const GAP = 4;
const HALF = '50%';
/** The most that a label takes of a whole line. */
const LABEL_SHARE = 0.66;
/** Keeps the rounded widths from adding up to more than 100%. */
const SLACK = 0.01;

const hasOwnWidth = ({ width, minWidth, wrapperStyle, showInSingleLine }: ContentItem) =>
  showInSingleLine || (width ?? minWidth ?? StyleSheet.flatten(wrapperStyle)?.width) !== undefined;

/**
 * The least widths of the fields that don't specify one, and the last field before the figure's label. They are estimates,
 * so a field may grow beyond its own.
 */
function useWidths(facts: readonly ContentItem[], room: number, figure?: ContentItem) {
  const { fonts, fontFunScaling } = useTheme();
  const free = facts.filter((fact) => !hasOwnWidth(fact));
  const sizes = {
    label: fontFunScaling(fonts.sizeAssist),
    value: fontFunScaling(fonts.sizeBase),
    gap: GAP,
  };
  const { widths, count } = figure
    ? factWidthsBefore({ title: figureNoteOf(figure) }, free, room, sizes)
    : { widths: factWidths(free, room, sizes), count: 0 };
  return {
    widths: new Map(free.map((fact, index) => [fact, `${100 * widths[index]! - SLACK}%` as const])),
    lastBeforeNote: free[count - 1],
  };
}

/** The labelled fields of a row. */
export function CellContent({ items, figure, numberOfLine = 1, layout = 'columns' }: CellContentProps) {
  const styles = useStyles(getStyles);
  const { space } = useTheme();
  const room = useWindowDimensions().width - scrollBarWidth() - 2 * space.hSpacingSm;
  const shown = items
    .filter(({ hide }) => !hide)
    .map((item) => ({ ...item, title: withoutColon(item.title) }));
  const { widths, lastBeforeNote } = useWidths(layout === 'columns' ? shown : [], room, figure);
  if (!shown.length && !figure) return null;
  return (
    <View style={[styles.content, layout === 'spread' && styles.spread]}>
      {figure && !lastBeforeNote && <FigureNote figure={figure} style={styles.ownLine} />}
      {shown.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat, and the order is fixed
        <Fragment key={index}>
          <View
            style={[
              styles.item,
              !isGiven(item.footerText) && styles.wrapping,
              { minWidth: item.minWidth ?? (layout === 'halves' ? HALF : widths.get(item)) },
              item.showInSingleLine && { width: '100%' },
              item.width !== undefined && { width: item.width },
              item.wrapperStyle,
            ]}
          >
            {item.detailContentItems?.length ? (
              <Details item={item} />
            ) : (
              <>
                {Boolean(item.title) && !item.hideTitle && (
                  <EText
                    numberOfLines={item.numberOfLines ?? numberOfLine}
                    style={[styles.label, { maxWidth: LABEL_SHARE * room }, item.titleStlye]}
                  >
                    {item.title}
                  </EText>
                )}
                <ContentValue item={item} />
              </>
            )}
          </View>
          {figure && item === lastBeforeNote && <FigureNote figure={figure} style={styles.atEnd} />}
        </Fragment>
      ))}
    </View>
  );
}

/** A field with sub-items, which a press lists. */
function Details({ item }: { item: ContentItem }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling } = useTheme();
  const details = item.detailContentItems ?? [];
  return (
    <DropDownBase
      options={details.map(({ title, titleValue = '' }) => `${title} ${titleValue}`)}
      style={styles.details}
    >
      <EText style={styles.label}>{item.title}</EText>
      <EText style={[styles.value, item.titleValueStlye]}>{item.titleValue}</EText>
      <EText style={styles.label}>{t('particulars')}</EText>
      <IconFont name="unfold" size={fontFunScaling(12)} color={colors.secondaryInfoColor} />
    </DropDownBase>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    content: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', rowGap: 4 },
    spread: { justifyContent: 'space-between' },
    item: {
      flexDirection: 'row',
      alignItems: 'baseline',
      columnGap: GAP,
      maxWidth: '100%',
      paddingRight: GAP,
    },
    // A value that doesn't fit beside its label stands below it, unbroken.
    wrapping: { flexWrap: 'wrap' },
    ownLine: { width: '100%', textAlign: 'right' },
    atEnd: { marginLeft: 'auto' },
    label: { flexShrink: 0, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    details: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  });
