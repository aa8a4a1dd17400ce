import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { withoutSecrets } from '@client/base/log/withoutSecrets';
import { crashReport } from '@client/platform/crash-report';

/** One failure in ten is worth a report. */
const REPORTED_SHARE = 0.1;

/** Notes a picture that could not be shown. */
export function logImageError(uri: string, { error }: { error: string }): void {
  const text = `图片加载失败：【 ${withoutSecrets(uri)} 】，错误信息：【${error}】`;
  loganLogger.log(LogTypeEnum.PerfLog, text);
  if (Math.random() >= REPORTED_SHARE) return;
  crashReport.captureException(new Error(text), { tags: { type: 'image-load-error' } });
}
