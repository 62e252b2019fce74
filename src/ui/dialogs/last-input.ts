import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { StrayInput } from 'vorno-design-system/layers/stray-input';

/** What was clicked or pressed last: a question is not answered by the click or key that has raised it. */
@Injectable({ providedIn: 'root' })
export class LastInput extends StrayInput {
  private readonly router = inject(Router);

  /**
   * For what opens only once its code is there: tells whether somebody who has asked for it by a click went to another page
   * since, by another click. What the app opens by itself is meant for every page.
   */
  followClick(): () => boolean {
    const { click } = this;
    const path = location.pathname;
    // Otherwise its listeners have long been called.
    const isAskedFor = !!click?.eventPhase;
    const hasLeft = () => location.pathname !== path || !!this.router.currentNavigation();
    return () => isAskedFor && this.click !== click && hasLeft();
  }

  protected override page(): string {
    return location.pathname;
  }

  /**
   * People click quickly on the arrow back to get as many pages further. And they click on what they see beside an open menu:
   * once more where that has only closed the menu.
   */
  protected override leadsOn(second: MouseEvent): boolean {
    return (
      isOn('.cdk-overlay-transparent-backdrop', this.click) ||
      (isOn('.step-back', this.click) && isOn('.step-back', second))
    );
  }

  /** What a button gives the focus to, such as the field with a draft, is not pressed by the key that has pressed the button. */
  protected override isPassedOn(held: KeyboardEvent): boolean {
    return held.target !== this.pressedAt;
  }
}

function isOn(selector: string, click?: Event): boolean {
  return !!(click?.target as Element | undefined)?.closest?.(selector);
}
