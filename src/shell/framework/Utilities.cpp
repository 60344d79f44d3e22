/*
 * Small helpers for time and for routines that wait on the player. The time functions turn a
 * number of seconds into text, either as digits or as translated words. The waiting functions
 * return an Until whose condition is a lambda, and ButtonChoice feeds such a condition from button
 * clicks.
 */
#include "shell/framework/Utilities.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/DeviceClock.h"
#include "runtime/interface/Input.h"
#include "shell/framework/Localization.h"

namespace Quorvix::Utilities {

std::int64_t NowTimeUnix() { return ServiceLocator::Find<DeviceClock>().UtcNow().UnixSeconds(); }

// Hours are not wrapped into days: 90000 seconds give "25:00:00". With 3725 seconds, minutes is
// 62, which splits into 1 hour and 2 minutes, so the text is "01:02:05".
std::string GetFormatedTime(int seconds, bool forceShowHours) {
    seconds = std::max(seconds, 0);  // the clock may have been set while something counted down
    const int minutes = seconds / 60;
    if (seconds < 3600 && !forceShowHours) return fmt::format("{:02}:{:02}", minutes, seconds % 60);
    return fmt::format("{:02}:{:02}:{:02}", minutes / 60, minutes % 60, seconds % 60);
}

// Each part is what the larger units leave over: 90060 seconds are 1 day, 1 hour, 1 minute and 0
// seconds, and the last is dropped unless zeros are wanted. For 0 seconds without zeros the text
// stays empty.
std::string GetLocalizedFormattedTime(int seconds, bool showZeros) {
    struct {
        int amount;
        const char* term;
    } const parts[] = {{seconds / 86400, "Misc/Day"},
                       {seconds % 86400 / 3600, "Misc/Hour"},
                       {seconds % 3600 / 60, "Misc/Minute"},
                       {seconds % 60, "Misc/Second"}};
    std::string text;
    for (const auto& [amount, term] : parts) {
        if (amount <= 0 && !showZeros) continue;
        // Added only once something precedes it, so skipped parts leave no stray separator.
        if (!text.empty()) text += Localized("Misc/TimeSeparator");
        text += fmt::format("{} {}", amount, Localized(term));
    }
    return text;
}

Until WaitForBackPress() {
    return Until([] { return Input::WentDown(Key::Back); });
}

ButtonChoice::ButtonChoice(const std::vector<Ref<Button>>& buttons) {
    for (const Ref<Button>& button : buttons)
        clicks.push_back(button->Clicked.Connect(*this, [this, clicked = button.Get()] {
            // Later clicks, even on another button, do not change the choice.
            if (!chosen) chosen = clicked;
        }));
}

// The condition holds a pointer to this object, which must therefore outlive the wait.
Until ButtonChoice::Made() const {
    return Until([this] { return bool(chosen); });
}

}  // namespace Quorvix::Utilities
