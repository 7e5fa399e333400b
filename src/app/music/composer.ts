// The game's own background music: like its sounds it is computed on the device, so no recording has to be loaded.

/** Enough for plucked strings, and a piece of a minute and a half stays below ten megabytes. */
const SAMPLE_RATE = 24_000;
const BEATS_PER_BAR = 4;
/** Seconds in which the last notes die away. */
const TAIL = 5;
const LOUDNESS = 1.6;

export interface Piece {
  name: string;
  /** The deepest note of the tune, in hertz. */
  ground: number;
  /** Semitones above the ground: one of the five pentatonic modes. */
  mode: readonly number[];
  /** Seconds. */
  beat: number;
  /** How often a beat carries a note of the tune, 0 to 1. */
  density: number;
  /** The same seed gives the same tune. */
  seed: number;
}

const GONG = [0, 2, 4, 7, 9];
const SHANG = [0, 2, 5, 7, 10];
const ZHI = [0, 2, 5, 7, 9];
const YU = [0, 3, 5, 7, 10];

export const PIECES: readonly Piece[] = [
  { name: '晨雾渡口', ground: 196, mode: GONG, beat: 0.92, density: 0.62, seed: 11 },
  { name: '麦田长风', ground: 220, mode: ZHI, beat: 0.74, density: 0.72, seed: 29 },
  { name: '夜市灯火', ground: 174.6, mode: SHANG, beat: 0.66, density: 0.8, seed: 47 },
  { name: '远山来信', ground: 164.8, mode: YU, beat: 1.04, density: 0.55, seed: 83 },
];

export interface Note {
  /** Seconds from the start of the piece. */
  at: number;
  frequency: number;
  gain: number;
}

