import { layers } from '@client/base/dialogs/layers';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { AskToLeave } from '@/components/navigation-header/useBackRequest';
import { scanLocationCodeWithFeedback } from '@/components/stock-selector/locationScan';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';
import { usePadLayout } from '@/hooks/usePadLayout';
import { type ScannerHandler, useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillPane } from '../landscape/BillPane';
import { GoodsPane } from '../landscape/GoodsPane';
import { getStyles as getPaneStyles } from '../landscape/landscapeBillFormStyles';
import { useTwoPanes } from '../landscape/useTwoPanes';
import { scanFeedback } from '../scan/scanFeedback';
import { useStoredSizeHeader } from '../tools/useStoredSizeHeader';
import { BillFormBottomBar } from '../widgets/BillFormBottomBar';
import type { BillFormProps } from './BillFormConfig';
import { BillFormFoot } from './BillFormFoot';
import { BillFormHead } from './BillFormHead';
import { BillGoodsList } from './BillGoodsList';
import { GoodsBar } from './GoodsBar';
import { HasGoodsParam } from './HasGoodsParam';
import { useLeaveGuard } from './useLeaveGuard';

/** The page of a bill form: see docs/guides/bill-screens.md. Each part observes the store by itself. */
export const BillFormFrame = observer(function BillFormFrame({ store, config }: BillFormProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const guard = useLeaveGuard(store, config.leaveTexts);
  const { onLeave } = config;
  const { openingFailure } = store;
  const onGoBack: AskToLeave = onLeave
    ? (done, quietly) => guard((leaves) => (leaves ? onLeave() : done(false)), quietly)
    : guard;
  const navigation = useOptionalNavigation();
  useStoredSizeHeader(store);
  const takeScannerCode: ScannerHandler = (code, source) => {
    if (store.opening) return void store.opening.then(() => takeScannerCode(code, source));
    // The line would be announced but not saved. Those of a bill that is being loaded would replace it.
    if (store.isSaving || (store.id && !store.formModel)) return scanFeedback.tooEarly();
    // The answer to a question, or the result of a sheet, may replace the bill's lines.
    if (layers.front) {
      // An open location picker takes labels of locations, and still no goods.
      if (store.locationSelectorOpen) return void scanLocationCodeWithFeedback(store, code);
      return config.takeCoveredCode?.(code) ? undefined : scanFeedback.covered();
    }
    if (config.onScannerCode) config.onScannerCode(code, source);
    else if (code && store.handleBarCodePre(code, source)) void store.handleBarCodeByTip(code, source);
  };
  useScannerCodes(takeScannerCode);
  useLayoutEffect(() => {
    store.takeScannerCode = takeScannerCode;
  });

  return (
    <View style={styles.page}>
      {navigation && <HasGoodsParam store={store} navigation={navigation} />}
      <NavigationHeader
        titleItem={store.shownTitle}
        needHomeBackItem={false}
        onGoBack={onGoBack}
        rightItemHidden={Boolean(openingFailure)}
        rightItem={
          <View style={styles.actions}>
            {config.headerRight}
            {config.onMore && (
              <HeaderIcon
                name="more"
                label={t('more')}
                testID={config.moreTestID}
                onPress={() => config.onMore?.()}
              />
            )}
          </View>
        }
      />
      {openingFailure ? (
        <EmptyView
          emptyViewType="FAILED"
          desc={openingFailure.message || undefined}
          actionTitle={t('retry')}
          onActionHandler={openingFailure.retry}
          style={styles.failure}
        />
      ) : (
        <Body store={store} config={config} />
      )}
    </View>
  );
});

const Body = observer(function Body({ store, config }: BillFormProps) {
  const styles = useStyles(getStyles);
  const paneStyles = useStyles(getPaneStyles);
  const panes = useTwoPanes() ? config.panes : undefined;
  return (
    <>
      {config.notice}
      <View style={paneStyles.panes}>
        <View style={paneStyles.leftPane}>
          {panes ? (
            <BillPane store={store} config={config} panes={panes} />
          ) : (
            <View style={styles.list}>
              <BillGoodsList
                store={store}
                options={config.rows}
                isColumn={!config.panes}
                head={<BillFormHead store={store} config={config} />}
                foot={<BillFormFoot store={store} config={config} />}
              />
            </View>
          )}
          <BottomBar store={store} config={config} hasGoodsBar={Boolean(panes && config.goodsBar)} />
        </View>
        {config.panes?.getPickerParams && (
          <GoodsPane isShown={Boolean(panes)} getPickerParams={config.panes.getPickerParams} />
        )}
      </View>
    </>
  );
});

const BottomBar = observer(function BottomBar({
  store,
  config,
  hasGoodsBar,
}: BillFormProps & { hasGoodsBar: boolean }) {
  const styles = useStyles(getStyles);
  // The total stands first, the other figures under it, and the long split of taken and returned goods last.
  const [split = [], ...groups] = store.shownSums;
  const sums = groups.flat();
  return (
    <BillFormBottomBar
      items={[sums.filter(({ isMain }) => isMain), sums.filter(({ isMain }) => !isMain), split]}
      showConfirm={store.showConfirm}
      isBusy={store.isSaving}
      isEdit={store.isEdit}
      isPad={usePadLayout()}
      underForm={!config.panes}
      leftComponent={
        hasGoodsBar && (
          <View style={styles.goodsBar}>
            <GoodsBar store={store} config={config} addHidden />
          </View>
        )
      }
      {...config.bottomBar}
    />
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    actions: { flexDirection: 'row', alignItems: 'center' },
    list: { flex: 1 },
    failure: { flex: 1, justifyContent: 'center' },
    goodsBar: { minWidth: 210 },
  });
