import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ApiService } from 'app/api/api.service';
import { createUserReportMutation } from 'app/api/documents/user-reports';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { UserReport } from 'app/api/models/user-report';
import { UtilsService } from 'app/core/utils/utils.service';
import { type Observable, tap } from 'rxjs';

/** Conversations and problem reports. */
@Injectable({ providedIn: 'root' })
export class MessageService extends ApiService {
  private readonly utils = inject(UtilsService);
  private readonly translate = inject(TranslateService);

  submitReport$(report: UserReport): Observable<UserReport | ErrorType> {
    return this.runMutation<UserReport>(createUserReportMutation, { input: report }, 'createUserReport').pipe(
      tap((result) => (isFailure(result) ? this.apologise() : this.thank())),
    );
  }

  submitReport(report: UserReport): void {
    this.submitReport$(report).subscribe();
  }

  private thank(): void {
    void this.utils.showToast(this.text('successMessage'), 2000, this.text('successTitle'));
  }

  private apologise(): void {
    void this.utils.showToast(this.text('errorMessage'), 3000, undefined, undefined, undefined, undefined, 'danger');
  }

  private text(key: string): string {
    return this.translate.instant(`MODALS.REPORT_A_BUG.${key}`) as string;
  }
}
