/**
 * Fixed name and version; the version must equal that of package.json.
 */
export const PRODUCT_NAME = 'Quorvane';
export const PRODUCT_VERSION = '2.3.62';
