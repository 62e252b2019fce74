import { inject, Injectable } from '@angular/core';
import { fitPage } from '@kavo/core/window/page-height';
import { WindowResizeService } from '@kavo/core/window/window-resize.service';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { createEffect } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, map, startWith, tap } from 'rxjs';
import { LayoutActions } from './layout.actions';
import { layoutFeature } from './layout.reducer';
import { viewStateOf } from './view-state';

/** Follows the window's size; styles read it from the root element, before the store tells it to anybody. */
@Injectable()
export class LayoutEffects {
  private readonly resize$ = inject(WindowResizeService).resize$.pipe(startWith(null));
  private readonly isMenuOpen$ = inject(Store).select(layoutFeature.selectMenuSidenavOpened);
  private readonly isMobile = isMobileDevice();

  readonly realViewPortHeight$ = createEffect(() => this.resize$.pipe(tap(() => fitPage())), {
    dispatch: false,
  });

  readonly deviceMode$ = createEffect(() =>
    combineLatest([this.resize$, this.isMenuOpen$.pipe(startWith(false))]).pipe(
      map(([, isMenuOpen]) => viewStateOf(innerWidth, isMenuOpen, this.isMobile)),
      tap((view) => {
        if (view.mode === 'split') {
          setLength('--index-width', view.indexWidth);
          setLength('--detail-width', view.detailWidth);
        }
      }),
      map((payload) => LayoutActions.settingsChanged({ payload })),
    ),
  );
}

function setLength(property: string, pixels: number): void {
  document.documentElement.style.setProperty(property, `${pixels}px`);
}
