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
    // The service sends no reset code to an e-mail address that was never confirmed. Try to send a code that confirms
    // the address. If this fails, too, throw the error of the reset request.
    if (failureName(error) !== 'InvalidParameterException') throw error;
    await askSignIn(({ resendSignUpCode }) => resendSignUpCode({ username })).catch(() => {
      throw error;
    });
    return { username, confirmsAddress: true };
  }
}
