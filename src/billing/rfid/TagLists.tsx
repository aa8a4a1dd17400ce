/*
 * Lists the tags that were read as goods, with a row for each style that unfolds into its SKU
 * lines. TagLists takes the lines from the store: a delivery gets up to three sections with
 * coloured notices, and other bills get one section without a notice. StyleRow keeps its own
 * folded state, while the selected style lives in TagLists because it affects the tint of the
 * rows.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, SectionList, View } from 'react-native';
import { skuNames } from '@/billing/lines/lineText';
import { ImageView } from '@/components/image-view/ImageView';
import { NoticeBar, NoticeColor } from '@/components/rfid/NoticeBar';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { UserStore } from '@/core/session/UserStore';
import { useStyles } from '@/theme/withPropsStyles';
import type { TagGroup, TagLine } from './RFIDResultProps';
import type { RFIDResultStore } from './RFIDResultStore';
import { getSpuListNoPrice } from './tagLines';

/**
 * The same icon serves both states: it is flipped while the lines are shown.
 */
const UPSIDE_DOWN = { transform: [{ scaleY: -1 }] };
const INDENT = { paddingLeft: 62 };

function LineRow({ line }: { line: TagLine }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const originNum = numberOf(line.originNum);
  // A line without a bill quantity has an originNum of 0 and shows no difference. With 3 pieces
  // read and 5 on the bill the result is -2, so a shortage is negative.
  const difference = originNum > 0 ? decimalMath.minus(line.num, originNum) : 0;
  return (
    <View style={[styles.row, INDENT]}>
      <View style={styles.fill}>
        <EText style={styles.text}>{skuNames(line, '/')}</EText>
        {difference !== 0 && (
          <EText
            style={styles.fault}
          >{`${t('differsFromBill')} ${t('differencePrefix').trimStart()}${difference} ${t('numUnit')}`}</EText>
        )}
      </View>
      <EText style={styles.figure}>{`${line.num} ${t('numUnit')}`}</EText>
    </View>
  );
}

function StyleRow({ group, isTinted, onSelect }: { group: TagGroup; isTinted: boolean; onSelect?(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  // group.hide gives just the first value. Later the row's own state counts, and it starts again
  // from group.hide if the list unmounts the row during scrolling.
  const [hide, setHide] = useState(group.hide);
  return (
    <>
      <View style={[styles.row, isTinted && styles.tinted]}>
        <ImageView disabled docIDs={group.mat_propdres_style_fileid} style={styles.picture} />
        <Pressable role={onSelect && 'button'} disabled={!onSelect} style={styles.fill} onPress={onSelect}>
          <EText numberOfLines={1} style={styles.name}>
            {joinTexts([group.show_mat_propdres_styleid, group.mat_propdres_style_name], '  ')}
          </EText>
          <EText style={styles.fact}>{punctuate`${t('num')}：${group.num} ${t('numUnit')}`}</EText>
        </Pressable>
        <Pressable role="button" aria-expanded={!hide} style={styles.inline} onPress={() => setHide(!hide)}>
          <EText style={styles.fact}>{hide ? t('expand') : t('packUp')}</EText>
          <IconFont
            name="unfold"
            size={16}
            color={styles.fact.color}
            style={hide ? undefined : UPSIDE_DOWN}
          />
        </Pressable>
      </View>
      {/* biome-ignore lint/suspicious/noArrayIndexKey: a bill may have several lines of one SKU */}
      {!hide && group.data.map((line, index) => <LineRow key={index} line={line} />)}
    </>
  );
}

/** The goods that were read, by style. In deliver mode they are split by how they match the bill. */
export const TagLists = observer(function TagLists({ store }: { store: RFIDResultStore }) {
  const { t } = useTranslation();
  const { horizontalMode } = useGlobalData(UserStore);
  // Rows can be pressed just in horizontal mode. The tint also needs a customer with an id, so a
  // selection without one isn't visible.
  const [selected, setSelected] = useState<TagGroup['mat_propdres_styleid']>();
  const { matched, unmatched, unread } = store.matchLists;
  // Grouping runs for each section separately, so a style with both matched and unmatched lines
  // has a row in each of the two. Their equal keys don't collide, since SectionList combines an
  // item's key with that of its section.
  const section = (key: string, title: string, color: string, lines: readonly TagLine[]) => ({
    key,
    notice: { text: title, color },
    data: getSpuListNoPrice(lines),
  });
  // Differences from the bill come first and the matched goods last, so that problems are seen
  // without scrolling.
  const sections: { key: string; notice?: { text: string; color: string }; data: TagGroup[] }[] = store.props
    .isDeliver
    ? [
        section(
          'unmatched',
          t('scanUnMatchTip', { name: store.unMatchCount }),
          NoticeColor.warning,
          unmatched,
        ),
        section('unread', t('scanUnFindTip', { name: store.unFindCount }), NoticeColor.missing, unread),
        section('matched', t('scanMatchTip', { name: store.skuCount }), NoticeColor.success, matched),
      ]
    : [{ key: 'all', data: store.result.groups }];

  // Empty sections are dropped because SectionList would still draw their notices and wouldn't
  // show the EmptyView. extraData tells the list that its rows also depend on the selection.
  return (
    <SectionList
      sections={sections.filter(({ data }) => data.length)}
      initialNumToRender={20}
      extraData={selected}
      keyExtractor={(group) => String(group.mat_propdres_styleid)}
      ListEmptyComponent={<EmptyView emptyViewType="NODATA" />}
      renderSectionHeader={({ section: { notice } }) => (notice ? <NoticeBar {...notice} /> : null)}
      renderItem={({ item }) => (
        <StyleRow
          group={item}
          isTinted={item.mat_propdres_styleid === selected && Boolean(store.props.customer?.id)}
          onSelect={horizontalMode ? () => setSelected(item.mat_propdres_styleid) : undefined}
        />
      )}
    />
  );
});
