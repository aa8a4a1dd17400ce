import { StyleSheet, View } from 'react-native';

/*
 * Replaces the content of the navigator's cards. The original reads the size of the document and writes a style sheet
 * for each page that opens, so the browser computes the layout and all styles once more before it answers the tap. Our
 * document has the height of the window by itself (public/index.html).
 */
export function CardContent({ enabled, layout, style, ...rest }) {
  return <View {...rest} pointerEvents="box-none" style={[styles.card, style]} />;
}

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } });
