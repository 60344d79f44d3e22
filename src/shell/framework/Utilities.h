#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "runtime/interface/Control.h"
#include "runtime/scene/Routine.h"

namespace Quorvix::Utilities {

std::int64_t NowTimeUnix();  // whole seconds, by the device's clock

// "59:59", from an hour on "01:00:00".
std::string GetFormatedTime(int seconds, bool forceShowHours = false);
// "1 d, 1 min" in the player's language. Parts that are 0 are left out, unless `showZeros` is set.
std::string GetLocalizedFormattedTime(int seconds, bool showZeros = false);

// For routines: co_await WaitForBackPress();
Until WaitForBackPress();

// For routines that let the player choose one of several buttons:
//
//     const ButtonChoice choice({*buyButton, *closeButton});
//     co_await choice.Made();
//     if (choice.Chosen() == buyButton.Get()) …
class ButtonChoice : public Living {
  public:
    explicit ButtonChoice(const std::vector<Ref<Button>>& buttons);
    Until Made() const;
    Ptr<Button> Chosen() const { return chosen.Get(); }

  private:
    Ref<Button> chosen;  // the first that was clicked
    std::vector<Connection> clicks;
};

}  // namespace Quorvix::Utilities
