/*
 * Shows a sheet with a region tree in side-by-side columns and hands back the labels of the path
 * that the user picks. `showRegionPicker` opens the sheet and wraps `onChoose` so that a finished
 * choice closes it first. Inside, the path of labels in `chosen` is the only state: the columns
 * are worked out from it on every render. A tap on a region with children changes that path, while
 * a tap on one without children ends the choice.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { Region } from '@client/contract/logistics';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface RegionPickerProps {
  tree: readonly Region[];
  /** The names of the chosen regions, from the top. */
  value: readonly string[];
  /** Called when a region of the lowest level is chosen. */
  onChoose(labels: string[]): void;
}

/** One column per level. Each shows the regions of the choice to its left. */
function RegionPicker({ tree, value, onChoose }: RegionPickerProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  // `value` only seeds the state. Taps that open a further level stay in here, so the caller
  // learns nothing of a path that is left unfinished.
  const [chosen, setChosen] = useState(value);

  // The top level always shows, even with nothing chosen. With `chosen` = ['A', 'B'], the loop
  // adds the children of A, then those of B, which gives three columns.
  const columns = [tree];
  for (const label of chosen) {
    const children = columns.at(-1)!.find((region) => region.label === label)?.children;
    // Stops at a region without children and also at a label that the tree doesn't have. The
    // labels after an unknown one are ignored, and the user can choose again from the last column
    // that was found.
    if (!children?.length) break;
    columns.push(children);
  }

  function choose(level: number, region: Region) {
    // Cuts off the choices at this level and below, as they belong to another branch. With ['A',
    // 'B'] chosen, a tap on C at level 0 gives ['C'], and the column of B's children disappears.
    const labels = [...chosen.slice(0, level), region.label];
    if (region.children?.length) setChosen(labels);
    else onChoose(labels);
  }

  return (
    <View style={[styles.sheet, { height: height * 0.6 }]}>
      <EText role="heading" style={styles.title}>
        {t('chooseRegion')}
      </EText>
      <View style={styles.columns}>
        {columns.map((regions, level) => (
          <ScrollView key={['', ...chosen.slice(0, level)].join('/')} style={styles.column}>
            {regions.map((region) => {
              // Labels are compared by level, so the same name in another column isn't marked.
              const isChosen = chosen[level] === region.label;
              return (
                <Pressable
                  key={region.label}
                  role="button"
                  aria-pressed={isChosen}
                  style={({ pressed }) => [styles.row, pressed && styles.pressed]}
                  onPress={() => choose(level, region)}
                >
                  <EText style={[styles.label, isChosen && styles.chosen]}>{region.label}</EText>
                  {isChosen && <IconFont name="check" size={16} color={colors.navKeyInfoColor} />}
                </Pressable>
              );
            })}
          </ScrollView>
        ))}
      </View>
    </View>
  );
}

/** A sheet in which the user chooses a province, a city and a district. */
export function showRegionPicker({ onChoose, ...picker }: RegionPickerProps): void {
  const sheet = slideModal.show(
    <RegionPicker
      {...picker}
      onChoose={(labels) => {
        sheet.hide();
        onChoose(labels);
      }}
    />,
  );
}

const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    sheet: {
      flexShrink: 1,
      backgroundColor: colors.primaryBackgroundColor,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
    },
    title: {
      padding: space.hSpacingSm,
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    columns: { flex: 1, flexDirection: 'row' },
    column: { flex: 1, borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: colors.divideLineColor },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: space.hSpacingSm,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    label: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosen: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
