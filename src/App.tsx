import { PRODUCT_NAME } from './platform/product';

export function App() {
  return <h1>{PRODUCT_NAME}</h1>;
}
