/*
 * Embeds the goods list in an RFID page or sheet without navigating to it. The list component
 * comes from a context, and the caller's parameters reach it in a route-like object with the RFID
 * flags added. Without a provided list just the coloured box is drawn.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Suspense, useContext, useMemo } from 'react';
import { View } from 'react-native';
import type { Navigation } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import type { SelectMatsParams } from '../goods/pickingParams';
import { EmbeddedGoodsListContext } from '../landscape/EmbeddedGoodsListContext';

interface GoodsChoiceProps {
  navigation: Navigation;
  params: SelectMatsParams;
  /** Takes most of the window's height, instead of filling its parent. */
  isSheet?: boolean;
}

/** The goods list inside an RFID page or sheet. */
export function GoodsChoice({ navigation, params, isSheet }: GoodsChoiceProps) {
  const List = useContext(EmbeddedGoodsListContext);
  const { height } = useWindowDimensions();
  const backgroundColor = useTheme().colors.primaryBackgroundColor;
  // Memoised so that a new window size or theme does not give the list a new route.
  const route = useMemo(
    () => ({ params: { ...params, isFromRFID: true, isRFIDCheck: isSheet } }),
    [params, isSheet],
  );
  return (
    <View style={[isSheet ? { height: 0.9 * height, flexShrink: 1 } : { flex: 1 }, { backgroundColor }]}>
      <Suspense>{List && <List navigation={navigation} route={route} />}</Suspense>
    </View>
  );
}
