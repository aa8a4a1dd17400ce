import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { RenderGuide } from '@client/vek-component/guide/RenderGuide';
import { useGuideTargets } from '@client/vek-component/guide/useGuideTargets';
import { useNewGuide } from '@client/vek-component/guide/useNewGuide';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useLayoutEffect, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ConfirmBar } from '../sku-table/ConfirmBar';
import { SkuTable } from '../sku-table/SkuTable';
import type { Sku } from '../sku-table/skuAxes';
import { BatchPriceSheet } from './BatchPriceSheet';
import { SkuPriceEditStore } from './SkuPriceEditStore';

const Target = { mode: 0, column: 1, group: 2 };

const SkuPriceEdit = observer(function SkuPriceEdit({ route: { params } }: ScreenProps<'SkuPriceEdit'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<SkuPriceEditStore>();
  useLayoutEffect(() => store.setRouteParam(params), [store, params]);
  const { completeHandler } = params;
  const { priceItems, skus, mode, bizParamsStore } = store;

  const guider = useNewGuide({
    guides: [
      { title: t('_goodsForm.guideMode'), width: 170 },
      { title: t('_goodsForm.guideColumn'), width: 150 },
      { title: t('_goodsForm.guideGroup'), width: 150 },
    ],
  });
  const targetRef = useGuideTargets({ ...guider, shouldShow: guider.shouldShow && Boolean(completeHandler) });
  const modeNames = { color: bizParamsStore.getColorName(), size: bizParamsStore.getSizeName() };
  const { setRender } = guider;
  const firstTitle = priceItems[0]?.title;
  useEffect(() => {
    const copies = [modeNames.size, firstTitle, t('_goodsForm.setGroup')];
    copies.forEach((text, index) => {
      setRender(() => <EText style={styles.link}>{text}</EText>, { index });
    });
  }, [setRender, modeNames.size, firstTitle, t, styles]);

  const columns = useMemo(
    () =>
      priceItems.map((item, index) => ({
        ...item,
        decimals: store.round,
        isZeroWhenEmpty: true,
        headerRef: index === 0 ? targetRef(Target.column) : undefined,
      })),
    [priceItems, store, targetRef],
  );

  const renderGroupAction = useCallback(
    (sku: Sku) => (
      <Pressable
        ref={sku === skus[0] ? targetRef(Target.group) : undefined}
        role="button"
        collapsable={false}
        hitSlop={10}
        onPress={() =>
          slideModal.show(<BatchPriceSheet store={store} sku={sku} />, { containerStyle: sheetColumn })
        }
      >
        <EText style={styles.link}>{t('_goodsForm.setGroup')}</EText>
      </Pressable>
    ),
    [store, skus, targetRef, styles, t],
  );

  return (
    <>
      <HeaderPage
        titleItem={t('_goodsForm.skuPrices')}
        hasFoot={Boolean(completeHandler)}
        onGoBack={askBeforeLeaving(store)}
      >
        <View style={styles.modes}>
          {(['color', 'size'] as const).map((one) => (
            <Pressable
              key={one}
              ref={one === 'size' ? targetRef(Target.mode) : undefined}
              role="button"
              aria-pressed={one === mode}
              collapsable={false}
              hitSlop={4}
              style={[styles.chip, one === mode && styles.chosenChip]}
              onPress={() => store.setMode(one)}
            >
              <EText style={[styles.chipText, one === mode && styles.chosenText]}>{modeNames[one]}</EText>
            </Pressable>
          ))}
        </View>
        <SkuTable
          store={store}
          skus={skus}
          columns={columns}
          groupBy={mode}
          renderGroupAction={completeHandler && renderGroupAction}
        />
        {completeHandler && (
          <ConfirmBar onConfirm={() => store.checkNumbers() && completeHandler(store.rows)} />
        )}
      </HeaderPage>
      <RenderGuide guider={guider} />
    </>
  );
});

export const SkuPriceEditScreen = withLocalStore(SkuPriceEdit, SkuPriceEditStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    modes: {
      flexDirection: 'row',
      justifyContent: 'flex-end',
      gap: 8,
      paddingVertical: 6,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    chip: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: 16,
      borderRadius: 4,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    chosenChip: { backgroundColor: colors.lightOrangeBackgColor },
    chipText: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosenText: { fontWeight: '600', color: colors.navKeyInfoColor },
    link: { fontSize: fonts.sizeSm, color: colors.navKeyInfoColor, textAlign: 'center' },
  });
