/*
 * Lays out one page of a board as a scrolling column of cards, each with a grid of function cells
 * that open a screen.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useNavigation } from '@/core/navigation/useNavigation';
import { FunctionCell, useCellLayout } from '../functions/FunctionCell';
import { FunctionIcon } from '../functions/FunctionIcon';
import { HomeCard } from '../functions/HomeCard';
import type { GroupSection } from './GroupTable';

const CELL_WIDTH = 120;

export function OperationGroupTableView({ sections }: { sections: GroupSection[] }) {
  const navigation = useNavigation();
  // A window 390 wide gives 3 columns; one narrower than 120 would give 0 and is raised to 1.
  const columns = Math.max(1, Math.floor(useWindowDimensions().width / CELL_WIDTH));
  // The titles of all sections go into one layout, so cells have the same width and font size on
  // every card.
  const names = sections.flatMap(({ data }) => data.map(({ title }) => title));
  const { width, fontSize } = useCellLayout(names, { columns });
  // Titles serve as keys, so they must differ between sections and within one. The payload is
  // spread on a tap, which gives an entry without one an empty object and keeps the table's own
  // object out of navigation.
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {sections.map((section) => (
        <HomeCard key={section.title} title={section.title}>
          <View style={styles.grid}>
            {section.data.map(({ title, source, screen, payLoad }) => (
              <FunctionCell
                key={title}
                name={title}
                width={width}
                fontSize={fontSize}
                onPress={() => navigation.navigate(screen, { ...payLoad })}
              >
                <FunctionIcon source={source} />
              </FunctionCell>
            ))}
          </View>
        </HomeCard>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 8 },
  grid: { minHeight: 100, flexDirection: 'row', flexWrap: 'wrap' },
});
