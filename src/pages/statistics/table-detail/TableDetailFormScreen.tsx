/*
 * Shows a title and prepared rows from the route params as one scrolling page. It loads nothing
 * and keeps no state: whoever opens the page decides on the texts, their order and which rows are
 * hidden.
 */
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** All fields of a list's row, read-only. */
export function TableDetailFormScreen({ route }: ScreenProps<'TableDetailForm'>) {
  // Without items the page shows its header above an empty list. A hidden item yields false inside
  // the map instead of being filtered out first, so the other rows keep their positions as keys.
  const { title, items = [] } = route.params;
  const styles = useStyles(getStyles);
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <ScrollView contentContainerStyle={styles.rows}>
          {items.map(
            (item, position) =>
              !item.hide && (
                // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat, and the items never change
                <View key={position}>
                  <FormEditCell
                    disabled
                    arrowHidden
                    multiline
                    title={item.title}
                    value={item.desc}
                    valueTextStlye={styles.value}
                  />
                  <DividerLineH />
                </View>
              ),
          )}
        </ScrollView>
      </PaneSafeAreaView>
    </View>
  );
}

/**
 * The bottom padding lets the last row scroll clear of the screen's edge. pageColumn is spread
 * last, so its values win over those before it.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    rows: { paddingBottom: 100, ...pageColumn },
    value: { color: colors.primaryInfoColor },
  });
