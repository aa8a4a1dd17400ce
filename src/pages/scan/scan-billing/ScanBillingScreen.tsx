/*
 * Lays out a page that takes codes from the camera and from a connected scanner and shows what
 * they added to a bill. Both inputs feed one flow object, which works on the page's store; the
 * list, tabs and total are drawn from that store. Choosing colour and size happens on another page
 * or in a side panel, depending on the route. However the page is left, the flow is told to
 * finish.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { transferToGBK } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWVisionScannerView } from '@client/qrscanner/KWVisionScannerView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type OpenEntryPage, ScanBillingFlow } from './ScanBillingFlow';
import { RETURNING_TAB, ScanBillingStore, TAKING_TAB } from './ScanBillingStore';
import { ScannedLines } from './ScannedLines';
import { useCodeTypes } from './useCodeTypes';

type Props = ScreenProps<'ScanBillingPage' | 'ScanBilling'>;

/**
 * Gives the flow a way to open the colour and size page without knowing about navigation. The
 * plain route navigates and returns nothing to wait for; the other route returns a promise that
 * stays pending while the side panel is open.
 */
function entryPageOpener({ navigation, route }: Props): OpenEntryPage {
  if (route.name === 'ScanBillingPage') return (params) => navigation.navigate('SelectMatDetail', params);
  // "ScanBilling" covers the main stack, where the page would open.
  return (params) =>
    new Promise((onModalDidHidden) => {
      // The promise's own resolve function serves as the callback, so the caller goes on once the
      // panel is hidden.
      showSidePanel({ route: 'SelectMatDetail', params }, { onModalDidHidden });
    });
}

const ScanBillingPage = observer(function ScanBillingPage(props: Props) {
  const { navigation, route } = props;
  const store = useLocalStore<ScanBillingStore>();
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const { codeTypes, selectCodeTypes } = useCodeTypes();
  // The initializer runs on the first render, not on later ones. That matters because
  // `setBillingParam` also empties the list of scanned lines and resets the tab. The parameters go
  // in before the flow is built, so the flow starts on a store that already knows its bill.
  const [flow] = useState(() => {
    store.setBillingParam(route.params);
    return new ScanBillingFlow(store, entryPageOpener(props));
  });

  // Scanner codes go to the flow as they are, while camera codes first pass through
  // `transferToGBK`.
  useScannerCodes((code) => flow.takeCode(code));

  // Going back triggers `finish` twice, once before the removal and once at unmount, so it has to
  // tolerate a repeated call. The cleanup covers an unmount that comes without a `beforeRemove`
  // event.
  useEffect(() => {
    const unsubscribe = navigation.addListener('beforeRemove', () => flow.finish());
    return () => {
      unsubscribe();
      flow.finish();
    };
  }, [navigation, flow]);

  // Waits for the scan under way, so that its line is still counted. By then the user may have
  // left or another page may have opened on top, and going back unconditionally would close the
  // wrong page.
  async function done() {
    await flow.settled();
    if (navigation.isFocused()) navigation.goBack();
  }

  // A window wider than high puts camera and lines side by side, otherwise they are stacked; both
  // take equal shares. `bottomHidden` removes the total together with "Done", which leaves the
  // header for going back.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_scan.title')}
        needHomeBackItem={false}
        rightItem={t('codeTypes')}
        onRightItemClick={selectCodeTypes}
      />
      <View style={[styles.half, width > height && styles.sideBySide]}>
        <KWVisionScannerView
          type="barcode"
          codeTypes={codeTypes}
          prompt={t('please_put_the_bar_code_in_the_box')}
          active={flow.enable}
          onRecievedData={(code) => flow.takeCode(transferToGBK(code))}
        />
        <View style={styles.half}>
          {store.hasTabs && (
            <TabsView
              items={[
                { key: TAKING_TAB, item: { title: t('goodsTake') } },
                { key: RETURNING_TAB, item: { title: t('goodsReturn') } },
              ]}
              activeItemIndex={store.tabIndex}
              onTabItemClick={(index) => store.setTabIndex(index)}
            />
          )}
          <ScannedLines lines={store.scannedLines} />
        </View>
      </View>
      {!store.billingParam.bottomHidden && (
        <FootBar>
          <View style={styles.foot}>
            <EText style={styles.total}>
              {t('labelValue', { label: t('total'), value: `${store.totalNum} ${t('numUnit')}` })}
            </EText>
            <Button kind="main" text={t('done')} style={styles.done} onPress={done} />
          </View>
        </FootBar>
      )}
    </View>
  );
});

/**
 * The wrapper supplies the store that `useLocalStore` reads, so the inner component does not work
 * without it.
 */
export const ScanBillingScreen = withLocalStore(ScanBillingPage, ScanBillingStore);

/**
 * Tabular digits have equal widths, which keeps the total from jittering while pieces are added.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    half: { flex: 1 },
    sideBySide: { flexDirection: 'row' },
    foot: { flexDirection: 'row', alignItems: 'center', gap: space.hSpacingSm },
    total: {
      flex: 1,
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    done: { minWidth: 140 },
  });
