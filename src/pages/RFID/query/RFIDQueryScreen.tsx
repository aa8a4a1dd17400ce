import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { TagRecord } from '@client/contract/rfid';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { mayBindTags } from '@/core/rfid/mayBindTags';
import { RFIDApi } from '@/core/rfid/RFIDApi';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsHeader } from '../GoodsHeader';
import { useTagRows } from '../useTagRows';
import { RoamingTable } from './RoamingTable';

const NO_TAGS: readonly string[] = [];

const queryTags = (jsonParam: readonly string[]) => container.resolve(RFIDApi).queryRFIDRecord({ jsonParam });
const skuText = ({ colorName, sizeName }: TagRecord) => joinTexts([colorName, sizeName], '/');

/** The tags on the left; the selected tag's goods and history on the right. */
function Records({ records }: { records: readonly TagRecord[] }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const own = useStyles(getStyles);
  const [rfid, setRfid] = useState<string>();
  const selected = records.find((record) => record.rfid === rfid) ?? records[0];
  if (!selected) return <EmptyView emptyViewType="NODATA" />;

  return (
    <View style={[styles.page, styles.columns]}>
      <View style={own.tags}>
        <FlatList
          data={records}
          extraData={selected}
          keyExtractor={(record) => record.rfid}
          renderItem={({ item }) => (
            <Pressable
              role="button"
              aria-pressed={item === selected}
              style={[styles.row, item === selected && own.selected]}
              onPress={() => setRfid(item.rfid)}
            >
              {item.bindFlag < 0 ? (
                <EText style={styles.fact}>{t('tagNotLinked')}</EText>
              ) : (
                <View style={styles.fill}>
                  <EText numberOfLines={1} style={styles.name}>
                    {item.name}
                  </EText>
                  <EText numberOfLines={1} style={styles.fact}>
                    {item.code}
                  </EText>
                  <EText style={styles.fact}>{skuText(item)}</EText>
                </View>
              )}
            </Pressable>
          )}
        />
      </View>
      <View style={styles.fill}>
        {selected.bindFlag >= 0 && (
          <GoodsHeader
            name={selected.name}
            code={selected.code}
            skuText={skuText(selected)}
            imagesrc={selected.thumbUrl}
            largeImages={selected.originUrls}
          />
        )}
        <RoamingTable records={selected.roamRecords ?? []} />
      </View>
    </View>
  );
}

export function RFIDQueryScreen({ navigation, route }: ScreenProps<'RFIDQuery'>) {
  const { t } = useTranslation();
  const own = useStyles(getStyles);
  const epcids = route.params?.epcids ?? NO_TAGS;
  const { rows, placeholder } = useTagRows(epcids, queryTags);
  const known = new Set(rows?.map(({ rfid }) => rfid));
  const unmatched = rows ? epcids.filter((epc) => !known.has(epc)) : [];

  return (
    <HeaderPage titleItem={t('rfidLookup')} needHomeBackItem={false}>
      {unmatched.length > 0 && (
        <View style={own.notice}>
          <Pressable
            role="button"
            style={[own.action, own.count]}
            onPress={() => alertHelper.alert(unmatched.join(punctuate`、`))}
          >
            <EText style={[own.noticeText, own.underlined]}>
              {t('queryRFIDTip', { name: unmatched.length })}
            </EText>
          </Pressable>
          <Pressable
            role="button"
            style={own.action}
            onPress={() => mayBindTags() && navigation.navigate('RFIDScan', {})}
          >
            <EText style={own.noticeText}>{t('linkNow')}</EText>
          </Pressable>
        </View>
      )}
      {rows ? <Records records={rows} /> : placeholder}
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    notice: { flexDirection: 'row', margin: 8, borderRadius: radius.radiusSm, backgroundColor: '#FF5050' },
    action: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    count: { flex: 1 },
    noticeText: { fontSize: fonts.sizeBase, fontWeight: '700', color: colors.depthBgInfoColor },
    underlined: { textDecorationLine: 'underline' },
    tags: {
      width: '30%',
      borderRightWidth: StyleSheet.hairlineWidth,
      borderRightColor: colors.divideLineColor,
    },
    selected: { backgroundColor: '#EEE' },
  });
