/*
 * Draws one group of colours or sizes as a header and a wrapping grid of tiles, and hands taps to
 * the caller. It holds no selection of its own: selected marks come from the tiles and the group's
 * check comes from a callback, so the caller must pass fresh data after a tap. Its one piece of
 * state is the column count, which layout measures and which sets the width of the cells. One flag
 * switches the tiles between buttons that open an editor and checkboxes for picking.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LabelledCheck } from '../ShowDisabledRow';
import type { DictGroup, DictItem } from './colorSizeModel';

/**
 * Gives one column per 180 units of width, held between 4 and 6. A width of 900 gives 5; 400 would
 * give 2 and is raised to 4; 1400 would give 7 and is cut to 6.
 */
export const getNumberOfCols = (width: number) => Math.min(6, Math.max(4, Math.floor(width / 180)));

interface GroupItemProps {
  /**
   * A set delflag greys the name and shows the disabled chip, but the tiles stay pressable.
   */
  data: DictGroup;
  /** Offers the way to the group's page. */
  needEdit?: boolean;
  /** False while picking. */
  isEdit: boolean;
  /**
   * Matters only while picking, since the select-all check is not drawn in edit mode.
   */
  hideSelectAll?: boolean;
  /**
   * Receives a tap on an item in both modes, so while picking the caller has to toggle the item
   * here instead of opening it.
   */
  onPressEditItem(item: DictItem): void;
  /**
   * The add tile appears when data.datas contains it, whether or not this handler is given. To
   * hide the tile, leave it out of the data.
   */
  onPressAddNewItem?(): void;
  onPressEditGroupItem?(group: DictGroup): void;
  /**
   * Asked during each render that shows the select-all check. Without it the check stays empty.
   */
  onJudgeGroupSeleVal?(group: DictGroup): boolean;
  onSelectOneGroup?(selected: boolean): void;
}

/** A group's name above its items as tiles. The columns follow its own width, so it also fits a pad's panel. */
export function GroupItem({ data, needEdit, isEdit, hideSelectAll, ...handlers }: GroupItemProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Width 0 gives the minimum of 4 columns, which serves the first render until onLayout reports
  // the real width.
  const [columns, setColumns] = useState(getNumberOfCols(0));
  // The width is a percentage, so 5 columns give cells of 20%. The space between tiles has to be
  // padding inside the cell, because a gap in the grid would push the row past 100% and wrap its
  // last tile.
  const cell = [styles.cell, { width: `${100 / columns}%` as const }];

  // The add tile has a fixed key, so a group may hold at most one. The other tiles are keyed by
  // id, which must therefore be unique within the group. The checked state is announced only while
  // picking, as a button has none. In the text styles the selected one comes last, so its colour
  // wins over the grey of a disabled item.
  return (
    <View
      style={styles.card}
      onLayout={({ nativeEvent }) => setColumns(getNumberOfCols(nativeEvent.layout.width))}
    >
      <View style={styles.head}>
        <EText numberOfLines={1} style={[styles.name, Boolean(data.delflag) && styles.disabled]}>
          {data.name}
        </EText>
        <StatusChips tags={[{ title: t('stateDisabled'), hide: !data.delflag }]} />
        {needEdit && (
          <Pressable
            role="button"
            aria-label={joinTexts([t('edit'), data.name])}
            style={styles.edit}
            onPress={() => handlers.onPressEditGroupItem?.(data)}
          >
            <IconFont name="edit" size={18} color={colors.secondaryInfoColor} />
          </Pressable>
        )}
        <View style={styles.spacer} />
        {!isEdit && !hideSelectAll && (
          <LabelledCheck
            label={t('selectAll')}
            name={joinTexts([t('selectAll'), data.name])}
            checked={handlers.onJudgeGroupSeleVal?.(data) ?? false}
            onChange={(selected) => handlers.onSelectOneGroup?.(selected)}
          />
        )}
      </View>
      <View style={styles.grid}>
        {data.datas.map((tile) =>
          tile.isAdd ? (
            <Pressable
              key="add"
              role="button"
              aria-label={joinTexts([t('add').trim(), data.name])}
              style={cell}
              onPress={handlers.onPressAddNewItem}
            >
              <View style={[styles.tile, styles.addTile]}>
                <IconFont name="add" size={18} color={colors.secondaryInfoColor} />
              </View>
            </Pressable>
          ) : (
            <Pressable
              key={tile.id}
              role={isEdit ? 'button' : 'checkbox'}
              aria-checked={isEdit ? undefined : tile.isSelected}
              style={cell}
              onPress={() => handlers.onPressEditItem(tile)}
            >
              <View style={[styles.tile, tile.isSelected && styles.selectedTile]}>
                <EText
                  numberOfLines={2}
                  style={[
                    styles.text,
                    Boolean(tile.delflag) && styles.disabled,
                    tile.isSelected && styles.selectedText,
                  ]}
                >
                  {tile.name}
                </EText>
              </View>
              <StatusChips style={styles.badge} tags={[{ title: t('stateDisabled'), hide: !tile.delflag }]} />
            </Pressable>
          ),
        )}
      </View>
    </View>
  );
}

/**
 * Padding around each tile, so neighbours stand 8 apart. The grid takes it off its own side
 * padding, which lines the outer tiles up with the header text.
 */
const GAP = 4;

/**
 * The header's minimum height equals that of the edit button, so groups with and without the
 * button match. The badge overlaps the tile's corner and ignores touches, which lets a tap on it
 * reach the tile beneath.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, paddingBottom: 8, backgroundColor: colors.primaryBackgroundColor },
    head: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: space.hSpacingSm,
    },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    edit: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    spacer: { flex: 1 },
    grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.hSpacingSm - GAP },
    cell: { padding: GAP },
    tile: {
      flexGrow: 1,
      minHeight: 36,
      paddingHorizontal: 2,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: radius.radiusSm,
      borderColor: colors.primaryGroupBackgroundColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    addTile: { borderColor: colors.borderColor, backgroundColor: colors.primaryBackgroundColor },
    selectedTile: { borderColor: colors.redColor, backgroundColor: colors.lightOrangeBackgColor },
    text: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    selectedText: { fontWeight: '600', color: colors.navKeyInfoColor },
    disabled: { color: colors.tertiaryInfoColor },
    badge: { position: 'absolute', top: -GAP, right: 0, pointerEvents: 'none' },
  });
