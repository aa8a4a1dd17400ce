import { getChatRobotUrl } from '@client/base/config/networkConfig';
import { dateUtil } from '@client/base/date/dateUtil';
import type { User } from '@/core/session/User';

/** Label and value of each line, as the people who read the alerts know them. */
export const linesOf = (lines: readonly (readonly [label: string, value: unknown])[]) =>
  lines.map(([label, value]) => `${label}：${value ?? ''}`).join('\n');

function alertText(message: string, { sn, mac, mobile }: User): string {
  const header = linesOf([
    ['时间', dateUtil.currentTime()],
    ['用户编号', sn],
    ['Tavro号', mac],
    ['手机号', mobile],
  ]);
  return `Lumaroapp\n${header}\n${message}`;
}

export const RobotUtil = {
  /** Tells the support group of trouble; never fails. */
  async sendRobotMsg(message: string, user: User = {}): Promise<void> {
    const url = getChatRobotUrl();
    if (!url) return;
    try {
      const response = await fetch(url, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json; charset=utf-8' },
        body: JSON.stringify({ msgtype: 'text', text: { content: alertText(message, user) } }),
      });
      await response.json();
    } catch {
      // The log has what the group does not learn.
    }
  },
};
