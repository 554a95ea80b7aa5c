import lookUp from '@photostructure/tz-lookup';
import { setZoneLookUp } from './place-clock';

// The table is as large as the code of a page. Screens that only show times load it later, see `zones.ts`. Code that
// takes bookings imports it directly.
setZoneLookUp(lookUp);
