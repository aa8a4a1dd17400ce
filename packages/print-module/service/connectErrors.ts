/*
 * Builds the errors with which a connection attempt can fail, each through a function so that its
 * text is translated when the error is made; the last four also carry a PrintCode.
 */
import { i18n } from '@client/base/i18n/i18n';
import { PrintCode, PrintError } from '../sdk/PrintError';

export const connectErrors = {
  matchFailed: () => new PrintError(i18n.t('_print.connect.matchFailed')),
  timedOut: () => new PrintError(i18n.t('_print.connect.timedOut')),
  noPermission: () => new PrintError(i18n.t('_print.connect.noPermission'), PrintCode.noPermission),
  adapterOff: () => new PrintError(i18n.t('_print.connect.adapterOff'), PrintCode.adapterOff),
  unreachable: () => new PrintError(i18n.t('_print.connect.unreachable'), PrintCode.unreachable),
  noPrinter: () => new PrintError(i18n.t('_print.connect.noPrinter'), PrintCode.noPrinter),
};
