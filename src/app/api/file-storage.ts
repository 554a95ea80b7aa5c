import { AwsClient } from 'aws4fetch';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';
import { type Credentials, identify } from './identity-pool';
import { withTimeout, reach } from './reach';
import { signingTime } from './server-clock';
import { signInClient } from './sign-in';

/**
 * The timeout of an upload, in milliseconds. It is long, since a large photo can take minutes over a slow connection.
 */
const longestUpload = 3 * 60_000;

const region = backendRecord.aws_user_files_s3_bucket_region;
const storage = environment.localBackend
  ? `${environment.localBackend}/uploads`
  : `https://${backendRecord.aws_user_files_s3_bucket}.s3.${region}.amazonaws.com`;

/**
 * Uploads a file to a folder. `pictureAddress` returns the address of an uploaded picture. Smaller versions of the
 * picture are available within a second.
 */
export function storeFile(folder: string, name: string, file: Blob): Promise<void> {
  return send(folder, name, { method: 'PUT', body: file });
}

export function deleteFile(folder: string, name: string): Promise<void> {
  return send(folder, name, { method: 'DELETE' });
}

async function send(folder: string, name: string, request: RequestInit): Promise<void> {
  const signer = new AwsClient({ ...(await userCredentials()), service: 's3', region });
  const address = `${storage}/public/${folder}/${encodeURIComponent(name)}`;
  const refusal = await withTimeout(async (signal) => {
    const signed = await signer.sign(address, { ...request, signal, aws: { datetime: signingTime() } });
    return reach(async () => {
      const response = await fetch(signed);
      return response.ok ? null : response.text();
    });
  }, longestUpload);
  if (refusal !== null) throw new Error(/<Message>(.+?)<\/Message>/.exec(refusal)?.[1]);
}

async function userCredentials(): Promise<Credentials> {
  const { tokens } = await (await signInClient()).fetchAuthSession();
  if (!tokens?.idToken) throw new Error('Nobody is signed in');
  const { aws_cognito_region, aws_user_pools_id } = backendRecord;
  const logins = { [`cognito-idp.${aws_cognito_region}.amazonaws.com/${aws_user_pools_id}`]: `${tokens.idToken}` };
  return (await identify(logins)).credentials;
}
