import { ChangeDetectionStrategy, Component } from '@angular/core';

/** A phone that gets the app. */
@Component({
  selector: 'kavo-download-svg-illustration',
  template: `
    <svg viewBox="0 0 220 204" aria-hidden="true" focusable="false">
      <g transform="rotate(8 120 120)">
        <rect
          x="62"
          y="34"
          width="124"
          height="240"
          rx="20"
          fill="var(--surface)"
          stroke="var(--gray-300)"
          stroke-width="3"
        />
        <g fill="var(--gray-100)">
          <rect x="74" y="62" width="100" height="52" rx="10" />
          <rect x="74" y="122" width="100" height="84" rx="10" />
        </g>
        <g fill="var(--gray-300)">
          <rect x="104" y="44" width="40" height="5" rx="2.5" />
          <circle cx="90" cy="80" r="8" />
          <rect x="104" y="74" width="48" height="5" rx="2.5" />
          <rect x="104" y="84" width="30" height="5" rx="2.5" />
          <rect x="82" y="98" width="76" height="5" rx="2.5" />
        </g>
      </g>
      <circle cx="112" cy="142" r="30" fill="var(--theme-color-secondary)" />
      <path
        d="M112 128v24m-10-10 10 10 10-10M101 159h22"
        fill="none"
        stroke="var(--theme-color-secondary-contrast)"
        stroke-width="3.5"
        stroke-linecap="round"
        stroke-linejoin="round"
      />
    </svg>
  `,
  styles: `
    :host,
    svg {
      display: block;
      height: 100%;
    }

    svg:dir(rtl) {
      scale: -1 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DownloadIllustrationComponent {}
