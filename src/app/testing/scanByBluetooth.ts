/*
 * Plays one complete scan against the simulator: its devices are replaced by a single scanner, the
 * app's scanner store connects to that by its address, the device sends the code as a line, and
 * the store disconnects again.
 */
import { container } from '@client/base/container/storeContainer';
import { SimulatedDevice } from '@client/platform/bluetooth/simulated/SimulatedDevice';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { act } from '@testing-library/react-native';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';

/** Connects a Bluetooth scanner for one code. */
export async function scanByBluetooth(code: string): Promise<void> {
  const device = new SimulatedDevice('Scanner', 'A');
  bluetooth.reset([device]);
  const scanners = container.resolve(SmartScannerStore);
  await act(() => scanners.connectScanner({ mac: 'A' }));
  await act(async () => device.send(`${code}\n`));
  await act(() => scanners.disconnectScanner());
}
