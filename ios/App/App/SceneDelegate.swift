import Capacitor
import CoreLocation
import UIKit
import UserNotifications
import WebKit

class SceneDelegate: UIResponder, UIWindowSceneDelegate {
    var window: UIWindow?

    func scene(_ scene: UIScene, willConnectTo session: UISceneSession, options connectionOptions: UIScene.ConnectionOptions) {
        guard let windowScene = scene as? UIWindowScene else { return }

        let controller = MainFrameController()
        window = UIWindow(windowScene: windowScene)
        window?.rootViewController = controller
        window?.makeKeyAndVisible()

        SceneDelegateProxy.shared.scene(scene, willConnectTo: session, options: connectionOptions)
        NotificationCenter.default.addObserver(self, selector: #selector(statusBarTapped), name: .capacitorStatusBarTapped, object: nil)

        let notifications = (UIApplication.shared.delegate as? AppDelegate)?.notifications
        notifications?.connect(to: controller.bridge?.notificationRouter, launchedBy: connectionOptions.notificationResponse)
    }

    func scene(_ scene: UIScene, openURLContexts URLContexts: Set<UIOpenURLContext>) {
        SceneDelegateProxy.shared.scene(scene, openURLContexts: URLContexts)
    }

    func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        SceneDelegateProxy.shared.scene(scene, continue: userActivity)
    }

    /// The page in view scrolls to its top.
    @objc private func statusBarTapped() {
        (window?.rootViewController as? CAPBridgeViewController)?.bridge?.triggerWindowJSEvent(eventName: "statusTap")
    }
}

/// Capacitor obeys every frame, also other sites' booking pages and videos. Here it hears the app's own page alone.
class MainFrameController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        let library = (bridge as! CapacitorBridge).webViewDelegationHandler
        library.cleanUp() // A second handler of that name would end the app.
        library.contentController.add(MainFrameHandler(library), name: "bridge")
        bridge?.registerPluginInstance(CalendarEntries())
    }
}

private class MainFrameHandler: NSObject, WKScriptMessageHandler {
    private let library: WKScriptMessageHandler
    private let locationManager = CLLocationManager()

    init(_ library: WKScriptMessageHandler) {
        self.library = library
    }

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        guard message.frameInfo.isMainFrame else { return }
        library.userContentController(controller, didReceive: message)

        if let call = message.body as? [String: Any],
           call["pluginId"] as? String == "Geolocation", call["methodName"] as? String == "requestPermissions" {
            // If "Allow Once" expires in the background, the plugin doesn't notice that it has to ask again, and would wait
            // forever. iOS tells the plugin the answer, and ignores this call if there is nothing to ask.
            locationManager.requestWhenInUseAuthorization()
        }
    }
}
