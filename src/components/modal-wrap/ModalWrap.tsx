/*
 * Passes its props on to the kit's frame, adding full size, rounded top corners and a body that
 * takes up the free height. The caller's styles come last in both arrays, so they override these
 * defaults.
 */
import { ModalWrap as KitModalWrap, type ModalWrapProps } from '@client/vek-component/dialogs/ModalWrap';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The kit's sheet frame, sized to fill its parent. */
export function ModalWrap({ style, bottomWrapStyle, ...props }: ModalWrapProps) {
  const styles = useStyles(getStyles);
  return (
    <KitModalWrap {...props} style={[styles.frame, style]} bottomWrapStyle={[styles.body, bottomWrapStyle]} />
  );
}

const getStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    frame: {
      height: '100%',
      width: '100%',
      borderTopLeftRadius: radius.radiusSm,
      borderTopRightRadius: radius.radiusSm,
    },
    body: { flex: 1 },
  });
