/** Browsers throw on any access where the user blocks site data, and on writes where the storage is full. */
function attempt<Result>(access: () => Result): Result | undefined {
  try {
    return access();
  } catch {
    return undefined;
  }
}

const siteStorage = (open: () => Storage) => ({
  get: (key: string) => attempt(() => open().getItem(key)) ?? undefined,
  set: (key: string, value: string) => attempt(() => open().setItem(key, value)),
});

/** `localStorage`, or nothing where it is full or blocked. */
export const sharedStorage = siteStorage(() => localStorage);

/** `sessionStorage`, or nothing where it is full or blocked. */
export const tabStorage = siteStorage(() => sessionStorage);
