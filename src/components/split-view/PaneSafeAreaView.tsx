import { useInsets } from '@client/base/window/useInsets';
import { View } from 'react-native';
import { SafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';
import { useSplitPane } from './useSplitPane';

/** A safe-area view for a page that may be in the left pane, whose right edge is not the window's. */
export function PaneSafeAreaView(props: SafeAreaViewProps) {
  const { pane } = useSplitPane();
  const { left } = useInsets();
  if (pane !== 'left') return <SafeAreaView {...props} />;
  const { edges, mode, style, ...rest } = props;
  return <View {...rest} style={[style, left > 0 && { paddingLeft: left }]} />;
}
