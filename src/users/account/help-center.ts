import { type HelpCenter } from '@kavo/platform/environment/build-settings';

type FieldValues = Partial<Record<keyof HelpCenter['fields'], string>>;

interface HelpCenterLinks {
  supportLink: string;
  /** Absent where the build names no such form. */
  reportLink?: string;
  feedbackLink?: string;
}

/** In the order in which the forms have them. */
const fieldNames = [
  'tenantName',
  'tenantId',
  'systemUrl',
  'supportRequestId',
  'notificationPermission',
] as const;

/** Where people get help; the forms come filled with what is known of the installation. */
export function createHelpCenterLinks(
  { origin, forms, fields }: HelpCenter,
  values: FieldValues,
  browserLanguage = navigator.language,
): HelpCenterLinks {
  const language = browserLanguage.split('-')[0]?.toLowerCase() === 'de' ? 'de' : 'en-gb';
  const supportLink = `${origin}/hc/${language}`;
  const filled = fieldNames
    .filter((name) => fields[name])
    .map((name) => `&tf_${fields[name]}=${encodeURIComponent(values[name] ?? '')}`)
    .join('');
  const linkTo = (form: string) =>
    form ? `${supportLink}/requests/new?ticket_form_id=${form}${filled}` : undefined;
  return { supportLink, reportLink: linkTo(forms.problem), feedbackLink: linkTo(forms.feedback) };
}
