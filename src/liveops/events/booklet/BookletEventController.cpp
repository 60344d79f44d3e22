/*
 * Gives the booklet events a common check at the start and their analytics. First-time reports
 * pair a fact with a key that contains the event's id, while steps are reported at every call.
 */
#include "liveops/events/booklet/BookletEventController.h"

#include <fmt/format.h>

#include "economy/Events.h"
#include "kit/EnumNames.h"
#include "liveops/events/common/SendOnce.h"

namespace Booklet {

BookletEventController::BookletEventController(const BookletEventMetaData& data, BookletType type)
    : data(data), type(type) {
    // Comes first, so that unsound data throws before an activation is reported.
    data.ThrowIfUnsound();
    SendOnce(SentKey("FIRST_TIME_EVENT_ACTIVATION"), FactOf("EventActivation"));
}

std::string BookletEventController::SentKey(std::string_view what) const {
    // Newspaper and FaleDoravel share a prefix, so only the id keeps their keys apart.
    const std::string_view prefix = type == BookletType::Diary ? "Diary" : "Booklet";
    return fmt::format("{}_{}_IS_{}_ANALYTICS_SENT", prefix, data.GetId(), what);
}

Fact BookletEventController::FactOf(std::string_view what) const {
    return Fact(fmt::format("{}:{}", NameOf(type), what));
}

void BookletEventController::ReportOpened() const {
    SendOnce(SentKey("POPUP_OPENED_FOR_FIRST_TIME"), FactOf("PopupOpened"));
}

void BookletEventController::ReportStepShown(int index) const {
    AnalyticsManager::SendEvent(FactOf(fmt::format("StepShownCounts:{}", index)));
}

void BookletEventController::UpdateCounters() { Events().Propagate(UpdateGUIEvent()); }

}  // namespace Booklet
