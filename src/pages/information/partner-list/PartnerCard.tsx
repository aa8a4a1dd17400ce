/*
 * Draws one partner of a list as a swipeable card with a summary and a row of action buttons. The
 * caller supplies the row, the summary and the actions, and the card keeps no state of its own.
 * With `checkbox` set it serves for selection: swiping is disabled, the actions disappear, and the
 * summary acts as a check box. Taps are handed back through the callbacks together with the row.
 */
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import type { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { RowSwipeCell } from '@/components/table-list-cell/RowSwipeCell';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerSummary, type PartnerSummaryProps } from './PartnerSummary';

export type OpenDetail = ReturnType<typeof useOpenRowDetail>;

/** What `PartnerListPage` passes to each card. */
export interface PartnerItemProps<Row extends object> {
  /**
   * Its `key` identifies the row to the swipe cell. A missing `checked` is announced as unchecked,
   * and missing `swipeoutItems` mean no swipe buttons.
   */
  data: TableListCellItem<Row>;
  checkbox: boolean;
  /** Shown beside the list. */
  selected: boolean;
  openDetail: OpenDetail;
  /**
   * Called for a tap in both modes, so the receiver has to tell selecting from opening.
   */
  onItemClick(row: TableListCellItem<Row>): void;
  /**
   * Gets the row alone, not which swipe button was tapped.
   */
  onSwipeItemClick(row: TableListCellItem<Row>): void;
}

export interface PartnerAction {
  /**
   * Also the React key of the button, so it must be unique among the actions of a card.
   */
  title: string;
  icon: GlyphName;
  /** Highlights the action. */
  isOn?: boolean;
  onPress(): void;
}

interface PartnerCardProps<Row extends object> extends PartnerItemProps<Row> {
  summary: PartnerSummaryProps;
  /**
   * Shown in this order, wrapping onto further lines where the width runs out.
   */
  actions: readonly PartnerAction[];
}

/** The frame of a customer's or provider's card: swipe buttons, check box, summary and actions. */
export function PartnerCard<Row extends object>(props: PartnerCardProps<Row>) {
  const { data, checkbox, selected, summary, actions, onItemClick, onSwipeItemClick } = props;
  const styles = useStyles(getStyles);
  // Needed besides `styles`, because the icon takes its colour as a prop and the selected
  // background is built from the theme.
  const theme = useTheme();
  const { blueColor, secondaryInfoColor } = theme.colors;
  return (
    <RowSwipeCell
      rowKey={data.key}
      rightItems={data.swipeoutItems ?? []}
      disabled={checkbox}
      onSwipeItemClick={() => onSwipeItemClick(data)}
    >
      <View style={[styles.card, selected && getSplitStyles(theme).splitSelectedSwipeContent]}>
        <Pressable
          role={checkbox ? 'checkbox' : 'button'}
          aria-checked={checkbox ? (data.checked ?? false) : undefined}
          style={styles.partner}
          onPress={() => onItemClick(data)}
        >
          {checkbox && <CheckBox checked={data.checked} style={styles.check} />}
          <PartnerSummary {...summary} />
        </Pressable>
        {!checkbox && (
          <View style={styles.actions}>
            {actions.map(({ title, icon, isOn, onPress }) => (
              <Pressable
                key={title}
                role="button"
                hitSlop={ACTION_SLOP}
                style={styles.action}
                onPress={onPress}
              >
                <IconFont name={icon} size={18} color={isOn ? blueColor : secondaryInfoColor} />
                <EText numberOfLines={1} style={[styles.actionText, isOn && styles.on]}>
                  {title}
                </EText>
              </Pressable>
            ))}
          </View>
        )}
      </View>
    </RowSwipeCell>
  );
}

/**
 * Extends the touch area of an action: with the minimum height of 28 it is at least 28 + 8 + 8 =
 * 44 high. The 4 on either side is half the `columnGap` of 8, so neighbours on a line meet without
 * overlapping. The constant may stand below the component, as it is read only on rendering.
 */
const ACTION_SLOP = { top: 8, bottom: 8, left: 4, right: 4 };

/**
 * `on` comes after `actionText` in the style array, so its blue replaces the secondary colour.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { minHeight: 60, paddingBottom: 6, backgroundColor: colors.primaryBackgroundColor },
    partner: {
      paddingHorizontal: space.hSpacingSm,
      paddingTop: 10,
      paddingBottom: 4,
      flexDirection: 'row',
      alignItems: 'flex-start',
      gap: 10,
    },
    check: { alignSelf: 'center' },
    actions: {
      marginLeft: -3,
      paddingHorizontal: space.hSpacingSm,
      paddingBottom: 4,
      flexDirection: 'row',
      flexWrap: 'wrap',
      columnGap: 8,
    },
    action: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 4 },
    actionText: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    on: { color: colors.blueColor, textDecorationLine: 'underline' },
  });
