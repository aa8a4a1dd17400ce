/** What a list that loads page by page is doing. */
export enum RefreshState {
  Idle = 'idle',
  HeaderRefreshing = 'headerRefreshing',
  FooterRefreshing = 'footerRefreshing',
  NoMoreData = 'noMoreData',
  /** The next page failed: its footer offers to try again. */
  Failure = 'failure',
}
