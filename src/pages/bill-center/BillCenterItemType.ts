/** The bill kinds of the bill centre: its route parameter `type`. */
export enum BillCenterItemType {
  sale = 'sale',
  saleOrder = 'saleOrder',
  purchage = 'purchage',
  purchageOrder = 'purchageOrder',
  requireGoods = 'requireGoods',
  saleDeliver = 'saleDeliver',
  collection = 'collection',
  logistics = 'logistics',
}
