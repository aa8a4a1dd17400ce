/*
 * Gathers the logistics requests in one shared object, where each field is a function that sender
 * builds from an operation of the contract. It keeps no data and adds no defaults or error
 * handling; LogisticsSvc does that on top of it.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { logisticsOps } from '@client/contract/logistics';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';

/** Addresses, logistics companies, waybills and their tracks. */
@singleton()
export class LogisticsApi {
  getAddresData = sender(logisticsOps.regions);
  getFormatAddresData = sender(logisticsOps.formatAddress);
  getLogisticsAddressList = sender(logisticsOps.addresses);
  editLogisticsAddress = sender(logisticsOps.saveAddress);
  deleteLogisticsAddress = sender(logisticsOps.deleteAddress);

  getProviderList = sender(logisticsOps.providers);
  /**
   * Belongs to the sale delivery operations, as does subscribeLogisTrack.
   */
  getLogisInfoByNumber = sender(saleDeliveryOps.companyOfWaybill);
  /**
   * LogisticsSvc chooses between this request and getLastReceiver by whether the last waybill is
   * wanted.
   */
  getLastLogisticsInfo = sender(logisticsOps.lastInfo);
  getLastReceiver = sender(logisticsOps.lastReceiver);
  preBatchSave = sender(logisticsOps.batchInfo);

  logisticsBilling = sender(logisticsOps.order);
  /**
   * Takes a list of orders, where logisticsBilling takes a single one.
   */
  batchSaveLogisTrade = sender(logisticsOps.batchOrder);
  subscribeLogisTrack = sender(saleDeliveryOps.subscribeWaybill);
  getLogisticsTrajectory = sender(logisticsOps.track);

  fetchLogisticsBillList = sender(logisticsOps.list);
  fetchLogisticsBill = sender(logisticsOps.ofBill);
  cancelLogisticsBill = sender(logisticsOps.cancel);

  fetchAddressOfPlace = sender(logisticsOps.addressOfPlace);
}
