import { StyleSheet, View } from 'react-native';

/*
 * Replaces the pages of the main tabs in a browser. The original paints them all, and sets `pointer-events` on inactive
 * pages. Their elements inherit it, so each change of the tab computes the styles of two pages. `content-visibility`
 * hides a page and keeps its styles and layout. Browsers that lack it use `display`.
 */

const isKnown = globalThis.CSS?.supports?.('content-visibility', 'hidden');

export const MaybeScreenContainer = ({ enabled, hasTwoStates, ...rest }) => <View {...rest} />;

export const MaybeScreen = ({ enabled, active, freezeOnBlur, shouldFreeze, style, ...rest }) => (
  <View {...rest} pointerEvents="box-none" style={[style, active === 0 && styles.inactive]} />
);

const styles = StyleSheet.create({
  inactive: isKnown ? { contentVisibility: 'hidden' } : { display: 'none' },
});
