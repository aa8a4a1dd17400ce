import type { ProviderValue } from './providerValue';

/** The host's last provider value, for code that runs outside components; its theme is complete. */
export const GlobalData: { provider?: ProviderValue } = {};
