#include <gmock/gmock.h>

#include "liveops/events/racing/RacingEventController.h"
#include "liveops/events/racing/State_RacingLobby.h"
#include "server/profile/UserProfileNameManager.h"
#include "tests/liveops/events/RacingStage.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;

struct LobbyStage : RacingStage {
    explicit LobbyStage(KeyValueStore& owned, const std::string& race = RaceData, Show show = Show::Nothing)
        : RacingStage(owned, race, EventLifeTimeStage::Activated, show) {
        names.emplace();
    }

    bool IsInLobby() { return bool(As<State_RacingLobby>(manager->CurrentState())); }
    static bool IsSeen(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
    void OpenLobby() {
        Race().lobby.OpenLobby();
        Run(1);
        ASSERT_TRUE(IsInLobby());
    }
    std::vector<Ref<RacingLobbyVehicle>> Vehicles() {
        return Scenes::FindNode("racersRoot")->FindAll<RacingLobbyVehicle>();
    }

    std::optional<Provided<UserProfileNameManager>> names;
};

std::string Titled(const std::string& race) {
    return Changed(race, R"("racingStages")", R"("racingTitle": {"localizedStrings": [
        {"languageCode": "en", "value": "Boat race"}, {"languageCode": "fa", "value": "مسابقه قایق‌رانی"}]}, "racingStages")");
}

TEST(RacingLobbyTest, Pictures) {
    for (const std::string_view kind : {"BoatRace", "KartingRace", "SpaceMission"})
        for (const char* language : {"en", "fa"}) {
            MemoryStore store;
            LobbyStage stage(store, Titled(RaceOf(kind)), Stage::Show::Pictures);
            stage.localization.SetCurrentLanguageCode(language);
            const auto save = [&](std::string_view what) { stage.SavePicture(fmt::format("race-{}-{}-{}", kind, what, language)); };
            stage.Race().lobby.OpenMatchMaking();
            stage.Run(3);
            save("search");
            stage.Run(17);
            save("start");
            stage.clock.Pass(12min);
            for (int i = 0; i < 3; ++i) kind == "KartingRace" ? stage.Earn(1) : stage.Win();
            stage.OpenMainMenu();
            stage.Run(1);
            if (!stage.IsInLobby()) stage.OpenLobby();
            stage.Run(1.2f);
            save("drive");
            stage.Run(3);
            save("prize");
            stage.Tap("chest");
            stage.Run(0.5f);
            save("bubble");
        }
}

}  // namespace
}  // namespace Racing
