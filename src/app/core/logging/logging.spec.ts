/*
 * Runs the same tests for a production and a development build, and checks where log lines, errors
 * and messages end up. The code under test reads `environment.production` at each call, so setting
 * it on the shared object before each test is enough to switch builds. Calls to both console
 * methods land in `lines` in their order, while the reporter, toast and vibration are mocks.
 */
import { TestBed } from '@angular/core/testing';
import { environment } from 'environments/environment';
import { TapticService } from '../taptic.service';
import { FeedbackService } from '../utils/feedback.service';
import { AppErrorHandler } from './app-error-handler';
import { ErrorHandlerService } from './error-handler.service';
import { LoggerService } from './logger.service';
import { rollbar } from './rollbar';

describe.each([{ production: true }, { production: false }])('logging (production: $production)', (build) => {
  const reported = vi.fn();
  const toast = vi.fn();
  const vibrated = vi.fn();
  const failure = new Error('failure');
  let lines: unknown[][];

  beforeEach(() => {
    Object.assign(environment, build);
    // The mocks are created once per build, so calls from the previous test would otherwise be
    // counted too.
    vi.clearAllMocks();
    lines = [];
    vi.spyOn(console, 'log').mockImplementation((...line) => void lines.push(line));
    vi.spyOn(console, 'error').mockImplementation((...line) => void lines.push(line));
    // Replacing `rollbar` keeps its factory from running, so no client is loaded and no listeners
    // are added.
    TestBed.configureTestingModule({
      providers: [
        AppErrorHandler,
        { provide: rollbar, useValue: { error: reported } },
        { provide: TapticService, useValue: { notification: vibrated } },
        { provide: FeedbackService, useValue: { showToast: toast } },
      ],
    });
  });

  afterEach(() => {
    vi.restoreAllMocks();
    environment.production = false;
  });

  it('writes log lines in production only', () => {
    TestBed.inject(LoggerService).log('started', 'App');
    expect(lines).toEqual(
      build.production
        ? [
            ['LOG POINT: ', 'App'],
            ['MESSAGE: ', 'started'],
          ]
        : [],
    );
  });

  it('reports errors in production and writes them to the console otherwise', () => {
    TestBed.inject(LoggerService).error(failure, 'App');
    expect(reported.mock.calls).toEqual(build.production ? [[failure]] : []);
    expect(lines).toEqual(build.production ? [] : [['ERROR LOG POINT: ', 'App'], [failure]]);
  });

  it('writes errors that Angular catches to the console, and never reports them', () => {
    TestBed.inject(AppErrorHandler).handleError(failure);
    // `failure` has no `originalError`, so the development build writes the same error a second
    // time.
    expect(lines).toEqual(build.production ? [[failure]] : [[failure], [failure]]);
    expect(reported).not.toHaveBeenCalled();
  });

  it('shows a toast only with a message and the name of the operation, but always vibrates', async () => {
    const handler = TestBed.inject(ErrorHandlerService);
    await handler.handleError(failure, 'Try again');
    expect(toast).not.toHaveBeenCalled();
    await handler.handleError(failure, 'Try again', 'FEATURES SERVICE - Add review');
    expect(toast).toHaveBeenCalledTimes(build.production ? 1 : 0);
    // Both calls vibrate, even the one without an operation, since the vibration comes before the
    // check for a toast.
    expect(vibrated).toHaveBeenCalledTimes(2);
  });
});
