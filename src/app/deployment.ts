declare global {
  interface ImportMetaEnv {
    readonly VITE_TELEMETRY_URL?: string;
    readonly VITE_TELEMETRY_KEY?: string;
    readonly VITE_UPDATE_MANIFEST_URL?: string;
    readonly VITE_UPDATE_PUBLIC_KEY?: string;
    readonly VITE_MUSIC_TRACKS_URL?: string;
    readonly VITE_MUSIC_PROXY_PREFIX?: string;
    readonly VITE_MUSIC_DIRECT_HOSTS?: string;
    readonly VITE_MUSIC_LINK?: string;
    readonly VITE_COMMUNITY_GROUP?: string;
    readonly VITE_DONATION_URL?: string;
  }
}

// Outside services that whoever publishes the page may name when building it (docs/services.md). None is built in,
// and each rests while it has no address.

export const TELEMETRY_BASE_URL = (import.meta.env.VITE_TELEMETRY_URL ?? '').replace(/\/$/, '');
/** Tells the server which game is calling. Anybody who has the page can read it: it is no secret. */
export const TELEMETRY_API_KEY = import.meta.env.VITE_TELEMETRY_KEY ?? '';

export const OTA_MANIFEST_URL = import.meta.env.VITE_UPDATE_MANIFEST_URL ?? '';
/** What the publisher's signature is checked with: the base64 text of an RSA public key (SPKI). */
export const OTA_PUBLIC_KEY = import.meta.env.VITE_UPDATE_PUBLIC_KEY ?? '';

export const MUSIC_TRACK_LIST_URL = import.meta.env.VITE_MUSIC_TRACKS_URL ?? '';
export const MUSIC_CORS_PROXY_PREFIX = import.meta.env.VITE_MUSIC_PROXY_PREFIX ?? '';
/** Hosts that need no proxy. */
export const MUSIC_DIRECT_HOSTS = (import.meta.env.VITE_MUSIC_DIRECT_HOSTS ?? '').split(/[\s,]+/).filter(Boolean);
/** What the outside music service plays first, as a player would paste it. */
export const MUSIC_DEFAULT_LINK = import.meta.env.VITE_MUSIC_LINK ?? '';

/** The number of the players' chat group. */
export const COMMUNITY_GROUP = import.meta.env.VITE_COMMUNITY_GROUP ?? '';
/** Where players can support whoever makes the game. */
export const DONATION_URL = import.meta.env.VITE_DONATION_URL ?? '';
