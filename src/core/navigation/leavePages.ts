import type { NavigationAction } from '@react-navigation/native';

/** A symbol, because React Navigation copies the action on its way to the pages. */
const CHOSEN_BY_USER = Symbol('chosenByUser');

/**
 * Marks an action of a control that leads away from the open pages, such as the home icon. Pages with unsaved input ask
 * before such an action closes them, as they do for the back key.
 */
export const leavePages = <Action extends NavigationAction>(action: Action): Action => ({
  ...action,
  [CHOSEN_BY_USER]: true,
});

export const leavesPages = (action: NavigationAction): boolean => CHOSEN_BY_USER in action;
