/*
 * Gives the relay classes one log object to share.
 */
import { LogUtls } from '../sdk/PrintLogUtl';

export const MqttLogUtl = new LogUtls();
