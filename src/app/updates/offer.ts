/** A newer page, as its publisher has signed it. */
export interface UpdateOffer {
  version: string;
  url: string;
  /** Of the archive, in hexadecimal digits. */
  sha256: string;
}

/** Whoever can write to the host of the manifest must still not be able to bring code onto the player's device. */
export async function readOffer(manifest: unknown, publicKey: string): Promise<UpdateOffer | undefined> {
  if (typeof manifest !== 'object' || manifest === null) throw new Error('更新清单格式不正确');
  const { version, url, sha256, signature } = manifest as Record<string, unknown>;
  if (!version) return undefined;
  if (
    typeof version !== 'string' ||
    typeof url !== 'string' ||
    typeof sha256 !== 'string' ||
    typeof signature !== 'string'
  ) {
    throw new Error('更新清单格式不正确');
  }
  const scheme = { name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('spki', decodeBase64(publicKey), scheme, false, ['verify']);
  const signed = new TextEncoder().encode([version, url, sha256].join('\n'));
  if (!(await crypto.subtle.verify(scheme, key, decodeBase64(signature), signed)))
    throw new Error('更新清单的签名无效');
  return { version, url, sha256 };
}

const decodeBase64 = (text: string) => Uint8Array.from(atob(text), (char) => char.charCodeAt(0));
