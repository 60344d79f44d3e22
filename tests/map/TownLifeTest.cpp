/*
 * Plays through a town map the way a player meets it: taps on lamps, hidden finds and the contest
 * stand, a roaming cat, ways for walkers, and travel through the world map. The fixture opens the
 * map, puts a test menu on top and steps one frame; each test then finds nodes by name, acts on
 * them and moves time on by hand. Nodes are looked up again once a map has been reopened, and
 * choices are saved before the opening that has to show them. The last test needs no map and
 * checks how flat drawings are folded into meshes.
 */
#include "economy/GameProfiler.h"
#include "map/people/MapGround.h"
#include "map/pets/PetBehaviourController.h"
#include "map/scenery/MapItemMeshBuilder.h"
#include "map/touched/Intractable.h"
#include "map/touched/MapItem_HiddenReward.h"
#include "map/world/Popup_WorldMap.h"
#include "tests/map/MapStage.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

// The map takes touches only while a main menu is on top.
struct TestMenu : GameState, MainMenu {
    void Hide() override {}
    void Show() override {}
    void UpdateGui() override {}
    // A reference has to be returned and there is nothing to refer to, so a test that reaches the
    // counters stops here with a clear message.
    HudPresentationController& Hud() const override { throw std::logic_error("The test's menu has no counters"); }
};
const Named<TestMenu, GameState> namedMenu("TestMenu");

// Keeps the test on its own stage: asking for another map only records the map's id. The effect
// and the callback are dropped, so nothing that waits for the end of a transition is called.
struct RecordedTransitions : GameTransitionManager {
    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return false; }
    bool IsInMap() const override { return true; }
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view mapId, bool, Delegate<>) override { went = mapId; }
    // A string of its own, because the id arrives as a view that may not outlive the call.
    std::string went;
};

// The constructor's body runs after both members are built, so the recorded transitions already
// exist when the map is opened.
struct TownLifeTest : testing::Test {
    explicit TownLifeTest(MapStage::Show show = MapStage::Show::Nothing) : stage(show) {
        stage.Open("behestan");
        stage.manager->OpenPopupByPath<TestMenu>("../../../tests/map/assets/TestMenu");
        stage.Step();
    }
    // Presses, lets time pass and releases, then sends the click, so a click handler sees whatever
    // the release has changed. Time passes only if a Clickable is found; for a node with just a
    // ClickHandler, the duration has no effect.
    void Tap(Node& node, float seconds = 0.05f) {
        PointerEvent touch;
        touch.target = node;
        if (const Ptr<Clickable> clickable = node.FindAbove<Clickable>()) {
            clickable->OnPress(touch);
            stage.Run(seconds);
            clickable->OnRelease(touch);
        }
        if (const Ptr<ClickHandler> clicked = node.FindAbove<ClickHandler>()) clicked->OnClick(touch);
    }
    MapStage stage;
    Provided<RecordedTransitions> transitions;
};

struct TownLifePictures : TownLifeTest {
    TownLifePictures() : TownLifeTest(MapStage::Show::Pictures) {}
};

}  // namespace

TEST_F(TownLifeTest, TappedLampsStayOnAfterReopeningTheMap) {
    // The choice is saved first, so that the map opened on the next line is built with it.
    stage.maps->items->SaveUserSelectItemSelectedIndex(5, "behestan", 0);
    stage.Open("behestan");
    stage.Step();
    // Searches on each call, so it also works for the lamp of a map opened later.
    const auto lights = [] { return Scenes::FindNode("lamp")->FindNode("lights")->IsActive(); };
    Node& lamp = *Scenes::FindNode("lamp")->FindNode("plain")->FindNode("touched");
    EXPECT_FALSE(lights());
    Tap(lamp);
    EXPECT_TRUE(lights());
    stage.Open("behestan");
    stage.Step();
    EXPECT_TRUE(lights());
    // Holding for a whole second instead of 0.05 s asks for the choice of looks and not for the
    // light. The node is searched again, as the earlier reference belongs to the map before the
    // reopening.
    Tap(*Scenes::FindNode("lamp")->FindNode("plain")->FindNode("touched"), 1);
    EXPECT_FALSE(lights()) << "lamp is off while its look is being chosen";
}

