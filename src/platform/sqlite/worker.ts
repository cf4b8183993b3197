import { expose } from 'comlink';
import { engine } from './engine';

// A query may take longer than a frame: in a worker it doesn't hold up the page.
expose(engine);
