import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useRef } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { RangePanel } from './RangePanel';
import { getTimeRangeItem, rangeOf, type TimeRange, TimeRangeValue } from './timeRange';

interface DateDisplayProps {
  date?: TimeRange;
  resetDate?: TimeRange;
  /** Writes the two days in place of the range's name. */
  showDetail?: boolean;
  onConfirm: (range: TimeRange) => void;
  triggerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

const GAP = 10;
/** On a pad; a phone gives its whole width. */
const SHEET_WIDTH = 480;

/** Shows a range of days; a press opens the choice right below it. */
export function DateDisplay(props: DateDisplayProps) {
  const { date = rangeOf(TimeRangeValue.TODAY)!, resetDate, showDetail, onConfirm } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const { width: windowWidth } = useWindowDimensions();
  const trigger = useRef<View>(null);

  const open = () =>
    trigger.current?.measureInWindow((x, y, _width, height) => {
      const left = Math.max(0, Math.min(x, windowWidth - SHEET_WIDTH));
      const sheet = modalPortal.show(
        <View style={styles.sheet}>
          <RangePanel
            range={date}
            resetDate={resetDate}
            onConfirm={(range) => {
              sheet.hide();
              onConfirm(range);
            }}
          />
        </View>,
        {
          containerStyle: {
            justifyContent: 'flex-start',
            alignItems: 'flex-start',
            paddingTop: y + height + GAP,
            paddingLeft: left,
          },
        },
      );
    });

  return (
    <Pressable
      ref={trigger}
      role="button"
      hitSlop={8}
      style={[styles.trigger, props.triggerStyle]}
      onPress={open}
    >
      <EText numberOfLines={1} style={[styles.text, props.textStyle]}>
        {getTimeRangeItem(date.start, date.end, { showDetail }).label}
      </EText>
      <IconFont name="unfold" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    trigger: {
      height: 30,
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: 4,
      paddingHorizontal: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    sheet: {
      width: '100%',
      maxWidth: SHEET_WIDTH,
      flexShrink: 1,
      overflow: 'hidden',
      borderBottomLeftRadius: radius.radiusModal,
      borderBottomRightRadius: radius.radiusModal,
    },
  });
