/*
 * Shows a title and its value side by side, with the value optionally as a phone label and with a
 * copy button. The title column has a limited width, and its font size is chosen to suit that
 * room.
 */
import { formatPhone } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { useUnbrokenSize } from '@client/vek-component/text/useUnbrokenSize';
import { StyleSheet, View } from 'react-native';
import { CopyButton } from '@/components/form-edit/cells/CellButtons';
import { LabelPhone } from '@/components/label/LabelPhone';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface FactRowProps {
  title: string;
  value: string;
  /** The value can be dialled. */
  isPhone?: boolean;
  hasCopyButton?: boolean;
}

/** One read-only field of a customer or provider. */
export function FactRow({ title, value, isPhone, hasCopyButton }: FactRowProps) {
  const styles = useStyles(getFactStyles);
  const { fonts, space } = useTheme();
  const width = useWindowDimensions().width - 2 * space.hSpacingSm;
  // Repeats the width limits of the title style in numbers, so both must change together. If 300
  // points remain between the paddings, the room is 0.38 * 300 = 114; the cap of 240 applies from
  // about 632 points on.
  const room = Math.min(TITLE_SHARE * width, MOST_TITLE);
  // The result is one size for the whole title and overrides `fontSize` from the style. It is
  // measured for unscaled text, which is why the title sets `disableScale`.
  const fontSize = useUnbrokenSize(title, room, [fonts.sizeBase, fonts.sizeSm]);
  // Only the displayed phone number is formatted; the copy button receives the raw value.
  return (
    <View style={styles.row}>
      <EText disableScale style={[styles.title, { fontSize }]}>
        {title}
      </EText>
      <EText style={styles.value}>
        {isPhone ? <LabelPhone value={formatPhone(value)} style={styles.phone} /> : value}
      </EText>
      {hasCopyButton && <CopyButton text={value} />}
    </View>
  );
}

const TITLE_SHARE = 0.38;
const MOST_TITLE = 240;

/**
 * Needs only the theme, as the title width is a percentage of the row's inner width and follows
 * the window by itself.
 */
export const getFactStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      borderBottomWidth: 0.5,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: {
      width: `${100 * TITLE_SHARE}%`,
      maxWidth: MOST_TITLE,
      fontSize: fonts.sizeBase,
      color: colors.secondaryInfoColor,
    },
    value: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    phone: { fontSize: fonts.sizeBase },
  });
