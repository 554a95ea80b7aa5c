/**
 * Holds the texts of a small site as plain data: a welcome page, a blog and three legal documents.
 * Each page is found by its key in `pages`, and a key with a slash, such as "docs/privacy-policy",
 * belongs to a document. A page opens with a title and an intro, and its sections follow in the
 * order in which they are written. The texts also describe how the demo behaves, for example that
 * these pages set no cookies, so a change of that behaviour needs a change here too.
 */
export interface SitePage {
  title: string;
  intro: string;
  /** The key of a demo picture, such as "rooftop evening in town". */
  picture?: string;
  /**
   * Optional, so code that shows a page has to cope with a title and an intro alone, even though
   * the five pages below all have sections.
   */
  sections?: SiteSection[];
}

/**
 * Not exported: other modules reach this shape through `SitePage`. A single paragraph still needs
 * an array around it, because `text` is a list and not a string.
 */
interface SiteSection {
  title: string;
  /** The paragraphs of the section. */
  text: string[];
  /**
   * Works like the picture of a page, but belongs to one section. The blog uses it for each of its
   * three ideas, while the website has one picture for the whole page.
   */
  picture?: string;
}

/**
 * Ends the intro of the three documents, which insert it with a template string. It must be
 * declared before `pages`, since those strings are put together as soon as the module loads.
 */
const demo = 'Whoever runs the app for the public puts a text of their own here.';

/** The pages of the help site, except the help center. */
export const pages: Record<string, SitePage> = {
  website: {
    title: 'Good places, good evenings',
    intro: 'Zelk Trovane is a guide for your phone. It leads you to bars, restaurants and events worth your evening.',
    picture: 'rooftop evening in town',
    sections: [
      {
        title: 'Find',
        text: ['See what is open around you, what is on tonight, and the lists of people whose taste you trust.'],
      },
      {
        title: 'Book',
        text: ['Ask for a table or buy a ticket in a few taps. The code for the door is on your phone.'],
      },
      {
        title: 'Collect',
        text: ['Places thank you for coming back with points and offers. You find yours in your profile.'],
      },
    ],
  },

  blog: {
    title: 'Blog',
    intro: 'Small ideas for your next evening.',
    sections: [
      {
        title: 'Sunset first, dinner later',
        picture: 'terrace before dinner',
        text: [
          'The best hour of a terrace is the one before everybody is hungry. Go early, take one drink, and walk to dinner from there.',
          'In the app, choose "around me" on the terrace: what is nearby comes first.',
        ],
      },
      {
        title: 'Plan a day with friends',
        picture: 'brunch with friends',
        text: [
          'One list, everybody adds a place. Start it with a breakfast that you know, and leave the rest to the others.',
          'Whoever has the link can look at the list. Those whom you invite can change it.',
        ],
      },
      {
        title: 'Come before the band',
        picture: 'stage before the band',
        text: [
          'The first act is often the one that you talk about on the way home. The line-up of an event tells who plays when, and the app can remind you.',
        ],
      },
    ],
  },

  'docs/terms-of-service': {
    title: 'Terms of service',
    intro: `These are the terms of the demo. ${demo}`,
    sections: [
      {
        title: 'What this is',
        text: ['All places, events, offers and people in the demo are invented. No table is kept, and no money moves.'],
      },
      {
        title: 'Your account',
        text: [
          'You can look around without one. To book, to buy tickets or to save something, you sign in.',
          'You can delete your account at any time in the settings of the app.',
        ],
      },
      {
        title: 'What you write',
        text: ['Reviews and public lists can be seen by others. Write them as you would like to be written about.'],
      },
    ],
  },

  'docs/privacy-policy': {
    title: 'Privacy policy',
    intro: `This is how the demo treats what you enter. ${demo}`,
    sections: [
      {
        title: 'Where it is kept',
        text: [
          'Your profile, bookings, messages and photos stay on the computer on which the demo runs, in one file. Who deletes the file deletes them all.',
        ],
      },
      {
        title: 'Your position',
        text: ['The app asks for it to show what is near you. You can refuse, and choose a city instead.'],
      },
      {
        title: 'Deleting it',
        text: ['"Delete your account and data" in the settings of the app removes what belongs to your account.'],
      },
    ],
  },

  'docs/cookie-policy': {
    title: 'Cookie policy',
    intro: `These pages set no cookies. ${demo}`,
    sections: [
      {
        title: 'What the app remembers',
        text: [
          'On your device the app keeps that you are signed in, your city, your language, and copies of what you looked at, so that it opens quickly and also without a connection.',
        ],
      },
      {
        title: 'How to remove it',
        text: ['Sign out, or clear the data of the app in the settings of your phone or browser.'],
      },
    ],
  },
};
