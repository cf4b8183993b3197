import { existsSync } from 'node:fs';
import { extname, join } from 'node:path';
import compression from 'compression';
import express from 'express';
import { app } from './app';

/** The build puts a hash of the contents into these names. */
const hashedName = /[.-][0-9a-f]{10,}\./;

/** The local service together with the browser app that was built into the folder `root`. */
export function site(root: string) {
  const files = express.static(root, {
    setHeaders(response, file) {
      response.setHeader('Cache-Control', hashedName.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache');
    },
  });

  return express()
    .disable('x-powered-by')
    .use(compression())
    .use(app)
    .get(/\.\w+$/, (request, response, next) => {
      // The build left a compressed copy beside every file that gains by it.
      if (request.acceptsEncodings('br') && existsSync(join(root, `${request.path}.br`))) {
        response.type(extname(request.path)).vary('Accept-Encoding').set('Content-Encoding', 'br');
        request.url = `${request.path}.br`;
      }
      next();
    })
    .use(files)
    .get(/\/[^/.]*$/, (_request, response) => {
      // Each tab has an address of its own, and all of them are the same page.
      response.set('Cache-Control', 'no-cache').sendFile('index.html', { root });
    });
}
