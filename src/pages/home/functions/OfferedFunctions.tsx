/*
 * Lists the offered functions on a scrolling page, one card per section, and opens a function when
 * its cell is pressed.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { FunctionCard, namesOf } from './FunctionCard';
import { offeredFunctions } from './functionRights';
import { getFunctionSections } from './functionTable';
import { openFunctionItem } from './handleFunctionItemClick';

/** Every function available to the user, by section. */
export const OfferedFunctions = observer(function OfferedFunctions() {
  const styles = useStyles(getStyles);
  // Re-renders the names after a language change.
  useTranslation();
  // Computed during render, so the observer tracks any observable read here and draws the list
  // again when it changes.
  const sections = getFunctionSections(offeredFunctions());
  // Each card receives the names of all sections, so the cards measure the same function names and
  // agree on column count and text size.
  const names = sections.flatMap(({ data }) => namesOf(data));
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {sections.map(({ title, data }) => (
        <FunctionCard
          key={title}
          title={title}
          items={data}
          neighbours={names}
          onItemClick={openFunctionItem}
        />
      ))}
    </ScrollView>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { backgroundColor: colors.primaryGroupBackgroundColor },
    content: { paddingBottom: 8 },
  });
