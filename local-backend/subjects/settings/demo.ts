/**
 * Provides the app's demo settings: the notice about a new version and a flag. Each token is a
 * string, even "true", and data is JSON text or null.
 */
const created = '2023-02-01T08:00:00.000Z';

export const records = {
  ZelkConfigs: [
    {
      id: 'currentAppVersion',
      type: 'version',
      token: '11.0.1',
      data: JSON.stringify({
        title: 'There is a new Zelk Trovane',
        body: 'Faster lists, fresher places. Update when you have a minute.',
        buttonText: 'Update',
      }),
      createdAt: created,
      updatedAt: created,
    },
    { id: 'allowAppleIdEmail', type: 'flag', token: 'true', data: null, createdAt: created, updatedAt: created },
  ],
};
