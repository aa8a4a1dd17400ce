/*
 * Reads customers and providers from one table, told apart by dwxzcode. The two list methods fix
 * that code and hand over to getItems, which adds a condition for each filter that is set, joins
 * them with AND, then sorts and pages. The lookup by id skips these conditions, so it also returns
 * disabled partners, and either kind.
 */
import { injectable } from '@client/base/container/storeContainer';
import { Customer } from '../entities/Customer';
import { BaseDao, type Id } from './BaseDao';
import { isColumn, page, whereContains, withoutDoubleQuotes } from './query';

export interface CustomerFilter {
  accode?: string;
  /** Partners of this shop; with `showFlag` also those that all shops share. */
  invid?: Id;
  showFlag?: boolean;
  /** This customer and its sub-customers. */
  superId?: Id;
  excludeIds?: readonly string[];
  /** The user's partner range from the basic parameters: a condition on the partner table, aliased "dw". */
  dwxxRange?: string;
  /** Includes disabled partners. */
  isAll?: boolean;
  filterStr?: string;
  sortBy?: string;
  /** 0 is ascending, anything else descending. Reversed for `namepy`. */
  sortMode?: number;
}

const CUSTOMER = '10';
const PROVIDER = '20';

/** Customers and providers. */
@injectable()
export class CustomerDao extends BaseDao {
  getCustomerWithID(id: Id): Promise<Customer | undefined> {
    return this.findOne(Customer, 'id', id);
  }

  getCustomerItems(filter?: CustomerFilter, limit?: number, offset?: number): Promise<Customer[]> {
    return this.getItems(filter, CUSTOMER, limit, offset);
  }

  getProviderItems(filter?: CustomerFilter, limit?: number, offset?: number): Promise<Customer[]> {
    return this.getItems(filter, PROVIDER, limit, offset);
  }

  async getItems(
    filter: CustomerFilter | undefined,
    dwxzcode: string,
    limit?: number,
    offset?: number,
  ): Promise<Customer[]> {
    const { accode, invid, showFlag, superId, dwxxRange, isAll, filterStr, sortBy, sortMode } = filter ?? {};
    const repo = await this.getRepo(Customer);
    const query = repo.createQueryBuilder('customer').where('customer.dwxzcode = :dwxzcode', { dwxzcode });
    if (accode) whereContains(query, ['accode'], accode);
    // Shop 5 with showFlag matches invid '5' and '0'; without invid, showFlag has no effect.
    if (invid) {
      const shops = showFlag ? [String(invid), '0'] : [String(invid)];
      query.andWhere('customer.invid IN (:...shops)', { shops });
    }
    if (superId) {
      query.andWhere('(customer.superid = :superId OR customer.id = :superId)', { superId: String(superId) });
    }
    if (filter?.excludeIds?.length) {
      query.andWhere('customer.id NOT IN (:...excludeIds)', { excludeIds: filter.excludeIds });
    }
    // The table has the alias customer here, so dw.id = 3 becomes customer.id = 3. The outer
    // brackets keep an OR in the range from bypassing the other conditions.
    if (dwxxRange) query.andWhere(`(${dwxxRange.replace(/\bdw\./g, 'customer.')})`);
    if (!isAll) query.andWhere('customer.delflag = 0');
    const text = withoutDoubleQuotes(filterStr);
    if (text) whereContains(query, ['name', 'namepy', 'rem', 'phone'], text);

    // The name goes into the SQL as it is, so anything but a column of Customer falls back to
    // optime.
    const column = isColumn(Customer, sortBy) ? sortBy : 'optime';
    // For sortMode 0, name sorts ascending and namepy descending. With no sortMode, name and
    // optime sort descending and namepy ascending.
    const isAscending = (sortMode === 0) !== (column === 'namepy');
    // Sorting ignores case. The id settles ties, so that equal rows keep their order from page to
    // page.
    query
      .orderBy(`LOWER(customer.${column})`, isAscending ? 'ASC' : 'DESC')
      .addOrderBy('customer.id', 'DESC');
    return page(query, limit, offset).getMany();
  }
}
