/** In markup, the attribute `checked` may stand alone. */
export const isOn = (checked: unknown): boolean => ['', 'true'].includes(`${checked}`);
