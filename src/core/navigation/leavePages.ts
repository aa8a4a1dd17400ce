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

const ONLY_UNCHANGED = Symbol('onlyUnchanged');

/** Marks an action that follows a reload instead of a press. Pages with unsaved input prevent it without a question. */
export const leaveUnchanged = <Action extends NavigationAction>(action: Action): Action => ({
  ...action,
  [ONLY_UNCHANGED]: true,
});

export const leavesOnlyUnchanged = (action: NavigationAction): boolean => ONLY_UNCHANGED in action;

export const leavesPages = (action: NavigationAction): boolean => CHOSEN_BY_USER in action;
