export enum AnalysisIndex {
  profit = 0,
  loss = 1,
}

export interface ProfitAnalysisParams {
  /** Whether the page explains a profit or a loss. */
  analysisIndex: AnalysisIndex;
  styleId: string;
  styleName?: string;
  styleCode?: string;
  /** The style's pictures, joined by ",". */
  fileId?: string;
  /** The sales that count: "YYYY-MM-DD", or empty for all. */
  prodate1?: string;
  prodate2?: string;
  shopId?: string;
}
