import type { ReportMode, ReportView } from './ReportDefinition';

type FullMode<Row extends object> = ReportView<Row> & ReportMode<Row>;

/** A mode of `mixedModes`. Its records have a type of their own, which only its own functions read. */
export const fullMode = <Row extends object>(mode: FullMode<Row>) => mode as unknown as FullMode<object>;

/** For a report whose modes have nothing in common. Each mode replaces the parts that a report must have. */
export function mixedModes(...modes: [FullMode<object>, ...FullMode<object>[]]) {
  const { request, head, fields, sort, row, sums } = modes[0];
  return { modes, request, head, fields, sort, row, sums };
}
