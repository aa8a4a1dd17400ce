import { useTranslation } from '@client/base/i18n/localization';
import { withoutColon } from '@client/base/util/appUtils';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { type TextInputProps, View } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import { ClearButton } from './ClearButton';
import { getFilterFieldStyles } from './filterFieldStyles';

interface SlideFilterInputItemProps {
  value?: string;
  onChangeText(text: string): void;
  placeholder?: string;
  keyboardType?: TextInputProps['keyboardType'];
  testID?: string;
}

/** A text input filter. */
export function SlideFilterInputItem(props: SlideFilterInputItemProps) {
  const { value = '', onChangeText, keyboardType = 'default', testID } = props;
  const { t } = useTranslation();
  const styles = useStyles(getFilterFieldStyles);
  return (
    <View style={styles.field}>
      <ETextInput
        value={value}
        placeholder={props.placeholder ?? `${withoutColon(t('input'))}...`}
        keyboardType={keyboardType}
        style={styles.input}
        testID={testID}
        onChangeText={onChangeText}
      />
      {value !== '' && <ClearButton onPress={() => onChangeText('')} />}
    </View>
  );
}
