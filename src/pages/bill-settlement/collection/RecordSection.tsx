/*
 * Draws a section's title beside a small mark, and gives the text the heading role so that screen
 * readers can announce it as one.
 */
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useRecordStyles } from './useRecordStyles';

/** The heading of a list of records. */
export function RecordSection({ title }: { title: string }) {
  const styles = useRecordStyles();
  return (
    <View style={styles.section}>
      <View style={styles.mark} />
      <EText role="heading" style={styles.sectionTitle}>
        {title}
      </EText>
    </View>
  );
}
