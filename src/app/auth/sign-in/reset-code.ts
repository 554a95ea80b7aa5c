import { askSignIn } from 'app/api/sign-in';
import { failureName } from './failure-texts';
import { spellingsOf } from './spellings';

export interface SentCode {
  /** The e-mail address, spelled as in the account. */
  username: string;
  /** Whether the code confirms the address, which has to come first. Otherwise it sets a new password. */
  confirmsAddress: boolean;
}

/** Sends a code to a user who has forgotten the password. */
export async function sendResetCode(address: string): Promise<SentCode> {
  const [small, capital] = spellingsOf(address);
  return sendTo(small).catch((error: unknown) => {
    if (failureName(error) !== 'UserNotFoundException') throw error;
    return sendTo(capital);
  });
}

async function sendTo(username: string): Promise<SentCode> {
  try {
    await askSignIn(({ resetPassword }) => resetPassword({ username }));
    return { username, confirmsAddress: false };
  } catch (error) {
    // The service refuses a password reset this way if the address was never confirmed, so a code to confirm it is
    // sent. That fails for a confirmed address: then the first error counts.
    if (failureName(error) !== 'InvalidParameterException') throw error;
    await askSignIn(({ resendSignUpCode }) => resendSignUpCode({ username })).catch(() => {
      throw error;
    });
    return { username, confirmsAddress: true };
  }
}
