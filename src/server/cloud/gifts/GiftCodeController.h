#pragma once

#include <memory>
#include <string>

#include "economy/Reward.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// A gift code can take the player to a later place in the story. Until he is there, this is the number of tasks that
// are done at that place; otherwise it is 0.
inline const PersistentInt giftCodeTarget("GiftCodeTargetScenario");

// What a code gave. The player already has it.
struct GiftCodeData {
    std::string giftCodeName;
    RewardList rewards;
    bool hasGoldenTicket = false;  // of the season that runs
};

// Lets the game server check gift codes. The player gets the gift even if he has left the popup by the time the answer
// comes.
class GiftCodeController : public virtual Service {
  public:
    // Calls one of the two delegates, once. A failure comes with a text for the player.
    void RequestVerifyGiftCode(const std::string& code, Delegate<const std::shared_ptr<const GiftCodeData>&> onSuccess,
                               Delegate<const std::string&> onFailure);

  private:
    std::shared_ptr<const GiftCodeData> Take(const std::string& answer);
};
