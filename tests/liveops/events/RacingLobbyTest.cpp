#include <gmock/gmock.h>

#include "liveops/events/racing/State_RacingLobby.h"
#include "tests/liveops/events/RacingStage.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;

struct LobbyStage : RacingStage {
    using RacingStage::RacingStage;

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
};

TEST(RacingLobbyTest, Pictures) {
    for (const std::string_view kind : {"BoatRace", "KartingRace", "SpaceMission"})
        for (const char* language : {"en", "fa"}) {
            MemoryStore store;
            LobbyStage stage(store, RaceOf(kind), EventLifeTimeStage::Activated, Stage::Show::Pictures);
            stage.localization.SetCurrentLanguageCode(language);
            const auto save = [&](std::string_view what) { stage.SavePicture(fmt::format("race-{}-{}-{}", kind, what, language)); };
            stage.Race().lobby.OpenMatchMaking();
            stage.Run(3);
            save("search");
            stage.Run(17);
            save("start");
        }
}

}  // namespace
}  // namespace Racing
