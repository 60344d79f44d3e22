#include <gmock/gmock.h>

#include "liveops/events/racing/Popup_RacingFinishEvent.h"
#include "liveops/events/racing/Popup_RacingLobbyTutorial.h"
#include "liveops/events/racing/Popup_RacingStartNewStage.h"
#include "liveops/events/racing/State_RacingLobby.h"
#include "tests/liveops/events/RacingStage.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/level/Popup_LevelInfo.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;
using enum EventLifeTimeStage;
using enum StageState;

TEST(RacingMenuTest, Pictures) {
    for (const std::string kind : {"BoatRace", "KartingRace", "SpaceMission"}) {
        for (const char* language : {"en", "fa"}) {
            MemoryStore store;
            RacingStage stage(store, RaceOf(kind), Activated, Stage::Show::Pictures);
            stage.localization.SetCurrentLanguageCode(language);
            const auto save = [&](const std::string& name) { stage.SavePicture(fmt::format("race-{}-{}-{}", kind, name, language)); };
            stage.OpenMainMenu();
            save("menu-start");
            stage.Tap("racingButton");
            stage.Run(1);
            save("intro");
            stage.manager->ClosePopup(true);
            stage.Start();
            stage.Win();
            stage.Earn(1);
            stage.OpenMainMenu();
            stage.Run(3);
            save("menu-running");
            stage.manager->OpenPopup<Popup_LevelInfo>(BoardConfig(), 0, Delegate<>(), Delegate<>());
            stage.Run(1);
            save("places");
        }
    }
}

}  // namespace
}  // namespace Racing
