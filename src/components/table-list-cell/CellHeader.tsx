/*
 * Builds the top of a list row from `item.header`: a first line with the name, its notes, its
 * colour tags and one end piece, then a second line that is drawn only when it has something to
 * hold. Props choose the variant: `classic` puts the status chips at the end of the first line,
 * otherwise they go below. The caller picks the figure and passes it in, while `FigureNote` writes
 * its label and `StatusChips` draws the chips.
 */
import { numberUtil } from '@client/base/math/numberUtil';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { FigureNote } from './FigureNote';
import { isGiven } from './isGiven';
import { hasValue, isStatusChip, StatusChips } from './StatusChips';
import type { ContentItem, TableListCellItem } from './TableListCellItem';

interface CellHeaderProps {
  item: TableListCellItem;
  /** Shown beside the name. */
  figure?: ContentItem;
  /** The figure's label stands among the fields below. */
  hidesFigureNote?: boolean;
  /** The classic cell's header: all tags beside the name, and no `secondTitle`. */
  classic?: boolean;
  /** Shows a check box instead of the status chips. */
  checkbox?: boolean;
  /**
   * Without it the name's pressable is disabled, so a touch there is left to the pressable row
   * around it.
   */
  onClickTitle?(): void;
  onCheckedClick?(): void;
}

/** A row's name and notes, followed by its status chips or its main figure. */
export function CellHeader(props: CellHeaderProps) {
  const { item, figure, classic, checkbox, onClickTitle, onCheckedClick } = props;
  const styles = useStyles(getStyles);
  const { header } = item;
  // This return has to stay below the hooks: React needs the same hooks on each render, and
  // `hidden` may change between two of them.
  if (!header || header.hidden) return null;

  // A single note, an array of notes and no note all become one flat list: 'new' gives ['new'] and
  // undefined gives [].
  const notes = [header.note ?? []].flat().filter(isGiven);
  // A check box or single-line text leaves no chips. Otherwise a tag needs a title and must not be
  // hidden, and outside `classic` it must have no value either: `{ title: 'Size', value: 'M' }` is
  // dropped here because `TableListCell` prints such pairs in chips of their own.
  const states =
    checkbox || header.singleLine
      ? []
      : (header.tags ?? []).filter((tag) => isStatusChip(tag) && (classic || !hasValue(tag)));
  const note = !props.hidesFigureNote && figure;
  const chips = states.length > 0 && <StatusChips tags={states} style={header.tagWrapperStyle} />;
  // There is room for one end piece. The check box comes first, then the single-line text, then
  // the figure; the classic chips stay only if none of these replaces them.
  let end: ReactNode = classic && chips;
  if (checkbox) {
    const isChecked = item.checked ?? false;
    end = (
      <Pressable role="checkbox" aria-checked={isChecked} hitSlop={12} onPress={onCheckedClick}>
        <CheckBox checked={isChecked} />
      </Pressable>
    );
  } else if (header.singleLine) end = <EText style={styles.single}>{header.singleLineContent}</EText>;
  else if (figure) {
    // The unit is nested in the figure's text, so both share one line and are cut off together
    // when space runs out.
    end = (
      <EText
        numberOfLines={1}
        style={[styles.figure, figure.titleValueStlye]}
        onPress={figure.titleValueHandler}
      >
        {numberUtil.toThousands(figure.titleValue ?? '')}
        {isGiven(figure.titleValueUnit) && <EText style={styles.unit}> {figure.titleValueUnit}</EText>}
      </EText>
    );
  }

  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <Pressable
          disabled={!onClickTitle}
          hitSlop={TITLE_SLOP}
          style={styles.titleLine}
          onPress={onClickTitle}
        >
          <EText numberOfLines={1} style={[styles.title, header.titleStyle, item.screen && styles.leading]}>
            {classic ? header.title : (header.secondTitle ?? header.title)}
          </EText>
          {notes.map((note) => (
            <EText key={note} numberOfLines={1} style={[styles.chip, styles.note]}>
              {note}
            </EText>
          ))}
          {header.colorTags?.map(({ id, name, code }) => (
            <EText key={id ?? name} numberOfLines={1} style={[styles.chip, { backgroundColor: code }]}>
              {name}
            </EText>
          ))}
        </Pressable>
        {end}
      </View>
      {(isGiven(header.subTitle) || (!classic && chips) || note) && (
        <View style={styles.line}>
          <View style={styles.notes}>
            {isGiven(header.subTitle) && (
              <EText numberOfLines={2} style={styles.subTitle}>
                {header.subTitle}
              </EText>
            )}
            {!classic && chips}
          </View>
          {note && <FigureNote figure={note} />}
        </View>
      )}
    </View>
  );
}

const TITLE_SLOP = { top: 5, bottom: 5, left: 10, right: 5 };

/**
 * `leading` comes after the item's `titleStyle` in the style list, so its underline wins for an
 * item with `screen`.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    header: { gap: 2 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    titleLine: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    leading: { textDecorationLine: 'underline' },
    chip: {
      flexShrink: 0,
      maxWidth: '45%',
      paddingHorizontal: 4,
      borderRadius: radius.radiusXs,
      overflow: 'hidden',
      fontSize: fonts.sizeIcontext,
      color: colors.depthBgInfoColor,
    },
    note: { color: colors.defaultTagColor, backgroundColor: colors.defaultTagBackgroundColor },
    notes: { flex: 1, flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 6 },
    subTitle: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    single: { marginRight: 10, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    unit: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    figure: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
  });