/** Small and steady: the tune must not change from one hearing to the next. */
function createDice(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

interface Step {
  beat: number;
  degree: number;
}

/** Four bars that wander over the scale in small steps and come to rest on a given degree. */
function inventPhrase({ density }: Piece, dice: () => number, rest: number): Step[] {
  const steps: Step[] = [];
  let degree = 5 + Math.floor(dice() * 4);
  for (let beat = 0; beat < 4 * BEATS_PER_BAR - 3; beat += 0.5) {
    const isOnBeat = Number.isInteger(beat);
    if (dice() > (beat === 0 ? 1 : isOnBeat ? density : density * 0.35)) continue;
    degree += Math.round((dice() - 0.5) * 4);
    // Back towards the middle where the strings sound best.
    if (degree > 11) degree -= 3;
    if (degree < 3) degree += 3;
    steps.push({ beat, degree });
  }
  steps.push({ beat: 4 * BEATS_PER_BAR - 3, degree: rest });
  return steps;
}

/** A song form of six phrases over a slow bass: the first idea, its answer, something new, and home again. */
function compose(piece: Piece): Note[] {
  const { ground, mode, beat, seed } = piece;
  const dice = createDice(seed);
  const pitch = (degree: number): number => {
    const octave = Math.floor(degree / mode.length);
    return ground * 2 ** (octave - 1 + (mode[degree - octave * mode.length] ?? 0) / 12);
  };
  const [idea, answer, contrast] = [7, 5, 8].map((rest) => inventPhrase(piece, dice, rest)) as [Step[], Step[], Step[]];
  const notes: Note[] = [];
  [idea, answer, idea, contrast, contrast, answer].forEach((phrase, place) => {
    const start = place * 4 * BEATS_PER_BAR;
    for (const step of phrase) {
      // Nobody plays two notes alike.
      const at = (start + step.beat) * beat + dice() * 0.02;
      notes.push({ at, frequency: pitch(step.degree), gain: 0.5 + dice() * 0.25 });
    }
    for (let bar = 0; bar < 4; bar += 1) {
      const at = (start + bar * BEATS_PER_BAR) * beat;
      const degree = bar === 3 ? 0 : ([0, 3, 1, 0][(place + bar) % 4] ?? 0);
      notes.push({ at, frequency: pitch(degree), gain: 0.55 });
      notes.push({ at: at + 2 * beat, frequency: pitch(degree + 3), gain: 0.28 });
    }
  });
  return notes;
}

/** A plucked string: a burst of noise runs round a loop as long as one wave and grows softer and duller each time. */
function pluck(audio: BaseAudioContext, frequency: number): AudioBuffer {
  const period = Math.round(SAMPLE_RATE / frequency);
  const buffer = audio.createBuffer(1, SAMPLE_RATE * 4, SAMPLE_RATE);
  const wave = buffer.getChannelData(0);
  let last = 0;
  for (let i = 0; i < period; i += 1) {
    last += 0.45 * (Math.random() * 2 - 1 - last);
    wave[i] = last * 2;
  }
  const mean = wave.subarray(0, period).reduce((sum, value) => sum + value, 0) / period;
  for (let i = 0; i < period; i += 1) wave[i]! -= mean;
  // Three and a half seconds until it is a thousandth as loud.
  const loss = 10 ** (-3 / (frequency * 3.5));
  for (let i = period + 1; i < wave.length; i += 1) wave[i] = (loss * (wave[i - period]! + wave[i - period - 1]!)) / 2;
  return buffer;
}

function hall(audio: BaseAudioContext): AudioBuffer {
  const buffer = audio.createBuffer(2, SAMPLE_RATE * 2.5, SAMPLE_RATE);
  for (const channel of [0, 1]) {
    const samples = buffer.getChannelData(channel);
    for (let i = 0; i < samples.length; i += 1) {
      samples[i] = (Math.random() * 2 - 1) * Math.exp((-5 * i) / samples.length);
    }
  }
  return buffer;
}

/** A piece takes some tenths of a second to write: in one go the game would stumble. */
const letGameRun = () => new Promise((done) => setTimeout(done));

/** Plays the piece into a file that an audio element can play; the browser computes it beside the page. */
export async function recordPiece(piece: Piece): Promise<Blob> {
  const notes = compose(piece);
  const seconds = Math.max(...notes.map(({ at }) => at)) + TAIL;
  const audio = new OfflineAudioContext(2, Math.ceil(seconds * SAMPLE_RATE), SAMPLE_RATE);
  const room = audio.createConvolver();
  room.buffer = hall(audio);
  const wet = audio.createGain();
  wet.gain.value = 0.35;
  room.connect(wet).connect(audio.destination);

  const strings = new Map<number, AudioBuffer>();
  for (const { at, frequency, gain } of notes) {
    let string = strings.get(frequency);
    if (!string) {
      await letGameRun();
      string = pluck(audio, frequency);
      strings.set(frequency, string);
    }
    const source = audio.createBufferSource();
    source.buffer = string;
    // The loop has whole samples, and its filter takes half of one: the rest of the pitch comes from the speed.
    source.playbackRate.value = (frequency * (Math.round(SAMPLE_RATE / frequency) + 0.5)) / SAMPLE_RATE;
    const volume = audio.createGain();
    volume.gain.value = gain;
    const place = audio.createStereoPanner();
    place.pan.value = Math.max(-0.5, Math.min(0.5, Math.log2(frequency / piece.ground) * 0.3));
    source.connect(volume).connect(place);
    place.connect(audio.destination);
    place.connect(room);
    source.start(at);
  }
  return toWav(await audio.startRendering());
}

/** 16 bits a sample. The loudest strokes are rounded off, so that the rest need not be faint. */
async function toWav(recording: AudioBuffer): Promise<Blob> {
  const left = recording.getChannelData(0);
  const right = recording.getChannelData(1);
  const samples = new Int16Array(recording.length * 2);
  for (let i = 0; i < recording.length; i += 1) {
    if (i % (8 * SAMPLE_RATE) === 0) await letGameRun();
    samples[2 * i] = Math.tanh(left[i]! * LOUDNESS) * 32_767;
    samples[2 * i + 1] = Math.tanh(right[i]! * LOUDNESS) * 32_767;
  }
  const header = new DataView(new ArrayBuffer(44));
  const text = (at: number, letters: string) => {
    for (let i = 0; i < letters.length; i += 1) header.setUint8(at + i, letters.charCodeAt(i));
  };
  const bytes = samples.byteLength;
  text(0, 'RIFF');
  header.setUint32(4, 36 + bytes, true);
  text(8, 'WAVEfmt ');
  header.setUint32(16, 16, true);
  header.setUint16(20, 1, true);
  header.setUint16(22, 2, true);
  header.setUint32(24, SAMPLE_RATE, true);
  header.setUint32(28, SAMPLE_RATE * 4, true);
  header.setUint16(32, 4, true);
  header.setUint16(34, 16, true);
  text(36, 'data');
  header.setUint32(40, bytes, true);
  return new Blob([header, samples], { type: 'audio/wav' });
}
