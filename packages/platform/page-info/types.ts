/** What a browser shows and announces about the page. */
export interface PageInfo {
  /** A BCP 47 tag. */
  setLanguage(tag: string): void;
  /** Shows a title until the returned function is called. Of several titles the latest is shown. */
  showTitle(title: string): () => void;
}
