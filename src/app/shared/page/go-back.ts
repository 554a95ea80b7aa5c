import type { NavController } from '@ionic/angular/nav-controller';

/** Back to the page before this one. The page with which the app was opened has none, and leads to the places. */
export async function goBack(navigation: NavController): Promise<void> {
  if (!(await navigation.pop())) await navigation.navigateBack('tabs/tabs/places');
}
