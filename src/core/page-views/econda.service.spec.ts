import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { installRuntimeConfig } from '../runtime-config/runtime-config';
import { EcondaService } from './econda.service';

const id = '1d0c7a52-93fB-4c11-8a0e-5b1f6f0c2d77';
type Page = Window & { emos3?: { stored: unknown[] } };

describe('EcondaService', () => {
  beforeEach(() => delete (window as Page).emos3);

  async function visit(
    clientTrackingEnabled: boolean,
    ...addresses: string[]
  ): Promise<unknown[] | undefined> {
    installRuntimeConfig({ tenant: 'acme', clientTrackingEnabled });
    TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
    TestBed.inject(EcondaService).init();
    for (const address of addresses) {
      await TestBed.inject(Router).navigateByUrl(address);
    }
    return (window as Page).emos3?.stored;
  }

  it('tells which kind of screen was opened, not whose', async () => {
    expect(await visit(true, '/', `/groups/${id}/post/${id}`)).toEqual([
      { content: 'startpage', marker: 'acme' },
      { content: '/groups/detail/post/detail', marker: 'acme' },
    ]);
  });

  it('tells nothing where the tenant does not want it', async () => {
    expect(await visit(false, '/newsfeed')).toEqual([]);
  });
});
