/*
 * Builds the one switcher that holds the lines of all server groups, and connects it to the rest
 * of the app. When a group changes its line, one hook applies the new address to the session or
 * the network configuration, and another records the switch and reports a sample of them.
 * Importing the module also fills the `confc` group from the network configuration; the other
 * groups start empty and need their lines set later.
 */
import { getNetworkConfigParams, setNetworkConfig } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ServerLineSwitcher } from '@client/base/request/ServerLineSwitcher';
import { crashReport } from '@client/platform/crash-report';
import { UserActionSvc } from '@client/user-action/UserActionSvc';
import type { UserStore } from '@/core/session/UserStore';

/** One switch in five is reported. */
const REPORTED_SHARE = 0.2;

const { t } = i18n;

/** The app-wide server line switcher. It outlives sessions, so it resolves stores on each switch. */
export const sdnSvc = new ServerLineSwitcher(
  [
    {
      code: 'confc',
      lines: [],
      condition: { total: 2, fail: 1 },
      // A getter translates the name on each read, whereas a plain value would keep the language
      // in use at import.
      get name() {
        return t('settingsServer');
      },
    },
    {
      code: 'base',
      lines: [],
      condition: { total: 5, fail: 2, dontCheckSelf: true },
      get name() {
        return t('mainServer');
      },
    },
    {
      code: 'oa',
      lines: [],
      condition: { total: 3, fail: 2 },
      name: 'OA',
    },
    {
      code: 'amkt',
      lines: [],
      condition: { total: 3, fail: 2 },
      get name() {
        return t('marketingServer');
      },
    },
    {
      code: 'imgUpload',
      lines: [],
      condition: { total: 2, fail: 1, dontCheckSelf: true },
      get name() {
        return t('pictureServer');
      },
    },
  ],
  {
    onLineChange(code, url) {
      kwlog(`onLineChange${code}line=${url}`);
      // The store is resolved by its string name because the import above is for types only and
      // loads no module.
      if (code === 'base') container.resolve<UserStore>('UserStore').switchServerLine(url);
      if (code === 'confc') setNetworkConfig({ confcServerUrl: url });
    },
    onSuccess(code, newUrl, oldUrl) {
      kwlog(`线路切换成功,code:${code} / newUrl:${newUrl} / oldUrl:${oldUrl}`);
      UserActionSvc.getInstance().onLineChange(code, newUrl, oldUrl);
      // A group's first line has no old one and is no real switch. Otherwise a draw of 0.1 is
      // reported and one of 0.2 is not.
      if (!oldUrl || Math.random() >= REPORTED_SHARE) return;
      crashReport.captureMessage(`sdn线路切换[${newUrl}]`, {
        tags: { type: 'sdn-switch', 'sdn-lineCode': code },
        fingerprint: [newUrl],
      });
    },
    log: (text) => kwlog(text),
  },
);

const { confcServerUrl, confcServerIPUrl } = getNetworkConfigParams();
/**
 * The set drops the second address when both are equal, and keeps the configured one first.
 */
const addresses = [...new Set([confcServerUrl, confcServerIPUrl])];
// Logins use this server, so never switch from an HTTPS line to plain HTTP.
const safe = addresses.filter((url) => url.startsWith('https:') || !confcServerUrl.startsWith('https:'));
// With an HTTPS server and a plain HTTP second address, only the first is registered. If the
// server itself uses HTTP, both stay.
sdnSvc.setLinesByCode(
  safe.map((domain) => ({ domain })),
  'confc',
);
