// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { device } from '../../testing/device';

type Client = typeof import('./client');
const HOME = { epoch: 'stone', daysElapsed: 0, playerNationId: 'player', playerNationName: '甲国' };

let client: Client;
let stored: Map<string, string>;
const fetching = vi.fn();
const beacon = vi.fn();
/**
 * What went through fetch, as pairs of path and parsed body; beacons are checked apart.
 */
const sent = () =>
  fetching.mock.calls.map(([url, { body }]) => [url.replace('https://t.example', ''), JSON.parse(body)]);
const paths = () => sent().map(([path]) => path);

/**
 * Gives each test a fresh client, since session, queues and timers live in module variables. The
 * environment must be set before the import; entries of env come last and so replace the defaults
 * above them.
 */
async function load(env: Record<string, string> = {}): Promise<void> {
  vi.resetModules();
  vi.stubEnv('VITE_TELEMETRY_URL', 'https://t.example/');
  // The ampersand shows the difference between the header, which carries the key as it is, and the
  // beacon's query, which needs it encoded as A%26B.
  vi.stubEnv('VITE_TELEMETRY_KEY', 'A&B');
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value);
  // The modules are new, and with them the store that the device stands in for.
  const { replaceKeyValueStore } = await import('../../platform/storage');
  stored = device();
  replaceKeyValueStore({
    getItem: (key) => stored.get(key) ?? null,
    setItem: (key, value) => void stored.set(key, value),
    removeItem: (key) => void stored.delete(key),
  });
  client = await import('./client');
}

beforeEach(async () => {
  // Comes before load, so that the client's intervals run on the time that the tests move by hand.
  vi.useFakeTimers();
  // The client calls then() on the answer, so the mock has to return a promise.
  fetching.mockReset().mockResolvedValue({ ok: true });
  beacon.mockReset();
  vi.stubGlobal('fetch', fetching);
  vi.stubGlobal('navigator', { userAgent: 'test', sendBeacon: beacon });
  await load();
});
afterEach(() => {
  // Stops the intervals and closes the session. The window listeners of this client stay behind,
  // but with a closed session and empty queues they send nothing during later tests.
  client.setAnalyticsConsent(false);
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

describe('a session', () => {
  it('sends in batches what was reported after its start', () => {
    // No session is open yet, so this is dropped: the batch below starts with value 0.
    client.bufferDesignEvent('Too:Early', null, HOME);
    client.startTelemetrySession({ scenario: ` ${'长'.repeat(100)} `, difficulty: '  ' });
    expect(sent()).toEqual([
      [
        '/api/session/start',
        expect.objectContaining({ scenario: '长'.repeat(64), difficulty: null, userAgent: 'test' }),
      ],
    ]);
    expect(fetching.mock.calls[0]?.[1].headers['X-API-Key']).toBe('A&B');

    client.bufferErrorEvent('error', 'x'.repeat(2000));
    client.bufferResourceEvent('silver', 1.6, 'tech', null);
    // Values 0 to 198 leave the design queue one short of 200. The error and the resource wait in
    // queues of their own and don't count towards it.
    for (let i = 0; i < 199; i += 1) client.bufferDesignEvent('Game:Load', i, HOME);
    expect(fetching).toHaveBeenCalledOnce();
    client.bufferDesignEvent('Game:Load', 199, HOME);
    const [path, batch] = sent()[1] ?? [];
    expect(path).toBe('/api/events');
    expect(batch.design.map(({ value }: { value: number }) => value)).toEqual(Array.from({ length: 200 }, (_, i) => i));
    expect(batch.design[0]).toMatchObject({ ...HOME, eventId: 'Game:Load', userId: stored.get('qel_analytics_uid') });
    expect(batch.resource).toMatchObject([{ flowType: 'sink', amount: 2, itemId: null }]);
    expect(batch.errors[0].message).toHaveLength(1024);
    // So large a request would be refused if it had to outlive the page.
    expect(fetching.mock.calls[1]?.[1].keepalive).toBe(false);

    // The full queue took the other two along, so the next regular flush finds nothing to send.
    vi.advanceTimersByTime(30_000);
    expect(fetching).toHaveBeenCalledTimes(2);
  });

  it('ends once, by both ways, and goes on if the page does', () => {
    client.startTelemetrySession();
    client.bufferDesignEvent('Game:Load', 1, HOME);
    window.dispatchEvent(new Event('pagehide'));
    // The session has already ended with pagehide, so this adds neither a request nor a beacon.
    window.dispatchEvent(new Event('beforeunload'));
    expect(paths()).toEqual(['/api/session/start', '/api/events', '/api/session/end']);
    expect(beacon.mock.calls).toEqual([
      ['https://t.example/api/session/end?key=A%26B', fetching.mock.calls[2]?.[1].body],
    ]);

    // After the end a heartbeat only notes the new difficulty, and the event waits in its queue;
    // the count stays at 3.
    client.sendTelemetryHeartbeat({ difficulty: 'hard' });
    client.bufferDesignEvent('Game:Load', 2, HOME);
    expect(fetching).toHaveBeenCalledTimes(3);
    // The flush after 30 seconds sends the event, and the regular heartbeat after 120 brings the
    // difficulty noted above.
    vi.advanceTimersByTime(120_000);
    expect(sent().slice(3)).toEqual([
      ['/api/events', expect.anything()],
      ['/api/session/heartbeat', expect.objectContaining({ difficulty: 'hard' })],
    ]);
  });
});

describe('nothing leaves the device', () => {
  const play = () => {
    client.startTelemetrySession();
    client.bufferDesignEvent('Game:Load', 1, HOME);
    client.sendTelemetryHeartbeat();
    // Long enough for ten flushes and two heartbeats, had a session been open.
    vi.advanceTimersByTime(300_000);
    client.endTelemetrySession();
  };

  it('without a server', async () => {
    await load({ VITE_TELEMETRY_URL: '' });
    play();
    expect(fetching).not.toHaveBeenCalled();
    expect(beacon).not.toHaveBeenCalled();
    // Not even a user id is made when there is no server.
    expect(stored.size).toBe(0);
  });

  it('without the consent of the player, who may think again', () => {
    client.startTelemetrySession({ scenario: 'freeplay' });
    client.bufferDesignEvent('Game:Load', 1, HOME);
    // Forgets the start request but keeps the mocked answer, which mockReset would remove.
    fetching.mockClear();
    client.setAnalyticsConsent(false);
    play();
    expect(fetching).not.toHaveBeenCalled();
    expect(beacon).not.toHaveBeenCalled();
    client.setAnalyticsConsent(true);
    // Consent opens a session at once, and the event queued before the refusal doesn't come back.
    expect(paths()).toEqual(['/api/session/start']);
  });
});
