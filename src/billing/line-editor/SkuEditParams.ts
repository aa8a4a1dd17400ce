import type { Id } from '@client/contract/session';
import type { PageOptions } from './editorRules';

/** The parameters of the route "SkuEditView". */
export interface SkuEditParams extends PageOptions {
  /** The warehouse whose stock is shown. Default: the one that the user's shop uses. */
  invid?: Id;
  /** "tablet": `openLineEditor` shows the editor in a modal over the bill. */
  model?: 'tablet' | '';
}
