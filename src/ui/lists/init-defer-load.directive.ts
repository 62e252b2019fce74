import { type AfterContentInit, Directive, ElementRef, inject } from '@angular/core';
import { DeferLoadService } from './defer-load.service';

/** Makes its element the area in which what it holds comes into sight. */
@Directive({ selector: '[kavoInitDeferLoad]', providers: [DeferLoadService] })
export class InitDeferLoadDirective implements AfterContentInit {
  private readonly service = inject(DeferLoadService);
  private readonly area = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngAfterContentInit(): void {
    this.service.init(this.area);
  }
}
