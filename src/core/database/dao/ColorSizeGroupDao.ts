/*
 * Loads colour or size groups and attaches to each the members whose parentid equals its sid. Both
 * public methods share groupsWithMembers, which reads groups and members in two queries and joins
 * them in memory; they then name the member list colors or sizes. The order set in SQL carries
 * through to the result.
 */
import { singleton } from '@client/base/container/storeContainer';
import { Color } from '../entities/Color';
import { ColorGroup } from '../entities/ColorGroup';
import { Size } from '../entities/Size';
import { SizeGroup } from '../entities/SizeGroup';
import type { EntityClass } from '../entities/table';
import { BaseDao } from './BaseDao';
import { whereContains } from './query';

export interface GroupFilter {
  /** Includes disabled groups. */
  isAll?: boolean;
  /** Includes disabled members. */
  isSubAll?: boolean;
  /** Keeps only members whose name contains the text, and groups that have such a member. */
  searchText?: string;
}

export type ColorGroupItem = ColorGroup & { colors: Color[] };
export type SizeGroupItem = SizeGroup & { sizes: Size[] };

/** Colour and size groups with their members. */
@singleton()
export class ColorSizeGroupDao extends BaseDao {
  async getColorGroupItems(filter?: GroupFilter): Promise<ColorGroupItem[]> {
    const groups = await this.groupsWithMembers(ColorGroup, Color, filter);
    return groups.map(([group, colors]) => ({ ...group, colors }));
  }

  async getSizeGroupItems(filter?: GroupFilter): Promise<SizeGroupItem[]> {
    const groups = await this.groupsWithMembers(SizeGroup, Size, filter);
    return groups.map(([group, sizes]) => ({ ...group, sizes }));
  }

  private async groupsWithMembers<Group extends ColorGroup | SizeGroup, Member extends Color | Size>(
    groupEntity: EntityClass<Group>,
    memberEntity: EntityClass<Member>,
    { isAll, isSubAll, searchText }: GroupFilter = {},
  ): Promise<[Group, Member[]][]> {
    const groupQuery = (await this.getRepo(groupEntity)).createQueryBuilder('entry');
    const memberQuery = (await this.getRepo(memberEntity)).createQueryBuilder('entry');
    if (!isAll) groupQuery.where('entry.delflag = 0');
    if (!isSubAll) memberQuery.where('entry.delflag = 0');
    // The search narrows the members only; groups without a match are dropped after the join.
    if (searchText) whereContains(memberQuery, ['name', 'namepy'], searchText);
    for (const query of [groupQuery, memberQuery]) {
      // Compared as text, 10 would come before 9; the cast sorts by number, and the id settles
      // ties.
      query.orderBy('CAST(entry.parenttypeid AS INTEGER)').addOrderBy('entry.id');
    }
    const [groups, members] = await Promise.all([groupQuery.getMany(), memberQuery.getMany()]);
    // Members arrive sorted, so appending keeps each list in order. Members of a group that was
    // not loaded, such as a disabled one, stay in the map and are not returned.
    const byGroup = new Map<string, Member[]>();
    for (const member of members) {
      const siblings = byGroup.get(member.parentid);
      if (siblings) siblings.push(member);
      else byGroup.set(member.parentid, [member]);
    }
    // Without a search, a group that has no members is kept with an empty list.
    return groups
      .map((group): [Group, Member[]] => [group, byGroup.get(group.sid) ?? []])
      .filter(([, found]) => !searchText || found.length > 0);
  }
}
