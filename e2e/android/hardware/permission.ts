/**
 * Answers a permission request as granted for good, without asking anyone.
 */
export const granted = async () => ({
  granted: true,
  status: 'granted',
  canAskAgain: true,
  expires: 'never',
});
