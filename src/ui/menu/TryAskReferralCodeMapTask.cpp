#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "shell/framework/Localization.h"
#include "social/ReferralCenter.h"
#include "ui/menu/MainMenuTask.h"
#include "ui/menu/ReferralCodeEntry.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

const PersistentBool isReferralCodeAsked("IsReferralCodeAsked_TaskKey");
const PersistentInt wasFirstRun("IsFirstRun");  // of earlier versions: 1 until the player had been asked

// Asks a new player once whether a friend has invited him. Where there is no server, nobody could tell it.
class TryAskReferralCodeMapTask : public ScenorConditionalTask {
  protected:
    bool IsConditionSatisfied() override {
        if (!ServiceLocator::Has<ReferralCodeEntry>()) return false;
        if (!isReferralCodeAsked.Get()) isReferralCodeAsked.Set(wasFirstRun.Get(1) != 1);
        return !isReferralCodeAsked.Get() && !ServiceLocator::Find<ReferralCenter>().IsReferralCodeUsed() &&
               ServiceLocator::Find<ReferralCodeEntry>().CanEnterCode();
    }
    void InternalExecution(Delegate<> onComplete, Delegate<>) override {
        // The map goes on, too, when something else than the player closes the question.
        // He may look for the code in another app, and the phone end the game meanwhile: then he is asked again.
        const auto answer = [this, done = Completion(std::move(onComplete))](bool hasCode) {
            const auto finish = [done] {
                isReferralCodeAsked.Set(true);
                done();
            };
            hasCode ? ServiceLocator::Find<ReferralCodeEntry>().EnterCode(Delegate<>(*this, finish)) : finish();
        };
        Popup_ConfirmBox::Ask(Localized("Message/ReferralMarketing/AskToEnterReferralCode"), {*this, answer});
    }
};

const Named<TryAskReferralCodeMapTask, ScenorConditionalTask> named("TryAskReferralCodeMapTask");

}  // namespace
