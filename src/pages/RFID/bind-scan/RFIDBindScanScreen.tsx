/*
 * Renders the page on which tags are bound to the colours and sizes of a style, looked up, or
 * unbound. Store and route params together give the mode, which decides the title and whether
 * goods are shown at all. One `BindScanFlow` holds the run: the goods picker fills its rows, the
 * row list then takes the picker's place, and panel, rows and menu call back into the flow. Going
 * back in the header asks before waiting tags are dropped, while the close button drops them
 * without a question.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { Keyboard, View } from 'react-native';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import { GoodsChoice } from '@/billing/rfid/GoodsChoice';
import { showBillMenu } from '@/billing/screen/billMenu';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { showSelectGoodsSkuView } from '../SelectColotSizeView';
import { BindPanel } from './BindPanel';
import { BindScanFlow } from './BindScanFlow';
import { showMoreSettingView } from './MoreSettingView';
import { RFIDScanStore } from './RFIDScanStore';
import { SkuRows } from './SkuRows';

const BindScan = observer(function BindScan({ navigation, route }: ScreenProps<'RFIDScan'>) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const store = useLocalStore<RFIDScanStore>();
  // Built once per mount, so the rows and the reader session survive a new render. Route params
  // that change later do not reach the flow.
  const [flow] = useState(() => new BindScanFlow(store, navigation, route.params));
  const { reader } = flow;
  const isQuery = route.params?.isQuery;
  const isLandscape = store.userStore.horizontalMode;

  // The reader is held only while the page is mounted. Disposal also cancels the wait for a reader
  // that has not become ready and the delayed start of a single row, which could otherwise act
  // after the page is gone.
  useEffect(() => {
    flow.open();
    return () => flow.dispose();
  }, [flow]);

  const listParams = useMemo(
    (): SelectMatsParams => ({
      mode: 'singleChoose',
      // A picked style leads to the choice of its colours and sizes, and that choice becomes the
      // rows. Two colours in three sizes give six rows that wait for a press; one colour in one
      // size gives a single row, whose pass begins by itself after a second.
      onItemClick(matModel) {
        Keyboard.dismiss();
        showSelectGoodsSkuView({ matModel, onSelectItem: (goods) => flow.chooseSkus(goods) });
      },
    }),
    [flow],
  );

  function showMore() {
    // Read on the press, so the menu goes by the reader's present state. With an obstacle, power
    // and test get no handler; in reading mode, settings and unbind get none.
    const canRead = !reader.obstacle;
    showBillMenu(
      [
        { key: 'records', title: t('bindRecord') },
        { key: 'settings', title: t('moreSettings') },
        { key: 'power', title: reader.powerTitle },
        { key: 'unbind', title: t('unbind') },
        { key: 'test', title: t('_rfid.test') },
      ],
      {
        records: () => navigation.navigate('RFIDBindRecord'),
        ...(canRead && reader.hasPower && { power: () => reader.choosePower() }),
        ...(canRead && { test: () => flow.askToDropTags(() => navigation.replace('RFIDDebug')) }),
        ...(!flow.isReadingMode && {
          settings: () => showMoreSettingView(store),
          // Switching the mode clears the whole run, so the question has to come first.
          unbind: () => flow.askToDropTags(() => flow.setUnbindMode(true)),
        }),
      },
    );
  }

  const panel = <BindPanel flow={flow} isLandscape={isLandscape} />;
  return (
    <HeaderPage
      titleItem={store.unbindMode ? t('unbind') : isQuery ? t('rfidLookup') : t('linkTags')}
      needHomeBackItem={false}
      onGoBack={(done) =>
        flow.askToDropTags(
          () => done(true),
          () => done(false),
        )
      }
      rightItem={
        <View style={{ flexDirection: 'row' }}>
          <HeaderIcon name="more" label={t('more')} testID="rfid_more" onPress={showMore} />
          <HeaderIcon
            name="close"
            label={t('closeButton')}
            testID="rfid_close"
            onPress={() => flow.close()}
          />
        </View>
      }
    >
      <View style={isLandscape ? styles.columns : styles.fill}>
        {!isLandscape && panel}
        {!flow.isReadingMode &&
          (flow.rows.length ? (
            <SkuRows flow={flow} />
          ) : (
            <GoodsChoice navigation={navigation} params={listParams} />
          ))}
        {isLandscape && panel}
      </View>
    </HeaderPage>
  );
});

export const RFIDBindScanScreen = withLocalStore(BindScan, RFIDScanStore);
