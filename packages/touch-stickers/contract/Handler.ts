import type { ActionType } from '../stores/ActionType';
import type {
  AiPromptConfig,
  Result,
  Shop,
  SSEConfig,
  StatItem,
  Sticker,
  StickerDetails,
  StickerFunc,
} from './records';

/** The host does not offer an operation. The message is for developers. */
export class NotImplementedError extends Error {
  override readonly name = 'NotImplementedError';
}

const missing = (message: string): Promise<never> => Promise.reject(new NotImplementedError(message));

interface OfSticker {
  code: string;
}

interface PromptParams extends OfSticker {
  type: ActionType;
  aiPromptConfig: AiPromptConfig;
}

/** What the package asks of its host. A host overrides the operations that it offers; the others fail. */
export class Handler {
  /** A request for the figures of a sticker. */
  post(params: OfSticker & { request: 'statistics' }): Promise<Result<{ rows?: StatItem[] }>> {
    return missing(`post method not implemented, params: ${JSON.stringify(params)}`);
  }

  /** `copyFrom`: the code of a sticker whose functions the new one starts with. */
  bindTouchSticker(params: OfSticker & { shopId?: string; copyFrom?: string }): Promise<unknown> {
    return missing(`bindTouchSticker method not implemented, params: ${JSON.stringify(params)}`);
  }

  loadStickerList(params: object): Promise<Result<{ rows?: Sticker[] }>> {
    return missing(`loadStickerList method not implemented, params: ${JSON.stringify(params)}`);
  }

  /** The shops that have no sticker yet. */
  loadShopList(_params?: object): Promise<Shop[]> {
    return missing('loadShopList method not implemented, ');
  }

  shareToFriends(_params: OfSticker & { image: string }): Promise<unknown> {
    return missing('shareToFriends method not implemented');
  }

  shareToMoment(_params: OfSticker & { image: string }): Promise<unknown> {
    return missing('shareToMoment method not implemented');
  }

  /** Resolves with the code of the scanned sticker, or with nothing when the user gave up. */
  scan(): Promise<string | undefined> {
    return missing('scan method not implemented');
  }

  loadDetails(_params: OfSticker): Promise<Result<StickerDetails>> {
    return missing('loadDetails method not implemented');
  }

  /** The kinds of function that the sticker may offer. */
  loadUsableFuncs(_params: OfSticker): Promise<Result<{ rows?: string[] }>> {
    return missing('loadUsableFuncs method not implemented');
  }

  saveFunc(
    _params: OfSticker & { func: StickerFunc; shopInfo?: StickerDetails['shopInfo'] },
  ): Promise<unknown> {
    return missing('saveFunc method not implemented');
  }

  removeFunc(_params: OfSticker & { type: ActionType }): Promise<unknown> {
    return missing('removeFunc method not implemented');
  }

  loadSSEConfig(_params: OfSticker & { prompt: string }): Promise<SSEConfig> {
    return missing('loadSSEConfig method not implemented');
  }

  /** The prompt behind the text that the sticker's visitors get. */
  getTouchStickerPrompt(_params: PromptParams): Promise<string> {
    return missing('getTouchStickerPrompt method not implemented');
  }

  /** The prompt of a trial. */
  getSimulatePrompt(_params: PromptParams): Promise<string> {
    return missing('getSimulatePrompt method not implemented');
  }

  sortTouchStickerFuncs(_params: OfSticker & { types: readonly ActionType[] }): Promise<unknown> {
    // Intended: hosts know the operation by this name.
    return missing('sortTouchSticker method not implemented');
  }

  buy(): Promise<unknown> {
    return missing('buy method not implemented');
  }

  // The following act at once, and fail at once.

  /** Lets the host edit a function itself. `onSaved` hands the result back. */
  customEdit(
    _code: string,
    _type: ActionType,
    _func: StickerFunc | undefined,
    _onSaved?: (func: StickerFunc) => void,
  ): void {
    throw new NotImplementedError('customEdit method not implemented');
  }

  customTutorialJump(_type: ActionType, _params?: readonly unknown[]): void {
    throw new NotImplementedError('customTutorialJump method not implemented');
  }

  /** Leads the user on after a successful bind. */
  bindSuccessJump(_code: string): void {
    throw new NotImplementedError('bindSuccessJump method not implemented');
  }
}

/** Whether the host has overridden the operation. */
export const isOffered = (handler: Handler, operation: keyof Handler): boolean =>
  handler[operation] !== Handler.prototype[operation];
