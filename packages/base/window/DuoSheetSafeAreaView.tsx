import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';
import { isDuoHardware } from './duoHardware';
import { useInsets } from './useInsets';

interface DuoSheetSafeAreaViewProps extends SafeAreaViewProps {
  /** Rendered instead on other devices. */
  nonDuoComponent?: ComponentType<SafeAreaViewProps>;
}

/** The safe-area view of a sheet. On a foldable it spans the whole width and pads only the bottom. */
export function DuoSheetSafeAreaView({
  nonDuoComponent: Other = SafeAreaView,
  ...props
}: DuoSheetSafeAreaViewProps) {
  const { bottom } = useInsets();
  if (!isDuoHardware()) return <Other {...props} />;

  const { style, edges: _, ...viewProps } = props;
  const unpadded = Object.entries(StyleSheet.flatten(style) ?? {}).filter(
    ([key]) => !key.startsWith('padding'),
  );
  const padding = { paddingTop: 0, paddingLeft: 0, paddingRight: 0, paddingBottom: bottom };
  return <View {...viewProps} style={[Object.fromEntries(unpadded), padding]} />;
}
