/** Different ids among all events that come up by themselves. Kept apart, so that counting them loads no texts. */
export const EVENT_COUNT = 260;
