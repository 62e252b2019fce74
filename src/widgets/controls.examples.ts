/*
 * Shows the basic controls side by side in their various states, grouped into named examples:
 * buttons, fields, choices, tabs, tags and facts, rows and a menu. Most of it is static markup
 * that relies on global classes such as btn, field-box or row, so a change to those styles can be
 * judged here at a glance. The two rows of tabs are the part with state, and they share one
 * signal. The other buttons have no handlers, and the checkboxes and radio buttons keep their
 * state in the browser.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { type Tab, TabsComponent } from '@kavo/ui/navigation/tabs.component';
import { ExampleComponent } from './example.component';

@Component({
  selector: 'kavo-controls-examples',
  imports: [ExampleComponent, IconComponent, TabsComponent],
  template: `
    <kavo-example name="Buttons">
      <p class="line">
        <button type="button" class="btn primary">Create</button>
        <button type="button" class="btn primary" disabled>Disabled</button>
        <button type="button" class="btn quiet">Leave</button>
        <button type="button" class="btn text">Show translation</button>
        <button type="button" class="btn text danger">Delete</button>
      </p>
      <p class="line">
        <button type="button" class="btn primary small">Join</button>
        <button type="button" class="btn primary large"><kavo-icon name="add" />Join group</button>
        <button type="button" class="icon-btn accent" aria-label="Search"><kavo-icon name="search" /></button>
        <button type="button" class="icon-btn" aria-label="More"><kavo-icon name="more_horiz" /></button>
        <button type="button" class="icon-btn small" aria-label="Close">
          <kavo-icon class="s" name="close" />
        </button>
      </p>
    </kavo-example>
    <kavo-example name="Fields">
      <label class="field-box"><span>Department</span><input value="Goods receiving" /></label>
      <label class="field-box error">
        <span>E-mail</span><input value="ada&#64;acme" /><small
          >Enter a full address, like ada&#64;acme.com</small
        >
      </label>
      <label class="field-box"><span>Name</span><input disabled value="Ada Byron" /></label>
      <label class="field-box"><span>About me</span><textarea rows="3">Halls 1 to 4</textarea></label>
      <br />
      <label class="search"><kavo-icon name="search" /><input type="search" placeholder="Search" /></label>
    </kavo-example>
    <kavo-example name="Choosing">
      <p class="line">
        <input type="checkbox" class="tick" aria-label="Ada" />
        <input type="checkbox" class="tick" aria-label="Ben" checked />
        <input type="checkbox" role="switch" class="switch" aria-label="Mute" />
        <input type="checkbox" role="switch" class="switch" aria-label="Pin" checked />
      </p>
      <label class="choice"
        ><input type="radio" class="dot" name="whom" checked /><span
          >Everybody<small>Also those who join later</small></span
        ></label
      >
      <label class="choice"><input type="radio" class="dot" name="whom" /><span>Some groups</span></label>
    </kavo-example>
    <kavo-example name="Tabs and segments">
      <kavo-tabs label="HOME.MENU.tasks" [tabs]="tabs" [(chosen)]="tab" />
      <kavo-tabs label="HOME.MENU.tasks" [centred]="true" [tabs]="tabsWithIcons" [(chosen)]="tab" />
      <br />
      <div class="line">
        <div class="parts" role="radiogroup" aria-label="View">
          @for (view of ['Month', 'Week', 'Day']; track view) {
            <label><input type="radio" name="view" [checked]="view === 'Week'" />{{ view }}</label>
          }
        </div>
      </div>
    </kavo-example>
    <kavo-example name="What is known">
      <ul class="tags">
        <li class="tag"><kavo-icon class="xs" name="schedule" />Is being sent</li>
        <li class="tag today"><kavo-icon class="xs" name="event" />Today, 16:00</li>
        <li class="tag late"><kavo-icon class="xs" name="event" />Yesterday</li>
        <li>
          <button type="button" class="tag"><kavo-icon class="xs" name="group" />2 / 5 Completed</button>
        </li>
      </ul>
      <br />
      <div class="facts">
        <div class="fact">
          <kavo-icon name="event" /><span>01.05.24<small>In two days</small></span>
        </div>
        <button type="button" class="fact">
          <kavo-icon name="groups" /><span>Recipients<small>2 / 5 Completed</small></span
          ><kavo-icon name="chevron_right" />
        </button>
      </div>
    </kavo-example>
    <kavo-example name="Rows">
      <label class="row">
        <span class="lead"><kavo-icon name="notifications" /></span>
        <span class="texts"
          ><span class="first"><span>Mute group</span></span></span
        >
        <input type="checkbox" role="switch" class="switch" />
      </label>
      <button type="button" class="row" aria-current="true">
        <span class="lead"><kavo-icon name="groups" /></span>
        <span class="texts">
          <span class="first"
            ><span class="cut">Everybody who works in the warehouse or wants to know about it</span></span
          >
          <span class="second"><span class="cut">86 members</span></span>
        </span>
        <kavo-icon class="way" name="chevron_right" />
      </button>
      <button type="button" class="row danger">
        <span class="lead"><kavo-icon name="logout" /></span>
        <span class="texts"
          ><span class="first"><span>Leave group</span></span></span
        >
      </button>
    </kavo-example>
    <kavo-example name="Menu">
      <div class="menu" role="menu" aria-label="Post">
        <button type="button" role="menuitem"><kavo-icon name="bookmark" />Save post</button>
        <button type="button" role="menuitem"><kavo-icon name="link" />Copy link to post</button>
        <button type="button" role="menuitem" class="danger"><kavo-icon name="delete" />Delete post</button>
      </div>
    </kavo-example>
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 12px;
      margin-bottom: 12px;
    }

    .menu {
      width: 264px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ControlsExamples {
  /**
   * The labels are plain English cast to TranslatedText, which satisfies the type without looking
   * anything up; they stay English in every language. The counts are fixed numbers and do not
   * change with the chosen tab. The type of this list is inferred, so a mismatch with what the
   * tabs accept shows up where the template binds it.
   */
  protected readonly tabs = [
    { id: 'open', label: 'Open' as TranslatedText, count: 12 },
    { id: 'finished', label: 'Completed' as TranslatedText, count: 3 },
  ];
  /**
   * Same ids as in the list above, which is what lets both rows follow one signal: an id found in
   * just one of them would leave the other row without a chosen tab. The annotation checks each
   * entry against Tab right here, including the name of the icon.
   */
  protected readonly tabsWithIcons: Tab[] = [
    { id: 'open', icon: 'radio_button_unchecked', label: 'Open' as TranslatedText, count: 12 },
    { id: 'finished', icon: 'check', label: 'Completed' as TranslatedText, count: 3 },
  ];
  /**
   * Bound in both directions by both rows of tabs. Choosing "finished" in the first row writes it
   * here, and the centred row below moves along, and the other way round. The starting value has
   * to be one of the ids in the lists.
   */
  protected readonly tab = signal('open');
}
