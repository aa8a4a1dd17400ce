/*
 * Turns the operations of the contract into functions that the pages and stores call to send
 * requests. `partnerKey` builds the part of a request that names the partner, which depends on the
 * side the user's company is on.
 */
import { sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { Identity, type PartnerKey, partnerOps } from '@client/contract/partners';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import type { Id } from '@client/contract/session';

/** The fields that name a partner in a request: `customerId` if the user's company is the provider, else `providerId`. */
export const partnerKey = (isProvider: Identity, id: Id): PartnerKey =>
  isProvider === Identity.PROVIDER ? { isProvider, customerId: id } : { isProvider, providerId: id };

export const bindCompany = sender(partnerOps.bindCompany);

// Goods
export const fetchPartnerGoods = sender(partnerOps.goods);
export const fetchPatnerSkuList = sender(partnerOps.skus);
export const fetchSuggestedSkus = sender(partnerOps.suggestedSkus);
/**
 * The type of this function's parameters is also the return type of `getSubmitParams`, so a change
 * to the operation shows up there.
 */
export const updateGoodsBindRel = sender(partnerOps.bindGoods);
export const unbindGoods = sender(partnerOps.unbindGoods);
export const batchAddGoods = sender(partnerOps.addGoods);
/**
 * `ReviewDetailStore` uses this as the source of its rows.
 */
export const fetchSuggestedGoods = sender(partnerOps.suggestedGoods);
export const confirmSuggestedGoods = sender(partnerOps.confirmSuggestions);

// Orders and deliveries
export const fetchStockListInProvider = sender(partnerOps.orders);
/**
 * Reads an order that is still to be delivered, while `fetchStockDetail` below reads a delivery.
 * The detail page picks between them by list type.
 */
export const fetchDeliveryDetail = sender(partnerOps.order);
export const fetchStockDetail = sender(partnerOps.delivery);
/**
 * Takes a delivery by its id, with accepted warnings added on a repeated try.
 */
export const stockInDelivery = sender(partnerOps.stockIn);

// Purchases
export const savePurchaseBillForm = sender(purchaseBillOps.save);
export const fetchGoodsLocationInfo = sender(purchaseBillOps.styleLocations);
export const fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);

export const fetchStatistics = sender(partnerOps.statistics);
