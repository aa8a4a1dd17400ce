/*
 * Gives the entries of the rights trees and the role parameters their Chinese and English names.
 * One long string holds all of them; it is parsed once, when the module loads, into a map from key
 * to a pair of names. `rightName` then only looks up the key.
 */
import type { Wording } from '../../core/wording';

/**
 * Entries are separated by commas. Within an entry the first space ends the key, the second ends
 * the Chinese name, and the rest is the English name. So no name may contain a comma, and a
 * Chinese name may contain no space: "绑定RFID" is written without one for this reason. Line breaks
 * must come right after a comma, where trimming removes them. A key has one name wherever it
 * occurs in a tree, so "add" reads the same under sales and under purchases, and an entry that
 * needs other words needs another key.
 */
const table = `billKinds 单据 Bills, home 首页 Home, stock 库存 Stock, hotGoods 热销款 Best sellers, sumBar 汇总栏 Totals bar,
  statistics 统计 Statistics, salesByCustomer 按客户销售 Sales by customer, task 任务 Tasks, application 应用 Applications,
  cloudBill 云单 Catalogue, sale 销售单 Sales, add 新增 Add, disable 作废或停用 Void or disable, detail 查看详情 View details,
  printer 打印 Print, share 分享 Share, copy 复制 Copy, finish 终结 End, refund 退款 Refund, verify 核销 Offset,
  sumData 查看汇总 View totals, deleteOweReopen 删除欠货重开 Reopen owed goods, byOrder 按订单开单 Bill an order,
  billTools 开单工具 Bill tools, markShipped 标记已发货 Mark as shipped, unmarkShipped 取消已发货 Unmark as shipped,
  pending 挂单 Held bills, print 打印 Print, saleOrder 销售订单 Sales orders, audit 审核 Approve,
  cancelAudit 取消审核 Undo approval, changeHistory 修改记录 Change history, pick 配货 Pick, purchase 采购单 Purchases,
  edit 修改 Edit, printCode 打印条码 Print barcodes, scanInStorage 扫码入库 Scan in, replenish 智能补货 Replenish,
  addToCart 加入补货单 Add to cart, setting 设置 Settings, purchaseOrder 采购订单 Purchase orders,
  addFromList 从列表新增 Add from list, returnNotice 退货通知 Return notices, cancel 取消 Cancel,
  stockOut 出库 Stock out, printBarcode 打印条码 Print barcodes, requireGoods 要货单 Stock requests,
  sampleLending 借样 Sample loans,
  register 登记 Register, records 记录 Records, transferOut 调出 Transfers out, transferIn 调入 Transfers in,
  done 已调入 Received, wait 待调入 Waiting, save 保存 Save, inventory 盘点 Stock counts, handle 处理 Process,
  sendGoods 欠货发货 Deliveries, send 发货 Deliver, clearAll 清空欠货 Clear owed goods, bill 按单据 By bill,
  billDetail 按明细 By line, sum 查看汇总 View totals, oweBillAnalysis 欠货分析 Owed goods analysis,
  sendBillAnalysis 发货分析 Delivery analysis, basicMessage 基础资料 Base data, account 账户 Accounts,
  customer 客户 Customers, disableTopUp 作废储值单 Void top-ups, statement 对账单 Statement, points 积分 Points, saleHistory 销售记录 Sales history,
  info 客户信息 Overview, consumption 拿货分析 Spending, collections 收款记录 Payments, collect 收款 Collect,
  editOwedGoods 修改欠货 Edit owed goods, orderingHistory 订货记录 Order history, provider 厂商 Suppliers,
  credit 付款 Pay, balanceSum 欠款汇总 Total balance, shop 门店 Shops, staff 员工 Staff, goodsManage 商品 Goods,
  totalInv 总库存 Total stock, checkInv 查库存 Check stock, profit 利润 Profit, saleCondtion 销售情况 Sales figures,
  purchaseCondtion 采购情况 Purchase figures, goodsProperty 商品属性 Goods properties, color 颜色 Colour, size 尺码 Size,
  customerProperty 客户属性 Customer properties, customerCategory 客户类别 Customer categories, inv 库存 Stock,
  invFlow 库存流水 Stock movements, billCenter 单据中心 Bill centre, byBill 按单据 By bill, byDetail 按明细 By line,
  collection 收款单 Payments, export 导出 Export, agency 代收 COD, received 已收款 Received,
  partnerNetwork 商圈 Partner network,
  reports 报表 Reports, salesByGoods 按商品销售 Sales by goods, onlinePay 在线收款 Online payments,
  profitRanking 利润排行 Profit ranking, finance 财务 Finance, receivableAdjust 应收调整 Adjust receivables,
  dueAdjust 应付调整 Adjust payables, incomeExpense 收支 Income and expense, flow 流水 Movements, bills 单据 Bills,
  addIncome 新增收入 Add income, editIncome 修改收入 Edit income, addExpense 新增支出 Add expense,
  editExpense 修改支出 Edit expense, settings 设置 Settings, systemParams 系统参数 System settings,
  bindRfid 绑定RFID Link RFID tags, colorTags 标签 Labels,
  alerts 预警 Alerts, lowStock 库存不足 Low stock, overdue 欠款逾期 Overdue balances, billNews 单据消息 Bill messages,
  newOrder 新订单 New orders, billVoided 单据作废 Voided bills, listing 上下架 Listing, prices 价格 Prices,
  orders 订单 Orders, warehouse 仓库 Warehouse, saleBackReturn 销退退厂 Send customer returns to suppliers,
  locationInquiry 查库位 Look up locations, workStage 记录工序 Record work stages,
  searchGoods 找货 Find goods, setLocation 设置库位 Set the location, productionInbound 生产入库 Production receipts,
  enableLocation 启用停用库位 Enable and disable locations, findPackage 找包裹 Find packages, picking 拣货 Picking,
  merge 合并拣货 Combine pickings, addReturn 新增退厂拣货 Add supplier returns, addTransfer 新增调出拣货 Add transfers out,
  addOther 新增其他出库拣货 Add other stock-outs, sendDirectly 直接发货 Send without picking,
  assignPicker 指定拣货人 Choose the picker, sending 拣货发货 Send picked goods,
  checkGoods 验货 Check goods, printReserved 打印预留商品 Print reserved goods, pages 页面 Pages, waitPicking 待拣货 To pick,
  pickingTasks 拣货任务 Picking tasks, requireGoodsPicking 要货单拣货 Pick stock requests, putAway 上架 Put away,
  moveGoods 库位移货 Move goods, countLocations 库位盘点 Count locations, movements 库位流水 Location history,
  trackPackage 包裹状态 Parcel status, receiveReturn 收退货 Receive returns, visitors 访客 Visitors,
  sale_allow_modify_pagmoney 修改收款金额 Change payment amounts, sale_allow_modify_price 修改销售价格 Change sale prices,
  sale_allow_modify_special_rem 修改特殊备注 Change special remarks, show_customer_balance 查看客户欠款 See customer balances,
  show_money 查看金额 See amounts, modifyafterprint 打印后修改单据 Change a bill after printing`;

/**
 * If a key is listed twice, the later entry replaces the earlier one without any error.
 */
const names = new Map(
  table.split(',').map((row): [string, Wording] => {
    // For "hotGoods 热销款 Best sellers" this gives the key "hotGoods", the Chinese name "热销款" and
    // the two words "Best" and "sellers", which are joined again below. The defaults satisfy the
    // type checker for entries with too few words; such an entry ends up with an empty name.
    const [key = '', chinese = '', ...english] = row.trim().split(' ');
    // The pair has Chinese first and English second, the same order as in the wordings that are
    // written out elsewhere in these modules. An unknown key never gets here: `rightName` answers
    // it with the key itself in both languages, so a forgotten name shows up as a bare key on the
    // screen.
    return [key, [chinese, english.join(' ')]];
  }),
);

/** The name of a right or role parameter, by its key in `permissionMap` or its code. */
export const rightName = (key: string): Wording => names.get(key) ?? [key, key];
