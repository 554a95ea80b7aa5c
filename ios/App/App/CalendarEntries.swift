import Capacitor
import EventKit

/// Lists calendar entries in place of the calendar plugin, which would end the app at an entry without a title.
@objc(CalendarEntries)
class CalendarEntries: CAPPlugin, CAPBridgedPlugin {
    let identifier = "CalendarEntries"
    let jsName = "CalendarEntries"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "listEventsInRange", returnType: CAPPluginReturnPromise)
    ]

    @objc func listEventsInRange(_ call: CAPPluginCall) {
        let store = EKEventStore()
        let from = Date(timeIntervalSince1970: call.getDouble("from", 0) / 1000)
        let to = Date(timeIntervalSince1970: call.getDouble("to", 0) / 1000)
        // An event loses its values once its store is released.
        let entries = withExtendedLifetime(store) {
            store.events(matching: store.predicateForEvents(withStart: from, end: to, calendars: nil)).map(describe)
        }
        call.resolve(["result": entries])
    }

    private func describe(_ event: EKEvent) -> JSObject {
        return [
            "id": event.eventIdentifier ?? "",
            "calendarId": event.calendar?.calendarIdentifier ?? "",
            "title": event.title ?? "",
            "description": event.notes ?? "",
            "startDate": event.startDate.timeIntervalSince1970 * 1000,
            "isPartOfSeries": event.hasRecurrenceRules || event.isDetached
        ]
    }
}
