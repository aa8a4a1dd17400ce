/*
 * Gives the app's named events a fixed form and passes them to the usage tracking service, which
 * adds the session data. The methods differ in what becomes the label: the name itself, a given
 * text or serialised parameters.
 */
import { singleton } from '@client/base/container/storeContainer';
import { BuryingPointSvc } from './BuryingPointSvc';

export enum UserEventType {
  FlashLoginFailed = 'FlashLoginFailed',
  ClickWXLogin = 'ClickWXLogin',
  WxLoginFail = 'WxLoginFail',
  HomeSearchKeyword = 'HomeSearchKeyword',
}

export enum UserEvent {
  Login_Mode_PassWord = 'Login_Mode_PassWord',
  Login_Mode_VertifyCode = 'Login_Mode_VertifyCode',
  Login_Mode_FlashLogin = 'Login_Mode_FlashLogin',
  Login_Mode_Wx = 'Login_Mode_Wx',
  Flash_Login_Failed = 'Flash_Login_Failed',
  Flash_Login_Exit = 'Flash_Login_Exit',
  Logistics_Billing = 'Logistics_Billing',
  Outside_Logistics_Billing = 'Outside_Logistics_Billing',
  Logistics = 'Logistics',
}

/** Named user events, for statistics. */
@singleton()
export class UserEventStatisticsSvc {
  constructor(private readonly buryingPointSvc: BuryingPointSvc) {}

  onEvent(type: UserEventType) {
    this.buryingPointSvc.send({ eventType: type, eventLabel: type });
  }

  onEventWithLabel(event: UserEvent | { eventId: UserEventType; label: string }) {
    // A plain event serves as both type and label: `UserEvent.Logistics` is sent as "Logistics"
    // twice.
    const { eventId, label } = typeof event === 'object' ? event : { eventId: event, label: event };
    this.buryingPointSvc.send({ eventType: eventId, eventLabel: label });
  }

  /**
   * The parameters become JSON text, so { a: 1 } is sent as {"a":1}. A circular object throws
   * here, before anything is sent.
   */
  onEventWithParam(type: UserEventType, params: Record<string, unknown>) {
    this.buryingPointSvc.send({ eventType: type, eventLabel: JSON.stringify(params) });
  }
}
