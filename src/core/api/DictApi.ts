/*
 * Requests dictionaries by source name, with one member for each source, and the department tree.
 * The dictionary members all pass through fetchDictionary, which looks in dataMap before it sends.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { departmentOps } from '@client/contract/departments';
import type { AnswerOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';
import { observable } from 'mobx';

type Dictionary = AnswerOf<typeof userDataOps.dictionary>;

@injectable()
export class DictApi {
  /** Results by source. Intended: nothing is stored here, so every call reaches the server. */
  readonly dataMap = observable.map<string, Dictionary>(undefined, { deep: false });

  /**
   * An arrow function, because it needs this for fetchDictionary and so keeps working when it is
   * passed on without the instance.
   */
  fetchFinCatincodesList = (params: object = {}) => this.fetchDictionary('fincatincode', params);
  fetchFinCatoutcodesList = (params: object = {}) => this.fetchDictionary('fincatoutcode', params);
  fetchFinAccountsList = (params: object = {}) => this.fetchDictionary('finaccountcodecurinv', params);
  fetchCustomerCreditOrderByData = (params: object = {}) => this.fetchDictionary('757', params);

  fetchDepartmentData(params: object = {}) {
    return send(departmentOps.tree, params);
  }

  private async fetchDictionary(dictSource: string, params: object): Promise<Dictionary> {
    // The source alone is the map key, so an entry would answer whatever params are given. For
    // example, { a: 1 } with source '757' sends { dictSource: '757', a: 1 }.
    return this.dataMap.get(dictSource) ?? send(userDataOps.dictionary, { dictSource, ...params });
  }
}
