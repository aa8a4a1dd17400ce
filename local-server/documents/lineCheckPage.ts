import { LINE_TEST_PATH } from '@client/contract/values';

/** Times a request to each line in the "urls" parameter. Only lines of this service are contacted. */
export const lineCheckPage = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Line check</title>
<body style="font: 16px/2 sans-serif; margin: 24px; color: #333">
<script>
  for (const { url, name, isUse } of JSON.parse(new URLSearchParams(location.search).get('urls') ?? '[]')) {
    if (new URL(url).origin !== location.origin) continue;
    const row = document.body.appendChild(document.createElement('div'));
    const show = (result) => (row.textContent = name + (isUse ? ' ✓' : '') + ': ' + result);
    const started = performance.now();
    show('…');
    fetch(url + '/${LINE_TEST_PATH}').then(
      ({ status }) => show(status < 500 ? Math.round(performance.now() - started) + ' ms' : '✗'),
      () => show('✗'),
    );
  }
</script>
</html>`;
