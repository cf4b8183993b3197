/**
 * Builds plain HTML pages and makes text fit to stand in them. The page puts its title and content
 * in just as they come, so a caller passes plain text through the escaping first.
 */
const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
/**
 * Goes over the text once, so the ampersands it writes aren't escaped again: "a<b" becomes
 * "a&lt;b", not "a&amp;lt;b".
 */
export const escape = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character] ?? character);

/** A plain page that follows the system's appearance. `content` is HTML. */
export const webPage = (title: string, content: string) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title} · Fennick</title>
<style>
  :root { color-scheme: light dark; font: 17px/1.5 system-ui, sans-serif }
  body { max-width: 40rem; margin: 0 auto; padding: 1.5rem }
  h1 { font-size: 1.6rem }
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 0.3rem 0.6rem 0.3rem 0; border-bottom: 1px solid #8885; text-align: left }
  input, button { font: inherit; padding: 0.5rem 0.8rem }
  /* A finger that pulls the page down would load it anew, without what was typed. */
  :root:has(input) { overscroll-behavior-y: none }
</style>
<h1>${title}</h1>
${content}
</html>
`;
