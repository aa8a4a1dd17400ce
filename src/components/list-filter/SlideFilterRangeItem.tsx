import { useTranslation } from '@client/base/i18n/localization';
import { View } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import { getFilterFieldStyles } from './filterFieldStyles';
import { SlideFilterInputItem } from './SlideFilterInputItem';

interface SlideFilterRangeItemProps {
  start?: string;
  end?: string;
  onRangeStartChanged(text: string): void;
  onRangeEndChanged(text: string): void;
}

/** A numeric range filter with two inputs. */
export function SlideFilterRangeItem(props: SlideFilterRangeItemProps) {
  const { t } = useTranslation();
  const styles = useStyles(getFilterFieldStyles);
  return (
    <View style={styles.pair}>
      <View style={styles.half}>
        <SlideFilterInputItem
          value={props.start}
          placeholder={t('rangeFromHint')}
          keyboardType="numeric"
          onChangeText={props.onRangeStartChanged}
        />
      </View>
      <View style={styles.connector} />
      <View style={styles.half}>
        <SlideFilterInputItem
          value={props.end}
          placeholder={t('rangeToHint')}
          keyboardType="numeric"
          onChangeText={props.onRangeEndChanged}
        />
      </View>
    </View>
  );
}
