import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Stands for a page that is still to come: says so and offers the way back. */
export function NotBuiltScreen() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const goBack = navigation.canGoBack() ? navigation.goBack : undefined;
  return (
    <View style={styles.page}>
      {goBack && <NavigationHeader />}
      <EmptyView
        desc={t('pageNotBuilt')}
        actionTitle={t('back')}
        onActionHandler={goBack}
        style={styles.message}
      />
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    message: { flex: 1, justifyContent: 'center' },
  });
