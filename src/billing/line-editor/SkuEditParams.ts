import type { Id } from '@client/contract/session';
import type { QuantityLimits } from './editorRules';
import type { LineEditorOptions } from './lineFields';

/** The parameters of the route "SkuEditView". */
export interface SkuEditParams extends LineEditorOptions, QuantityLimits {
  /** The warehouse whose stock is shown. Default: the one that the user's shop uses. */
  invid?: Id;
  /** "tablet": `openLineEditor` shows the editor in a modal over the bill. */
  model?: 'tablet' | '';
}
