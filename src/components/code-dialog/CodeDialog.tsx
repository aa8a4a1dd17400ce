/*
 * Lays out an optional picture, text and button row in a modal, inside a scroll view, so that
 * content taller than the panel can still be reached. `CODE_SIZE` is shared with callers because
 * the square behind the picture has a fixed size and does not grow with it.
 */
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * The square is 16 larger, 256, which leaves a margin of 8 on each side of the code.
 */
export const CODE_SIZE = 240;

interface CodeDialogProps {
  title: string;
  /** A code of `CODE_SIZE`, or what stands in its place. */
  picture?: ReactNode;
  /**
   * An empty string draws nothing, just like a missing one.
   */
  text?: string;
  /**
   * Only a missing list leaves out the row; an empty array still renders `ButtonRow`.
   */
  buttons?: readonly ButtonProps[];
  onClose(): void;
}

/** Modal content that shows a customer a code to scan. */
export function CodeDialog({ title, picture, text, buttons, onClose }: CodeDialogProps) {
  const styles = useStyles(getStyles);
  return (
    <ModalWrap title={title} onClose={onClose} style={styles.panel}>
      <ScrollView contentContainerStyle={styles.content}>
        {picture ? <View style={styles.code}>{picture}</View> : null}
        {text ? <EText style={styles.text}>{text}</EText> : null}
        {buttons && <ButtonRow style={styles.buttons} buttons={buttons} />}
      </ScrollView>
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    panel: { width: 330, maxWidth: '100%', maxHeight: '100%', borderRadius: radius.radiusModal },
    content: { padding: space.hSpacingMd, alignItems: 'center', gap: 14 },
    // Scanners need a white margin, whatever the palette.
    code: {
      width: CODE_SIZE + 16,
      height: CODE_SIZE + 16,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: '#ffffff',
    },
    text: { fontSize: fonts.sizeBase, textAlign: 'center', color: colors.primaryInfoColor },
    buttons: { alignSelf: 'stretch' },
  });
