import { askSignIn } from 'app/api/sign-in';
import { failureName } from './failure-texts';
import { spellingsOf } from './spellings';

export interface SentCode {
  /** The address in the spelling that has an account. */
  username: string;
  /** The code confirms the address, which has to come first; otherwise it sets a new password. */
  confirmsAddress: boolean;
}

/** Sends the code that somebody needs who has forgotten the password. */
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
    // This is how an address is refused that was never confirmed. One that was gets no code to confirm it again.
    if (failureName(error) !== 'InvalidParameterException') throw error;
    await askSignIn(({ resendSignUpCode }) => resendSignUpCode({ username })).catch(() => {
      throw error;
    });
    return { username, confirmsAddress: true };
  }
}
