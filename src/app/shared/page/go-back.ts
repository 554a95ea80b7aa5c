import type { NavController } from '@ionic/angular/nav-controller';

/**
 * Goes back to the previous page. If the app was opened with this page, there is no previous page: then goes to the
 * places tab.
 */
export async function goBack(navigation: NavController): Promise<void> {
  if (!(await navigation.pop())) await navigation.navigateBack('tabs/tabs/places');
}
