import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import type { PictureQuery, SimilarGoods } from '@client/contract/pictureSearch';
import { KWImage } from '@client/ui/image/KWImage';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { cameraColors } from '../camera/cameraColors';
import { TakePhotoView } from '../camera/TakePhotoView';
import { ActionButton } from '../controls/ActionButton';
import { EmptyView } from '../list/EmptyView';
import { HeaderBar } from '../navigation/HeaderBar';
import { HeaderWord } from '../navigation/HeaderWord';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { buryingPoint } from '../tracking/buryingPoint';
import { PictureSearchStore } from './PictureSearchStore';
import { SimilarGoodsRow } from './SimilarGoodsRow';

export interface GoodsChoice {
  /** Copies that the caller may change, in the order of choice. */
  goods: (SimilarGoods & { __selected: true })[];
  isMultiSelect: boolean;
}

export interface SearchGoodsByPicProps {
  scenario?: PictureQuery['scenario'];
  allowMultiSelect?: boolean;
  /** The view stays as it is after a choice. */
  onGoodsSelect?(choice: GoodsChoice): void;
  handleBack?(): void;
  style?: StyleProp<ViewStyle>;
}

/** The camera, and after a photo the styles that look like it. */
export const SearchGoodsByPic = observer(function SearchGoodsByPic(props: SearchGoodsByPicProps) {
  const [store] = useState(() => new PictureSearchStore(props.scenario));
  const styles = useKitStyles(getStyles);
  const { bottom } = useInsets();
  const { photo, isMultiSelect, chosen } = store;
  const header = { titleItem: i18n.t('_pictureSearch.title'), onBack: props.handleBack };

  if (!photo) {
    return (
      <View style={[styles.page, props.style]}>
        <HeaderBar
          {...header}
          backgroundColor={cameraColors.background}
          statusBarStyle="light-content"
          style={styles.darkHeader}
        />
        <TakePhotoView
          maxWidth={1080}
          maxHeight={1920}
          onGetPic={([image]) => image && store.search(image.path)}
        />
      </View>
    );
  }

  const select = (goods: readonly SimilarGoods[]) => {
    buryingPoint('clickImageSearch');
    props.onGoodsSelect?.({ goods: goods.map((one) => ({ ...one, __selected: true })), isMultiSelect });
  };
  const modeText = i18n.t(isMultiSelect ? 'cancel' : '_pictureSearch.multiple');

  return (
    <View style={[styles.page, { paddingBottom: bottom }, props.style]}>
      <HeaderBar
        {...header}
        rightItem={
          props.allowMultiSelect && <HeaderWord text={modeText} onPress={() => store.toggleMultiSelect()} />
        }
      />
      <View style={styles.query}>
        <KWImage source={photo} contentFit="cover" style={styles.photo} />
        <ActionButton
          type="outlined"
          title={i18n.t('_pictureSearch.retake')}
          onPress={() => store.retake()}
        />
      </View>
      <ScrollView contentContainerStyle={styles.column}>
        <Results
          store={store}
          photo={photo}
          onPress={(goods) => (isMultiSelect ? store.toggle(goods) : select([goods]))}
        />
      </ScrollView>
      {isMultiSelect && (
        <View style={[styles.column, styles.foot]}>
          <ActionButton
            size="large"
            title={`${i18n.t('confirm').trim()} (${chosen.length})`}
            disabled={chosen.length === 0}
            buttonProps={{ interval: 1000 }}
            onPress={() => select(chosen)}
          />
        </View>
      )}
    </View>
  );
});

interface ResultsProps {
  store: PictureSearchStore;
  photo: string;
  onPress(goods: SimilarGoods): void;
}

const Results = observer(function Results({ store, photo, onPress }: ResultsProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const { results, failure, isMultiSelect, chosen } = store;
  if (failure) {
    const retry = { actionTitle: i18n.t('retry'), onActionHandler: () => store.search(photo) };
    return <EmptyView emptyViewType="FAILED" desc={failure} {...retry} />;
  }
  if (!results)
    return <ActivityIndicator size="large" color={colors.primaryThemeColor} style={styles.loading} />;
  if (results.length === 0)
    return <EmptyView emptyViewType="SEARCH" desc={i18n.t('_pictureSearch.nothing')} />;
  return results.map((goods) => (
    <SimilarGoodsRow
      key={goods.id}
      goods={goods}
      checked={isMultiSelect ? chosen.includes(goods) : undefined}
      onPress={() => onPress(goods)}
    />
  ));
});

const getStyles = ({ colors, radius, space }: KitTheme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    darkHeader: { borderBottomWidth: 0 },
    column: pageColumn,
    query: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    photo: { width: 56, height: 56, borderRadius: radius.radiusXs },
    loading: { margin: 40 },
    foot: { paddingVertical: 6, paddingHorizontal: space.hSpacingSm },
  });
