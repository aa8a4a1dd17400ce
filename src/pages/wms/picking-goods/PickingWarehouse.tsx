/*
 * Shows the location being picked between two arrows, and opens a menu of all locations when the
 * middle is pressed. Arrows and menu both end in `onChange`; the component keeps no selection of
 * its own, so the view moves on when the parent passes another `currentLocation`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PickingLocatSectionHeader } from './PickingLocatSectionHeader';
import type { PickingLocation } from './PickingStore';

interface PickingWarehouseProps {
  /**
   * Must be the very object that is in `locationList`, because its position is found by identity
   * and not by id.
   */
  currentLocation: PickingLocation;
  locationList: readonly PickingLocation[];
  canPutOn: boolean;
  /**
   * Can also receive the current location again, since the menu lists that one too.
   */
  onChange(location: PickingLocation): void;
}

/** The location that is picked now, and the way to the others. */
export const PickingWarehouse = observer(function PickingWarehouse({
  currentLocation,
  locationList,
  canPutOn,
  onChange,
}: PickingWarehouseProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const index = locationList.indexOf(currentLocation);

  // Past either end the lookup gives undefined, which disables the arrow and greys it. With three
  // locations and index 0, step -1 reads index -1 and finds nothing, while step 1 finds the
  // second.
  const arrow = (step: 1 | -1) => {
    const location = locationList[index + step];
    return (
      <Pressable
        role="button"
        aria-label={t(step > 0 ? '_picking.nextLocation' : '_picking.previousLocation')}
        disabled={!location}
        style={styles.arrow}
        onPress={() => location && onChange(location)}
      >
        <IconFont
          name="unfold"
          size={22}
          color={location ? colors.primaryInfoColor : colors.borderColor}
          style={{ transform: [{ rotate: step > 0 ? '-90deg' : '90deg' }] }}
        />
      </Pressable>
    );
  };

  // The menu answers with a position, so `options` must keep the order and length of
  // `locationList`. Sorting or filtering just one of them would select the wrong location. Going
  // by position also keeps locations of the same name apart.
  function choose() {
    const options = locationList.map(({ name }) => name);
    showBottomModalMenus({ topTitle: t('_picking.chooseLocation'), options }, (chosen) =>
      onChange(locationList[chosen]!),
    );
  }

  return (
    <View style={styles.bar}>
      {arrow(-1)}
      <PickingLocatSectionHeader
        isCurrent
        locat={currentLocation}
        canPutOn={canPutOn}
        style={styles.location}
        onPress={choose}
      />
      {arrow(1)}
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    arrow: { width: 44, alignItems: 'center', justifyContent: 'center' },
    location: { flex: 1 },
  });
