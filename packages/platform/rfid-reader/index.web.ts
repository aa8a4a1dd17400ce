/*
 * Chooses a browser's reader at load: the simulator, stocked with tags, if sample devices are on,
 * otherwise the one that throws.
 */
import { usesSampleDevices } from '../sample-devices';
import { unavailableReader } from './bindReader';
import { boundSampleTags, unboundSampleTags } from './sampleTags';
import { rfidReader as simulator } from './simulator';
import type { RFIDReader } from './types';

function sampleReader(): RFIDReader {
  // Puts 50 tags in range, with separate prefixes for bound and unbound ones.
  simulator.place([...boundSampleTags(47), ...unboundSampleTags(3)]);
  // For the console and for browser tests: `sampleRfidReader.place(['E280…'])`.
  Object.assign(globalThis, { sampleRfidReader: simulator });
  return simulator;
}

export const rfidReader: RFIDReader = usesSampleDevices ? sampleReader() : unavailableReader;
