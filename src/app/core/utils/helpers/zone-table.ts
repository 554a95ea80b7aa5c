import lookUp from '@photostructure/tz-lookup';
import { setZoneLookUp } from './place-clock';

// As large as a page: what only shows times does without it at first, see `zones.ts`. What takes bookings loads it with
// its own code.
setZoneLookUp(lookUp);
