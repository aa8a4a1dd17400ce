/*
 * Stands in for Bluetooth where there is none, with the full interface, so that callers need no
 * separate code path to load it. Operations reject and subscriptions stay silent.
 */
import { UnavailableError } from '../unavailable';
import type { Bluetooth } from './types';

/**
 * Creates the rejection on each call; a shared promise would already be rejected when the module
 * loads.
 */
const fail = () => Promise.reject(new UnavailableError('Bluetooth'));
/**
 * Returns an unsubscribe function that does nothing, so the usual clean-up still works.
 */
const never = () => () => {};

/** Web Bluetooth neither lists the devices in range nor speaks classic Bluetooth. */
export const unavailableBluetooth: Bluetooth = {
  isAvailable: false,
  permissions: { requestBluetooth: fail, requestLocation: fail, isLocationOn: fail },
  classic: {
    isEnabled: fail,
    requestEnable: fail,
    bondedDevices: fail,
    discover: fail,
    cancelDiscovery: fail,
    pair: fail,
    connect: fail,
    isConnected: fail,
    disconnect: fail,
    write: fail,
    onEnabledChanged: never,
    onDeviceFound: never,
    onDeviceLost: never,
    onData: never,
  },
  le: {
    start: fail,
    state: fail,
    scan: fail,
    stopScan: fail,
    connect: fail,
    requestMtu: fail,
    disconnect: fail,
    isConnected: fail,
    connectedPeripherals: fail,
    characteristics: fail,
    startNotification: fail,
    write: fail,
    onStateChanged: never,
    onPeripheralFound: never,
    onScanStopped: never,
    onPeripheralLost: never,
    onNotification: never,
  },
};
