import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Button, type ButtonProps, MAIN_SIZES } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useObserved } from '@/hooks/useObserved';
import { fontSizeModeWrapper } from '@/theme/useFontSizeMode';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SumItem } from '../money/bottomSums';

interface ShownSum extends Omit<SumItem, 'hide'> {
  titleTextStyle?: StyleProp<TextStyle>;
  valueTextStyle?: StyleProp<TextStyle>;
}

export interface SubButton {
  key: string;
  title: string;
  /** Shown after the title, unless it starts with the title. */
  mark?: string;
}

/** A press handler that returns a promise keeps its button busy until the promise settles. */
export interface BillFormBottomBarProps {
  /** One line of sums per group. */
  items?: readonly (readonly ShownSum[])[];
  leftComponent?: ReactNode;
  confirmTitle?: string;
  onConfimClick?(): unknown;
  /** Keeps the main button busy. */
  isBusy?: boolean;
  /** The main button is hidden when either is false. */
  showConfirm?: boolean;
  isShowAdd?: boolean;
  isShowFinished?: boolean;
  finishTitle?: string;
  onFinishConfimClick?(): unknown;
  /** The second finish button is shown when it has a title. */
  secondFinishTitle?: string;
  onsecondFinishConfimClick?(): unknown;
  secondFinishStyle?: StyleProp<ViewStyle>;
  secondFinishTextStyle?: StyleProp<TextStyle>;
  /** Several buttons stand beside the sums instead of below them. */
  isPad?: boolean;
  /** On a wide page, keeps the sums and buttons as wide as a form's centred column. */
  underForm?: boolean;
  subBtnItems?: readonly SubButton[];
  onSubBtnClick?(item: SubButton): void;
  /** An edited bill shows `editOweInfo`: the sums of the owed goods that it delivers. */
  isEdit?: boolean;
  editOweInfo?: { num: string | number; sum: string | number };
  /** The number of styles. */
  totalSpu?: number;
  /** The sums follow the personal font-size mode. */
  personFontSizeControl?: boolean;
}

const labelOf = ({ title, mark = '' }: SubButton) =>
  mark.startsWith(title) ? mark : `${title} ${mark}`.trim();

/** The last button is the accent one. */
function buttonsOf(props: BillFormBottomBarProps): ButtonProps[] {
  const { showConfirm = true, isShowAdd = true } = props;
  const buttons = [
    {
      text: props.secondFinishTitle ?? '',
      onPress: props.onsecondFinishConfimClick,
      style: props.secondFinishStyle,
      textStyle: props.secondFinishTextStyle,
    },
    { text: (props.isShowFinished && props.finishTitle) || '', onPress: props.onFinishConfimClick },
    {
      text: (showConfirm && isShowAdd && props.confirmTitle) || '',
      onPress: props.onConfimClick,
      busy: props.isBusy,
    },
  ].filter(({ text }) => text);
  return buttons.map((button, index) => ({
    ...button,
    kind: index === buttons.length - 1 ? 'main' : 'second',
  }));
}

/** The sums and the buttons at the foot of a bill form or a goods picker. */
export function BillFormBottomBar(props: BillFormBottomBarProps) {
  const { items = [], subBtnItems = [], editOweInfo: owed, totalSpu } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { fontFunScaling } = useTheme();
  const facts = [
    ...(totalSpu ? [{ title: `${t('styleNum')}:`, value: totalSpu }] : []),
    ...(props.isEdit && owed
      ? [{ title: `${t('_statistics.owe')}:`, value: `${owed.num}/${owed.sum}` }]
      : []),
  ];
  const buttons = buttonsOf(props);
  const isStacked = buttons.length > 1 && !props.isPad;
  return (
    <FootBar underForm={props.underForm}>
      {subBtnItems.length > 0 && (
        <View style={styles.subButtons}>
          {subBtnItems.map((item) => (
            <Pressable
              key={item.key}
              role="button"
              hitSlop={6}
              style={styles.subButton}
              onPress={() => props.onSubBtnClick?.(item)}
            >
              <EText style={styles.subButtonText}>{labelOf(item)}</EText>
            </Pressable>
          ))}
        </View>
      )}
      <View style={[styles.row, isStacked && styles.shortRow]}>
        {props.leftComponent}
        <SumGroups items={[...items, facts]} personFontSizeControl={props.personFontSizeControl} />
        {!isStacked &&
          buttons.map((button) => (
            <Button
              key={button.text}
              {...button}
              textSize={buttons.length > 1 ? fontFunScaling(MAIN_SIZES[0]!) : undefined}
              style={[styles.button, button.style]}
            />
          ))}
      </View>
      {isStacked && <ButtonRow buttons={buttons} />}
    </FootBar>
  );
}

function SumGroups({
  items = [],
  personFontSizeControl,
}: Pick<BillFormBottomBarProps, 'items' | 'personFontSizeControl'>) {
  const { fonts } = useTheme();
  const params = useGlobalData(BizParamsStore);
  const enlargement = useObserved(() => fontSizeModeWrapper(1));
  const sized = (size: number) => ({ fontSize: personFontSizeControl ? size * enlargement : size });
  const styles = useStyles(getStyles);
  return (
    <View style={styles.sums}>
      {items.map((group, line) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a group has no identity but its position
        <View key={line} style={styles.group}>
          {group.map(({ title, value, isMain, isMoney, titleTextStyle, valueTextStyle }, position) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a title may contain a changing figure
            <View key={position} style={styles.item}>
              {Boolean(title) && (
                <EText style={[styles.title, sized(fonts.sizeAssist), titleTextStyle]}>
                  {punctuatePairs(title)}
                </EText>
              )}
              <EText
                style={[styles.value, sized(isMain ? fonts.sizeDisplay : fonts.sizeBase), valueTextStyle]}
              >
                {isMoney ? params.moneyText(value) : numberUtil.toThousands(value)}
              </EText>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'flex-end',
      alignItems: 'center',
      gap: 10,
    },
    shortRow: { minHeight: 0, marginBottom: 8 },
    sums: { flex: 1, minWidth: 80 },
    group: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 12 },
    item: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
    title: { color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    value: {
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    subButtons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 8 },
    subButton: {
      minHeight: 32,
      paddingHorizontal: 10,
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: radius.radiusSm,
      borderColor: colors.borderColor,
    },
    subButtonText: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    button: { minWidth: 128 },
  });
