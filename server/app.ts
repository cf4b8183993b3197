import express from 'express';

/** The local service, which stands in for the real web service. Each group of endpoints is a router of its own. */
export const app = express();

app.get('/health', (_request, response) => {
  response.json({ status: 'ok' });
});

// Without this an endpoint that doesn't exist would answer with the page of the app.
app.use(/^\/v[\d.]+/, (_request, response) => {
  response.status(404).json({ message: 'No such endpoint' });
});
