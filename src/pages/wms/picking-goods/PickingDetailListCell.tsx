import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { PickingWaveFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { QuantityStepper } from '@client/vek-component/quantity-stepper/QuantityStepper';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isOpenRow, type PickingRow, rowIdOf } from './PickingStore';

interface PickingDetailListCellProps {
  info: PickingRow;
  /** The goods can't be counted: by this user, or not any more. */
  disable: boolean;
  /** The last scan was counted onto the row. */
  bgHighlight: boolean;
  /** The task has several picking bills, so the row says for which it is. */
  showsBill: boolean;
  /** Quantities come from scans only. */
  isScanOnly: boolean;
  onChange(num: number | undefined): void;
  onConfirm(): unknown;
  onRevert(): unknown;
  regenPicking(): unknown;
  /** Shows the colour and size that were ordered first. */
  onPressChanged(): void;
}

/** One SKU at a location, for one picking bill. */
export const PickingDetailListCell = observer(function PickingDetailListCell({
  info,
  disable,
  bgHighlight,
  showsBill,
  isScanOnly,
  onChange,
  ...actions
}: PickingDetailListCellProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { planNum, __pickedNum = 0, locatInvNum, waveSeqId, origMatId } = info;
  const isOpen = isOpenRow(info);
  const isChanged = Number(origMatId) > 0;
  const row = useRef<View>(null);
  const name = joinTexts([info.color, info.size], ' / ');

  function handleClickCaculate(step: 1 | -1) {
    const num = decimalMath.plus(__pickedNum, step);
    if (num > planNum) toast.show(t('overQuantityAllowed'));
    else if (num < 0) toast.show(t('warehouseQuantityBelowZero'));
    else onChange(num);
  }

  function onChangeText(text: string) {
    if (isScanOnly) return;
    if (text === '') onChange(undefined);
    else if (!numberUtil.isNumber(text)) return;
    else if (Number(text) < 0) toast.show(t('enterZeroOrMore'));
    else if (Number(text) > planNum) toast.show(t('moreThanToPick'));
    else onChange(Number(text));
  }

  const action = (icon: GlyphName, label: string, color: string, onPress: () => unknown) => (
    <ThrottleButton aria-label={label} style={styles.action} onPress={onPress}>
      <IconFont name={icon} size={22} color={color} />
    </ThrottleButton>
  );

  return (
    <View ref={row} style={[styles.row, bgHighlight && styles.current]}>
      <Pressable
        role={isChanged ? 'button' : undefined}
        disabled={!isChanged}
        style={styles.names}
        onPress={actions.onPressChanged}
      >
        <View style={styles.title}>
          <EText style={styles.name}>{name}</EText>
          {showsBill && <Tag size="small" title={`#${waveSeqId}`} color={colors.blueColor} />}
          {isChanged && <Tag size="small" title={t('_picking.changed')} color={colors.orangeColor} />}
        </View>
        <EText
          style={styles.facts}
        >{punctuate`${t('quantityToPick')}：${planNum} · ${t('stock')}：${locatInvNum}`}</EText>
      </Pressable>
      {isOpen ? (
        <View style={styles.tools}>
          <QuantityStepper
            usePoperKeyBoard
            beside={row}
            isNarrow
            value={__pickedNum}
            disabled={disable}
            fieldKey={rowIdOf(info)}
            accessibilityLabel={name}
            testID={`pick_${rowIdOf(info)}`}
            onStep={handleClickCaculate}
            confirmHandlerOk={onChangeText}
          />
          {!disable && (
            <View style={styles.actions}>
              {action(
                'refresh',
                t('_picking.otherLocation'),
                colors.secondaryInfoColor,
                actions.regenPicking,
              )}
              {action('xuanzhong', t('_picking.confirmRow'), colors.greenColor, actions.onConfirm)}
            </View>
          )}
        </View>
      ) : (
        <View style={styles.done}>
          <EText style={styles.picked}>{__pickedNum}</EText>
          {info.flag !== PickingWaveFlag.Cancelled && (
            <IconFont name="check" size={20} color={colors.greenColor} />
          )}
          {!disable && action('huiche', t('_picking.revertRow'), colors.secondaryInfoColor, actions.onRevert)}
        </View>
      )}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 4,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    current: { backgroundColor: colors.lightOrangeBackgColor },
    names: { flex: 1, gap: 2 },
    title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tools: { alignItems: 'flex-end' },
    actions: { flexDirection: 'row' },
    action: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    done: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    picked: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.greenColor,
      fontVariant: ['tabular-nums'],
    },
  });
