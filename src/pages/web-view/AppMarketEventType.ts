/** What the service's web pages ask of the client that shows them. */
export const AppMarketEventType = {
  setPageTitle: 'setPageTitle',
  HIDE_TITLE: 'HIDE_TITLE',
  closeApp: 'closeApp',
  shareWxMiniProgram: 'shareWxMiniProgram',
  shareMiniProgramForShopMall: 'shareMiniProgramForShopMall',
  REUEST_LOCATION: 'REUEST_LOCATION',
} as const;
