/** Leaves out parameters without a value, such as the period of all dates. */
export const withoutEmpty = (params: object): Record<string, unknown> =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== '' && value !== undefined));
