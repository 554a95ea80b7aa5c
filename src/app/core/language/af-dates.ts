import af from 'dayjs/esm/locale/af';

/** The library knows how Afrikaans writes dates, but not the halves of a day, and cuts weekdays as English does: "Maa". */
Object.assign(af, { meridiem: (hour: number) => (hour < 12 ? 'vm' : 'nm'), weekdaysShort: af.weekdaysMin });
