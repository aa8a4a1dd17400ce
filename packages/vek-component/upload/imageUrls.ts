import { toast } from '@client/base/dialogs/toast';
import { netRequest } from '@client/base/request/netRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import {
  DOC_URL_SEP,
  IMAGE_ADDRESSES_PATH,
  type ImageAddresses,
  type ImageAddressParams,
} from '@client/contract/documents';
import type { Id } from '@client/contract/session';
import { GlobalData } from '../provider/GlobalData';
import { EffectiveAddress } from './EffectiveAddress';

/** An image URL. Equivalent URLs are joined by "$$". */
export interface DocUrl {
  id: string;
  url?: string;
}

const providerSession = () => ({
  epid: GlobalData.provider?.userInfo?.epid,
  sessionid: GlobalData.provider?.sessionid,
});

/** The signed URLs of file ids joined by ",", in their order. On failure, shows the error and returns none. */
export async function batchGetImageUrls(
  fileId: string,
  thumbType?: number,
  session: { epid?: Id; sessionid?: string } = providerSession(),
): Promise<DocUrl[]> {
  if (!isIdSet(fileId)) return [];
  try {
    const params: ImageAddressParams = { fileId, thumbType, ...session, delimiter: DOC_URL_SEP };
    const { data } = await netRequest.post<ImageAddresses>(IMAGE_ADDRESSES_PATH, params);
    return fileId.split(',').map((id) => ({ id, url: data?.[id] }));
  } catch (error) {
    toast.show((error as Error).message);
    return [];
  }
}

const effective = new EffectiveAddress();

/** Replaces the joined URLs in `field` with the first one that responds. Resolves with the same list. */
export const filterEffectUrls = <Item extends object>(items: Item[], field: keyof Item) =>
  effective.choose(items, field);
