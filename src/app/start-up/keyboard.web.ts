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

/** Higher than a browser's bars, lower than any keyboard. */
const LEAST_KEYBOARD_HEIGHT = 120;

const FIELD_MARGIN = 8;

/** Scrolls only the field's own list: `scrollIntoView` would also move a page that is sliding in. */
function reveal(field: Element | null) {
  for (let list = field?.parentElement; field && list; list = list.parentElement) {
    if (!/auto|scroll/.test(getComputedStyle(list).overflowY)) continue;
    const hidden = field.getBoundingClientRect().bottom - list.getBoundingClientRect().bottom;
    if (hidden > 0) list.scrollTop += hidden + FIELD_MARGIN;
  }
}

/**
 * The keyboard of an iPhone or iPad covers the page instead of making it smaller. Makes the client as high as the part
 * that is still visible, and keeps the focused field in view.
 */
function avoidKeyboard(viewport: VisualViewport) {
  let covered = 0;
  const update = () => {
    const root = document.getElementById('root');
    if (!root) return;
    const { height, offsetTop, scale } = viewport;
    const hidden = document.documentElement.clientHeight - height;
    const before = covered;
    // While the user has zoomed in, the viewport is smaller for another reason.
    covered = scale === 1 && hidden > LEAST_KEYBOARD_HEIGHT ? hidden : 0;
    root.style.height = covered ? `${height}px` : '';
    // Safari also moves the page up.
    root.style.marginTop = covered ? `${offsetTop}px` : '';
    if (covered && covered !== before) reveal(document.activeElement);
  };
  viewport.addEventListener('resize', update);
  viewport.addEventListener('scroll', update);
}

if (window.visualViewport) avoidKeyboard(window.visualViewport);
