import Capacitor
import UserNotifications

/// Hands pushes and reminders on to the web view. The tap that starts the app waits until there is one.
class NotificationDelegate: NSObject, UNUserNotificationCenterDelegate {
    private weak var router: NotificationRouter?
    private var waiting: UNNotificationResponse?
    private var lastTapped: UNNotification?

    /// iOS may tell of the tap that started the app here, in the scene's options, or in both places.
    func connect(to router: NotificationRouter?, launchedBy response: UNNotificationResponse?) {
        self.router = router
        // The new web view has made its router the delegate.
        UNUserNotificationCenter.current().delegate = self
        if let response = response ?? waiting { handOver(response) }
        waiting = nil
    }

    func userNotificationCenter(_ center: UNUserNotificationCenter, willPresent notification: UNNotification, withCompletionHandler completionHandler: @escaping (UNNotificationPresentationOptions) -> Void) {
        guard let router = router else { return completionHandler([.banner, .list, .sound]) }
        router.userNotificationCenter(center, willPresent: notification, withCompletionHandler: completionHandler)
    }

    func userNotificationCenter(_ center: UNUserNotificationCenter, didReceive response: UNNotificationResponse, withCompletionHandler completionHandler: @escaping () -> Void) {
        if router == nil { waiting = response } else { handOver(response) }
        completionHandler()
    }

    private func handOver(_ response: UNNotificationResponse) {
        let tapped = response.notification
        if tapped.request.identifier == lastTapped?.request.identifier && tapped.date == lastTapped?.date { return }
        lastTapped = tapped
        router?.userNotificationCenter(.current(), didReceive: response) {}
    }
}
