/*
 * Pins down how the help centre's links are built: which language they take, how values are
 * escaped, and that a form without an id gets no link.
 */
import { createHelpCenterLinks } from './help-center';

const settings = {
  origin: 'https://help.example',
  forms: { problem: '1', feedback: '' },
  fields: {
    tenantName: '11',
    tenantId: '12',
    systemUrl: '13',
    supportRequestId: '14',
    notificationPermission: '15',
  },
};

it('fills the forms with facts, of which none can change the address', () => {
  // Two of the five facts are left out: their parameters, tf_14 and tf_15, stay in the address
  // without a value. French has no pages of its own here and falls to "en-gb".
  const links = createHelpCenterLinks(
    settings,
    { tenantName: 'Müller & Söhne #1', tenantId: 'a=b', systemUrl: 'https://acme.example' },
    'fr-FR',
  );
  expect(links).toEqual({
    supportLink: 'https://help.example/hc/en-gb',
    reportLink:
      'https://help.example/hc/en-gb/requests/new?ticket_form_id=1' +
      '&tf_11=M%C3%BCller%20%26%20S%C3%B6hne%20%231&tf_12=a%3Db&tf_13=https%3A%2F%2Facme.example&tf_14=&tf_15=',
    feedbackLink: undefined,
  });
});

it.each(['de', 'de-AT', 'DE-de'])('speaks German with a browser in %s', (language) => {
  expect(createHelpCenterLinks(settings, {}, language).supportLink).toBe('https://help.example/hc/de');
});
