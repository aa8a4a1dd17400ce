import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, View } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import type { SearchHistory } from './SearchHistory';
import { searchStyles } from './searchStyles';

interface Props {
  history: SearchHistory;
  onItemClick(text: string): void;
}

export const SearchHistoryView = observer(function SearchHistoryView({ history, onItemClick }: Props) {
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  if (!history.texts.length) return null;
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <EText style={styles.title}>{t('searchHistory')}</EText>
        <Pressable role="button" hitSlop={10} onPress={() => history.clear()}>
          <EText style={styles.link}>{t('clear')}</EText>
        </Pressable>
      </View>
      <View style={styles.chips}>
        {history.texts.map((text) => (
          <Pressable
            key={text}
            role="button"
            hitSlop={5}
            style={styles.chip}
            onPress={() => onItemClick(text)}
          >
            <EText numberOfLines={1} style={styles.name}>
              {text}
            </EText>
          </Pressable>
        ))}
      </View>
    </View>
  );
});
