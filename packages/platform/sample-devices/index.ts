/** Whether simulators replace the devices that a browser lacks. Never on a phone. */
export const usesSampleDevices: boolean = false;
