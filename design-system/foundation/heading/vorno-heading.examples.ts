import { each, type Examples } from '../../kit-page/examples';

const text = 'Parking permits for everybody who works at the new site, from Monday on at the front desk';

export const examples: Examples = {
  Levels: each(
    [1, 2, 3, 4, 5],
    (level) => `<vorno-heading as="h4" level="${level}" text="Level ${level}"></vorno-heading>`,
  ),
  Balanced: `<vorno-heading as="h4" level="2" text="${text}" style="max-width: 20rem"></vorno-heading>`,
  Truncated: `<vorno-heading as="h4" level="2" text="${text}" truncate style="max-width: 20rem"></vorno-heading>`,
};
