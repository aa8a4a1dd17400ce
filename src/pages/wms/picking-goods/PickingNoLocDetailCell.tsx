import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { RowToPick } from './PickingNoLocStore';

interface PickingNoLocDetailCellProps {
  info: RowToPick;
  /** The last scan was counted onto the row. */
  highlight: boolean;
  /** The goods can't be counted: by this user, or not any more. */
  isLocked: boolean;
  /** The row stands below the row of its style. */
  compact: boolean;
  rowConfirmEnabled: boolean;
  onChange(num: number): void;
  onConfirm(): unknown;
  onRevert(): unknown;
}

/** Also a row of which nothing was found can be confirmed, once 0 was entered. */
const shouldShowConfirmBtn = (
  rowConfirmEnabled: boolean,
  { simpleConfirmed, __pickedNum }: Pick<RowToPick, 'simpleConfirmed' | '__pickedNum'>,
): boolean => rowConfirmEnabled && !simpleConfirmed && __pickedNum !== undefined;

/** One line of a picking bill. */
export const PickingNoLocDetailCell = observer(function PickingNoLocDetailCell({
  info,
  highlight,
  isLocked,
  compact,
  rowConfirmEnabled,
  onChange,
  onConfirm,
  onRevert,
}: PickingNoLocDetailCellProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { planNum, __pickedNum = 0, simpleConfirmed, invNum, locatNames } = info;
  const name = joinTexts([info.color, info.size], ' / ');
  const isFixed = isLocked || simpleConfirmed;

  function typeQuantity() {
    const defaultValue = String(__pickedNum);
    alertHelper.alertInput({
      title: t('pickedQuantity'),
      keyboardType: 'numeric',
      defaultValue,
      confirmHandler(text) {
        if (text.trim() === '') return;
        // More pieces may have been scanned while the dialog was open.
        if (text === defaultValue && info.__pickedNum) return;
        if (!numberUtil.isNumber(text)) toast.show(t('enterNumber'));
        else if (Number(text) < 0) toast.show(t('enterZeroOrMore'));
        else if (Number(text) > planNum) toast.show(t('moreThanToPick'));
        else onChange(Number(text));
      },
    });
  }

  return (
    <View style={[styles.card, compact ? styles.compact : styles.alone, highlight && styles.current]}>
      {!compact && (
        <StyleHead
          picture={{ docIDs: info.fileid, urls: info.imgUrls }}
          code={info.styleCode}
          name={info.styleName}
        />
      )}
      <View style={styles.row}>
        <View style={styles.names}>
          <EText style={styles.name}>{name}</EText>
          <EText style={styles.facts}>
            {[punctuate`${t('quantityToPick')}：${planNum}`, punctuate`${t('stock')}：${invNum}`, locatNames]
              .filter(Boolean)
              .join(' · ')}
          </EText>
        </View>
        <Pressable
          role="button"
          aria-label={`${name} ${t('pickedQuantity')}`}
          testID={`pick_${info.detId}`}
          disabled={isFixed}
          style={[styles.field, isFixed && styles.fixed]}
          onPress={typeQuantity}
        >
          <EText style={[styles.num, !__pickedNum && styles.zero]}>{__pickedNum}</EText>
        </Pressable>
        {rowConfirmEnabled && simpleConfirmed && (
          <ThrottleButton
            aria-label={t('_picking.revertRow')}
            hitSlop={6}
            style={styles.action}
            onPress={onRevert}
          >
            <IconFont name="huiche" size={22} color={colors.secondaryInfoColor} />
          </ThrottleButton>
        )}
        {shouldShowConfirmBtn(rowConfirmEnabled, info) && (
          <ThrottleButton
            aria-label={t('_picking.confirmRow')}
            hitSlop={6}
            style={styles.action}
            onPress={onConfirm}
          >
            <IconFont name="xuanzhong" size={22} color={colors.greenColor} />
          </ThrottleButton>
        )}
      </View>
      {simpleConfirmed && (
        <View style={styles.stamp}>
          <IconFont name="gaizhang" size={compact ? 40 : 56} color={colors.greenColor} />
          <EText style={styles.stampText}>{t('picked')}</EText>
        </View>
      )}
    </View>
  );
});

const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    card: {
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    alone: { gap: 4, marginTop: 8 },
    compact: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    current: { backgroundColor: colors.lightOrangeBackgColor },
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
    names: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    field: {
      width: 64,
      minHeight: 44,
      alignItems: 'flex-end',
      justifyContent: 'center',
      paddingHorizontal: 8,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    fixed: { backgroundColor: colors.transparent },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    zero: { color: colors.tertiaryInfoColor, fontWeight: '400' },
    action: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    stamp: {
      position: 'absolute',
      right: 150,
      top: 0,
      bottom: 0,
      alignItems: 'center',
      justifyContent: 'center',
      opacity: 0.35,
      pointerEvents: 'none',
    },
    stampText: { position: 'absolute', fontSize: fonts.sizeSm, fontWeight: '700', color: colors.greenColor },
  });
