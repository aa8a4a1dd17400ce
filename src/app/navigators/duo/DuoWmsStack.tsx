import { logCornerStrip, useDuoCornerStripValue } from '@client/base/window/duoCornerStrip';
import { DuoNarrowed, useDuoRootSideInsets } from '@client/base/window/duoGutter';
import { useDuoStatusCornerInset } from '@client/base/window/sideRail';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { AppMainPushStackScreens } from '../AppMainPushStackScreens';
import { DuoStack } from './duoStacks';

/** The warehouse modes on a foldable: one stack, beside a gap under the status corner. */
export function DuoWmsStack() {
  const { inset: gap } = useDuoStatusCornerInset(useDuoRootSideInsets());
  const { colors } = useTheme();
  const color = useDuoCornerStripValue() ?? colors.primaryBackgroundColor;
  const hasGap = gap > 0;

  useEffect(() => {
    if (hasGap) logCornerStrip(`[DUO] cornerStrip render form=unfolded color=${color}`);
  }, [hasGap, color]);

  // The tree is the same with and without a gap, so that folding does not remount the pages.
  return (
    <View style={styles.row}>
      <View style={styles.stack}>
        <DuoNarrowed left={0} right={gap}>
          <DuoStack entries={AppMainPushStackScreens()} initialRouteName="HomeTab" />
        </DuoNarrowed>
      </View>
      {hasGap && <View testID="duo-wms-corner-gap" style={{ width: gap, backgroundColor: color }} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  stack: { flex: 1, overflow: 'hidden' },
});
