import { TestBed } from '@angular/core/testing';
import { UrlTree } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ENVIRONMENT_NAME, WEB_ORIGIN } from '@kavo/core/environment.tokens';
import { DevEnvironmentGuard } from './dev-environment.guard';

describe('a route for development', () => {
  it.each([
    ['dev', 'https://acme.example', true],
    ['prod', 'https://acme.dev.kavo.app', true],
    ['prod', 'http://localhost:4200', true],
    ['prod', 'https://acme.example', false],
    ['prod', 'https://acme.dev.kavo.app.example', false],
  ])('in the build %s on %s is open: %s', async (name, origin, isOpen) => {
    TestBed.configureTestingModule({
      providers: [
        { provide: ENVIRONMENT_NAME, useValue: name },
        { provide: WEB_ORIGIN, useValue: origin },
      ],
    });
    const answer = await firstValueFrom(TestBed.inject(DevEnvironmentGuard).canActivate());
    expect(answer instanceof UrlTree ? answer.toString() : answer).toBe(isOpen || '/');
  });
});
