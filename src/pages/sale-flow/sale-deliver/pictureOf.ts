import type { OwedStyle } from '@client/contract/owedGoods';
import type { StyleHeadProps } from '@client/vek-component/line-choice/StyleHead';

type Pictured = Pick<OwedStyle, 'fileId' | 'fileUrl' | 'fileOriginUrl'>;

/** The picture of a style: its signed addresses, if the server has sent them. */
export const pictureOf = ({ fileId, fileUrl, fileOriginUrl }: Pictured): StyleHeadProps['picture'] => ({
  docIDs: fileId,
  ...(fileUrl ? { urls: [fileUrl], urlsBig: [fileOriginUrl || fileUrl] } : { isFetch: true }),
});
