import { injectable } from '@client/base/container/storeContainer';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { containsText } from '@client/base/util/containsText';
import { permissionMap } from '@client/contract/permissions';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Customer } from '@/core/database/entities/Customer';
import type { Spu } from '@/core/database/entities/Spu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeFunction, OfferedParam } from '@/core/params/catalogues';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { customerScope } from '@/core/params/userScopes';
import { UserStore } from '@/core/session/UserStore';
import { offeredFunctions } from '@/pages/home/functions/functionRights';

export enum AggrregateType {
  All = 'all',
  Goods = 'goods',
  Dwxx = 'customer',
  Provider = 'provider',
  Function = 'fuction',
  Params = 'params',
}

export const kindTitles: Record<AggrregateType, TextKey> = {
  [AggrregateType.All]: 'all',
  [AggrregateType.Goods]: 'goods',
  [AggrregateType.Dwxx]: 'customer',
  [AggrregateType.Provider]: 'provider',
  [AggrregateType.Function]: 'functions',
  [AggrregateType.Params]: 'settings',
};

export type HitKind = Exclude<AggrregateType, AggrregateType.All>;

export type Hit = { id: string; name: string } & (
  | { type: AggrregateType.Goods; row: Spu }
  | { type: AggrregateType.Dwxx | AggrregateType.Provider; row: Customer }
  | { type: AggrregateType.Function; row: HomeFunction }
  | { type: AggrregateType.Params; row: OfferedParam }
);

interface Query {
  text: string;
  limit: number;
  offset?: number;
  /** Goods also match by their default price. */
  byPrice?: boolean;
  /** Orders goods by their default price instead of newest first. */
  priceOrder?: 'ASC' | 'DESC';
  /** Leaves out the customers that all shops share, if each shop has its own. */
  skipsShared?: boolean;
}

/** Functions and parameters are filtered in memory and come in one piece. */
export const isPaged = (type: HitKind) => type !== AggrregateType.Function && type !== AggrregateType.Params;

/** Searches the local database and the in-memory lists within the user's data ranges. It sends no request. */
@injectable()
export class LocalSearch {
  constructor(
    private readonly goodsDao: GoodsDao,
    private readonly customerDao: CustomerDao,
    readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
  ) {}

  isGranted(type: HitKind): boolean {
    if (type === AggrregateType.Goods)
      return this.permissionSvc.hasPermission(permissionMap.goodsManage.detail.id);
    if (type === AggrregateType.Params)
      return this.permissionSvc.hasPermission(permissionMap.settings.systemParams.id);
    return type !== AggrregateType.Provider || this.maySee('styleproviderid');
  }

  get showsPrice(): boolean {
    return this.bizParamsStore.isShowMoney() && this.maySee(`stdprice${this.priceType}`);
  }

  priceOf(style: Spu): string | undefined {
    return style[`stdprice${this.priceType}` as `stdprice${1 | 2 | 3 | 4 | 5}`] ?? undefined;
  }

  async find(
    type: HitKind,
    { text: filterStr, limit, offset = 0, byPrice, priceOrder, skipsShared }: Query,
  ): Promise<Hit[]> {
    const { userStore, bizParamsStore } = this;
    const matches = ({ name }: { name: string }) => containsText(name, filterStr);
    switch (type) {
      case AggrregateType.Goods: {
        const styleRange = userStore.isGM ? undefined : userStore.basicDictModel.styleRange;
        const filter = { filterStr, styleRange, pricetype: byPrice ? this.priceType : '' };
        const priceColumn = `stdprice${this.priceType}`;
        const rows = await (priceOrder
          ? this.goodsDao.selectGoods({ text: filterStr, styleRange, priceColumn, priceOrder }, limit, offset)
          : this.goodsDao.getGoodsItems(filter, limit, offset));
        return rows.map((row) => ({ type, id: String(row.id), name: row.name, row }));
      }
      case AggrregateType.Dwxx:
      case AggrregateType.Provider: {
        const scope = customerScope(userStore, bizParamsStore);
        if (skipsShared) scope.showFlag = false;
        const rows = await (type === AggrregateType.Dwxx
          ? this.customerDao.getCustomerItems({ ...scope, filterStr }, limit, offset)
          : this.customerDao.getProviderItems({ filterStr }, limit, offset));
        return rows.map((row) => ({ type, id: String(row.id), name: row.name, row }));
      }
      case AggrregateType.Function:
        return offeredFunctions()
          .filter(matches)
          .map((row) => ({ type, id: row.key, name: row.name, row }));
      case AggrregateType.Params:
        return bizParamsStore.systemParamsList
          .filter(matches)
          .map((row) => ({ type, id: row.code, name: row.name, row }));
    }
  }

  private get priceType() {
    return this.bizParamsStore.value('default_stdprice') || '1';
  }

  private maySee(field: string) {
    return this.bizParamsStore.hasSensitiveFieldsPermission(field).val === '1';
  }
}
