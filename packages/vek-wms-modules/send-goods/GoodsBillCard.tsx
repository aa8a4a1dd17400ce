/*
 * Draws one bill as a card: a pressable body with the recipient, number, quantity and details, an
 * optional check box beside it and a row of actions below. The card keeps no state; the caller
 * passes the texts and handlers and gets each press back through them. Actions that don't fit in
 * the row move to a bottom menu, which calls the same handlers. `CardButton` draws both the
 * caller's actions and the "more" button.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { type InfoItem, InfoRow } from '@client/vek-component/layout/InfoRow';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

/**
 * The most buttons in the row, with the "more" button counted.
 */
const SHOWN_ACTIONS = 3;

/**
 * The title also serves as the React key in the row, so the titles of one card must differ.
 */
export interface CardAction {
  title: string;
  icon: GlyphName;
  onPress(): unknown;
}

interface GoodsBillCardProps {
  /** Who gets the goods. */
  owner: string;
  /**
   * Also names the check box for screen readers, heads the menu of further actions, and stands in
   * for an empty `owner`.
   */
  billNo: string;
  tags?: ReactNode;
  /** Pieces. */
  num: number | string;
  infos: readonly InfoItem[];
  tip?: string;
  /** Those after the third are behind a "more" button. */
  actions: readonly CardAction[];
  /**
   * Has no effect without `onCheck`, because the check box is then not drawn.
   */
  isChecked?: boolean;
  /** Shows a check box. */
  onCheck?(): void;
  /**
   * For a press on the body. The check box and the actions lie outside it and have their own
   * handlers.
   */
  onPress(): void;
}

/** A picking bill, or a bill that sent picked goods, in a list. */
export function GoodsBillCard(props: GoodsBillCardProps) {
  const { owner, billNo, tags, num, infos, tip, actions, isChecked, onCheck, onPress } = props;
  const styles = useStyles(getStyles);
  // Three actions are all shown. Of four, the first two are shown and "more" takes the third
  // place, so the order of `actions` decides which stay in reach.
  const shown = actions.length > SHOWN_ACTIONS ? actions.slice(0, SHOWN_ACTIONS - 1) : actions;
  // Starts where `shown` ends, so no action is lost or doubled: with six actions, two are shown
  // and four are in the menu. Up to three actions leave this empty and there is no "more" button.
  const others = actions.slice(shown.length);
  // The menu knows only titles and reports a position, which must be looked up in the same
  // `others` that the titles came from.
  const showOthers = () =>
    showBottomModalMenus({ topTitle: `#${billNo}`, options: others.map(({ title }) => title) }, (index) =>
      others[index]?.onPress(),
    );

  // Without an owner the bill number moves up into the heading, and its own line is left out so
  // that it doesn't appear twice. An empty `actions` drops the whole row with its dividing line.
  return (
    <View style={styles.card}>
      <View style={styles.main}>
        {onCheck && (
          <Pressable
            role="checkbox"
            aria-label={billNo}
            aria-checked={Boolean(isChecked)}
            style={styles.check}
            onPress={onCheck}
          >
            <CheckBox checked={isChecked} />
          </Pressable>
        )}
        <Pressable role="button" style={styles.body} onPress={onPress}>
          <View style={styles.head}>
            <View style={styles.names}>
              <EText style={styles.owner}>{owner || `#${billNo}`}</EText>
              {tags}
            </View>
            <EText style={styles.num}>
              {num}
              <EText style={styles.unit}>{i18n.t('piecesSuffix')}</EText>
            </EText>
          </View>
          {Boolean(owner) && <EText style={styles.billNo}>{`#${billNo}`}</EText>}
          <InfoRow infos={infos} />
          {tip && <EText style={styles.tip}>{tip}</EText>}
        </Pressable>
      </View>
      {actions.length > 0 && (
        <View style={styles.actions}>
          {shown.map((action) => (
            <CardButton key={action.title} {...action} />
          ))}
          {others.length > 0 && <CardButton icon="more" title={i18n.t('more')} onPress={showOthers} />}
        </View>
      )}
    </View>
  );
}

/**
 * Buttons share the width equally through `flex: 1`, and a long title wraps to a second line
 * beside its icon.
 */
function CardButton({ title, icon, onPress }: CardAction) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <ThrottleButton style={styles.action} onPress={onPress}>
      <IconFont name={icon} size={18} color={colors.secondaryInfoColor} />
      <EText numberOfLines={2} style={styles.actionText}>
        {title}
      </EText>
    </ThrottleButton>
  );
}

/**
 * Depends on the theme, so both components get it through `useStyles` instead of using a fixed
 * sheet.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { marginBottom: 8, backgroundColor: colors.primaryBackgroundColor },
    main: { flexDirection: 'row' },
    check: { width: 40, alignItems: 'center', paddingTop: 12 },
    body: { flex: 1, paddingVertical: 10, paddingHorizontal: space.hSpacingSm },
    head: { flexDirection: 'row', gap: 8 },
    names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
    owner: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    unit: { fontSize: fonts.sizeAssist, fontWeight: '400', color: colors.secondaryInfoColor },
    billNo: { paddingVertical: 3, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tip: { paddingTop: 4, fontSize: fonts.sizeAssist, color: colors.orangeColor },
    actions: {
      flexDirection: 'row',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    action: {
      flex: 1,
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      paddingHorizontal: 4,
    },
    actionText: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
