/*
 * Looks up staff by id or as a filtered, sorted and paged list. The list starts from records with
 * delflag 0, and each filter that is set narrows it further.
 */
import { injectable } from '@client/base/container/storeContainer';
import { Staff } from '../entities/Staff';
import { BaseDao, type Id } from './BaseDao';
import { isColumn, page, whereContains } from './query';

export interface StaffFilter {
  accode?: string;
  /** The shop. */
  depid?: Id;
  filterStr?: string;
  orderBy?: string;
  orderDesc?: boolean;
}

@injectable()
export class StaffDao extends BaseDao {
  getStaffWithID(id: Id): Promise<Staff | undefined> {
    return this.findOne(Staff, 'id', id);
  }

  async getStaffItems(filter?: StaffFilter, limit?: number, offset?: number): Promise<Staff[]> {
    const { accode, depid, filterStr, orderBy, orderDesc } = filter ?? {};
    const repo = await this.getRepo(Staff);
    const query = repo.createQueryBuilder('staff').where('staff.delflag = 0');
    if (accode) whereContains(query, ['accode'], accode);
    // The column holds text, so a numeric shop id is turned into text first.
    if (depid) query.andWhere('staff.depid = :depid', { depid: String(depid) });
    if (filterStr) whereContains(query, ['name', 'namepy', 'code'], filterStr);

    if (isColumn(Staff, orderBy)) query.orderBy(`staff.${orderBy}`, orderDesc ? 'DESC' : 'ASC');
    else query.orderBy('staff.optime', 'DESC');
    // The id breaks ties, so rows with equal sort values keep a fixed order and pages neither
    // repeat nor skip them.
    return page(query.addOrderBy('staff.id', 'DESC'), limit, offset).getMany();
  }
}
