export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (char) => `&#${char.charCodeAt(0)};`);

/** A whole page. `title` is a text; `body` and `style` are markup. */
export const htmlPage = (title: string, body: string, style = '') => `<!doctype html>
<html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title>
<style>
  body { font: 16px/1.6 sans-serif; margin: 24px; color: #333; background: #fff }
  ${style}
</style>
${body}
</html>`;
