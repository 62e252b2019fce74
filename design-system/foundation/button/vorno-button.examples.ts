import { each, type Examples } from '../../kit-page/examples';

const icon = 'icon="<vorno-icon-check-circle></vorno-icon-check-circle>"';

/** The intents that change the look of each variant. */
const variants = {
  Ghost: ['default', 'primary', 'critical'],
  Flat: ['default', 'primary'],
  Outline: ['default', 'critical'],
  Plain: ['default', 'primary'],
  'On-image': ['default'],
  Floating: ['default', 'primary'],
};

const looks = ([name, intents]: [string, string[]]) => {
  const variant = name.toLowerCase();
  const button = (label: string, intent = '', disabled = '') =>
    `<vorno-button ${icon} label="${label}" variant="${variant}" intent="${intent}" ${disabled}></vorno-button>`;
  return `
    <div class="row ${variant === 'on-image' ? 'picture' : ''}">
      ${each(intents, (intent) => button(intent, intent))}
      ${button('disabled', intents.at(-1), 'disabled')}
    </div>`;
};

export const examples: Examples = {
  ...Object.fromEntries(Object.entries(variants).map((variant) => [variant[0], looks(variant)])),
  'Sizes and corners': each(
    ['m', 'l'],
    (size) => `
      <div class="row">
        <vorno-button label="Size ${size}" variant="outline" size="${size}"></vorno-button>
        <vorno-button label="Size ${size}, pill" variant="outline" size="${size}" pill></vorno-button>
        <vorno-button ${icon} label="Size ${size}" variant="outline" size="${size}" hide-label></vorno-button>
        <vorno-button ${icon} label="Size ${size}, pill" variant="outline" size="${size}" hide-label pill></vorno-button>
      </div>`,
  ),
  'Icon after the label, a link, a label without room': `
    <div class="row">
      <vorno-button ${icon} icon-position="end" label="Done" variant="flat"></vorno-button>
      <vorno-button href="#vorno-button" label="A link" variant="flat"></vorno-button>
      <vorno-button ${icon} label="A label that is too long for its place" style="width: 12rem" variant="flat"></vorno-button>
    </div>`,
};
