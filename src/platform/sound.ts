/*
 * Synthesizes the game's short sound effects with Web Audio instead of playing recordings. A
 * player made for a type looks up its recipe once; each call then reads the settings, builds a
 * volume node and hands it to the recipe as part of a stage. The recipe schedules oscillators and
 * filtered noise against the stage's single start time, and every source passes through an
 * envelope into that volume node. All sounds share one audio context, which is created on demand.
 */
import { readStoredJson } from './storage';

export const SOUND_TYPES = {
  CLICK: 'click',
  SUCCESS: 'success',
  ERROR: 'error',
  COIN: 'coin',
  BUILD: 'build',
  RESEARCH: 'research',
  BATTLE: 'battle',
  VICTORY: 'victory',
  LEVEL_UP: 'levelup',
  NOTIFICATION: 'notification',
  EVENT: 'event',
} as const;
export type SoundType = (typeof SOUND_TYPES)[keyof typeof SOUND_TYPES];

export const SOUND_SETTINGS_KEY = 'sound_settings';

export interface SoundSettings {
  enabled: boolean;
  /** 0 to 1. */
  volume: number;
}

export function readSoundSettings(): SoundSettings {
  const stored = readStoredJson(SOUND_SETTINGS_KEY) as Partial<SoundSettings> | null | undefined;
  const volume = stored?.volume;
  // Each field is checked by itself, since the stored value may have any shape. Sound is on unless
  // switched off explicitly, a volume of 3 becomes 1, and a missing volume or the text '0.8' gives
  // 0.5.
  return {
    enabled: stored?.enabled !== false,
    volume: typeof volume === 'number' && Number.isFinite(volume) ? Math.min(1, Math.max(0, volume)) : 0.5,
  };
}

let context: AudioContext | undefined;

/** The one audio context of the page, made by the first sound. */
export function getAudioContext(): AudioContext | undefined {
  if (typeof window === 'undefined') return undefined;
  // Older WebKit browsers offer the constructor only under the prefixed name.
  const Context = window.AudioContext ?? (window as { webkitAudioContext?: typeof AudioContext }).webkitAudioContext;
  if (!Context) return undefined;
  context ??= new Context();
  // Browsers let a page sound only after the first click.
  if (context.state === 'suspended') context.resume().catch(() => {});
  return context;
}

/** Where a sound is drawn: the context, its start time and the player's volume. */
interface Stage {
  audio: AudioContext;
  /**
   * Seconds on the audio context's own clock, not the time of day.
   */
  at: number;
  out: GainNode;
}

interface Tone {
  wave: OscillatorType;
  frequency: number;
  /** Seconds after the start of the sound. */
  delay?: number;
  /** Gain at its peak; it then decays to silence. */
  gain: number;
  /** Seconds of linear rise to the peak; without it the tone starts at its peak. */
  rise?: number;
  /**
   * Seconds from the tone's own start, after its delay, until it has decayed and its source stops.
   */
  end: number;
  /**
   * The pitch moves to this frequency within so many seconds, exponentially unless linear is set;
   * an exponential glide needs a target above 0.
   */
  glide?: { to: number; over: number; linear?: boolean };
  lowPass?: { frequency: number; to?: number; resonance?: number };
}

/**
 * Returns a gain node already joined to the volume node, so the caller only connects its source.
 * With a gain of 0.1, a rise of 0.05 and an end of 0.8, the level climbs from 0 to 0.1 in 0.05 s,
 * then falls until 0.8 s. The rise must therefore be shorter than the end.
 */
function envelope({ audio, at, out }: Stage, { delay = 0, gain, rise, end }: Omit<Tone, 'wave' | 'frequency'>) {
  const node = audio.createGain();
  const start = at + delay;
  if (rise) {
    node.gain.setValueAtTime(0, start);
    node.gain.linearRampToValueAtTime(gain, start + rise);
  } else {
    node.gain.setValueAtTime(gain, start);
  }
  // An exponential ramp cannot reach 0, so it stops at 0.001, which is close to silence.
  node.gain.exponentialRampToValueAtTime(0.001, start + end);
  node.connect(out);
  return node;
}

function tone(stage: Stage, settings: Tone): void {
  const { audio, at } = stage;
  const { wave, frequency, delay = 0, end, glide, lowPass } = settings;
  const start = at + delay;
  const source = audio.createOscillator();
  source.type = wave;
  source.frequency.setValueAtTime(frequency, start);
  if (glide?.linear) source.frequency.linearRampToValueAtTime(glide.to, start + glide.over);
  else if (glide) source.frequency.exponentialRampToValueAtTime(glide.to, start + glide.over);
  // The settings carry the same delay, which keeps the envelope in step with the oscillator.
  const gain = envelope(stage, settings);
  if (lowPass) {
    const filter = audio.createBiquadFilter();
    filter.type = 'lowpass';
    filter.frequency.setValueAtTime(lowPass.frequency, start);
    if (lowPass.to) filter.frequency.exponentialRampToValueAtTime(lowPass.to, start + 0.1);
    if (lowPass.resonance) filter.Q.value = lowPass.resonance;
    source.connect(filter).connect(gain);
  } else {
    source.connect(gain);
  }
  source.start(start);
  source.stop(start + end);
}

