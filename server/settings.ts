import { existsSync } from 'node:fs';

// What is already set wins over `.env.local`, and that over `.env`, which tells what each setting means.
for (const file of ['.env.local', '.env']) if (existsSync(file)) process.loadEnvFile(file);

export const settings = {
  stateFile: process.env.FENNICK_STATE_FILE || '.fennick/state.json',
  situation: process.env.FENNICK_SITUATION || 'normal',
};
