let isLeaving = false;

// Cancelled, or only a download: then the page stays.
addEventListener('beforeunload', () => {
  isLeaving = true;
  setTimeout(() => (isLeaving = false), 5000);
});

/** Whether the browser is on its way to another page, which cuts off every request of this one. */
export const isPageLeaving = () => isLeaving;
