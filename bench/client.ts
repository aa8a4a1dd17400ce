import '../index';

const timeSkuWrite = async () => (await import('./timeSkuWrite')).timeSkuWrite();

Object.assign(globalThis, { timeSkuWrite });
