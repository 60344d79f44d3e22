/*
 * Uses the popup of the mini mission events as a player does: taps nodes by name, lets time pass
 * with Run, and reads texts and active nodes. PopupStage starts a game with an event and serves
 * both looks, Inspector and Capsule, by deriving button names and store keys from GeneralName.
 * Missions are mostly filled by a development option instead of being played. Much of the popup is
 * animated, so many checks come in pairs, one right after a tap and one after a pause. The last
 * test compares nothing and only saves pictures.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Text.h"
#include "liveops/events/minimission/MiniMissionEventController.h"
#include "liveops/events/minimission/Popup_MiniMissionBase.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

using namespace MiniMissions;
using enum EventLifeTimeStage;
using testing::SizeIs;

// A player who has seen the story.
template <class Controller>
struct PopupStage : LiveOpsStage {
    explicit PopupStage(KeyValueStore& owned, Show show = Show::Nothing,
                        const std::string& event = AsServed(Controller::GeneralName))
        : LiveOpsStage(owned, show), tutorials(manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>()) {
        // Both flags must be stored before the event is answered, or intro and tutorial would come
        // up in the menu. For Inspector this key is Inspector_Inspector_r1_Is_Intro_Shown, where
        // r1 is the repetition id of the served event.
        PersistentBool(fmt::format("{0}_{0}_r1_Is_Intro_Shown", Controller::GeneralName)).Set(true);
        PersistentBool(fmt::format("{}_MiniMission_IsTutorialShown", Controller::GeneralName)).Set(true);
        Answer(Activated, event);
        OpenMainMenu();
    }
    // Valid only while the event runs. A test that expects its end must ask liveOps.Find itself,
    // which may return null.
    Controller& Event() { return *liveOps.template Find<Controller>(); }
    void Fill(std::initializer_list<int> missions) {
        for (const int mission : missions)
            DevOptions::Run(Controller::GeneralName, "Fill Mission", {std::to_string(mission)});
    }
    void Open() {
        // Inspector gives inspectorButton. The pause lets the popup finish its opening and the
        // growth of its progress.
        Tap(Lowered(Controller::GeneralName) + "Button");
        Run(2);
    }
    Ptr<Popup_MiniMissionBase> Popup() { return manager->GetPopup<Popup_MiniMissionBase>(); }
    // Looks for the row first, because the same names, such as claimButton, occur in each
    // mission's row. The popup must be open and both nodes must exist, as nothing is checked here.
    Node& In(std::string_view row, std::string_view name) { return *Popup()->GetNode().FindNode(row)->FindNode(name); }
    std::string TextIn(std::string_view row, std::string_view name) {
        return In(row, name).template Get<TextAdapter>()->GetText();
    }
    void Claim(int mission) {
        Node& button = In(fmt::format("mission{}", mission), "claimButton");
        // Tap takes only a name, and each row has a claimButton. So this one gets a name of its
        // own for the tap, and its old name afterwards, or the next call could not find it.
        button.SetName(fmt::format("claimButton{}", mission));
        Tap(button.Name());
        button.SetName("claimButton");
    }
    bool IsStageShown(int stage) { return In(fmt::format("stage{}", stage), "selectedView").IsActive(); }

    TutorialManager& tutorials;
};
using Inspector = PopupStage<InspectorEventController>;
using Capsule = PopupStage<CapsuleEventController>;

TEST(MiniMissionPopupTest, InspectorChestsCanBeOpenedOnceTheBarReachesThem) {
    MemoryStore store;
    Inspector stage(store);
    stage.Fill({0, 1});
    EXPECT_TRUE(stage.Event().HasNews());
    stage.Open();
    EXPECT_FALSE(stage.Event().HasNews());

    stage.Tap("reward0");
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_RewardBubble>()) << "tapped chest shows its contents";
    stage.Tap("reward1");
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_RewardBubble>()) << "next tapped chest shows its contents at once";
    // The bubble goes away by itself, without another tap.
    stage.Run(2.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_RewardBubble>());

    stage.Claim(0);
    EXPECT_EQ(stage.Event().TotalClaimedPoints(), 5) << "points count at the tap, before the bar moves";
    // Each of the two missions brings 5 points, which makes the 10 that the first chest asks for.
    stage.Claim(1);
    EXPECT_FALSE(stage.In("reward0", "glow").IsActive()) << "chest does not glow before the bar has reached it";
    stage.Run(1);
    EXPECT_TRUE(stage.In("reward0", "glow").IsActive());
    EXPECT_EQ(stage.TextIn("points", "totalPointsText"), "10/100");
    // Mission 2 was not filled above, so the tap must leave the points at 10.
    stage.Claim(2);
    EXPECT_EQ(stage.Event().TotalClaimedPoints(), 10) << "unfinished mission cannot be claimed";

    const int before = (*stage.player)->profiler.CoinCount();
    stage.Tap("reward0");
    stage.TakeRewards();
    // The chest is already open, so this tap must not pay the 150 coins again.
    stage.Tap("reward0");
    stage.Run(1);
    EXPECT_EQ((*stage.player)->profiler.CoinCount(), before + 150);
    EXPECT_TRUE(stage.In("reward0", "checkMark").IsActive());
}

// The value is kept until the popup opens again.
TEST(MiniMissionPopupTest, ProgressGrowsFromTheLastShownValue) {
    MemoryStore store;
    Inspector stage(store);
    stage.Win();
    for (const char* last : {"1/2", "2/2"}) {
        stage.OpenMainMenu();
        // Tapped here without Open, whose pause of two seconds would skip the growth that is
        // tested.
        stage.Tap("inspectorButton");
        stage.Run(0.1f);
        // The first round grows from 0/2 to 1/2, the second from 1/2 to 2/2. Shortly after
        // opening, the old value must still be there.
        EXPECT_EQ(stage.TextIn("mission0", "progressText"), last[0] == '1' ? "0/2" : "1/2");
        stage.Run(2);
        EXPECT_EQ(stage.TextIn("mission0", "progressText"), last);
        stage.Win();
    }
}

TEST(MiniMissionPopupTest, ShowsTheNextStageAfterAllMissionsAreClaimed) {
    MemoryStore store;
    Capsule stage(store);
    stage.Fill({0, 1, 2});
    stage.Open();
    stage.Claim(0);
    // Long enough for a change of stage, which must not happen while two missions are unclaimed.
    stage.Run(2);
    EXPECT_TRUE(stage.IsStageShown(0));
    stage.Claim(1);
    stage.Claim(2);
    // The chest glows first, while the old stage is still shown; the popup turns to the next stage
    // only later.
    stage.Run(0.2f);
    EXPECT_TRUE(stage.IsStageShown(0));
    EXPECT_TRUE(stage.In("reward0", "glow").IsActive());
    stage.Run(3);
    EXPECT_TRUE(stage.IsStageShown(1));

    stage.Tap("stage0");  // the player chooses another stage while the picture loads
    stage.Tap("stage2");
    stage.Run(2);
    // The last tap wins. The chosen stage can be looked at, but its missions stay locked until the
    // stages before it are claimed.
    EXPECT_TRUE(stage.IsStageShown(2));
    EXPECT_EQ(stage.TextIn("mission0", "progressText"), "0/9");
    EXPECT_TRUE(stage.In("mission0", "lock").IsActive());
}

// A claimed mission stays claimed, even if the season that it asked for is gone. When the last chest is opened, the
// event ends.
template <class Controller>
void OpenTheLastChest() {
    Json event = Json::parse(AsServed(Controller::GeneralName));
    // One mission is worth just the points of the only chest. Type 5 asks for steps of a season,
    // and no season runs in this test. The braces follow nlohmann's rule: a list of pairs that
    // begin with a string becomes an object, other lists become arrays.
    event["stages"] = {{{"missions", {{{"missionType", 5}, {"target", 2}, {"points", 10}}}}}};
    event["rewards"] = {{{"requiredPoints", 10}, {"rewards", {{{"reward", "KeyReward"}, {"count", 3}}}}}};
    MemoryStore store;
    {
        PopupStage<Controller> stage(store, Stage::Show::Nothing, event.dump());
        stage.Fill({0});
        stage.Open();
        stage.Claim(0);  // then the game is killed
    }
    {
        // The claim must have been stored at once, as the mission is neither filled nor claimed
        // again in this start.
        PopupStage<Controller> stage(store, Stage::Show::Nothing, event.dump());
        stage.Open();
        stage.Tap("reward0");
        stage.TakeRewards();
        stage.Tap("closeButton");
        stage.Run(2);
        EXPECT_FALSE(stage.liveOps.template Find<Controller>());
        // The server hears of the end exactly once.
        EXPECT_THAT(stage.server.heard, SizeIs(1));
    }
    // A new player has one key, and the chest adds three.
    EXPECT_EQ(store.GetInt("KeyCurrency"), 4);
}

TEST(MiniMissionPopupTest, LastChestCanBeOpenedAfterARestart) {
    OpenTheLastChest<InspectorEventController>();
    OpenTheLastChest<CapsuleEventController>();
}

TEST(MiniMissionPopupTest, EmptyChestWithoutRequiredPointsCanBeOpened) {
    Json event = Json::parse(AsServed("Inspector"));
    // The chest has no list of rewards at all. With 0 points to reach, the popup shows no text for
    // the total.
    event["rewards"] = {{{"requiredPoints", 0}}};
    MemoryStore store;
    Inspector stage(store, Stage::Show::Nothing, event.dump());
    stage.Open();
    EXPECT_EQ(stage.TextIn("points", "totalPointsText"), "");
    stage.Tap("reward0");
    stage.Run(5);
    EXPECT_TRUE(stage.In("reward0", "checkMark").IsActive());
    // No popup for rewards may lie on top, as there is nothing to give.
    EXPECT_TRUE(As<Popup_MiniMissionBase>(stage.manager->CurrentPopup()));
}

TEST(MiniMissionPopupTest, ChestBubbleShowsEachReward) {
    Json event = Json::parse(AsServed("Inspector"));
    event["rewards"][0]["rewards"] = {{{"reward", "AllBoostersReward"}, {"count", 2}}};
    MemoryStore store;
    Inspector stage(store, Stage::Show::Nothing, event.dump());
    stage.Open();
    stage.Tap("reward0");
    // Nothing runs between the tap and this line, so the bubble must already be there with its
    // contents. The reference is good only while the bubble is open.
    const Node& bubble = stage.manager->GetPopup<Popup_RewardBubble>()->GetNode();
    EXPECT_THAT(bubble.FindAll<BaseRewardPresentation>(), SizeIs(3))
        << "AllBoostersReward is shown as one reward for each booster";
}

TEST(MiniMissionPopupTest, TutorialIsShownOnlyInTheFirstCapsuleEvent) {
    MemoryStore store;
    for (const char* id : {"1", "2"}) {
        // PopupStage would mark intro and tutorial as seen, so the plain stage is used and the
        // tutorial manager is added by hand.
        LiveOpsStage stage(store);
        stage.manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
        Json event = Json::parse(AsServed("Capsule"));
        // A new id makes the second round another event. The stored tutorial flag has only the
        // look in its name, so it must hold for that event too.
        event["id"] = id;
        stage.Answer(Activated, event.dump());
        stage.OpenMainMenu();
        // Nobody has tapped the button: the popup opens by itself with the menu.
        EXPECT_TRUE(stage.manager->GetPopup<Popup_MiniMissionBase>());
        stage.Run(3);
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_Tutorial>()), id[0] == '1');
        // Only the first round has a tutorial to dismiss before the popup can be closed.
        if (id[0] == '1') stage.Tap("touchCancelSceneNode");
        stage.Run(1);
        stage.Tap("closeButton");
        stage.Run(1);
        EXPECT_FALSE(stage.manager->GetPopup<Popup_MiniMissionBase>());
    }
}

// An event with many more stages, missions and rewards than usual, some of them unknown to this version of the game.
std::string Long(std::string_view look) {
    Json event = Json::parse(AsServed(look));
    // These must be copies, since a container must not be given a range of its own elements to
    // insert.
    const Json stages = event["stages"], rewards = event["rewards"];
    for (int more = 0; more < 2; ++more) {
        event["stages"].insert(event["stages"].end(), stages.begin(), stages.end());
        event["stages"][0]["missions"].push_back({{"missionType", 5}, {"target", 3}, {"points", 100}});
    }
    // Type 99 is unknown, so the second stage has nothing that this game can show.
    event["stages"][1]["missions"] = {{{"missionType", 99}}};
    for (int more = 0; more < 3; ++more) {
        event["rewards"].push_back(rewards[0]);
        // The added chests ask for 100, 200 and 300 points.
        event["rewards"].back()["requiredPoints"] = 100 + 100 * more;
    }
    return event.dump();
}

template <class Controller>
void SavePictures(const std::string& name) {
    for (const bool isLong : {false, true}) {
        MemoryStore store;
        PopupStage<Controller> stage(store, Stage::Show::Pictures,
                                     isLong ? Long(Controller::GeneralName) : AsServed(Controller::GeneralName));
        if (isLong) stage.Fill({0, 1, 2, 3});
        for (const char* language : {"en", "fa"}) {
            stage.localization.SetCurrentLanguageCode(language);
            stage.OpenMainMenu();
            stage.Open();
            // Claims are made only in the first language. The Persian pictures of the same stage
            // then show these missions as claimed.
            if (isLong && language[0] == 'e') {
                stage.Claim(0);
                stage.Claim(1);
                // Stops in the middle of the claim animation for the first picture; the longer
                // pause below lets it end before the next one.
                stage.Run(0.15f);
                stage.SavePicture(name + "-claiming");
                stage.Run(2);
            }
            stage.SavePicture(fmt::format("{}{}-{}", name, isLong ? "-long" : "", language));
        }
    }
}

template <class Stage>
void ExpectToBeginOnTheRight() {
    MemoryStore store;
    Stage stage(store);
    stage.localization.SetCurrentLanguageCode("fa");
    stage.Open();
    // World positions are compared, as a parent node may be mirrored and local ones would not show
    // that.
    const auto place = [&](std::string_view name) { return Scenes::FindNode(name)->WorldPosition().x; };
    EXPECT_GT(place("stage0"), place("stage1"));
    EXPECT_GT(place("reward0"), place("reward1"));
    // Only a look that has this node is checked for ducks.
    if (const Ptr<Node> ducks = Scenes::FindNode("ducksParent"))
        EXPECT_GT(ducks->ChildAt(1).WorldPosition().x, ducks->ChildAt(2).WorldPosition().x) << "first mission's duck";
}

TEST(MiniMissionPopupTest, StagesChestsAndDucksBeginOnTheRightInPersian) {
    ExpectToBeginOnTheRight<Inspector>();
    ExpectToBeginOnTheRight<Capsule>();
}

TEST(MiniMissionPopupTest, SavesPictures) {
    SavePictures<InspectorEventController>("inspector");
    SavePictures<CapsuleEventController>("capsule");
}

}  // namespace
