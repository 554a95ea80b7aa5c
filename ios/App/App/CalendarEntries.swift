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
        let events = store.events(matching: store.predicateForEvents(withStart: from, end: to, calendars: nil))
        call.resolve(["result": events.map(describe)])
    }

    private func describe(_ event: EKEvent) -> JSObject {
        return [
            "id": event.eventIdentifier ?? "",
            "title": event.title ?? "",
            "description": event.notes ?? "",
            "startDate": event.startDate.timeIntervalSince1970 * 1000,
            "isPartOfSeries": event.hasRecurrenceRules || event.isDetached
        ]
    }
}
