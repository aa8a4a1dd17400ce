/*
 * Answers the calls of the home page: its figures, its best-selling goods, and the settings each
 * staff member keeps for it. The settings live in one row per staff member, read through
 * homePageOf and written through keep. The remaining answers are fixed or echo the request.
 */
import { homeOps } from '@client/contract/home';
import { userDataOps } from '@client/contract/userData';
import { stockPlacesOf } from '../../book/stockPlaces';
import { answer, type Call } from '../../core/answer';
import { type HomePage, homePages } from '../../seed/userData';
import { homeFigures } from './homeFigures';
import { hotGoods } from './hotGoods';

/**
 * There is no row until the first save, so callers must allow for undefined.
 */
const homePageOf = ({ set, session }: Call) => set.table(homePages).find(session.login.staffId);
const menusOf = (call: Call) => Object.entries(homePageOf(call)?.menus ?? {});

/**
 * Changes the row of the signed-in staff member or adds it on the first save. Only the given
 * fields are replaced, so saving menus keeps the hot goods setting. `menus` itself is replaced as
 * a whole, which is why saveHomePage passes the other menus along with the changed one.
 */
function keep(call: Call, changes: Omit<HomePage, 'id'>) {
  const table = call.set.table(homePages);
  const id = call.session.login.staffId;
  if (table.find(id)) table.change(id, changes);
  else table.add({ id, ...changes });
  return {};
}

export const homeAnswers = [
  // The home offers no separate stores, so a shop includes its own. The reports list them apart.
  answer(homeOps.figures, ({ jsonParam }, call) => ({
    data: homeFigures(call, { ...jsonParam, shopIds: stockPlacesOf(call.set, jsonParam.shopIds) }),
  })),
  answer(homeOps.hotGoods, hotGoods),
  answer(homeOps.hotGoodsSetting, (_, call) => ({ data: homePageOf(call)?.hotGoods ?? {} })),
  answer(homeOps.saveHotGoodsSetting, ({ jsonParam }, call) => keep(call, { hotGoods: jsonParam })),

  answer(userDataOps.homePage, (_, call) => ({
    data: Object.fromEntries(menusOf(call).map(([menuCode, tds]) => [menuCode, { tds }])),
  })),
  answer(userDataOps.homePageMenus, ({ menuCodes }, call) => {
    // Codes come as one comma-separated text; a missing or empty one asks for all menus. Whole
    // codes are compared, so '1' does not match '12'.
    const menus = menusOf(call).filter(([menuCode]) => !menuCodes || menuCodes.split(',').includes(menuCode));
    return { data: { rows: menus.map(([menuCode, tds]) => ({ menuCode, tds })) } };
  }),
  answer(userDataOps.saveHomePage, ({ jsonParam: { menuCode, tds } }, call) =>
    keep(call, { menus: { ...homePageOf(call)?.menus, [menuCode]: tds } }),
  ),

  // No device can be bound to the local service.
  answer(homeOps.clawboxBindStatus, () => ({ bound: false })),
  answer(homeOps.verificationReminder, (_, { set }) => ({
    content: set.say(['请店主完成实名认证', 'The owner has yet to verify their identity.']),
  })),
  answer(homeOps.advert, () => ({ data: {} })),
  // Always reports the caller's version as the newest.
  answer(homeOps.clientRelease, ({ productVersion }) => ({ data: { version: productVersion } })),
];
