/*
 * Edits the links between the colours and sizes of a partner's style and those of an own style.
 * Stored links are loaded first, then rows without a link are filled from suggestions that the
 * server makes from their names. Choosing another own style empties the links and asks for
 * suggestions again, while tapping a row picks its own colour and size by hand. All of these write
 * to the same groups state, which the confirm button turns into a single request. Loads share one
 * LatestRequest, so a slow older answer can't overwrite a newer one.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import type { OwnSku, PartnerSku } from '@client/contract/partners';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Table, type TableColumn } from '@client/vek-component/table/Table';
import { EText } from '@client/vek-component/text/EText';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { Spu } from '@/core/database/entities/Spu';
import { DocSvc } from '@/core/documents/DocSvc';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { fetchPatnerSkuList, fetchSuggestedSkus, partnerKey, updateGoodsBindRel } from '../partnerApi';
import { StyleCell } from '../StyleCell';
import {
  emptied,
  getSubmitParams,
  groupByColor,
  hasOwnIds,
  matchAdviceItemToList,
  matchGoodsToList,
  nameOfSku,
  rowsOf,
  type SkuGroup,
  type SkuSuggestion,
  withOwnIds,
} from './bindList';
import { loadOwnSkus } from './loadOwnSkus';
import { StyleSelector } from './StyleSelector';

/** A row with its position in the list of groups. */
type PlacedSku = PartnerSku & { groupIndex: number; rowIndex: number };

/**
 * Gives "Red,M" for the colour Red and the size M, and an empty text if either name is missing.
 * The page treats that empty text as "not linked", so half a pair counts as no link.
 */
const textOf = ({ skuColorName, skuSizeName }: Partial<OwnSku>) =>
  skuColorName && skuSizeName ? `${skuColorName},${skuSizeName}` : '';

/**
 * Without an own style or without rows there is nothing to match, so no request is sent. The order
 * of the rows decides the order of the names in skuList.
 */
async function getAdviceData(styleId: string, rows: readonly PartnerSku[]): Promise<SkuSuggestion[]> {
  if (!isIdSet(styleId) || !rows.length) return [];
  const { data } = await fetchSuggestedSkus({ styleId, skuList: rows.map(nameOfSku) });
  return data?.rows ?? [];
}

