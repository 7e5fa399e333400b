/*
 * Starts the page: it prepares the start, then mounts the app in the `root` element. If that
 * element is missing or mounting throws, a plain notice built without React takes its place.
 */
import './ui/kit/tokens.css';
import { createRoot } from 'react-dom/client';
import { App } from './App';
import { ignoreAnimationRounds } from './app/endless-animations';
import { prepareStart } from './app/startup';
import { errorMessage } from './platform/errors';
import { AppErrorBoundary } from './ui/screen/AppErrorBoundary';

/** In place of the game when there is nothing to draw it with. */
function showNotice(place: Element, title: string, text: string): void {
  const heading = document.createElement('h1');
  heading.textContent = title;
  const line = document.createElement('p');
  line.textContent = text;
  // Replaces whatever the place held before.
  place.replaceChildren(heading, line);
}

prepareStart();
const root = document.getElementById('root');
if (root) {
  try {
    // Dialogs hang from the body.
    ignoreAnimationRounds(root, document.body);
    // React renders later, so the `catch` sees only errors of mounting itself; those of components
    // go to the boundary.
    createRoot(root).render(
      <AppErrorBoundary>
        <App />
      </AppErrorBoundary>,
    );
  } catch (error) {
    console.error('Failed to render app:', error);
    showNotice(root, '渲染错误', errorMessage(error));
  }
} else {
  console.error('Root element not found!');
  showNotice(document.body, '错误：找不到根元素', '请检查 index 文件');
}
