import { loadStored } from '@client/base/storage/loadStored';
import { recordOf } from '@client/base/storage/shapes';
import { storeQuietly } from '../sdk/recordStore';
import type { StoredKey } from './PrintBleState';
import type { SceneId } from './types';

const keyOf = (scene: SceneId, code?: string) => (code ? `${scene}_${code}` : String(scene));

/** A stored value per scene, and per scene and printer code. Storage failures count as nothing stored. */
export class SceneCache<Value> {
  constructor(private readonly storedKey: StoredKey) {}

  /** Undefined if nothing was ever stored. */
  all(): Promise<Partial<Record<string, Value>> | undefined> {
    return loadStored(this.storedKey, recordOf<Partial<Record<string, Value>>>());
  }

  async get(scene: SceneId, code?: string): Promise<Value | undefined> {
    return (await this.all())?.[keyOf(scene, code)];
  }

  /** Always sets the scene's plain entry too. `undefined` removes. Of two overlapping writes the last wins. */
  async set(scene: SceneId, code: string | undefined, value: Value | undefined): Promise<void> {
    await storeQuietly(this.storedKey, {
      ...(await this.all()),
      [keyOf(scene, code)]: value,
      [keyOf(scene)]: value,
    });
  }
}
