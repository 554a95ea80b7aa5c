import af from 'dayjs/esm/locale/af';

/**
 * Corrects the library's Afrikaans dates: adds "vm" and "nm" for am and pm, and shortens weekdays to "Ma", not "Maa".
 */
Object.assign(af, { meridiem: (hour: number) => (hour < 12 ? 'vm' : 'nm'), weekdaysShort: af.weekdaysMin });
