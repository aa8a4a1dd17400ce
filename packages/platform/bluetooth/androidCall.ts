import { toError } from '../crash-report/toError';
import { assertBluetoothPermission } from './androidPermissions';
import { BluetoothError, type BluetoothErrorKind } from './BluetoothError';

/**
 * Returns a function that runs a library call after the permission check. A failure becomes a `BluetoothError`
 * of the kind that `kindsByCode` gives for its code, or else of the caller's `kind`.
 */
export function androidCall<Library>(
  library: () => Library,
  kindsByCode: Record<string, BluetoothErrorKind> = {},
) {
  return async <Result>(
    work: (client: Library) => Promise<Result>,
    kind: BluetoothErrorKind = 'other',
  ): Promise<Result> => {
    await assertBluetoothPermission();
    try {
      return await work(library());
    } catch (thrown) {
      const error = toError(thrown);
      const code = 'code' in error ? String(error.code) : '';
      throw new BluetoothError(kindsByCode[code] ?? kind, error.message);
    }
  };
}
