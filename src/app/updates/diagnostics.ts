import { describeFailure, storeCrashRecord } from '../../platform/crash-log';
import { getBundleInfo } from '../../platform/native';
import { readHeap, toMegabytes } from '../crash-diagnostics';

type OtaDiagnosticType = 'ota_notify_fail' | 'ota_startup' | 'ota_auto_rollback';

/** Leaves a trace on the device of how an update went: the next start reads it. */
export function recordOtaDiagnostic(type: OtaDiagnosticType, extra: { error?: string; [fact: string]: unknown } = {}) {
  const heap = readHeap();
  const record = {
    ...describeFailure(type, extra.error),
    bundleId: getBundleInfo().bundleId,
    baseURI: document.baseURI,
    locationHref: location.href,
    importMetaUrl: import.meta.url,
    memoryMB: heap && toMegabytes(heap.usedJSHeapSize),
    heapLimitMB: heap && toMegabytes(heap.jsHeapSizeLimit),
    ...extra,
  };
  storeCrashRecord(record);
}
