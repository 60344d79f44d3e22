#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "ui/film/IntroVideoPlayer.h"
#include "ui/menu/MainMenuTask.h"

namespace {

const PersistentBool isIntroVideoPlayed("IsIntroVideoPlayed_TaskKey");
const PersistentInt oldFirstRunFlag("IsFirstRun");  // of earlier versions: 0 after the player's first run

// Shows a new player the opening film on the first map.
class IntroVideoMapTask : public ScenorConditionalTask {
  protected:
    bool IsConditionSatisfied() override {
        if (!isIntroVideoPlayed.Get()) isIntroVideoPlayed.Set(oldFirstRunFlag.Get(1) != 1);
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
