/** The loading state of a paged list. */
export enum RefreshState {
  Idle = 'idle',
  HeaderRefreshing = 'headerRefreshing',
  FooterRefreshing = 'footerRefreshing',
  NoMoreData = 'noMoreData',
  /** The next page failed, and the footer offers a retry. */
  Failure = 'failure',
}
