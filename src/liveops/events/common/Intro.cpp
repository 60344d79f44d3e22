#include "liveops/events/common/Intro.h"

#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"

namespace {

int DayOfYear() {
    const std::chrono::year_month_day today = UtcNow().ToLocal().Date();
    return (std::chrono::sys_days(today) - std::chrono::sys_days(today.year() / 1 / 1)).count() + 1;
}

}  // namespace

Often::Often(int times, std::string_view countKey, std::string_view dayKey) : times(times), count(countKey) {
    if (!dayKey.empty()) day.emplace(dayKey);
}

Often Often::Once(std::string_view shownKey) { return {1, shownKey, {}}; }

Often Often::Daily(int times, std::string_view countKey, std::string_view dayKey) { return {times, countKey, dayKey}; }

bool Often::IsDue() const { return (day && day->Get() != DayOfYear() ? 0 : count.Get()) < times; }

void Often::Count() const {
    const int today = day && day->Get() != DayOfYear() ? 0 : count.Get();
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        count.Set(today + 1);
        if (day) day->Set(DayOfYear());
    });
}

Intro::Intro(int priority, Often often, Delegate<MenuTurn> show)
    : often(std::move(often)), show(std::move(show)), task(priority, {*this, &Intro::IsDue}, {*this, &Intro::Show}) {}

void Intro::Show(MenuTurn turn) {
    show(MenuTurn({*this, [this, turn](MenuTurn::Answer answer) {
                       if (answer != MenuTurn::Answer::Dropped) often.Count();
                       turn.Give(answer);
                   }}));
}
