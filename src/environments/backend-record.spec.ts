/*
 * Checks which files bucket and which redirect addresses follow from the two build settings
 * `production` and `awsEnv`. Each row is laid over the production environment, so that only these
 * two settings differ between cases.
 */
import { chooseBackendRecord } from './backend-record';
import { environment as production } from './environment.production';

const developmentServer = 'http://localhost:8100/welcome/';

describe('chooseBackendRecord', () => {
  it.each([
    { production: true, awsEnv: 'prod', backend: 'zelk-files-prod', welcome: production.appWindowUrls.ios },
    { production: false, awsEnv: 'prod', backend: 'zelk-files-prod', welcome: developmentServer },
    { production: true, awsEnv: 'PROD', backend: 'zelk-files-dev', welcome: developmentServer },
    { production: false, awsEnv: 'dev', backend: 'zelk-files-dev', welcome: developmentServer },
    { production: false, awsEnv: '', backend: 'zelk-files-dev', welcome: developmentServer },
  ])('chooses $backend for awsEnv "$awsEnv" and production $production', ({ backend, welcome, ...build }) => {
    const record = chooseBackendRecord({ ...production, ...build });
    expect(record.aws_user_files_s3_bucket).toBe(backend);
    expect([record.oauth.redirectSignIn, record.oauth.redirectSignOut]).toEqual([welcome, welcome]);
  });
});
