/*
 * Draws one notice as a pressable card, with the title and time in one line and the content below.
 * It keeps no state and no timer: texts and press handler come in as props, and the styles are
 * built from the theme by `getStyles`.
 */
import { useInsets } from '@client/base/window/useInsets';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface NoticeProps {
  title?: string;
  /** A formatted date and time. */
  time?: string;
  content?: string;
  onClick?(): void;
}

export function NoticeBanner({ title, time, content, onClick }: NoticeProps) {
  const styles = useStyles(getStyles);
  // The top inset is added to a margin of 8, so with an inset of 47 the card begins 55 below the
  // top of its container.
  const { top } = useInsets();
  return (
    <Pressable accessibilityRole="button" style={[styles.banner, { marginTop: top + 8 }]} onPress={onClick}>
      <View style={styles.head}>
        <EText numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        <EText style={styles.time}>{time}</EText>
      </View>
      <EText numberOfLines={2} style={styles.content}>
        {content}
      </EText>
    </Pressable>
  );
}

/**
 * `title` takes the width that `time` leaves, so a long title is cut to its one line and does not
 * push the time out.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    banner: {
      width: '94%',
      maxWidth: 480,
      minHeight: 60,
      gap: 4,
      padding: 12,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
    title: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    time: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    content: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
