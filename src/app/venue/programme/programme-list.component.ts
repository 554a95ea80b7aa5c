import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { ErrorType } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import type { ProgrammeEntry } from './programme-entry';

/** All events of a venue or a promoter, loaded page by page and grouped by month or by weekdays. */
@Component({
  selector: 'programme-list',
  imports: [SharedModule, EmptyStateComponent, ModalHeader, NextPageComponent, SkeletonListComponent],
  templateUrl: './programme-list.component.html',
  styleUrls: ['../../shared/lists/heading.scss', '../../shared/lists/row.scss', './programme-list.component.scss'],
})
export class ProgrammeList implements OnInit {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  readonly title = input.required<string>();
  readonly emptyText = input.required<string>();
  /** The events loaded so far; null until the first page has loaded. */
  readonly page = input.required<PagedList<unknown> | null>();
  readonly entries = input.required<ProgrammeEntry[]>();
  /** Loads the first or the next page of events. Resolves to the failure, or null. */
  readonly load = input.required<(nextToken?: string | null) => Promise<ErrorType | null>>();

  protected readonly failure = signal<ErrorType | null>(null);
  private isLoading = false;

  ngOnInit(): void {
    if (!this.page()) void this.loadMore();
  }

  protected async loadMore(): Promise<void> {
    if (this.isLoading) return;
    this.isLoading = true;
    this.failure.set(null);
    this.failure.set(await this.load()(this.page()?.nextToken));
    this.isLoading = false;
  }

  protected async open({ route }: ProgrammeEntry): Promise<void> {
    // Ignore the second tap of a double tap: the first one is already closing the modal.
    if (await this.feedback.closeModal()) await this.navigation.navigateForward([...route, stackPage(this.router)]);
  }
}
