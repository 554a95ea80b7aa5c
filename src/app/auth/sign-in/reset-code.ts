import { askSignIn } from 'app/api/sign-in';
import { failureName } from './failure-texts';
import { spellingsOf } from './spellings';

export interface SentCode {
  /** The e-mail address to which the code was sent, spelled as in the account. */
  username: string;
  /**
   * Whether the code confirms the e-mail address. If not, the code is for setting a new password. An address has to
   * be confirmed before its user can reset the password.
   */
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
    // The service may have refused because the e-mail address was never confirmed: send a code that confirms it. If
    // that fails, there was another reason: throw the first error.
    if (failureName(error) !== 'InvalidParameterException') throw error;
    await askSignIn(({ resendSignUpCode }) => resendSignUpCode({ username })).catch(() => {
      throw error;
    });
    return { username, confirmsAddress: true };
  }
}
