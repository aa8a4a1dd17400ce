import { StyleSheet, View } from 'react-native';

/*
 * Replaces the pages of the main tabs in a browser. The original paints all of them, and lets the inactive ones inherit
 * that they ignore touches, so the browser computes the styles of two pages for each change of the tab. Here it skips an
 * inactive page, but keeps its styles and layout. Old browsers do not know `content-visibility`.
 */

const isKnown = globalThis.CSS?.supports?.('content-visibility', 'hidden');

export const MaybeScreenContainer = ({ enabled, hasTwoStates, ...rest }) => <View {...rest} />;

export const MaybeScreen = ({ enabled, active, freezeOnBlur, shouldFreeze, style, ...rest }) => (
  <View {...rest} pointerEvents="box-none" style={[style, active === 0 && styles.inactive]} />
);

const styles = StyleSheet.create({
  inactive: isKnown ? { contentVisibility: 'hidden' } : { display: 'none' },
});
