/*
 * Keeps the choices of a survey with the ids of their voters, and counts only when somebody looks.
 * `surveyWith` builds or rebuilds it, `vote` changes the voters in place, and `choiceSetOf`
 * derives one person's view without changing anything.
 */
import { randomUUID } from 'node:crypto';
import { type SurveyChoiceSetDTO, type SurveyVoteDTO } from '../../../src/core-api/groups/posts.dto';
import { refuseUnless } from '../../http/answer';

export type Survey = {
  type: string;
  choices: { id: string; title: string; voters: Set<string> }[];
};

/** Choices that are called as before keep their votes. */
export function surveyWith(type: string, titles: string[], former?: Survey): Survey {
  const kept = [...(former?.choices ?? [])];
  const choices = titles.map((title) => {
    const index = kept.findIndex((choice) => choice.title === title);
    // Taken out of the copy, so that two equal titles don't end up with the same id and voters.
    const [choice] = index < 0 ? [] : kept.splice(index, 1);
    return choice ?? { id: randomUUID(), title, voters: new Set<string>() };
  });
  return { type, choices };
}

/** Everybody has one vote. */
export function vote(survey: Survey, userId: string, updates: SurveyVoteDTO['updates']): void {
  for (const { survey_choice_id: choiceId } of updates) {
    const isKnown = survey.choices.some(({ id }) => id === choiceId);
    refuseUnless(isKnown, 404, `There is no choice ${choiceId}`);
  }
  const chosen = updates.filter(({ checked }) => checked);
  refuseUnless(chosen.length <= 1, 400, 'Only one choice is possible');
  for (const { id, voters } of survey.choices) {
    // If nothing is checked, this matches no choice, and the person's vote is withdrawn
    // everywhere.
    if (id === chosen[0]?.survey_choice_id) {
      voters.add(userId);
    } else {
      voters.delete(userId);
    }
  }
}

/** As one person sees it. */
export function choiceSetOf({ type, choices }: Survey, userId: string): SurveyChoiceSetDTO {
  // Without votes the percentage stays 0 instead of dividing by zero. Rounded shares may miss 100:
  // three equal ones give 99.
  const total = choices.reduce((sum, { voters }) => sum + voters.size, 0);
  return {
    survey_type: type,
    choices: choices.map(({ id, title, voters }) => ({
      survey_choice_id: id,
      title,
      checked: voters.has(userId),
      vote_count_absolute: voters.size,
      vote_count_in_percent: total && Math.round((100 * voters.size) / total),
    })),
  };
}
