/*
 * Lists report links as cards and opens the chosen report. One component serves both the statement
 * and the credit page, and the store it is wrapped with decides which sections appear.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import { usePadLayout } from '@/hooks/usePadLayout';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { InfomationCard } from './InfomationCard';
import { CreditStore, StatementStore } from './StatementStore';

/** The reports that the user may open, on a pad in two columns. */
const ReportEntries = observer(function ReportEntries() {
  // The type names one store, but on the credit page this is a `CreditStore`, so both have to
  // offer `filterList` and `padList`.
  const { filterList, padList } = useLocalStore<StatementStore>();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  // A pad gets the two prepared halves side by side, other devices a single column with all
  // sections.
  const columns = usePadLayout() ? [padList.leftList, padList.rightList] : [filterList];
  // Comes after the hooks, since React needs them to run in the same order on each render.
  if (!filterList.length) return <NoPermissionView />;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {columns.map((column) => (
        <View key={column[0]?.title ?? ''} style={styles.column}>
          {column.map((section) => (
            <InfomationCard
              key={section.title}
              list={section}
              onItemClick={({ screen, payLoad }) => (navigation.navigate as OpenRoute)(screen, payLoad)}
            />
          ))}
        </View>
      ))}
    </ScrollView>
  );
});

/**
 * Each wrapper brings its own store, so the pages share no state.
 */
export const StatementPage = withLocalStore(ReportEntries, StatementStore);
export const CreditPage = withLocalStore(ReportEntries, CreditStore);

const getStyles = ({ space }: Theme) =>
  StyleSheet.create({
    content: { flexDirection: 'row', gap: space.hSpacingSm, padding: space.hSpacingSm },
    column: { flex: 1, gap: 8 },
  });
