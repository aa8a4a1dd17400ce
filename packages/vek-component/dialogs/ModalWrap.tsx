import { useInsets } from '@client/base/window/useInsets';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { DividerLineH } from '../layout/dividers';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

interface ModalWrapProps {
  title?: string;
  /** Called by the close control, which is only there with it. */
  onClose?: () => void;
  /** The size of the panel. */
  style?: StyleProp<ViewStyle>;
  /** Keeps the body clear of the system's bar where the panel reaches it. */
  safeArea?: boolean;
  bottomWrapStyle?: StyleProp<ViewStyle>;
  /** False: no line under the title bar. */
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

  return (
    <View style={[styles.panel, props.style]}>
      <View style={[styles.bar, props.topMenuStyle]}>
        <View style={styles.side}>{leftNode}</View>
        {title ? (
          <EText role="heading" numberOfLines={2} style={[styles.title, { color: tintColor }]}>
            {title}
          </EText>
        ) : null}
        <View style={[styles.side, styles.right]}>
          {onRightClick ? <Pressable onPress={onRightClick}>{rightNode}</Pressable> : rightNode}
          {onClose && (
            <Pressable role="button" testID="modal-close" style={styles.close} onPress={onClose}>
              <IconFont name="close" size={20} color={tintColor} />
            </Pressable>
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

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    panel: {
      backgroundColor: colors.primaryBackgroundColor,
      borderTopLeftRadius: radius.radiusModal,
      borderTopRightRadius: radius.radiusModal,
      overflow: 'hidden',
    },
    bar: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
    side: { flexGrow: 1, flexShrink: 0, flexBasis: 44, flexDirection: 'row', alignItems: 'center' },
    right: { justifyContent: 'flex-end' },
    title: { flexShrink: 1, textAlign: 'center', fontSize: fonts.sizeHeading, fontWeight: '600' },
    close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    body: { flexShrink: 1, flexGrow: 1 },
  });
