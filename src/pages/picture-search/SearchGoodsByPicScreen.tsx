/*
 * Passes the route's params to the picture search view and closes the page when it asks to go
 * back.
 */
import { SearchGoodsByPic } from '@client/vek-component/picture-search/SearchGoodsByPic';
import type { ScreenProps } from '@/core/navigation/Navigation';

export function SearchGoodsByPicScreen({ navigation, route }: ScreenProps<'SearchGoodsByPic'>) {
  return <SearchGoodsByPic {...route.params} handleBack={() => navigation.goBack()} />;
}
