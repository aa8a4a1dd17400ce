/*
 * Sets up logging on import. `productCode` overrides any `product` in `loganConfig`.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { setUpLog } from '@client/base/log/kwlog';

const { loganConfig, productCode } = getNetworkConfig();

setUpLog({ ...loganConfig, product: productCode });
