import 'reflect-metadata';
import { setUpLog } from '@client/base/log/kwlog';

setUpLog({ product: 'test', uploadUrl: '' });
