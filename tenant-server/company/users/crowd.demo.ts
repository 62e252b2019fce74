/*
 * Fills the demo company with invented colleagues until it reaches the size set in the
 * environment. Each one is derived from an index alone: names, department and location are picked
 * from fixed lists with wrap-around, and `person` completes the rest. Nothing is random, so the
 * same index always leads to the same choices.
 */
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { demoId } from '../demo-id';
import { demoUsers, person } from './users.demo';

/**
 * Split at single spaces, so a name with a space in it would become two.
 */
const firstNames =
  'Adam Agnes Ahmed Aisha Alina Amir Ana Andrea Anna Anton Arjun Astrid Ayşe Bahar Björn Boris Camille Can Carlos Cem Chloé Clara Daan Dalia Daniel Daria Dilan Dmitri Dora Eda Elena Elias Elif Ella Emine Emma Enzo Erik Esra Eva Fabian Felix Filip Finn Frida Gabriel Georg Gül Hamid Hanna Hassan Heidi Helga Hugo Ibrahim Ida Ilse Inga Irina Isabel Ivan Jana Jasper Joana João Johanna José Julia Jürgen Kaan Karin Karl Katja Kerem Khalid Kim Laila Lars Laura Layla Lea Leon Lina Linh Lotte Luca Lucas Luisa Magda Malik Manuel Marek Maria Marie Mario Marta Mateo Max Mehdi Melis Mia Michał Mila Milan Mina Mohamed Moritz Nadia Nele Nico Nina Noah Nora Olaf Olga Omar Oskar Özlem Pablo Paula Pedro Petra Piotr Rana Rania Ravi Rebecca Rita Robert Rosa Sami Sara Selim Selma Sofia Sonja Stefan Susanne Svetlana Tarek Theo Tim Tina Uwe Valentina Vera Wanda Yara Yusuf Zeynep'.split(
    ' ',
  );
const lastNames =
  'Abbas Acar Adeyemi Almeida Andersen Arslan Bakker Bauer Becker Begum Berg Bianchi Böhm Brandt Braun Bruno Castro Çelik Chen Costa Çetin Dahl Demir Diaz Diallo Dietrich Doğan Dubois Eriksen Farah Fischer Fontaine Franke Friedrich Fuchs García Gomes Graf Greco Groß Günther Gupta Haas Hahn Hamid Hansen Hartmann Heinrich Herrmann Hofer Hoffmann Horvat Huber Hussein Ivanova Jäger Jansen Johansson Jovanović Jung Kaiser Kamara Kaplan Karlsson Keller Khan Kılıç Klein Koch Köhler König Koç Kovács Kowalski Krause Krüger Kuhn Kumar Lang Larsen Laurent Lehmann Lindberg Lopes López Lorenz Ludwig Maier Marić Marino Martin Mayer Mendes Meyer Möller Moreau Moretti Müller Nagy Neumann Nguyen Nielsen Nowak Öztürk Otto Pereira Peters Petrov Pham Popescu Popović Ramos Rashid Reis Ricci Richter Rossi Roth Roux Şahin Santos Sauer Schäfer Schmid Schneider Scholz Schröder Schubert Schulz Schwarz Seidel Silva Simon Singh Sommer Stein Suzuki Szabó Tóth Tran Vargas Vogt Wagner Walter Weber Weiß Werner Winkler Wolf Yılmaz Ziegler Zimmermann'.split(
    ' ',
  );
const departments = ['Warehouse', 'Transport', 'Canteen', 'Sales', 'Purchasing', 'Human resources', 'IT'];
const locations = ['Leipzig', 'Hamburg', 'Berlin', 'Gdańsk', 'Lyon'];

/**
 * Wraps around at the end of the list, so any index from 0 up is allowed. The empty string only
 * matters for an empty list.
 */
const pick = (list: readonly string[], number: number) => list[number % list.length] ?? '';

/** All the others, so that as many people work in the company as `DEMO_PEOPLE` says. */
export function crowd(): UserDTO[] {
  // Without `DEMO_PEOPLE`, or with fewer than the demo users already there, this is 0 and nobody
  // is added.
  const count = Math.max(0, Number(process.env['DEMO_PEOPLE'] ?? 0) - demoUsers.length);
  return Array.from({ length: count }, (_, index) => {
    // Everybody is called differently, until all names are through.
    const round = Math.floor(index / firstNames.length);
    // Adding the round shifts the last names by one on each pass through the first names. In round
    // 0 index 0 takes both first entries; with n first names, index n takes the first one again
    // but the last name at n + 1. The location depends on the round alone, so the whole first
    // round is in Leipzig and the second in Hamburg.
    return person(
      demoId(`colleague ${index}`),
      pick(firstNames, index),
      pick(lastNames, index + round),
      { department: pick(departments, index + round), location: pick(locations, round) },
      { login_status: 'NEVER_LOGGED_IN' },
    );
  });
}
