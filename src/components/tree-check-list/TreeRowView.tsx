/*
 * Draws one tree row with two press areas: the arrow calls `onToggle` and the label calls
 * `onPress`. It keeps no state, so open state, check state and mark change only when the parent
 * passes new props. `keyword` is highlighted in the item's text.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { HighLightText } from '@/components/label/HighLightText';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { codeOf, type TreeNode, type TreeRow } from './treeItems';

/**
 * The indent for each level: a root starts at 0, an item at depth 2 at 40.
 */
const INDENT = 20;

interface TreeRowViewProps {
  row: TreeRow<TreeNode>;
  keyword: string;
  /** Absent in a single choice, which has no check boxes. */
  checked?: boolean | 'mixed';
  /**
   * Colours the text and adds a tick, for the marked item of a single choice.
   */
  isCurrent: boolean;
  onPress(): void;
  onToggle(): void;
}

export function TreeRowView({ row, keyword, checked, isCurrent, onPress, onToggle }: TreeRowViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { item, depth, isExpanded } = row;
  // Counts direct children only, including those that a search hides. At 0 an empty view as wide
  // as the arrow takes its place, so that the labels of one level line up.
  const childCount = item.items?.length ?? 0;
  // `checked` is compared with undefined and not tested for truth, because false must still draw
  // an empty box and give the checkbox role.
  return (
    <View style={[styles.row, { paddingLeft: depth * INDENT }]}>
      {childCount ? (
        <Pressable
          role="button"
          aria-label={joinTexts([t(isExpanded ? 'packUp' : 'expand'), item.value])}
          style={styles.arrow}
          onPress={onToggle}
        >
          <IconFont name={isExpanded ? 'unfold' : 'open'} size={18} color={colors.secondaryInfoColor} />
        </Pressable>
      ) : (
        <View style={styles.arrow} />
      )}
      <Pressable
        role={checked === undefined ? 'button' : 'checkbox'}
        aria-checked={checked}
        style={styles.label}
        onPress={onPress}
      >
        {checked !== undefined && <CheckBox checked={checked} />}
        <HighLightText
          text={item.value}
          highlight={keyword}
          numberOfLines={2}
          textStyle={[
            styles.text,
            isCurrent && styles.current,
            (item.flag === 1 || codeOf(item) === '0') && styles.grey,
          ]}
        />
        <StatusChips tags={[{ title: t('stateDisabled'), hide: item.flag !== 1 }]} />
        {isCurrent && <IconFont name="check" size={18} color={colors.navKeyInfoColor} />}
        {childCount > 0 && <EText style={styles.count}>{childCount}</EText>}
      </Pressable>
    </View>
  );
}

/**
 * In the list of text styles a later one wins: `grey` follows `current`, so a marked item with
 * flag 1 has grey text but keeps its tick. The item with code "0" is grey as well, without the
 * chip for disabled items.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 50,
      flexDirection: 'row',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    arrow: { width: 44, alignItems: 'center', justifyContent: 'center' },
    label: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingRight: space.hSpacingSm },
    text: { flexGrow: 1, flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    current: { color: colors.navKeyInfoColor },
    grey: { color: colors.tertiaryInfoColor },
    count: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
