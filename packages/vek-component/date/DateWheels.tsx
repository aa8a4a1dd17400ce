import type { DateValue } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import dayjs from 'dayjs';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ModalWrap } from '../dialogs/ModalWrap';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { Wheel } from './Wheel';
import {
  clampDate,
  type DateMode,
  FIRST_DAY,
  LAST_DAY,
  turnWheel,
  valuesOf,
  type WheelUnit,
  wheelsOf,
} from './wheelValues';

export interface DateWheelsProps {
  mode?: DateMode;
  /** The initial date. Defaults to now. */
  value?: DateValue;
  minDate?: DateValue;
  /** Defaults to 1 February 2100. */
  maxDate?: DateValue;
  /** Called with the confirmed date. */
  onChange(date: Date): void;
  title?: string;
  /** Maximum width of a wheel. */
  itemWidth?: number;
}

function labelOf(unit: WheelUnit, value: number): string {
  switch (unit) {
    case 'year':
      return `${value}${i18n.t('year')}`;
    case 'month':
      return `${value + 1}${i18n.t('month')}`;
    case 'date':
      return `${value}${i18n.t('dateDaySuffix')}`;
    case 'hour':
      return `${value}${i18n.t('hour')}`;
    case 'minute':
      return `${value}${i18n.t('minute')}`;
    default:
      return `${value}${i18n.t('second')}`;
  }
}

/** The sheet with a wheel for each part of a date. */
export function DateWheels({ onClose, ...props }: DateWheelsProps & { onClose(): void }) {
  const { mode = 'date', value, minDate, maxDate, onChange, title, itemWidth = 140 } = props;
  const styles = useKitStyles(getStyles);
  const bounds = { min: minDate ? dayjs(minDate) : FIRST_DAY, max: maxDate ? dayjs(maxDate) : LAST_DAY };
  const [date, setDate] = useState(() => {
    const start = dayjs(value || undefined);
    return clampDate(start.isValid() ? start : dayjs(), bounds);
  });

  function confirm() {
    onClose();
    onChange(date.toDate());
  }

  return (
    <ModalWrap
      title={title}
      leftNode={
        <Pressable role="button" style={styles.word} onPress={onClose}>
          <EText style={styles.text}>{i18n.t('cancel')}</EText>
        </Pressable>
      }
      rightNode={
        <Pressable role="button" testID="date-confirm" style={styles.word} onPress={confirm}>
          <EText style={[styles.text, styles.main]}>{i18n.t('confirm').trim()}</EText>
        </Pressable>
      }
    >
      <View style={styles.wheels}>
        {wheelsOf(mode).map((unit) => {
          const values = valuesOf(unit, date, bounds);
          return (
            <Wheel
              key={unit}
              name={i18n.t(`_wheel.${unit}`)}
              testID={`wheel-${unit}`}
              labels={values.map((each) => labelOf(unit, each))}
              index={values.indexOf(date.get(unit))}
              maxWidth={itemWidth}
              onChange={(index) => setDate(turnWheel(date, unit, values[index]!, bounds))}
            />
          );
        })}
      </View>
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    word: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.hSpacingMd },
    text: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    main: { color: colors.navKeyInfoColor, fontWeight: '600' },
    wheels: {
      flexDirection: 'row',
      justifyContent: 'center',
      paddingVertical: 12,
      paddingHorizontal: space.hSpacingSm,
    },
  });
