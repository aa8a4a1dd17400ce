/*
 * Draws a line of the bill as a card: the partner's goods on top, and below them either the
 * matched own goods or a text saying what is still open, next to the action buttons. getRowView
 * decides the label, the text and the actions from the detail and the removed flag, and the card
 * lays them out. Presses go up through onAction with the detail and an action key; the card itself
 * changes no data.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { decimalMath } from '@client/base/math/decimalMath';
import type { SelvoDetail } from '@client/contract/selvo';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerLine } from './PartnerLine';
import { getRowView, type SelvoActionKey, type SelvoMatchedLabel, type SelvoRowView } from './selvoRows';

/**
 * A fixed colour, like the three status backgrounds in the styles below, so it stays the same when
 * the theme changes.
 */
const PENDING_TEXT = '#ED6D00';

interface SelvoDetailCardProps {
  detail: SelvoDetail;
  /**
   * Removal is not part of the detail, so it has to be passed beside it.
   */
  removed: boolean;
  /**
   * Passed on to getRowView, which takes it into account for the line's view.
   */
  canCreateGoods: boolean;
  onAction(detail: SelvoDetail, key: SelvoActionKey): void;
}

/** A line of the partner's bill with its match and what the user can do about it. */
export const SelvoDetailCard = memo(function SelvoDetailCard(props: SelvoDetailCardProps) {
  const { detail, removed, canCreateGoods, onAction } = props;
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const view = getRowView(detail, removed, { canCreateGoods });
  // Removed comes first, so a line that was matched before its removal still gets the removed
  // background. A line that is neither removed nor matched counts as pending.
  const status = removed ? styles.removed : view.matchedLabel ? styles.matched : styles.pending;
  return (
    <View style={styles.card}>
      <PartnerLine detail={detail}>
        <View style={styles.side}>
          {!removed && (
            <Pressable role="button" hitSlop={12} onPress={() => onAction(detail, 'remove')}>
              <EText style={styles.remove}>{t('selvoActionRemove')}</EText>
            </Pressable>
          )}
          <EText style={styles.num}>{decimalMath.toText(detail.num)}</EText>
        </View>
      </PartnerLine>
      <View style={[styles.status, status]}>
        {view.matchedLabel ? (
          <MatchedLabel label={view.matchedLabel} />
        ) : (
          <StatusText removed={removed} view={view} />
        )}
        <View style={styles.actions}>
          {view.actions
            .filter(({ key }) => key !== 'remove')
            .map(({ key, i18nKey, variant }) => (
              <Pressable
                key={key}
                role="button"
                hitSlop={4}
                style={[styles.action, variant === 'primary' && styles.primary]}
                onPress={() => onAction(detail, key)}
              >
                <EText style={[styles.actionText, variant === 'primary' && styles.primaryText]}>
                  {t(i18nKey)}
                </EText>
              </Pressable>
            ))}
        </View>
      </View>
    </View>
  );
});

/**
 * A removed line gets its fixed text whatever its match state is. Otherwise the view's key and
 * parameters make the sentence, for example selvoDescColorPendingBoth with style A, colour Red and
 * size M. Without a key the text stays empty but still takes its share of the row.
 */
function StatusText({ removed, view }: { removed: boolean; view: SelvoRowView }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  if (removed) return <EText style={styles.text}>{t('selvoStatusRemoved')}</EText>;
  return (
    <EText style={[styles.text, styles.pendingText]}>
      {view.descI18nKey && t(view.descI18nKey, view.descParams)}
    </EText>
  );
}

/**
 * Shows the own goods a line is matched to. Picture, code and names come from the label and not
 * from the partner's detail, so the user can compare both sides on one card.
 */
function MatchedLabel({ label }: { label: SelvoMatchedLabel }) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // The empty defaults give the translated sentence and the joined text a string for each missing
  // field instead of undefined.
  const { styleCode = '', styleName = '', colorName = '', sizeName = '' } = label;
  return (
    <View style={styles.own}>
      <ImageView disabled docIDs={label.fileid} docUrls={label.fileUrl} style={styles.ownPicture} />
      <View style={styles.ownTexts}>
        <View style={styles.ownName}>
          <IconFont name="xuanzhong" size={14} color={colors.greenColor} />
          <EText numberOfLines={1} style={styles.text}>
            {t('selvoMatchedLabel', { styleCode, styleName })}
          </EText>
        </View>
        <EText numberOfLines={1} style={styles.ownSku}>
          {joinTexts([colorName, sizeName], ' / ')}
        </EText>
      </View>
    </View>
  );
}

/**
 * The status row wraps when its parts do not fit. Actions 200 wide beside a text with basis 120
 * and a gap of 8 need 328; in less room the actions move to the next row, where the automatic left
 * margin keeps them at the right. The matched label has basis 160, so the same actions then need
 * 368.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    side: { alignItems: 'flex-end', gap: 6 },
    remove: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    num: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
    status: {
      minHeight: 52,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 6,
      paddingHorizontal: space.hSpacingSm,
    },
    removed: { backgroundColor: '#F7F7F7' },
    matched: { backgroundColor: '#F7FBF7' },
    pending: { backgroundColor: '#FFF7F2' },
    text: {
      flexShrink: 1,
      flexGrow: 1,
      flexBasis: 120,
      fontSize: fonts.sizeAssist,
      color: colors.primaryInfoColor,
    },
    pendingText: { color: PENDING_TEXT },
    actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginLeft: 'auto' },
    action: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: 10,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
    },
    primary: { borderColor: colors.primaryThemeColor },
    actionText: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    primaryText: { color: colors.navKeyInfoColor },
    own: { flexGrow: 1, flexShrink: 1, flexBasis: 160, flexDirection: 'row', alignItems: 'center', gap: 8 },
    ownPicture: { width: 32, height: 32, borderRadius: radius.radiusSm },
    ownTexts: { flex: 1, gap: 2 },
    ownName: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    ownSku: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
