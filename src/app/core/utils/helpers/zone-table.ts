import lookUp from '@photostructure/tz-lookup';
import { setZoneLookUp } from './place-clock';

// The table of time zones is large. Screens that only show times load it in the background, through `zones.ts`. Code
// that takes bookings imports this file directly, since it needs the table at once.
setZoneLookUp(lookUp);
