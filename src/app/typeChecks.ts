// Never run: the type check fails when one of these mistakes compiles.
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { detail_push, master_push } from '@/core/navigation/masterDetailNav';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { defineRoutes, joinRoutes } from './routes/route';
import { saleRoutes } from './routes/saleRoutes';

// @ts-expect-error unknown route
master_push('CustomerSelct');
// @ts-expect-error the pickers spell it `completeHanlder`
master_push('CustomerSelect', { completeHandler: () => {} });
// @ts-expect-error required parameters are missing
detail_push('WebView');

// @ts-expect-error the route is not declared
defineRoutes({ Undeclared: async () => () => null });
// @ts-expect-error the screen belongs to another route
defineRoutes({ SaleBillList: async () => (_: ScreenProps<'WebView'>) => null });
// @ts-expect-error a name is in two tables
joinRoutes([saleRoutes, { SaleBillList: saleRoutes.SaleBillList }]);

// @ts-expect-error the event belongs to the other emitter
EventBus.emit('saleBillDidChangedSuccessEvent');
// @ts-expect-error the payload is a record
DeviceEventEmitter.emit('ServerLineChange', 'https://line2');
