/**
 * Gives icons and labels the same colour, orange when focused and grey otherwise.
 */
export const tabColor = (focused: boolean): string => (focused ? '#ff5500' : '#666666');
