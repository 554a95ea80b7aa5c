import 'app/core/utils/helpers/zone-table';

/** The clocks on the walls of venues. Whoever books chooses an hour there: so they are known from the first moment. */
export * from 'app/core/utils/helpers/place-clock';