/** Links each colour and size of a partner's style to an own one. */
export function ChangeGoodsBind({ navigation, route }: ScreenProps<'ChangeGoodsBind'>) {
  // myGoodsInfo is left out here because it only seeds the state below, while the other values
  // stay fixed as long as the page is open.
  const { isProvider, partnerId, partnerGoodsInfo, onRefresh } = route.params;
  const docSvc = useGlobalData(DocSvc);
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const [myGoodsInfo, setMyGoodsInfo] = useState(route.params.myGoodsInfo);
  const [groups, setGroups] = useState<readonly SkuGroup[]>([]);
  /** The stored links are shown. A save without them would remove them. */
  const [isLoaded, setLoaded] = useState(false);
  // Set by the user's own choices only. Suggestions filled in by the first load don't count as
  // changes when leaving the page.
  const [hasChanges, setHasChanges] = useState(false);
  // The initializer function creates one instance for the life of the page, so every load is
  // numbered by the same counter.
  const [loads] = useState(() => new LatestRequest());

  /** Shows the rows of the newest call, behind a loading toast. Resolves with them unless they could not be loaded. */
  const show = useCallback(
    async (loadGroups: () => Promise<SkuGroup[]>): Promise<SkuGroup[] | undefined> => {
      // Registers this call as the newest one before any waiting starts, which makes the checks of
      // earlier calls fail from here on.
      const isNewest = loads.start();
      toast.loading();
      try {
        const loaded = await loadGroups();
        // An outdated call leaves the loading toast alone, since it now belongs to the newer call,
        // which will dismiss it.
        if (!isNewest()) return undefined;
        setGroups(loaded);
        toast.dismissLoading();
        return loaded;
      } catch (error) {
        // The failure of an outdated call is dropped silently, as its rows would not have been
        // shown anyway.
        if (!isNewest()) return undefined;
        toast.dismissLoading();
        toast.show((error as Error).message, 2);
        return undefined;
      }
    },
    [loads],
  );

  // Taken from the route and not from the state. If load depended on the chosen style, each choice
  // would run the effect again and put the stored links back over it.
  const { styleId: firstStyleId } = route.params.myGoodsInfo;
  const load = useCallback(async () => {
    const linked = await show(async () => {
      const { data } = await fetchPatnerSkuList({
        ...partnerKey(isProvider, partnerId),
        styleId: partnerGoodsInfo.styleId,
      });
      const stored = data?.rows ?? [];
      // Finds rows that name an own colour and size but carry no own ids. Only then are the own
      // pairs of the style fetched; otherwise withOwnIds gets an empty list and that request is
      // saved.
      const lacksIds = stored.some((row) => textOf(row) && !hasOwnIds(row));
      return groupByColor(withOwnIds(stored, lacksIds ? await loadOwnSkus(firstStyleId) : []));
    });
    // The stored links failed to load or a newer call took over. Leaving isLoaded false makes
    // bindGoods refuse to save.
    if (!linked) return;
    // Set before the suggestions are requested, so a failure there still leaves the stored links
    // on screen and ready to be saved.
    setLoaded(true);
    // What was saved stays, even where the names suggest otherwise.
    const unset = rowsOf(linked).filter((row) => !textOf(row));
    // With two linked rows and one unlinked, only the name of the third is sent for advice, but
    // matchGoodsToList gets all groups so that the result still holds every row.
    if (unset.length) {
      await show(async () => matchGoodsToList(linked, await getAdviceData(firstStyleId, unset)));
    }
  }, [show, isProvider, partnerId, partnerGoodsInfo.styleId, firstStyleId]);
  // The void keeps the promise from being returned to React, which accepts only a cleanup function
  // there.
  useEffect(() => void load(), [load]);

  function handleSelectGoods({ id, name, code, fileid = '' }: Spu) {
    setHasChanges(true);
    setMyGoodsInfo({
      styleId: String(id),
      styleName: name,
      styleCode: code,
      fileId: docSvc.getBigImageURLsFromDocIDs(fileid),
    });
    // The colours and sizes of the former style must not be bound to this one.
    const blank = emptied(groups);
    // The emptied rows are shown at once and not only with the suggestions, so the former links
    // are gone even if that request fails.
    setGroups(blank);
    // Works on blank because groups still holds the former links in this closure until the next
    // render.
    void show(async () => matchGoodsToList(blank, await getAdviceData(String(id), rowsOf(blank))));
  }

  const handleClickRightItem = useCallback(
    async (row: PlacedSku) => {
      // Fetched on each tap for the style currently chosen, which may differ from the one the page
      // was opened with.
      const { ok, value: pairs } = await runWithLoading(() => loadOwnSkus(myGoodsInfo.styleId), {
        failure: 'toast',
      });
      if (!ok) return;
      // Without pairs there is nothing to pick, so the hint is shown in place of an empty list.
      if (!pairs.length) return toast.show(t('_network.chooseStyleFirst'), 2);
      ModalSelectList.show<OwnSku>({
        title: t('selectedHintPrefix'),
        canBeEmpty: true,
        datas: pairs.map((pair) => ({
          title: textOf(pair),
          checked: textOf(pair) === textOf(row),
          data: pair,
        })),
        // Confirming with nothing selected passes an empty pair. The updater works on the groups
        // as they are at that moment, and the indexes taken from the tapped row tell which entry
        // to replace.
        onConfirm({ items }) {
          setHasChanges(true);
          setGroups((list) =>
            matchAdviceItemToList(list, items[0]?.data ?? {}, row.groupIndex, row.rowIndex),
          );
        },
      });
    },
    [myGoodsInfo.styleId, t],
  );

  async function bindGoods() {
    // The order of the checks matters: an unloaded page must be refused first, whatever style is
    // chosen, since a save replaces the stored links with the rows held here.
    if (!isLoaded) return toast.show(t('loadingFailedTryAgain'), 2);
    if (!isIdSet(myGoodsInfo.styleId)) return toast.show(t('_network.chooseStyleFirst'), 2);
    const binding = getSubmitParams({
      goodsList: groups,
      partnerId,
      isProvider,
      myGoodsInfo,
      partnerGoodsInfo,
    });
    const { ok } = await runWithLoading(() => updateGoodsBindRel(binding), {
      success: t('operateSuccess'),
      failure: 'toast',
    });
    // On failure the page stays open with all choices, and the opener is not told to reload.
    if (!ok) return;
    navigation.goBack();
    onRefresh?.();
  }

  // Flattens the groups for the table but keeps each row's way back. With groups of two and three
  // rows, the fourth table row gets groupIndex 1 and rowIndex 1.
  const rows = useMemo(
    () =>
      groups.flatMap(({ children }, groupIndex) =>
        children.map((row, rowIndex): PlacedSku => ({ ...row, groupIndex, rowIndex })),
      ),
    [groups],
  );
  const columns = useMemo(
    (): TableColumn<PlacedSku>[] => [
      { key: 'partnerSkuColorName', title: t('color'), width: 84, align: 'left' },
      { key: 'partnerSkuSizeName', title: t('size'), width: 58, align: 'left' },
      {
        key: 'partnerSkuId',
        title: t('_network.myColorSize'),
        width: 156,
        align: 'left',
        // An unlinked row has no visible text, so its label falls back to the picker's title and
        // screen readers still announce the button.
        render: ({ item }) => (
          <Pressable
            role="button"
            aria-label={textOf(item) || t('selectedHintPrefix').trim()}
            style={styles.own}
            onPress={() => void handleClickRightItem(item)}
          >
            <EText numberOfLines={2} style={styles.ownText}>
              {textOf(item)}
            </EText>
            <IconFont name="open" size={14} color={colors.arrowBackgroundColor} />
          </Pressable>
        ),
      },
    ],
    [t, styles, colors, handleClickRightItem],
  );

  // The title depends on the style from the route, so it doesn't switch from binding to changing
  // while the user picks a style. The selector below follows the state.
  return (
    <HeaderPage
      titleItem={t(isIdSet(route.params.myGoodsInfo.styleId) ? 'changeBind' : 'bindGoods')}
      onGoBack={askBeforeLeaving({ hasChanges })}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('confirm')} onPress={bindGoods} />
        </FootBar>
      }
    >
      <View style={styles.goods}>
        <View style={styles.side}>
          <EText style={styles.caption}>{t('_network.partnerGoods')}</EText>
          <StyleCell style={partnerGoodsInfo} />
        </View>
        <View style={styles.side}>
          <EText style={styles.caption}>{t('_network.myGoods')}</EText>
          <StyleSelector onSelect={handleSelectGoods}>
            {isIdSet(myGoodsInfo.styleId) ? (
              <StyleCell style={myGoodsInfo} />
            ) : (
              <EText style={styles.choose}>{t('selectOne', { name: t('_network.myGoods') })}</EText>
            )}
          </StyleSelector>
        </View>
      </View>
      <Table
        columns={columns}
        data={rows}
        groupOptions={{ groupKey: 'partnerSkuColorName' }}
        rowHeight={50}
      />
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    goods: {
      flexDirection: 'row',
      gap: 12,
      padding: space.hSpacingSm,
      marginBottom: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
    side: { flex: 1, gap: 4 },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    choose: { minHeight: 44, paddingVertical: 12, fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    own: { flexGrow: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 4 },
    ownText: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
