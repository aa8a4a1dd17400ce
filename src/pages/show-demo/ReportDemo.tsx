/*
 * Shows the report described by ReportDemoStore once the demo session is ready, and a message or
 * dots until then.
 */
import { EText } from '@client/vek-component/text/EText';
import { reportScreen } from '@/components/report/reportScreen';
import { ReportDemoStore } from './ReportDemoStore';
import { useDemoSession } from './useDemoSession';

/**
 * Built once at module level, because a component created during rendering would be a new type
 * each time and remount.
 */
const Report = reportScreen(ReportDemoStore);

export function ReportDemo() {
  const session = useDemoSession();
  if (session !== true) return <EText>{session ? session.message : '...'}</EText>;
  return <Report />;
}
