import type { LatestRequest } from '@client/base/request/LatestRequest';
import { runInAction } from 'mobx';

/** Runs `show` as an action with the response, unless a newer request has started. */
export async function showLatest<Response>(
  requests: LatestRequest,
  request: Promise<Response>,
  show: (response: Response) => void,
): Promise<void> {
  const isNewest = requests.start();
  const response = await request;
  if (isNewest()) runInAction(() => show(response));
}
