/*
 * Connects the list of brand discount rules with the page that edits one. The list passes an `id`
 * and an `onReload` callback as route params; the edit page loads its own store by that `id` and,
 * after a successful save, goes back and calls `onReload`, so that the list shows the change.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinWords } from '@client/base/i18n/joinWords';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { runSave } from '../saveAndRefresh';
import { BrandDiscountEditStore } from './BrandDiscountEditStore';
import { BrandDiscountStore } from './BrandDiscountStore';

const BrandDiscount = observer(function BrandDiscount({ navigation }: ScreenProps<'BrandDiscount'>) {
  const { t } = useTranslation();
  const store = useLocalStore<BrandDiscountStore>();
  const load = useListLoad(store);
  const onReload = () => void load(true);

  // The header item for adding appears only in brand discount mode, while a tap on a row opens its
  // rule in either case.
  return (
    <HeaderPage
      titleItem={store.title}
      rightItem={store.bizParamsStore.isBrandDiscountMode() ? joinWords(t('add'), t('rule')) : undefined}
      onRightItemClick={() => navigation.navigate('BrandDiscountEditScreen', { action: 'add', onReload })}
    >
      <PageTableView
        store={store}
        onItemClick={({ originData: { id } }) =>
          navigation.navigate('BrandDiscountEditScreen', { action: 'edit', id, onReload })
        }
      />
    </HeaderPage>
  );
});

function BrandDiscountEdit({ navigation, route: { params } }: ScreenProps<'BrandDiscountEditScreen'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BrandDiscountEditStore>();
  // The empty string marks a new rule, for which the store fetches nothing.
  const id = params.action === 'edit' ? String(params.id) : '';
  // The `id` must be in the store before `loadGoodsForm` runs, since that decides by it whether to
  // fetch. `useCallback` keeps the function the same between renders, so `WhenLoaded` is not
  // handed a new `load` each time.
  const load = useCallback(() => {
    store.id = id;
    return store.loadGoodsForm();
  }, [store, id]);

  async function save() {
    // Unless `runSave` reports success, the page stays open with its input and the list is not
    // reloaded.
    if (!(await runSave(() => store.save()))) return;
    navigation.goBack();
    params.onReload?.();
  }

  return (
    <HeaderPage titleItem={t('_dictionary.brandDiscounts')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <WhenLoaded load={load}>
        <EText style={styles.hint}>{t('_dictionary.factorHint')}</EText>
        <FormEditView store={store} onSave={save} />
      </WhenLoaded>
    </HeaderPage>
  );
}

export const BrandDiscountScreen = withLocalStore(BrandDiscount, BrandDiscountStore);
export const BrandDiscountEditScreen = withLocalStore(BrandDiscountEdit, BrandDiscountEditStore);

/**
 * `pageColumn` is spread first, so the paddings after it win where both set them.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    hint: {
      ...pageColumn,
      paddingTop: 10,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
