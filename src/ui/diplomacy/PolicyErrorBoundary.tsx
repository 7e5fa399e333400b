/*
 * Catches errors thrown while its children render and shows a message with a retry button in their
 * place.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';

/** Terms that can't be drawn leave the rest of the sheet usable. */
export class PolicyErrorBoundary extends Component<{ children: ReactNode }, { hasError: boolean }> {
  override state = { hasError: false };

  /**
   * React calls this after a child throws and merges the result into the state, which switches
   * render to the message.
   */
  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo): void {
    console.error('[PolicyErrorBoundary] Caught error:', error, info);
  }

  /**
   * Retry clears the flag and mounts the children afresh; if they throw again, the message
   * returns.
   */
  override render() {
    if (!this.state.hasError) return this.props.children;
    return (
      <EmptyState icon="AlertTriangle" title="渲染出错，请关闭面板后重试">
        <Button size="sm" onClick={() => this.setState({ hasError: false })} className="mt-2">
          尝试重新加载
        </Button>
      </EmptyState>
    );
  }
}
