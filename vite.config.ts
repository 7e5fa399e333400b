import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

export default defineConfig({
  // Relative addresses: the page also runs from a folder of a static host.
  base: './',
  plugins: [react(), tailwindcss()],
  worker: { format: 'es' },
  // The game's tables are one large script that compresses to a third.
  build: { chunkSizeWarningLimit: 1000 },
});
