/*
 * Lists the rows of the chosen style and starts the batch bind. A press on a row goes to the flow,
 * which begins a pass or explains why it can't; the reads come back as changed rows and scan
 * state, which the observers here render. The bind button stays disabled during a pass, while a
 * warning is open and when no row has accepted tags, so `save` is not started from here with an
 * empty or half-checked run.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { FlatList, Pressable, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { useStyles } from '@/theme/withPropsStyles';
import type { SkuRow } from '../boundGoods';
import type { BindScanFlow } from './BindScanFlow';

const ACTIVE = { backgroundColor: '#FFF5F0' };
const FILLED = { backgroundColor: '#F0FFF0' };

/**
 * An observer of its own, so a change of scan state or selected key reaches the row even though
 * its `row` prop stays the same.
 */
const Row = observer(function Row({ flow, row }: { flow: BindScanFlow; row: SkuRow }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  // The selected key outlives its pass, so the key alone would leave a finished row highlighted.
  // `isBusy` also covers the warning state, which keeps the row marked until the linked tags are
  // dealt with.
  const isActive = flow.isBusy && row.key === flow.store.selectItemKey;
  // The reader's key can begin another pass on a row that already holds, say, 12 tags. Such a row
  // shows as active, not as filled.
  const isFilled = !isActive && row.num > 0;
  return (
    <Pressable
      role="button"
      testID={`rfid_row_${row.key}`}
      style={[styles.row, isActive && ACTIVE, isFilled && FILLED]}
      onPress={() => flow.pressRow(row)}
    >
      <EText style={[styles.text, styles.fill]}>{joinTexts([row.colorName, row.sizeName], '  ')}</EText>
      {isFilled ? (
        <>
          <EText style={styles.figure}>{String(row.num)}</EText>
          <IconFont name="refresh" size={18} color={styles.fact.color} />
        </>
      ) : (
        <EText style={styles.link}>{isActive ? t('scanningTags') : t('link')}</EText>
      )}
    </Pressable>
  );
});

/** The colours and sizes of the chosen style with their tags, and the button that binds them. */
export const SkuRows = observer(function SkuRows({ flow }: { flow: BindScanFlow }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { store, rows } = flow;
  // Counts accepted tags only. With rows of 3, 0 and 5 tags this is 8, even if 4 more have been
  // read for the second row and await their check; `store.totalCount` would give 12.
  const total = store.getSkuBindCount(rows);
  return (
    <View style={styles.page}>
      <View style={[styles.row, { paddingVertical: 0, paddingLeft: 0 }]}>
        <HeaderWord text={t('back')} onPress={() => flow.backToGoods()} />
        <EText numberOfLines={1} style={[styles.name, styles.fill]}>
          {joinTexts([store.goodsData?.code, store.goodsData?.name])}
        </EText>
      </View>
      <FlatList
        data={rows}
        initialNumToRender={20}
        renderItem={({ item }) => <Row flow={flow} row={item} />}
      />
      <View style={styles.padded}>
        <Button
          kind="main"
          text={`${t('linkTags')} (${total})`}
          disabled={flow.isBusy || !total}
          onPress={() => alertHelper.alertConfirm(t('confirmLinkTagsToGoods'), () => flow.save())}
        />
      </View>
    </View>
  );
});
