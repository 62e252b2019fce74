import { each, type Examples } from '../../kit-page/examples';

const icon = 'icon="<vorno-icon-check-circle></vorno-icon-check-circle>"';
const variants = ['ghost', 'flat', 'outline', 'plain', 'on-image', 'floating'];
const intents = ['default', 'primary', 'critical'];

export const examples: Examples = {
  'Variants and intents': each(
    variants,
    (variant) => `
      <div class="row ${variant === 'on-image' ? 'picture' : ''}">
        ${each(intents, (intent) => `<vorno-button ${icon} label="${variant}, ${intent}" variant="${variant}" intent="${intent}"></vorno-button>`)}
        <vorno-button ${icon} label="${variant}, disabled" variant="${variant}" disabled></vorno-button>
      </div>`,
  ),
  Sizes: `
    <div class="row">
      ${each(
        ['m', 'l'],
        (size) => `
        <vorno-button label="Size ${size}" variant="outline" size="${size}"></vorno-button>
        <vorno-button label="Size ${size}, pill" variant="outline" size="${size}" pill></vorno-button>
        <vorno-button ${icon} label="Size ${size}" variant="outline" size="${size}" hide-label></vorno-button>
        <vorno-button ${icon} label="Size ${size}, pill" variant="outline" size="${size}" hide-label pill></vorno-button>`,
      )}
    </div>`,
  'Icon after the label, a link, a label without room': `
    <div class="row">
      <vorno-button ${icon} icon-position="end" label="Done" variant="flat"></vorno-button>
      <vorno-button href="#vorno-button" label="A link" variant="flat"></vorno-button>
      <vorno-button ${icon} label="A label that is too long for its place" style="width: 12rem" variant="flat"></vorno-button>
    </div>`,
};
