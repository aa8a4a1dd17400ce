/*
 * Draws a captioned button whose colours follow from its type and the theme, and leaves the press
 * handling to ThrottleButton. The look supplies the title colour, the fill's opacity and the
 * border, and the caller's styles are flattened so that single values can be read from them. The
 * title colour is settled first, since the spinner and the faded disabled title derive from it.
 * While busy, the title turns transparent but keeps its space, so the button holds its size under
 * the spinner.
 */
import { hexToRGBA } from '@client/base/util/appUtils';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useCommonParams } from '../provider/commonParams';
import { EText } from '../text/EText';
import { ThrottleButton, type ThrottleButtonProps } from './ThrottleButton';

type ButtonType = 'primary' | 'danger' | 'filled' | 'outlined';

interface ActionButtonProps {
  title: string;
  onPress?: ThrottleButtonProps['onPress'];
  type?: ButtonType;
  /** A large button is the main one of its page. */
  size?: 'small' | 'medium' | 'large';
  disabled?: boolean;
  buttonStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Spread after the props set here, so its `onPress` or `disabled` wins. Its `style` and
   * `children` have no effect, because the button sets its own after the spread.
   */
  buttonProps?: ThrottleButtonProps;
}

const sizes = {
  small: { height: 28, fontSize: 14 },
  medium: { height: 36, fontSize: 15 },
  large: { height: 48, fontSize: 16 },
};

const DANGER = '#ff4d4f';
const WITHOUT_PROVIDER = '#007AFF';

interface Look {
  color: string;
  /** Opacity of the fill. */
  alpha: number;
  border?: string;
}

function lookOf(type: ButtonType, primary: string): Look {
  switch (type) {
    case 'danger':
      return { color: DANGER, alpha: 0.1, border: DANGER };
    case 'filled':
      return { color: primary, alpha: 0.1 };
    case 'outlined':
      return { color: primary, alpha: 0.1, border: primary };
    default:
      return { color: '#fff', alpha: 1 };
  }
}

export function ActionButton(props: ActionButtonProps) {
  const { title, onPress, type = 'primary', size = 'medium', disabled, buttonProps } = props;
  const primary = useCommonParams().theme?.primaryThemeColor ?? WITHOUT_PROVIDER;
  // A border of 1 above and below takes 2 from the title's line height: an outlined medium button
  // has 36 - 2 = 34.
  const { height, fontSize } = sizes[size] ?? sizes.large;
  const { color, alpha, border } = lookOf(type, primary);

  // The background is taken out of the style because it needs an opacity: `alpha`, or 0.5 when
  // disabled. A danger button ignores it.
  const { backgroundColor = primary, ...buttonStyle } = StyleSheet.flatten(props.buttonStyle) ?? {};
  const titleStyle = StyleSheet.flatten([{ color, fontSize }, props.titleStyle]);
  const fill = type === 'danger' ? DANGER : String(backgroundColor);
  const disabledTitle = disabled && { color: hexToRGBA(String(titleStyle.color), 0.5) };

  return (
    <ThrottleButton
      disabled={disabled}
      onPress={onPress}
      waitsForNotice={size === 'large'}
      accessibilityLabel={title}
      spinnerColor={titleStyle.color ?? color}
      {...buttonProps}
      style={[
        styles.button,
        { height },
        buttonStyle,
        { backgroundColor: hexToRGBA(fill, disabled ? 0.5 : alpha) },
        border && { borderWidth: 1, borderColor: border },
      ]}
    >
      {({ busy }) => (
        <EText
          numberOfLines={1}
          style={[
            titleStyle,
            styles.title,
            { lineHeight: border ? height - 2 : height },
            disabledTitle,
            busy && styles.hidden,
          ]}
        >
          {title}
        </EText>
      )}
    </ThrottleButton>
  );
}

const styles = StyleSheet.create({
  button: {
    paddingHorizontal: 12,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  hidden: { opacity: 0 },
  title: { textAlign: 'center', fontWeight: '600' },
});
