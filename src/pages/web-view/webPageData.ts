import type { UserStore } from '@/core/session/UserStore';

const DICTIONARIES = [
  'sql_matseason',
  'sql_year',
  'dict_perfCalcMethod',
  'dict_perfCalcRule',
  'dict_perfCalcRuleNew',
  'dict_perfCalcType',
  'dict_dwtype_self',
  'pricename',
] as const;

const USER_FIELDS = ['id', 'invid', 'invname', 'name', 'roleid', 'rolename', 'baseURL'] as const;

/** Picks the fields that exist in the record. */
const pick = <Fields extends object, Name extends keyof Fields>(record: Fields, names: readonly Name[]) =>
  Object.fromEntries(names.filter((name) => record[name] !== undefined).map((name) => [name, record[name]]));

/** The session data passed to a page of the service's web application. */
export function webPageData(userStore: UserStore) {
  const { user = {}, basicDictModel } = userStore;
  return {
    requestCommonParam: userStore.requestCommonParam(),
    userInfo: { ...pick(user, USER_FIELDS), _cid: user.cluster },
    basicDictModel: pick(basicDictModel, DICTIONARIES),
  };
}
