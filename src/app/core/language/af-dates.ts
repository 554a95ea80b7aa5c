import af from 'dayjs/esm/locale/af';

/**
 * Completes the library's Afrikaans dates, which lack "vm" and "nm" for am and pm, and shorten weekdays as in
 * English: "Maa".
 */
Object.assign(af, { meridiem: (hour: number) => (hour < 12 ? 'vm' : 'nm'), weekdaysShort: af.weekdaysMin });
