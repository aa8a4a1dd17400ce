import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { crashReport } from '@client/platform/crash-report';
import { withoutSecrets } from '@client/platform/log-file/withoutSecrets';

/** One failure in ten is reported. */
const REPORTED_SHARE = 0.1;

/** Records an image that failed to load. */
export function logImageError(uri: string, { error }: { error: string }): void {
  const text = `图片加载失败：【 ${withoutSecrets(uri)} 】，错误信息：【${error}】`;
  loganLogger.log(LogTypeEnum.PerfLog, text);
  if (Math.random() >= REPORTED_SHARE) return;
  crashReport.captureException(new Error(text), { tags: { type: 'image-load-error' } });
}
