import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DividerLineH } from '../layout/dividers';
import { HeaderIcon } from '../navigation/HeaderIcon';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

export interface ModalWrapProps {
  title?: string;
  /** The close button is shown only if this is set. */
  onClose?: () => void;
  /** The size of the panel. */
  style?: StyleProp<ViewStyle>;
  /** Keeps the body clear of the system bar. */
  safeArea?: boolean;
  bottomWrapStyle?: StyleProp<ViewStyle>;
  /** False hides the line under the title bar. */
  showMenuSeparate?: boolean;
  topMenuStyle?: StyleProp<ViewStyle>;
  /** Colour of the title and of the close control, for a dark title bar. */
  tintColor?: string;
  leftNode?: ReactNode;
  rightNode?: ReactNode;
  onRightClick?: () => void;
  children?: ReactNode;
}

/** A titled panel for sheets and modals, which keep it above the keyboard. */
export function ModalWrap(props: ModalWrapProps) {
  const { title, onClose, safeArea, showMenuSeparate = true, leftNode, rightNode, onRightClick } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const { bottom } = useInsets();
  const tintColor = props.tintColor ?? colors.primaryInfoColor;
  const side = [styles.side, Boolean(leftNode && rightNode) && styles.wide];

  return (
    <View style={[styles.panel, props.style]}>
      <View style={[styles.bar, props.topMenuStyle]}>
        <View style={side}>{leftNode}</View>
        {title ? (
          <EText role="heading" numberOfLines={2} style={[styles.title, { color: tintColor }]}>
            {title}
          </EText>
        ) : null}
        <View style={[side, styles.right]}>
          {onRightClick ? <Pressable onPress={onRightClick}>{rightNode}</Pressable> : rightNode}
          {onClose && (
            <HeaderIcon
              name="close"
              label={i18n.t('close')}
              color={tintColor}
              testID="modal-close"
              onPress={onClose}
            />
          )}
        </View>
      </View>
      {showMenuSeparate && <DividerLineH />}
      <View style={[styles.body, safeArea && { paddingBottom: bottom }, props.bottomWrapStyle]}>
        {props.children}
      </View>
    </View>
  );
}

const getStyles = ({ colors, radius }: KitTheme) =>
  StyleSheet.create({
    panel: {
      flexShrink: 1,
      backgroundColor: colors.primaryBackgroundColor,
      borderTopLeftRadius: radius.radiusModal,
      borderTopRightRadius: radius.radiusModal,
      overflow: 'hidden',
    },
    bar: { minHeight: 50, flexDirection: 'row', alignItems: 'center' },
    side: { flexGrow: 1, flexShrink: 0, flexBasis: 44, flexDirection: 'row', alignItems: 'center' },
    // Words on both sides keep their width beside a long title.
    wide: { flexBasis: 'auto' },
    right: { justifyContent: 'flex-end' },
    title: { flexShrink: 1, textAlign: 'center', fontSize: 18, fontWeight: '600' },
    body: { flexShrink: 1, flexGrow: 1 },
  });
