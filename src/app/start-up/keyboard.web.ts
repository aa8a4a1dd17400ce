// React Native for Web presses only buttons with Space. These roles are expected to respond to it as well.
const PRESSED_WITH_SPACE = ['checkbox', 'radio', 'switch', 'tab', 'combobox', 'menuitem']
  .map((role) => `div[role="${role}"]`)
  .join();

document.addEventListener(
  'keydown',
  (event) => {
    const { key, target, repeat } = event;
    if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(PRESSED_WITH_SPACE)) return;
    event.preventDefault();
    if (!repeat) target.click();
  },
  true,
);
