import { type FunctionalComponent } from '@stencil/core';

/** What lies over a file while it is being loaded, or when that has failed. */
export const ViewerState: FunctionalComponent<{ loading: boolean; error: boolean; message: string }> = ({
  loading,
  error,
  message,
}) => (
  <div class="viewer__state">
    {error && <vorno-inline-error class="viewer__error" message={message} role="alert" />}
    {loading && (
      <div class="viewer__overlay">
        <vorno-spinner />
      </div>
    )}
  </div>
);
