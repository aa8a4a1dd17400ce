import { fromHex } from '../../bytes';
import { SimulatedDevice } from './SimulatedDevice';
import { SimulatedPrinter } from './SimulatedPrinter';

/** The local service lists the first two as the account's own printers and has newer firmware for the second. */
export const sampleDevices = (): SimulatedDevice[] => [
  new SimulatedPrinter('XT423-0001', 'DC:0D:30:00:00:01').with({
    password: '8888',
    manufacturerData: fromHex('7a69636f7800dc0d30000001'),
  }),
  new SimulatedPrinter('ZR98-0002', 'DC:0D:30:00:00:02').with({ isUpgradable: true }),
  new SimulatedPrinter('CC3-0003', 'DC:0D:30:00:00:03'),
  new SimulatedPrinter('POS-Unpairable', 'DC:0D:30:00:00:04').with({ refusesPairing: true }),
  new SimulatedPrinter('POS-Taken', 'DC:0D:30:00:00:05').with({ isTaken: true }),
  new SimulatedPrinter('POS-Silent', 'DC:0D:30:00:00:06').with({ neverAnswers: true }),
  new SimulatedDevice('Scanner-0007', 'AA:A8:A0:00:00:07').with({ radios: ['classic'] }),
];
