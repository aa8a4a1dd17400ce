import { usesSampleDevices } from '../sample-devices';
import { postPaper } from './simulated/postPaper';
import { SimulatedPrinter } from './simulated/SimulatedPrinter';
import { bluetooth as simulator } from './simulator';
import type { Bluetooth } from './types';
import { unavailableBluetooth } from './unavailableBluetooth';

function sampleBluetooth(): Bluetooth {
  const service = process.env.EXPO_PUBLIC_SERVICE_URL ?? globalThis.location.origin;
  for (const device of simulator.devices) {
    // About the pace of a real link, so that progress can be seen.
    device.writeDelayMs = 15;
    if (device instanceof SimulatedPrinter) postPaper(device, service);
  }
  // For the console and for browser tests: `sampleBluetooth.device('XT423-0001').switchOff()`.
  Object.assign(globalThis, { sampleBluetooth: simulator });
  return simulator;
}

export const bluetooth: Bluetooth = usesSampleDevices ? sampleBluetooth() : unavailableBluetooth;
