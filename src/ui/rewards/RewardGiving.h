#pragma once

#include <vector>

#include "economy/Reward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"
#include "kit/Ref.h"

class HudPresentationController;

// How rewards are shown. Name what is different:
//
//     Rewards::Show(rewards, {*this, &Popup_Shop::OnShown}, {.isPurchase = true, .hud = *hud});
struct RewardShowing {
    bool isPurchase = false;               // the title thanks for buying
    LanguageBasedString subtitle = {};     // what they are for
    bool isAggregated = true;              // several of a kind are shown as one
    bool needsConfirmation = false;        // they stay until the player takes them
    bool fliesToHud = true;                // or shrinks away
    Ref<HudPresentationController> hud{};  // by default the first in view; without any there is one for a while
    float delayBeforeClosing = 0;          // after the rewards have left
};

namespace Rewards {

// Gives the reward and stores the values as one, then shows what the player got. Where that is nothing, no popup opens.
void Give(Reward& reward, const std::vector<StoredValue>& values, Delegate<> onClosed = {},
          const RewardShowing& showing = {});
void Give(const RewardList& rewards, const std::vector<StoredValue>& values, Delegate<> onClosed = {},
          const RewardShowing& showing = {});

// What is the player's already. `onClosed` always comes, also when nothing could be shown; the stories that rewards
// bring with them have been played by then.
void Show(const Reward& reward, Delegate<> onClosed = {}, const RewardShowing& showing = {});
void Show(const RewardList& rewards, Delegate<> onClosed = {}, const RewardShowing& showing = {});

}  // namespace Rewards
