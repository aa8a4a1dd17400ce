/*
 * Shows the button that starts a search for goods by picture from a bill form. A press hands the
 * navigation, the form's store and its `onGotoSelectGoods` to `goToSearchGoodsByPic`, which opens
 * the search page and deals with the choice made there.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import type { StyleProp, ViewStyle } from 'react-native';
import { useNavigation } from '@/core/navigation/useNavigation';
import { goToSearchGoodsByPic, type PictureOrder, type PictureOrderBill } from './goToSearchGoodsByPic';

interface SearchGoodsProps extends Pick<PictureOrder, 'onGotoSelectGoods'> {
  style?: StyleProp<ViewStyle>;
}

/** The camera button of a bill form whose store is the screen's local store. It needs the picture search switched on. */
export const SearchGoods = observer(function SearchGoods({ style, onGotoSelectGoods }: SearchGoodsProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useLocalStore<PictureOrderBill>();
  // This return has to stay below the hooks, as React needs them in the same order on each render.
  if (!store.bizParamStore.isOpenImageSearchMode()) return null;
  return (
    <HeaderIcon
      name="paizhao"
      label={t('_pictureSearch.title')}
      style={style}
      testID="bill_picture_search"
      onPress={() => goToSearchGoodsByPic({ navigation, store, onGotoSelectGoods })}
    />
  );
});
