type Side = 'top' | 'right' | 'bottom' | 'left';

/** On which side of its trigger a panel opens, and with which end of it the panel is in line; without one, with its middle. */
export type Placement = Side | `${Side}-${'start' | 'end'}`;
