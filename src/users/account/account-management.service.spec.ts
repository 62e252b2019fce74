/*
 * Plays the server for two profile writes started back to back and checks that they run as
 * separate rounds. Each round must read the record, then post it with its own address; the second
 * round's requests are looked for only after the first post is answered.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { AccountManagementService } from './account-management.service';

describe('the account', () => {
  it('ends up with the address that was saved last, however slow the server is', async () => {
    const keycloak = { getUrl: () => '/account', updateToken$: () => of('token') };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: KeycloakFacade, useValue: keycloak },
      ],
    });
    const server = TestBed.inject(HttpTestingController);
    // A request goes out some promise steps after the call, behind the token and the queue, so
    // this polls: expectOne throws until exactly one request matches.
    const next = (method: string) => vi.waitFor(() => server.expectOne({ method, url: '/account' }));
    const account = TestBed.inject(AccountManagementService);
    account.updateProfile({ email: 'first@acme.example' });
    account.updateProfile({ email: 'second@acme.example' });

    for (const email of ['first@acme.example', 'second@acme.example']) {
      (await next('GET')).flush({ username: 'ada' });
      const write = await next('POST');
      expect(write.request.body).toEqual({ username: 'ada', email });
      write.flush(null);
    }
  });
});
