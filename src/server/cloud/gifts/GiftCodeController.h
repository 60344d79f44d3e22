#pragma once

#include <memory>
#include <string>

#include "economy/Reward.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// How many tasks of the story are done where a code leads the player, until he is there; 0 is nowhere.
inline const PersistentInt giftCodeTarget("GiftCodeTargetScenario");

// What a code has given. It is the player's already.
struct GiftCodeData {
    std::string giftCodeName;
    RewardList rewards;
    bool hasGoldenTicket = false;  // of the season that runs
};

// Has the game server check gift codes. Whoever typed one may be gone when the answer comes: the gift is his all the
// same.
class GiftCodeController : public virtual Service {
  public:
    // Told once; a failure with a text for the player.
    void RequestVerifyGiftCode(const std::string& code, Delegate<const std::shared_ptr<const GiftCodeData>&> onSuccess,
                               Delegate<const std::string&> onFailure);

  private:
    std::shared_ptr<const GiftCodeData> Take(const std::string& answer);
};
