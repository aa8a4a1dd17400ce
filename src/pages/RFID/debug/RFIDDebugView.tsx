/*
 * Tries out the reader: start and stop buttons drive a `ReaderSession`, and its events fill a map
 * of tags and read times that the page shows, newest tag first. The map belongs to the module, so
 * the last result is still there when the page is opened again, until a new test clears it. The
 * buttons follow the reader's reported state and not their own presses, so they are also right
 * when a pass ends without the stop button.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { action, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { TagCount } from '@/components/rfid/TagCount';
import { ReaderSession } from '@/core/rfid/ReaderSession';
import { ScanStateType, scanStateOf } from '@/core/rfid/ScanStateType';
import { useStyles } from '@/theme/withPropsStyles';

/** The time at which each tag of the last test was read. It outlives the page. */
const readTimes = observable.map<string, string>();
/**
 * Wrapped in an action because observers render the map, and it is emptied outside of any store.
 */
const clearReadTimes = action(() => readTimes.clear());

/** Reads tags without sending them anywhere, to try the reader's range at a power. */
export const RFIDDebugView = observer(function RFIDDebugView() {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const [isReading, setReading] = useState(false);
  // The callbacks name `reader` inside its own initializer. That works because they run later,
  // once the session has been opened by the effect and the constant is assigned.
  const [reader] = useState<ReaderSession>(
    () =>
      new ReaderSession({
        listenAfterMs: 0,
        onTags(epcs) {
          reader.acknowledge(epcs.length);
          // Keyed by tag, so a tag that is reported twice counts once. It keeps its place in the
          // list and takes the later time.
          for (const epc of epcs) readTimes.set(epc, dateUtil.formatDateCommonSeconds(new Date()));
        },
        // Events that are no scan state are passed over and leave the buttons as they are. Any
        // state other than scanning counts as not reading.
        onState: (type) => scanStateOf(type) && setReading(type === ScanStateType.scan),
      }),
  );

  useEffect(() => {
    reader.open();
    void reader.initRFIDPower('apply');
    return () => reader.close();
  }, [reader]);

  // The session has to forget its tags before it starts, or those of the previous test would not
  // be reported again and the emptied list would miss them.
  function start() {
    clearReadTimes();
    reader.forget();
    reader.start();
  }

  return (
    <HeaderPage
      titleItem={t('_rfid.test')}
      rightItem={reader.hasPower && !reader.obstacle ? reader.powerTitle : undefined}
      onRightItemClick={() => reader.choosePower()}
    >
      {reader.obstacle ? (
        <EmptyView desc={reader.obstacle} />
      ) : (
        <View style={styles.page}>
          <View style={styles.padded}>
            <TagCount count={readTimes.size} fontSize={54} />
            <ButtonRow
              buttons={[
                { text: t('stopScan'), disabled: !isReading, onPress: () => reader.stop() },
                { kind: 'main', text: t('startScan'), disabled: isReading, onPress: start },
              ]}
            />
          </View>
          <FlatList
            data={[...readTimes].reverse()}
            keyExtractor={([epc]) => epc}
            renderItem={({ item: [epc, time] }) => (
              <View style={styles.row}>
                <EText style={[styles.text, styles.fill]}>{epc}</EText>
                <EText style={styles.fact}>{time.slice(-8)}</EText>
              </View>
            )}
          />
        </View>
      )}
    </HeaderPage>
  );
});
