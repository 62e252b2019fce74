/*
 * Lists the example pages and builds their routes from that one table. Each key serves twice, as
 * the path of a child route and as the link text in the page around it, so renaming a key changes
 * the address as well.
 */
import { type Routes } from '@angular/router';
import { WidgetsPageComponent } from './widgets-page.component';

/** A new page of examples gets a line here. */
export const examples = {
  // `import()` inside a function puts off loading until the route is visited; `then` picks the
  // component class out of the module.
  controls: () => import('./controls.examples').then((m) => m.ControlsExamples),
  icons: () => import('./icons.examples').then((m) => m.IconsExamples),
  people: () => import('./people.examples').then((m) => m.PeopleExamples),
  'rich-text': () => import('./rich-text.examples').then((m) => m.RichTextExamples),
  inputs: () => import('./inputs.examples').then((m) => m.InputsExamples),
  lists: () => import('./lists.examples').then((m) => m.ListsExamples),
  feedback: () => import('./feedback.examples').then((m) => m.FeedbackExamples),
  dialogs: () => import('./dialogs.examples').then((m) => m.DialogsExamples),
  mentions: () => import('./mentions.examples').then((m) => m.MentionsExamples),
  recipients: () => import('./recipients.examples').then((m) => m.RecipientsExamples),
  pickers: () => import('./pickers.examples').then((m) => m.PickersExamples),
  uploads: () => import('./uploads.examples').then((m) => m.UploadsExamples),
  surveys: () => import('./surveys.examples').then((m) => m.SurveysExamples),
  viewers: () => import('./viewers.examples').then((m) => m.ViewersExamples),
  profiles: () => import('./profiles.examples').then((m) => m.ProfilesExamples),
  editors: () => import('./editors.examples').then((m) => m.EditorsExamples),
  'design-system': () => import('./design-system.examples').then((m) => m.DesignSystemExamples),
  composer: () => import('./composer.examples').then((m) => m.ComposerExamples),
};

/**
 * The entry `viewers` becomes `{ path: 'viewers', loadComponent }` below the page, and the same
 * keys go to it as `data.names`, in the order of the table.
 */
export const widgetsRoutes: Routes = [
  {
    path: '',
    component: WidgetsPageComponent,
    data: { names: Object.keys(examples) },
    children: Object.entries(examples).map(([path, loadComponent]) => ({ path, loadComponent })),
  },
];