TEST_F(TownLifeTest, HiddenRewardIsFoundOnce) {
    Node& bucket = *Scenes::FindNode("fountain-ruin")->FindNode("find");
    const int coins = stage.player->profiler.CoinCount();
    Tap(bucket);
    stage.manager->GetPopup<Popup_ConfirmBox>()->OnButtonClick(true);
    EXPECT_EQ(stage.player->profiler.CoinCount(), coins + 50);
    stage.Run(8);
    Tap(bucket);
    // This looks for any box of the type, so the first question must be gone by now, and the
    // second tap must not have opened another.
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>());

    stage.Open("mill");
    stage.Step();
    Tap(*Scenes::FindNode("owl"));
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "what is hidden beside the mill is not the owl's";
}

TEST_F(TownLifeTest, CatRoamsWithinItsArea) {
    const Ptr<PetBehaviourController> cat = Scenes::FindNode("cat")->Get<PetBehaviourController>();
    std::set<std::string> moods;
    Vector3 least{999, 0, 999}, most;
    for (int second = 0; second < 120; ++second) {
        // 120 rounds of 1.05 s make 126 s. The extra 0.05 s shifts the samples against whole
        // seconds, so a regular hop is caught at different heights.
        stage.Run(1.05f);
        // The cat's own node moves along the ground and its animator child carries the jump, so
        // their difference is the hop alone.
        const Vector3 hop = cat->GetNode().FindNode("animator")->WorldPosition() - cat->GetNode().WorldPosition();
        EXPECT_LT(hop.Length(), 0.6f) << "cat stays close to the ground";
        moods.insert(cat->CurrentBehaviour().mood);
        const Vector3 place = cat->GetNode().WorldPosition();
        least = {std::min(least.x, place.x), 0, std::min(least.z, place.z)};
        most = {std::max(most.x, place.x), 0, std::max(most.z, place.z)};
    }
    EXPECT_GE(moods.size(), 3u);
    EXPECT_GT((most - least).Length(), 5);
    EXPECT_GT(least.x, 144);
    EXPECT_LT(most.x, 163);
}

TEST_F(TownLifeTest, CatHopsAfterLookingAround) {
    PetBehaviour look, stroll;
    // Nine seconds are far more than the one second each behaviour gets below, so the test decides
    // when the mood changes.
    look.actTime = stroll.actTime = {9, 9};
    look.animatorTriggerParameter = "strike-left";
    stroll.animatorMoveBlendValue = 1;
    PetBehaviourController& cat = *Scenes::FindNode("cat")->Get<PetBehaviourController>();
    // References keep the behaviours from being copied into the list; such copies would end with
    // the loop, while the frames below still run.
    for (const PetBehaviour& mood : {std::cref(look), std::cref(stroll)}) {
        cat.SetBehaviour(mood);
        stage.Run(1);
    }
    float highest = 0;
    for (int frame = 0; frame < 20; ++frame) {
        stage.Step();
        // This is the height within the cat's own node, so it can exceed 5 although the hop in the
        // world stays under 0.6.
        highest = std::max(highest, cat.GetNode().FindNode("animator")->Position().y);
    }
    EXPECT_GT(highest, 5);
}

TEST_F(TownLifeTest, PeopleWalkAroundHousesAndOverBridges) {
    const MapGround& ground = *stage.manager->CurrentState()->GetNode().Find<MapGround>();
    // The ends are 8 apart in a straight line. A length above 9 therefore proves a detour around
    // the house, and one below 30 rules out a needlessly long one.
    const std::vector<Vector3> behindTheBakery = ground.WayBetween({155, 0, -28}, {155, 0, -20});
    // Must stop the test here, since asking an empty way for its last point is undefined.
    ASSERT_GT(behindTheBakery.size(), 1u);
    EXPECT_EQ(behindTheBakery.back(), Vector3(155, 0, -20));
    float length = 0;
    Vector3 from{155, 0, -28};
    // The exchange hands back the previous point and stores the new one, so the legs add up from
    // the start onwards. A single leg straight to the goal would give 8.
    for (const Vector3& turn : behindTheBakery) length += (turn - std::exchange(from, turn)).Length();
    EXPECT_GT(length, 9);
    EXPECT_LT(length, 30);
    const std::vector<Vector3> overTheBrook = ground.WayBetween({183, 0, -43}, {193, 0, -43});
    ASSERT_FALSE(overTheBrook.empty());
    EXPECT_EQ(overTheBrook.back(), Vector3(193, 0, -43));
}

TEST_F(TownLifeTest, PeopleHoldNoToolsWhenTheMapOpens) {
    const auto brisquel = stage.maps->mapCharacters->GetCharacterWrapper(CharacterName::Brisquel);
    CharacterAnimator& figure = *brisquel->GetCharacterAnimator();
    figure.Setup({150, 0, -30}, {1, 1, 1});
    for (const Ref<Rig>& side : figure.GetNode().FindAll<Rig>())
        for (const char* tool : {"hammer", "broom"}) EXPECT_FALSE(side->Part(tool)->IsActive()) << tool;
}