interface Noise {
  /**
   * Seconds of noise in the buffer; it must not be shorter than the end, or the sound breaks off
   * before its decay is over.
   */
  length: number;
  filter: BiquadFilterType;
  frequency: number;
  gain: number;
  end: number;
}

function noise(stage: Stage, { length, filter, frequency, gain, end }: Noise): void {
  const { audio, at } = stage;
  const buffer = audio.createBuffer(1, audio.sampleRate * length, audio.sampleRate);
  const samples = buffer.getChannelData(0);
  // Maps random numbers from 0 to 1 onto the sample range of -1 to 1.
  for (let i = 0; i < samples.length; i += 1) samples[i] = Math.random() * 2 - 1;
  const source = audio.createBufferSource();
  source.buffer = buffer;
  const shape = audio.createBiquadFilter();
  shape.type = filter;
  shape.frequency.value = frequency;
  source.connect(shape).connect(envelope(stage, { gain, end }));
  source.start(at);
  source.stop(at + end);
}

/**
 * Starts each note one step after the previous one, and a step of 0 sounds them together. Four
 * notes with a step of 0.05 start at 0, 0.05, 0.1 and 0.15 s. The frequency and delay are written
 * after the spread, so a delay among the shared settings has no effect.
 */
const chord = (stage: Stage, frequencies: number[], each: Omit<Tone, 'frequency' | 'wave'>, step: number) => {
  frequencies.forEach((frequency, n) => {
    tone(stage, { wave: 'sine', ...each, frequency, delay: step * n });
  });
};

const click = (stage: Stage) =>
  noise(stage, { length: 0.1, filter: 'highpass', frequency: 1000, gain: 0.05, end: 0.05 });

/**
 * Keyed by the values of the sound types, hence 'levelup'. The event type has no recipe and falls
 * back to the click.
 */
const SOUNDS: Record<Exclude<SoundType, 'event'>, (stage: Stage) => void> = {
  click,
  success: (s) => chord(s, [523.25, 659.25, 783.99, 987.77], { gain: 0.1, rise: 0.05, end: 0.8 }, 0.05),
  error: (s) =>
    tone(s, {
      wave: 'triangle',
      frequency: 150,
      gain: 0.2,
      end: 0.2,
      glide: { to: 100, over: 0.15, linear: true },
      lowPass: { frequency: 400 },
    }),
  coin: (s) => {
    tone(s, { wave: 'sine', frequency: 1200, gain: 0.05, end: 0.3 });
    tone(s, { wave: 'sine', frequency: 3000, gain: 0.02, end: 0.3 });
    tone(s, { wave: 'sine', frequency: 1200, gain: 0.1, rise: 0.01, end: 0.4 });
  },
  // Two knocks: each lasts 0.15 s and the second starts at 0.2 s, which leaves a gap of 0.05 s
  // between them.
  build: (s) => {
    for (const delay of [0, 0.2]) {
      const lowPass = { frequency: 800, to: 100, resonance: 5 };
      tone(s, { wave: 'square', frequency: 100, delay, gain: 0.15, end: 0.15, lowPass });
    }
  },
  research: (s) => chord(s, [440, 554, 659, 880, 1108], { gain: 0.05, end: 0.2 }, 0.04),
  battle: (s) => {
    tone(s, { wave: 'triangle', frequency: 150, gain: 0.3, end: 0.2, glide: { to: 40, over: 0.15 } });
    noise(s, { length: 0.2, filter: 'bandpass', frequency: 2000, gain: 0.1, end: 0.1 });
  },
  victory: (s) => {
    tone(s, { wave: 'triangle', frequency: 261.63, gain: 0.15, rise: 0.1, end: 2 });
    chord(s, [329.63, 392, 523.25], { gain: 0.15, rise: 0.1, end: 2 }, 0);
  },
  levelup: (s) => chord(s, [523, 659, 784, 1046], { gain: 0.1, end: 0.3 }, 0.08),
  notification: (s) => tone(s, { wave: 'sine', frequency: 600, gain: 0.1, end: 0.1, glide: { to: 1200, over: 0.1 } }),
};

/** A function that plays the sound once. An unknown type clicks; without audio nothing sounds. */
export function createSoundPlayer(type?: string): () => void {
  // Only own keys count, so a name such as 'toString' clicks too instead of fetching an inherited
  // function.
  const sound = type !== undefined && Object.hasOwn(SOUNDS, type) ? SOUNDS[type as keyof typeof SOUNDS] : click;
  return () => {
    // Read at every play, so a changed volume or switch applies to players that already exist.
    const { enabled, volume } = readSoundSettings();
    if (!enabled) return;
    // A failure of the audio system ends as a warning and doesn't reach the code that asked for
    // the sound.
    try {
      const audio = getAudioContext();
      if (!audio) return;
      const out = audio.createGain();
      out.gain.value = volume;
      out.connect(audio.destination);
      sound({ audio, at: audio.currentTime, out });
    } catch (error) {
      console.warn('[Sound]', error);
    }
  };
}
