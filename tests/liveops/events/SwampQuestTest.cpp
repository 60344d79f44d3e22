#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/swampquest/Popup_SwampIntro.h"
#include "liveops/events/swampquest/Popup_SwampMainMenu.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "liveops/events/swampquest/lobby/State_SwampQuestLobby.h"
#include "server/profile/UserAvatarsManager.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"

namespace {

using namespace SwampQuest;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

const std::string Quest = R"({
    "id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.SwampQuest.Data.SwampQuestEventMetaData",
    "eventRootType": "Zoror3.LiveOps.SwampQuest.Game.SwampQuestEventRoot",
    "swampQuestCompetitionCompetitionConfig": {"totalPrize": 1000, "minPlayerReward": 250, "maxPlayerReward": 259,
        "totalParticipantsCount": 100, "stepsCount": 3, "visibleParticipantsCount": 11}})";

struct SwampQuestStage : SeasonPassStage {
    explicit SwampQuestStage(KeyValueStore& owned, EventLifeTimeStage stage = Activated, Show show = Show::Nothing)
        : SeasonPassStage(owned, show) {
        avatarSettings->RegisterSelf(configurations);
        avatars.emplace();
        ServiceLocator::Register(*avatars);
        for (const UserAvatarData& avatar : avatars->AllUserAvatars()) avatars->MakeUserAvatarAvailable(avatar.Id());
        Answer(stage, Quest);
        OpenMainMenu();
        Run(2);
    }
    Ptr<SwampQuestEventController> Running() { return liveOps.Find<SwampQuestEventController>(); }
    const SwampQuestCompetitionHandler& Competition() { return Running()->Competition(); }
    Ptr<State_SwampQuestLobby> Lobby() { return As<State_SwampQuestLobby>(manager->CurrentState()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    void Tap(std::string_view name) {
        SeasonPassStage::Tap(name);
        Run(0.5f);
    }
    void Start() {
        Running()->StartCompetitionRun();
        Run(2);
    }

    // With few pictures in between.
    void Pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) GetRuntime().Step(0.1f);
    }

    std::unique_ptr<AuthoredConfiguration> avatarSettings =
        Load<AuthoredConfiguration>("configurations/UserAvatarManager");
    std::optional<UserAvatarsManager> avatars;
};

TEST(SwampQuestTest, Pictures) {
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        SwampQuestStage stage(store, Activated, Stage::Show::Pictures);
        stage.localization.SetCurrentLanguageCode(language);
        stage.Tap("closeButton");
        stage.Tap("swampQuestButton");
        const auto save = [&](const char* name) { stage.SavePicture(fmt::format("swamp-{}-{}", name, language)); };
        save("intro");
        stage.Tap("mainMenuButton");
        stage.Pass(1.5f);
        save("joining");
        stage.Pass(2);
        save("joined");
        stage.Pass(3);
        ASSERT_TRUE(stage.Lobby());
        save("lobby");
        stage.Running()->Debug_WinStep();
        stage.Pass(2.1f);
        save("fall");
        stage.Pass(1.1f);
        save("jump");
        stage.Pass(2);
        save("second");
        stage.Running()->Debug_WinStep();
        stage.Pass(5);
        stage.Running()->Debug_WinStep();
        stage.Pass(4);
        save("last");
        stage.Pass(2);
        save("prize");
    }
    MemoryStore store;
    SwampQuestStage stage(store, Activated, Stage::Show::Pictures);
    stage.Start();
    stage.Running()->Debug_WinStep();
    stage.Pass(3);
    stage.Running()->Debug_LoseStep();
    stage.Pass(2.4f);
    stage.SavePicture("swamp-lose");
    stage.Pass(2);
    stage.SavePicture("swamp-lost");
}

}  // namespace