TEST_F(TownLifeTest, ContestStandAppearsWithTheContestAndOpensItsLobby) {
    Node& stand = *Scenes::FindNode("contestStand")->FindNode("open");
    EXPECT_FALSE(stand.IsActive());
    // The stand must appear at once, without a frame or a reopening in between.
    stage.challenge->Unlock();
    EXPECT_TRUE(stand.IsActive());
    Waiting lobby;
    stage.challenge->SetLobbyEntering(lobby.Call());
    Tap(*stand.FindNode("touched"));
    EXPECT_EQ(lobby.calls, 1);
    Clickable& touched = *stand.FindNode("touched")->FindAbove<Clickable>();
    // Press and release are sent by hand here, because the popup has to open between them.
    touched.OnPress({});
    Popup_ConfirmBox::Tell("opened under the finger");
    touched.OnRelease({});
    EXPECT_EQ(lobby.calls, 1) << "stand is below a popup when the finger leaves it";
    stage.Open("behestan");
    stage.Step();
    EXPECT_TRUE(Scenes::FindNode("contestStand")->FindNode("open")->IsActive());
}

TEST_F(TownLifeTest, WorldMapLeadsToOtherMaps) {
    stage.maps->maps->SetMapUnlocked("mill");
    const auto map = stage.manager->OpenPopup<Popup_WorldMap>("behestan");
    stage.Run(0.3f);
    map->GetNode().FindNode("mill")->Find<Button>()->Click();
    // The second click follows with no frame in between, like a hasty double click, and must not
    // spoil the journey.
    map->GetNode().FindNode("mill")->Find<Button>()->Click();
    stage.Run(0.25f);
    EXPECT_LT(map->GetNode().FindNode("mill")->FindNode("sign")->Scale().x, 0.9f) << "sign of the chosen map shrinks";
    stage.Run(1.5f);
    EXPECT_EQ(transitions->went, "mill");
}

TEST_F(TownLifePictures, SavesPictures) {
    stage.maps->items->SaveUserSelectItemSelectedIndex(5, "behestan", 0);
    stage.maps->maps->SetMapUnlocked("mill");
    stage.Open("behestan");
    stage.Step();
    Tap(*Scenes::FindNode("lamp")->FindNode("plain")->FindNode("touched"));
    stage.Run(12);
    stage.SavePicture("town-alive");
    stage.manager->OpenPopup<Popup_WorldMap>("behestan");
    stage.Run(1.5f);
    stage.SavePicture("world-map");
}

TEST(MapItemMeshBuilderTest, FoldsDrawingsWhereTheWallStands) {
    using Builder = MapItemMeshBuilder;
    const std::vector<Builder::MeshGroup> groups{{Builder::Mode::Full, {2, 4}, {{0, 0.5f, 0, 0}, {1, 0.5f, 0, 0}}},
                                                 {Builder::Mode::Side, {2, 4}, {{0, 0.25f, 0, 0}, {1, 0.25f, 0, 0}}}};
    const auto folded = Builder::Fold(groups, {0, 0}, {30, 0, 0});
    // The first drawing is folded across its middle: three rows of two vertices, 6 in all, and 4
    // triangles with 12 indices. The second adds 4 vertices and 6 indices, which gives 10 and 18.
    // Index 12 is thus the first of the second drawing and must point to vertex 6.
    ASSERT_EQ(folded->vertices.size(), 10u);
    EXPECT_EQ(folded->triangles.size(), 18u);
    EXPECT_EQ(folded->triangles[12], 6);
    // Half of the height 4 lies below the fold. At 30 degrees the lying half becomes 2 / sin 30 =
    // 4 long, and the standing half 2 / cos 30 = 2 * 1.1547, about 2.31 high.
    EXPECT_NEAR(folded->vertices[1].z, 4, 1e-4) << "lying part is twice as long, as it looks half as high";
    EXPECT_NEAR(folded->vertices[2].y, 2 * 1.1547f, 1e-3);
    EXPECT_LT(folded->vertices[6].y, 0);
    // A single point gives no line to fold along, so no mesh is made.
    EXPECT_FALSE(Builder::Fold({{Builder::Mode::Full, {1, 1}, {{}}}}, {}, {30, 0, 0}));
}
