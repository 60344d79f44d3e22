#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "ui/film/IntroVideoPlayer.h"
#include "ui/menu/MainMenuTask.h"

namespace {

const PersistentBool isIntroVideoPlayed("IsIntroVideoPlayed_TaskKey");
const PersistentInt isFirstRun("IsFirstRun");  // written by earlier versions: 1 until the film had been played

// Shows a new player the opening film on the first map.
class IntroVideoMapTask : public ScenorConditionalTask {
  protected:
    bool IsConditionSatisfied() override {
        if (!isIntroVideoPlayed.Get()) isIntroVideoPlayed.Set(isFirstRun.Get(1) != 1);
        return Film().IsFirstTimePlay() && !isIntroVideoPlayed.Get();
    }
    void InternalExecution(Delegate<> onComplete, Delegate<>) override {
        const auto goOn = [onComplete](bool) {
            isIntroVideoPlayed.Set(true);
            onComplete();
        };
        Film().Play({Film(), goOn});
    }

  private:
    static IntroVideoPlayer& Film() { return ServiceLocator::Find<IntroVideoPlayer>(); }
};

const Named<IntroVideoMapTask, ScenorConditionalTask> named("IntroVideoMapTask");

}  // namespace
