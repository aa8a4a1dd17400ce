/** The messages that the service's web pages send to the client. */
export const AppMarketEventType = {
  setPageTitle: 'setPageTitle',
  HIDE_TITLE: 'HIDE_TITLE',
  closeApp: 'closeApp',
  shareWxMiniProgram: 'shareWxMiniProgram',
  shareMiniProgramForShopMall: 'shareMiniProgramForShopMall',
  REUEST_LOCATION: 'REUEST_LOCATION',
  /** The shop has changed who pays for its parcels. */
  consigneePayParamChange: 'consigneePayParamChange',
} as const;
