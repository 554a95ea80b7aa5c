/** A conversation with fifty messages, so that the app has to load more than two pages. */
export const lostUmbrella = `
  > Good morning! Did somebody find a green umbrella last night? The handle is a duck.
  < Hello Ann! We did. He is standing in the corner, looking at the gin.
  > That is Gerald. I am so relieved.
  < Nice to know his name. We have been calling him Sir.
  > Could you keep him until tonight?
  < With pleasure. May he have peanuts?
  > Only unsalted.
  < Noted. He has the stool by the window now. Best view in the house.
  > How is he?
  < Busy. He has held the door for two ladies already.
  > That is just like him.
  < One of them asked for his number.
  > He is a free duck. I don’t interfere.
  < Very modern.
  > I wanted to fetch him now, but it is raining and I have no umbrella.
  < We see the difficulty.
  > It is a fault in the design of the whole situation.
  < Shall we send him over in a taxi?
  > He gets sick in taxis.
  < Then stay where it is dry. He is helping us with the crossword.
  > Is he any good?
  < Seven across, “water off a ...”: he knew it at once.
  > I am proud, and not surprised.
  < The rain stops at five, says the radio.
  > The radio said that yesterday as well.
  < The radio is a dreamer. We like that about it.
  > All right, I come at six, rain or not.
  < Then we keep you a table. For how many?
  > Two and a duck.
  < The window is yours. Are you hungry, or only thirsty?
  > Hungry. My sister comes along, and she can’t eat nuts.
  < No nuts for your sister, no salt for Gerald. The kitchen has it in writing.
  > You are wonderful.
  < We are mostly dry, which helps.
  > What is good tonight?
  < The soup. It has been on since noon, and by now the whole street smells like somebody’s grandmother has come to stay, has put on her apron and won’t hear of anybody leaving before the second bowl.
  > In a good way?
  < In the best way.
  > Two soups, then. Is there a menu I can send my sister?
  < https://otter-thistle.example/menu/tonight/soup-of-the-day-and-everything-that-goes-with-it
  > That is a long address for a soup.
  < It is a long soup.
  > We are on our way! My sister has an umbrella, too. A plain one.
  < We won’t tell Gerald.
  > Home again, dry and full. Thank you for everything!
  < Thank you for coming. And Ann?
  > Yes?
  < There is a plain umbrella in the corner.
  > Oh no.
  < Take your time. She has the stool by the window now ☂️
`;
