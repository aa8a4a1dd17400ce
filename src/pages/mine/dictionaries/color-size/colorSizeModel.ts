/*
 * Defines the data that the colour and size pages share, and the table of what differs between the
 * two dictionaries. A group holds a list of tiles, each either a real item or the marker for
 * adding one, and isAdd tells them apart.
 */
import { DictType } from '@client/contract/goodsBaseData';
import { permissionMap } from '@client/contract/permissions';
import type { KeyboardTypeOptions } from 'react-native';
import type { Size } from '@/core/database/entities/Size';
import type { SizeGroup } from '@/core/database/entities/SizeGroup';

/**
 * The values are the keys of dictionaryKinds and also arrive as the page's editType parameter, so
 * they must not be renumbered.
 */
export enum EditType {
  EditTypeColor = 0,
  EditTypeSize = 1,
}

/** What a search without visible results has found among the disabled records. */
export enum EmptyDataType {
  Default,
  GroupDisable,
  ItemDisable,
  GroupAndItemDisable,
}

/** A colour or a size. */
export interface DictItem
  extends Pick<Size, 'id' | 'sid' | 'name' | 'delflag' | 'parentid' | 'parenttypeid' | 'code'>,
    Partial<Pick<Size, 'num' | 'internationalSize'>> {
  isSelected?: boolean;
  /**
   * Never true on an item, which lets a check of isAdd narrow a Tile to one of its two kinds.
   */
  isAdd?: false;
}

/** The tile after a group's items that adds one. */
export const ADD_TILE = { isAdd: true } as const;

export type Tile = DictItem | typeof ADD_TILE;

/**
 * Use DictGroup<DictItem> for a group that cannot contain the add tile.
 */
export interface DictGroup<Entry = Tile>
  extends Pick<SizeGroup, 'id' | 'sid' | 'name' | 'delflag' | 'parenttypeid'> {
  datas: Entry[];
}

/**
 * Drops the add tile and returns a new array, though the items in it are the group's own objects.
 */
export const itemsOf = ({ datas }: DictGroup): DictItem[] => datas.filter((tile) => !tile.isAdd);

export interface DialogInput {
  /**
   * Identifies the input when text is stored or an input is omitted; positions can shift.
   */
  key: 'name' | 'parenttypeid' | 'num' | 'code' | 'internationalSize';
  title: string;
  placeholder: string;
  value: string;
  keyboardType?: KeyboardTypeOptions;
}

export interface EnableCheck {
  title: string;
  /**
   * The reverse of delflag: true is stored as 0 and false as 1.
   */
  enable: boolean;
}

/** What differs between the two dictionaries. */
export const dictionaryKinds = {
  [EditType.EditTypeColor]: {
    item: { typeid: DictType.color, table: 'sc_dict_color', textKey: 'color' },
    group: { typeid: DictType.colorGroup, table: 'sc_dict_color_group', textKey: 'colorGroup' },
    records: 'colors',
    nameParam: 'sc_show_color_prop_name',
    rights: permissionMap.goodsProperty.color,
  },
  [EditType.EditTypeSize]: {
    item: { typeid: DictType.size, table: 'sc_dict_size', textKey: 'size' },
    group: { typeid: DictType.sizeGroup, table: 'sc_dict_size_group', textKey: 'sizeGroup' },
    records: 'sizes',
    nameParam: 'sc_show_size_prop_name',
    rights: permissionMap.goodsProperty.size,
  },
} as const;
