/*
 * Takes real steps back in the browser's history and checks which dialogs are left and which
 * address stands there. `open` sets up a router with the guard above two screens, lists the given
 * dialogs as open, and returns the function that goes back once.
 */
import { APP_BASE_HREF, BrowserPlatformLocation, PlatformLocation } from '@angular/common';
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationCancel, NavigationEnd, provideRouter, Router, RouterOutlet } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { CloseDialogOnBackGuard } from './close-dialog-on-back.guard';
import { DialogReference } from './dialog-reference';
import { DialogService } from './dialog.service';

@Component({ selector: 'kavo-test', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Screen {}

@Component({
  selector: 'kavo-test-root',
  imports: [RouterOutlet],
  template: '<router-outlet />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Root {}

describe('going back', () => {
  async function open(...dialogs: DialogReference[]) {
    // The guard keeps hold of this very array, so dialogs are added and removed in place.
    const openDialogs: DialogReference[] = [];
    // The guard uses the window's own history, so the router needs the browser's location too, not
    // Angular's mock for tests. Both screens share the guarded parent route, whose guard would not
    // run between them without 'always'.
    TestBed.configureTestingModule({
      providers: [
        { provide: PlatformLocation, useClass: BrowserPlatformLocation },
        { provide: APP_BASE_HREF, useValue: '/' },
        { provide: DialogService, useValue: { openDialogs } },
        provideRouter([
          {
            path: '',
            canActivate: [CloseDialogOnBackGuard],
            runGuardsAndResolvers: 'always',
            children: [
              { path: 'home', component: Screen },
              { path: 'newsfeed', component: Screen },
            ],
          },
        ]),
      ],
    });
    TestBed.createComponent(Root);
    const router = TestBed.inject(Router);
    // Also makes the router listen for steps through the history.
    router.initialNavigation();
    await router.navigateByUrl('/home');
    await router.navigateByUrl('/newsfeed?post=1');
    for (const dialog of dialogs) {
      openDialogs.push(dialog);
      dialog.afterClosed().subscribe(() => openDialogs.splice(openDialogs.indexOf(dialog), 1));
    }
    return async () => {
      // Listens before the step, so that its end can't be missed. A step that the guard refuses
      // ends with a cancel.
      const end = firstValueFrom(
        router.events.pipe(
          filter((event) => event instanceof NavigationEnd || event instanceof NavigationCancel),
        ),
      );
      history.back();
      await end;
      await new Promise((resolve) => setTimeout(resolve));
      return { address: location.pathname + location.search, open: openDialogs.length };
    };
  }

  it('closes one dialog at a time, then leaves the screen', async () => {
    const goBack = await open(new DialogReference(), new DialogReference());
    expect(await goBack()).toEqual({ address: '/newsfeed', open: 1 });
    expect(await goBack()).toEqual({ address: '/newsfeed', open: 0 });
    expect(await goBack()).toEqual({ address: '/home', open: 0 });
  });

  // The dialog is gone from the list when the router asks, yet the step is used up and `/home`
  // isn't reached.
  it('counts a dialog that closes by itself at the step', async () => {
    const dialog = new DialogReference();
    const goBack = await open(dialog);
    // Added after the guard's own listener, which has noted the dialog by then.
    addEventListener('popstate', () => dialog.close(), { once: true });
    expect(await goBack()).toEqual({ address: '/newsfeed', open: 0 });
  });

  it('leaves a permanent one where it is', async () => {
    const dialog = new DialogReference();
    dialog.isPermanent = true;
    const goBack = await open(dialog);
    expect(await goBack()).toEqual({ address: '/newsfeed', open: 1 });
  });
});
