import { logFailure } from '@client/base/log/logFailure';
import { isRefusal } from '@client/base/request/KWError';

/**
 * Saves a correction of figures that the page shows. They are loaded again if the save is refused, since somebody else
 * may have changed them. `reload` must keep what the user has entered, so that it can be saved again.
 */
export async function saveShownFigures<Answer>(
  save: () => Promise<Answer>,
  reload: () => Promise<unknown>,
): Promise<Answer> {
  try {
    return await save();
  } catch (error) {
    if (isRefusal(error)) await reload().catch(logFailure('reload after a refused save'));
    throw error;
  }
}
