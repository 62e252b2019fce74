/** In markup, the attribute `checked` may stand alone. */
export const isOn = (checked: boolean | string | null): boolean => ['', 'true'].includes(`${checked}`);
