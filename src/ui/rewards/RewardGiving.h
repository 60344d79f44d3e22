#pragma once

#include <vector>

#include "economy/Reward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"
#include "kit/Ref.h"

class HudPresentationController;

// How rewards are shown. Name only what differs from the defaults:
//
//     Rewards::Show(rewards, {*this, &Popup_Shop::OnShown}, {.isPurchase = true, .hud = *hud});
struct RewardShowing {
    bool isPurchase = false;               // the title thanks for buying
    LanguageBasedString subtitle = {};     // what the rewards are for
    bool isAggregated = true;              // several of a kind are shown as one
    bool needsConfirmation = false;        // they stay until the player takes them
    bool fliesToHud = true;                // otherwise they shrink away
    Ref<HudPresentationController> hud{};  // by default the first in view, or a temporary one if there is none
    float delayBeforeClosing = 0;          // after the rewards have left
};

namespace Rewards {

// Gives the reward and stores the values in one write. Then a popup shows what the player got, if it is anything.
void Give(Reward& reward, const std::vector<StoredValue>& values, Delegate<> onClosed = {},
          const RewardShowing& showing = {});
void Give(const RewardList& rewards, const std::vector<StoredValue>& values, Delegate<> onClosed = {},
          const RewardShowing& showing = {});

// Shows what the player already has. `onClosed` is always called, even if nothing could be shown. The stories that
// rewards bring with them have been played by then.
void Show(const Reward& reward, Delegate<> onClosed = {}, const RewardShowing& showing = {});
void Show(const RewardList& rewards, Delegate<> onClosed = {}, const RewardShowing& showing = {});

}  // namespace Rewards
