import { i18n } from '@client/base/i18n/i18n';
import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DividerLineH } from '@/components/divider-lines/dividerLines';
import { HeaderIcon } from '@/components/navigation-header/HeaderIcon';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface ModalWrapProps {
  title?: string;
  onClose?(): void;
  /** At the left end of the title bar. */
  leftNode?: ReactNode;
  /** Whether a line parts the title bar from the content. */
  showMenuSeparate?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The frame of a sheet that another host shows: a title bar with a close button over the content. */
export function ModalWrap({
  title,
  onClose,
  leftNode = <View />,
  showMenuSeparate = true,
  style,
  children,
}: PropsWithChildren<ModalWrapProps>) {
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.frame, style]}>
      <View style={styles.bar}>
        <EText numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        {leftNode}
        <HeaderIcon name="close" label={i18n.t('ObUjvQ')} onPress={onClose} testID="modal_wrap_close" />
      </View>
      {showMenuSeparate && <DividerLineH />}
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    frame: {
      height: '100%',
      width: '100%',
      overflow: 'hidden',
      borderTopLeftRadius: radius.radiusSm,
      borderTopRightRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    bar: { height: 50, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: {
      position: 'absolute',
      left: 60,
      right: 60,
      textAlign: 'center',
      fontSize: 18,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    content: { flex: 1 },
  });
