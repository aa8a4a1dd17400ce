import { StyleSheet } from 'react-native';
import { Col } from '../layout/Col';
import { Row } from '../layout/Row';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

/** A list's sums, three to a row. Titles must be unique. */
export function BottomSummary({ items }: { items: readonly { title: string; value?: string | number }[] }) {
  const styles = useKitStyles(getStyles);
  return (
    <Row alignItems="flex-end" style={styles.summary}>
      {items.map(({ title, value }) => (
        <Col key={title} alignItems="center" style={styles.item}>
          <EText style={styles.title}>{title}</EText>
          <EText style={styles.value}>{value}</EText>
        </Col>
      ))}
    </Row>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    summary: { flexWrap: 'wrap', backgroundColor: colors.primaryBackgroundColor },
    item: { width: '33%', paddingVertical: 6 },
    title: { fontSize: fonts.sizeSm, textAlign: 'center', color: colors.secondaryInfoColor },
    value: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
  });
