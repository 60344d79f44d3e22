#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "shell/framework/Localization.h"
#include "social/ReferralCenter.h"
#include "ui/menu/MainMenuTask.h"
#include "ui/menu/ReferralCodeEntry.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

const PersistentBool isReferralCodeAsked("IsReferralCodeAsked_TaskKey");
const PersistentInt firstRunFlag("IsFirstRun");  // of earlier versions: 0 after the player's first run

// Asks a new player once whether a friend has invited him. Without a server it does not ask, as nobody could receive
// the code.
class TryAskReferralCodeMapTask : public ScenorConditionalTask {
  protected:
    bool IsConditionSatisfied() override {
        if (!ServiceLocator::Has<ReferralCodeEntry>()) return false;
        if (!isReferralCodeAsked.Get()) isReferralCodeAsked.Set(firstRunFlag.Get(1) != 1);
        return !isReferralCodeAsked.Get() && !Referrals().IsReferralCodeUsed() &&
               ServiceLocator::Find<ReferralCodeEntry>().CanEnterCode();
    }
    void InternalExecution(Delegate<> onComplete, Delegate<>) override {
        // The map also goes on if something other than the player closes the question. The player may look for the code
        // in another app, and the phone may end the game meanwhile. Then he is asked again.
        const auto answer = [this, done = Completion(std::move(onComplete))](bool hasCode) {
            const auto finish = [done] {
                isReferralCodeAsked.Set(true);
                done();
            };
            if (hasCode)
                ServiceLocator::Find<ReferralCodeEntry>().EnterCode(Delegate<>(*this, finish));
            else
                finish();
        };
        Popup_ConfirmBox::Ask(Localized("Message/ReferralMarketing/AskToEnterReferralCode"), {*this, answer});
    }
};

const Named<TryAskReferralCodeMapTask, ScenorConditionalTask> named("TryAskReferralCodeMapTask");

}  // namespace
