#include "liveops/events/common/Intro.h"

#include <algorithm>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/core/BrisquelLiveOpsManager.h"

namespace {

constexpr const char* AllIntros = "every introduction";  // in `shownInThisRun` it disables all of them

int DayOfYear() {
    const std::chrono::year_month_day today = UtcNow().ToLocal().Date();
    return (std::chrono::sys_days(today) - std::chrono::sys_days(today.year() / 1 / 1)).count() + 1;
}

}  // namespace

Often::Often(int times, std::string_view countKey, std::string_view dayKey)
    : times(times), count(countKey), today(DayOfYear()) {
    if (!dayKey.empty()) day.emplace(dayKey);
}

Often Often::Once(std::string_view shownKey) { return {1, shownKey, {}}; }

Often Often::Daily(int times, std::string_view countKey, std::string_view dayKey) { return {times, countKey, dayKey}; }

Often Often::EachRun(std::string_view name) {
    Often often(1, {}, {});
    often.nameInRun = name;
    return often;
}

bool Often::IsDue() const {
    if (nameInRun.empty()) return TimesShown() < times;
    return !ServiceLocator::Find<BrisquelLiveOpsManager>().shownInThisRun.contains(nameInRun);
}

void Often::MarkShown() const {
    if (!nameInRun.empty()) {
        ServiceLocator::Find<BrisquelLiveOpsManager>().shownInThisRun.insert(nameInRun);
        return;
    }
    KeyValues().Together([this, shown = TimesShown()] {
        count.Set(std::min(shown + 1, times));  // for `Once`, a flag: never more than 1
        if (day) day->Set(today);
    });
}

Intro::Intro(int priority, Often often, Delegate<MenuTurn> show)
    : often(std::move(often)), show(std::move(show)), task(priority, {*this, &Intro::IsDue}, {*this, &Intro::Show}) {}

void Intro::DisableAll() { ServiceLocator::Find<BrisquelLiveOpsManager>().shownInThisRun.insert(AllIntros); }

bool Intro::AreDisabled() { return ServiceLocator::Find<BrisquelLiveOpsManager>().shownInThisRun.contains(AllIntros); }

bool Intro::IsDue() const { return !AreDisabled() && often.IsDue(); }

void Intro::Show(MenuTurn turn) {
    show(MenuTurn({*this, [this, turn](MenuTurn::Answer answer) {
                       if (answer != MenuTurn::Answer::Dropped) often.MarkShown();
                       turn.Give(answer);
                   }}));
}
