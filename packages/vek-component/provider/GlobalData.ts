import type { ProviderValue } from './providerValue';

/** The host's latest provider value, for code outside components. Its theme has all defaults filled in. */
export const GlobalData: { provider?: ProviderValue } = {};
