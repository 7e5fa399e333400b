/** The picture beside the game moves in steps: drawn at every frame, it would take more than the game. */
const STEP_MS = 150;

/** All that moves does so at the same moments, so that one drawing serves it all. Returns how to stop. */
export function onEachStep(move: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    timer = setTimeout(step, STEP_MS - (performance.now() % STEP_MS));
  };
  const step = () => {
    move();
    wait();
  };
  wait();
  return () => clearTimeout(timer);
}
