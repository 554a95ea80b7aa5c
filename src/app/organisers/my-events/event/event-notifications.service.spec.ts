import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { GraphqlClient } from 'app/api/graphql-client';
import { RecordStatus } from 'app/api/enums/app-enums';
