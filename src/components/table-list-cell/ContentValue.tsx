/*
 * Shows one content item's value on a line that wraps, with the unit and footer text after it when
 * they are given. An item whose key is 'phone' goes through `Label`, and other values are plain
 * text that can react to a press.
 */
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Label } from '@/components/label/Label';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isGiven } from './isGiven';
import type { ContentItem } from './TableListCellItem';

interface ContentValueProps {
  item: ContentItem;
  valueStyle?: StyleProp<TextStyle>;
}

/** An item's value, followed by its unit and footer text. */
export function ContentValue({ item, valueStyle }: ContentValueProps) {
  const styles = useStyles(getStyles);
  // A missing value becomes an empty string, so `Label` and the text below do not receive
  // undefined. `titleValueHandler` is attached to the plain text only.
  const { titleValue = '', titleValueHandler, titleValueUnit, footerText } = item;
  // The item's own style comes last and so overrides the caller's `valueStyle`, which in turn
  // overrides the base style.
  const style = [valueStyle, item.titleValueStlye];
  return (
    <View style={styles.line}>
      {item.key === 'phone' ? (
        <Label type="phone" value={titleValue} style={[styles.phone, style]} />
      ) : (
        <EText style={[styles.value, style]} onPress={titleValueHandler}>
          {titleValue}
        </EText>
      )}
      {isGiven(titleValueUnit) && <EText style={styles.unit}>{titleValueUnit}</EText>}
      {isGiven(footerText) && (
        <EText style={[styles.footer, item.footerTextStyle]}>{punctuatePairs(String(footerText))}</EText>
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 3, flexShrink: 1 },
    phone: { fontSize: fonts.sizeBase },
    value: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    unit: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    footer: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
