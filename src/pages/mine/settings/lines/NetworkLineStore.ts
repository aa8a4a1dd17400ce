/*
 * Turns the server groups of sdnSvc into sections of lines, measures the lines and switches the
 * one in use. `speeds` and `inUse` are the only state kept here, and `sections` is derived from
 * both, so a finished measurement or a switch updates the rows. A switch measures its line first
 * and goes ahead only if it responds.
 */
import { getNetworkConfig, getNetworkConfigParams } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { netRequest } from '@client/base/request/netRequest';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { sdnSvc } from '@/core/server-lines/sdnSvc';

export interface Line {
  name: string;
  lineUrl: string;
  isUse: boolean;
  /** In milliseconds. Absent until measured; -1 if the line does not respond. */
  speed?: number;
}

export interface LineSection {
  code: string;
  title: string;
  data: Line[];
}

const { t } = i18n;

const UNREACHABLE = -1;
const BUSINESS = 'base';

export function getSpeedTitle(speed: number | undefined): string {
  if (speed === undefined) return '-';
  // Must come before the bands, because -1 is also below 200 and would count as fast. A speed of
  // 200 is fast, 201 to 600 is fair and 601 is slow.
  if (speed === UNREACHABLE) return t('networkAbnormal');
  const band = speed <= 200 ? t('_settings.fast') : speed <= 600 ? t('_settings.fair') : t('_settings.slow');
  return t('_settings.speed', { band, count: speed });
}

/**
 * Removes a port only if a slash or the end follows, so "host:8443/api" after the scheme becomes
 * "host/api". An address without a port comes back unchanged.
 */
export const withoutPort = (url: string) => url.replace(/^(\w+:\/\/[^/]+):\d+(?=\/|$)/, '$1');

/**
 * A function and not a constant, since the addresses have to be read again after a switch.
 */
const urlsInUse = () => [netRequest.getBaseUrl(), getNetworkConfig().confcServerUrl];

@injectable()
export class NetworkLineStore {
  /**
   * Keyed by address, so a line keeps its result when the sections are rebuilt.
   */
  private readonly speeds = observable.map<string, number>();
  @observable.ref private inUse = urlsInUse();

  constructor() {
    makeObservable(this);
  }

  /** The servers that have lines, the business server first. */
  @computed get sections(): LineSection[] {
    // `filter` makes a new array, so the sort does not reorder the groups held by sdnSvc. Groups
    // other than the business server compare as equal and keep their order.
    return sdnSvc.groups
      .filter(({ lines }) => lines.length)
      .sort((a, b) => Number(b.code === BUSINESS) - Number(a.code === BUSINESS))
      .map(({ code, name, lines }) => ({
        code,
        title: name,
        data: lines.map(({ domain }, index) => ({
          name: t('_settings.line', { count: index + 1 }),
          lineUrl: domain,
          isUse: this.inUse.includes(domain),
          speed: this.speeds.get(domain),
        })),
      }));
  }

  /** The web page that tests the lines of the first section. It expects the list as plain JSON. */
  get lineCheckUrl(): string {
    const lines = this.sections[0]?.data ?? [];
    // Spreading `false` adds nothing, so `isUse` appears only on a line in use. Without any
    // section the list is empty.
    const urls = lines.map(({ lineUrl: url, name, isUse }) => ({ url, name, ...(isUse && { isUse }) }));
    return `${getNetworkConfigParams().vekWebViewHttp}/ping?language=${i18n.locale}&urls=${JSON.stringify(urls)}`;
  }

  async measureAll(): Promise<void> {
    // The lines are measured at the same time. A failed one resolves to -1, so it does not cut the
    // others short.
    await Promise.all(
      this.sections.flatMap(({ code, data }) => data.map(({ lineUrl }) => this.measure(lineUrl, code))),
    );
  }

  /** Rejects, and changes nothing, if the line does not respond. */
  async switchLine(lineUrl: string, code: string): Promise<void> {
    // Measures afresh, because an earlier result may no longer hold.
    if ((await this.measure(lineUrl, code)) === UNREACHABLE) throw new Error(t('currentLineNotAvailable'));
    sdnSvc.setCurrentUseLineByCode(code, lineUrl);
    runInAction(() => {
      // Has to follow the call to sdnSvc, or the old addresses would be read again.
      this.inUse = urlsInUse();
    });
  }

  private async measure(lineUrl: string, code: string): Promise<number> {
    // Failure becomes a number, so the list can show it and switchLine can compare it.
    const speed = await sdnSvc.testLineSpeed(lineUrl, code).catch(() => UNREACHABLE);
    runInAction(() => this.speeds.set(lineUrl, speed));
    return speed;
  }
}
