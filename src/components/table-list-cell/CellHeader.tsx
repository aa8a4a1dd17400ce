import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { CheckBox } from '@/components/check-box/CheckBox';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { StatusChips } from './StatusChips';
import type { ContentItem, TableListCellItem } from './TableListCellItem';

interface CellHeaderProps {
  item: TableListCellItem;
  /** Stands beside the name; the row's states then go below it. */
  figure?: ContentItem;
  /** A row that can be checked shows its check box in place of its states. */
  checkbox?: boolean;
  onClickTitle?(): void;
  onCheckedClick?(): void;
}

const isGiven = (text?: string) => Boolean(text?.trim());

/** The name of a row with what is noted of it, and at the end its states or its main figure. */
export function CellHeader({ item, figure, checkbox, onClickTitle, onCheckedClick }: CellHeaderProps) {
  const styles = useStyles(getStyles);
  const { header } = item;
  if (!header || header.hidden) return null;

  const notes = [header.note ?? []].flat().filter(isGiven);
  const chips = <StatusChips tags={header.tags ?? []} style={header.tagWrapperStyle} />;
  let end: ReactNode = chips;
  if (checkbox) {
    const isChecked = header.checked ?? item.checked ?? false;
    end = (
      <Pressable role="checkbox" aria-checked={isChecked} hitSlop={12} onPress={onCheckedClick}>
        <CheckBox checked={isChecked} />
      </Pressable>
    );
  } else if (header.singleLine) end = <EText style={styles.single}>{header.singleLineContent}</EText>;
  else if (figure) end = <Figure item={figure} />;

  return (
    <View style={styles.header}>
      <View style={styles.names}>
        <Pressable
          disabled={!onClickTitle}
          hitSlop={TITLE_SLOP}
          style={styles.titleLine}
          onPress={onClickTitle}
        >
          <EText numberOfLines={2} style={[styles.title, header.titleStyle, item.screen && styles.leading]}>
            {header.secondTitle ?? header.title}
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
        <View style={styles.secondLine}>
          {isGiven(header.subTitle) && (
            <EText numberOfLines={2} style={styles.subTitle}>
              {header.subTitle}
            </EText>
          )}
          {figure && !checkbox && !header.singleLine && chips}
        </View>
      </View>
      {end}
    </View>
  );
}

/** The figure on the rows' common right edge, over what it means or what is noted of it. */
function Figure({ item }: { item: ContentItem }) {
  const styles = useStyles(getStyles);
  const { title, titleValue, titleValueStlye, footerText, footerTextStyle } = item;
  return (
    <View style={styles.figure}>
      <EText numberOfLines={1} style={[styles.figureValue, titleValueStlye]}>
        {numberUtil.toThousands(titleValue ?? '')}
      </EText>
      {isGiven(footerText) ? (
        <EText numberOfLines={1} style={[styles.subTitle, footerTextStyle]}>
          {footerText?.replace(/^\((.*)\)$/, '$1')}
        </EText>
      ) : (
        <EText numberOfLines={1} style={styles.subTitle}>
          {title?.replace(/[:：]\s*$/, '')}
        </EText>
      )}
    </View>
  );
}

const TITLE_SLOP = { top: 5, bottom: 5, left: 10, right: 5 };

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    header: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 8 },
    names: { flex: 1, gap: 2 },
    titleLine: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    leading: { textDecorationLine: 'underline' },
    chip: {
      maxWidth: '45%',
      paddingHorizontal: 4,
      borderRadius: radius.radiusXs,
      overflow: 'hidden',
      fontSize: fonts.sizeIcontext,
      color: colors.depthBgInfoColor,
    },
    note: { color: colors.defaultTagColor, backgroundColor: colors.defaultTagBackgroundColor },
    secondLine: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 6 },
    subTitle: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    single: { marginRight: 10, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: { alignItems: 'flex-end', gap: 2, maxWidth: '55%' },
    figureValue: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
  });
