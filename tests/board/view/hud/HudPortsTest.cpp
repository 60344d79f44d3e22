/*
 * Calls the ports of the HUD directly and checks what they report, when, and what is on screen
 * meanwhile. Several tests hand a port delegates made by Notes, which stamps each report with the
 * seconds since it was created, run the stage for a while and let ExpectReported compare names,
 * order and times. The others watch a view, the rainbow meter or a clip across frames, or save
 * pictures. Ports are looked up only after Play has started the level.
 */
#include <gtest/gtest.h>

#include "board/engine/InputSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/BoardShufflingPresentationHandlerImp.h"
#include "board/view/hud/DefaultTilePlacingPresentationHandler.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "board/view/hud/HintingPresentationPort.h"
#include "board/view/hud/RainbowPresentationHandler.h"
#include "board/view/hud/VacuumCleanerTargetGatheringPresentationHandlerImp.h"
#include "tests/board/view/hud/HudStage.h"

namespace {

// Records what was reported, with the time since the beginning.
struct Notes : Living {
    // beginning is set before this body runs, so the frame stepped here counts towards the
    // reported times.
    explicit Notes(HudStage& stage) : stage(stage) { stage.Step(); }
    Delegate<> operator()(std::string what) {
        // Copies the text, which would otherwise be gone when the delegate is called, and ties the
        // delegate to this object.
        return {*this, [this, what] { Add(what); }};
    }
    void Add(const std::string& what) { reported.emplace_back(what, float(Time::Now() - beginning)); }

    HudStage& stage;
    double beginning = Time::Now();
    std::vector<std::pair<std::string, float>> reported;
};

// Reports must come in the expected order as well as in time. The tolerance of 0.08 s is a little
// under five frames of 1/60 s.
void ExpectReported(const Notes& notes, const std::vector<std::pair<std::string, float>>& expected) {
    // A wrong count leaves only this function, before the loop could read past the end; the
    // calling test goes on.
    ASSERT_EQ(notes.reported.size(), expected.size());
    for (std::size_t i = 0; i < expected.size(); ++i) {
        EXPECT_EQ(notes.reported[i].first, expected[i].first);
        EXPECT_NEAR(notes.reported[i].second, expected[i].second, 0.08f) << expected[i].first;
    }
}

}  // namespace

TEST(GoalGatheringTest, BeadsFlyToTheirCounter) {
    HudStage stage(HudStage::Show::Nothing, ".......... .......... .......... .......... .......... ..........");
    stage.level.levelConfig.goals = {HudStage::Goal("Tiles.ColoredBead", 12, TileColor::Red),
                                     HudStage::Goal("Tiles.ColoredBead", 30, TileColor::Blue)};
    stage.Play();
    std::vector<Ptr<Tile>> reds;
    for (const CellStack& square : stage.controller->GetGameBoard().leftToRightTopDownCellStackArray) {
        Tile& tile = square.CurrentTileStack()->Top();
        if (tile.componentCache.colorComponent->color == TileColor::Red && reds.size() < 3) reds.push_back(tile);
    }
    auto& port = *Scenes::Find<GoalTargetGatheringPresentationHandler>();
    const GoalPresenter& goal = *stage.hud->Goals().GoalPresenters().front();
    Notes notes(stage);
    // Only the port is told, so the rules still ask for 12 throughout: the counter shows 12 + 3 =
    // 15 while the beads fly and returns to 12 when they have landed.
    for (const Ptr<Tile> tile : reds) port.GatherOnDestruction(*tile, notes("left"));
    EXPECT_EQ(goal.RemainingAmount(), 15) << "goal shows the three beads on their way on top of what remains";
    stage.Run(0.25f);
    ExpectReported(notes, {{"left", 0.2f}, {"left", 0.2f}, {"left", 0.2f}});
    stage.Run(1.5f);
    EXPECT_EQ(goal.RemainingAmount(), 12);
    EXPECT_FALSE(PresenterOf(*reds.front())) << "gathered bead has lost its view";
}

TEST(GoalGatheringTest, BeadsFlyIntoTheVacuumCleaner) {
    HudStage stage;
    stage.level.cells[12].itemsArr = {*stage.items.Find("VacuumCleanerRed")};
    stage.level.vacuumCleanerBoardSpecificConfigs.resize(1);
    stage.level.vacuumCleanerBoardSpecificConfigs[0].cellIndex = 12;
    stage.level.vacuumCleanerBoardSpecificConfigs[0].targetAmount = 5;
    stage.Play();
    Tile& bead = stage.At({0, 0}).CurrentTileStack()->Top();
    auto& cleaner = static_cast<VacuumCleaner&>(stage.At({2, 2}).CurrentTileStack()->Top());
    Notes notes(stage);
    Scenes::Find<VacuumCleanerTargetGatheringPresentationHandlerImp>()->Gather(bead, cleaner, notes("left"),
                                                                               notes("there"));
    stage.Run(1);
    ExpectReported(notes, {{"left", 0.2f}, {"there", 0.28f}});
}

TEST(TilePlacingTest, PlacesTilesOneAfterAnother) {
    HudStage stage;
    stage.Play();
    auto& port = *Scenes::Find<DefaultTilePlacingPresentationHandler>();
    Tile& tile = stage.factories.tiles.CreateBombTile();
    // The same tile serves all three placements, so the reports are told apart by the x of their
    // targets, 0 to 2.
    const TileToPlace tiles[] = {{tile, stage.At({0, 0})}, {tile, stage.At({1, 0})}, {tile, stage.At({2, 0})}};
    {
        Notes notes(stage);
        port.PlaceAll(
            tiles,
            {notes, [&notes](TileToPlace placed) { notes.Add(std::to_string(placed.targetCellStack->Position().x)); }},
            notes("done"));
        stage.Run(2);
        // The first tile lands at 0.8 s and the next two follow 0.35 s apart; completion comes
        // with the last one.
        ExpectReported(notes, {{"0", 0.8f}, {"1", 1.15f}, {"2", 1.5f}, {"done", 1.5f}});
    }
    Notes notes(stage);
    port.PlaceAll(tiles, {notes, [&notes](TileToPlace) { notes.Add("placed"); }}, notes("done"));
    stage.Run(0.7f);
    // Stopped at about 0.7 s, while the first tile is still on its way to land at 0.8 s. That one
    // is still placed and completion comes with it, but the other two are dropped.
    port.StopPlacing();
    stage.Run(1);
    ExpectReported(notes, {{"placed", 0.8f}, {"done", 0.8f}});
}

TEST(ShufflingTest, MovesPiecesAfterShowingItsMessage) {
    HudStage stage;
    stage.Play();
    auto& port = *Scenes::Find<BoardShufflingPresentationHandlerImp>();
    // The three moves form a ring, (0, 0) to (4, 4) to (4, 3) and back, so each square loses one
    // stack and gains another.
    const std::vector<ShuffleData> shuffles = {{*stage.At({0, 0}).CurrentTileStack(), stage.At({4, 4})},
                                               {*stage.At({4, 4}).CurrentTileStack(), stage.At({4, 3})},
                                               {*stage.At({4, 3}).CurrentTileStack(), stage.At({0, 0})}};
    const Node& far = ViewOf(shuffles[0].origin);
    const Vector3 start = far.WorldPosition();
    int done = 0;
    port.Shuffle(shuffles, {port, [&] {
                                // The view must have arrived before completion is reported.
                                EXPECT_EQ(far.WorldPosition(), ViewOf(stage.At({4, 4})).WorldPosition());
                                ++done;
                            }});
    stage.Run(1.6f);
    EXPECT_EQ(far.WorldPosition(), start) << "pieces stand still while the player reads the message";
    stage.Run(2);
    EXPECT_EQ(done, 1);
}

TEST(RainbowPresentationTest, EnergyFillsTheMeterAndCreatesARainbow) {
    HudStage stage(HudStage::Show::Nothing, "........ ........ ........ ........ ........ ........ ........");
    stage.level.levelConfig.rainbowAddValues = {0.6f, 0.6f, 0.6f, 0.6f};
    for (const int square : {10, 37}) stage.level.cells[square].itemsArr = {*stage.items.Find("Rocket")};
    stage.Play();
    const Image& filler = *Scenes::FindNode("filler")->Get<Image>();
    auto& system = *stage.controller->GetSystem<RainbowGenerationSystem>();
    const auto tap = [&](IntVector2 square) {
        stage.controller->GetSystem<InputSystem>()->Apply(
            std::make_unique<ActivteCommandInput>(stage.At(square).CurrentTileStack()));
    };
    tap({2, 1});
    stage.Run(4);
    EXPECT_NEAR(filler.FillAmount(), system.CurrentFillAmount(), 1e-4f);
    EXPECT_GT(filler.FillAmount(), 0.5f);
    // The first rocket may have shifted the second one, so it is searched for in the drawing. A
    // row takes eight letters and a separator, so index 41 means x = 41 % 9 = 5 and y = 41 / 9 =
    // 4.
    const auto rocket = stage.Drawing().find('r');
    ASSERT_NE(rocket, std::string::npos);
    tap({int(rocket % 9), int(rocket / 9)});
    // Waits until the rules want a rainbow; the limit keeps a failure from running for ever.
    for (int i = 0; i < 600 && !system.HasToBeCreatedRainbow(); ++i) stage.Step();
    float least = 1;
    for (int i = 0; i < 600 && stage.Drawing().find('*') == std::string::npos; ++i) {
        // Read before the step, so the frame in which the rainbow appears, and the meter may drop,
        // is not included.
        least = std::min(least, filler.FillAmount());
        stage.Step();
    }
    EXPECT_EQ(least, 1) << "rainbow meter stays full until its rainbow has landed";
    EXPECT_NE(stage.Drawing().find('*'), std::string::npos);
    EXPECT_LT(filler.FillAmount(), 1);
}

TEST(RainbowPresentationTest, ComboCountOfTheTopRowStaysOnScreen) {
    HudStage stage(HudStage::Show::Nothing, ".. .. .. .. .. .. .. .. ..");
    stage.Play();
    Scenes::Find<RainbowPresentationHandler>()->HandleCombo(stage.At({0, 0}).CurrentTileStack()->Top(), 3);
    stage.Run(1);
    constexpr float HalfAFigure = 40;
    // The node's position is the middle of the figure, so half its height is added to find its
    // upper edge.
    EXPECT_LT(Scenes::FindNode("value")->WorldPosition().y + HalfAFigure, stage.Root().LocalRect().Top());
}

// A live event replaces the meter during the level if its own was still being loaded when the level began.
TEST(RainbowPresentationTest, RainbowLandsAfterItsMeterWasReplaced) {
    HudStage stage;
    stage.Play();
    auto& port = *Scenes::Find<RainbowPresentationHandler>();
    Node& meter = Scenes::Find<RainbowGeneratorPresenter>()->GetNode();
    Notes notes(stage);
    // The flight starts while the old meter is there, and the meter is replaced 0.3 s into it.
    port.MoveTo(TypeOf<Rainbow>(), stage.At({2, 2}), notes("landed"));
    stage.Run(0.3f);
    auto& other = *Template::Find("Moldes/hud/RainbowMeter")->Place<RainbowGeneratorPresenter>(*meter.Parent());
    other.Setup(*stage.controller);
    port.SetRainbowGeneratorPresenter(other);
    meter.Destroy();
    stage.Run(3);
    EXPECT_EQ(notes.reported.size(), 1u);
}

TEST(RainbowPresentationTest, RaysCallBackWhenTheirTargetsExplode) {
    HudStage stage(HudStage::Show::Nothing, "....... ....... ....... ....... .......");
    stage.level.cells[17].itemsArr = {*stage.items.Find("Rainbow")};
    stage.level.cells[18].itemsArr = {*stage.items.Find("Rainbow")};
    stage.Play();
    auto& port = *Scenes::Find<RainbowPresentationHandler>();
    auto& rainbow = static_cast<Rainbow&>(stage.At({3, 2}).CurrentTileStack()->Top());
    auto& other = static_cast<Rainbow&>(stage.At({4, 2}).CurrentTileStack()->Top());
    std::vector<Ptr<TileStack>> first, second;
    for (int x = 0; x < 6; ++x) first.push_back(stage.At({x, 0}).CurrentTileStack());
    for (int x = 0; x < 4; ++x) second.push_back(stage.At({x, 4}).CurrentTileStack());
    {
        Notes notes(stage);
        port.HandleSingleRainbowActivation(rainbow, first, notes("boom"));
        stage.Run(1.6f);
        ExpectReported(notes, {{"boom", 1}});
    }
    {
        Notes notes(stage);
        port.HandleDoubleRainbowActivation(rainbow, 0.15f, first, second, notes("boom"));
        second.front()->Destroy();  // something else may destroy it before its turn comes
        stage.Run(3);
        // The delay of 0.15 s passed in is part of the total of 2.05 s, and destroying a target
        // early must neither hold the report up nor bring a second one.
        ExpectReported(notes, {{"boom", 1 + 0.15f + 0.9f}});
    }
    Notes notes(stage);
    port.HandleDoubleRainbowTwoWaveActivation(rainbow, other, 0.9f, notes("first"), notes("charging"), notes("second"));
    stage.Run(3);
    // The 0.9 s passed in separates the first wave from the charging, 0.7 + 0.9 = 1.6, and the
    // second wave follows 0.7 s after that.
    ExpectReported(notes, {{"first", 0.7f}, {"charging", 1.6f}, {"second", 2.3f}});
}

TEST(RainbowPresentationTest, RaysTakeEquallyLongAtALowFrameRate) {
    std::vector<float> durations;
    for (const float framesPerSecond : {60.f, 24.f}) {
        HudStage stage(HudStage::Show::Nothing, "....... ....... ....... ....... .......");
        stage.level.cells[17].itemsArr = {*stage.items.Find("Rainbow")};
        stage.Play();
        std::vector<Ptr<TileStack>> targets;
        // Fills the two top rows: i = 9 gives column 2 of row 1.
        for (int i = 0; i < 14; ++i) targets.push_back(stage.At({i % 7, i / 7}).CurrentTileStack());
        auto& port = *Scenes::Find<RainbowPresentationHandler>();
        bool isOver = false;
        port.HandleSingleRainbowActivation(static_cast<Rainbow&>(stage.At({3, 2}).CurrentTileStack()->Top()), targets,
                                           {port, [&isOver] { isOver = true; }});
        float seconds = 0;
        // Steps the runtime with its own frame length and adds up the same time, so both rates are
        // measured in game seconds. After 9 s it gives up.
        for (; !isOver && seconds < 9; seconds += 1 / framesPerSecond) stage.GetRuntime().Step(1 / framesPerSecond);
        durations.push_back(seconds);
    }
    EXPECT_NEAR(durations[0], durations[1], 0.1f);
}

TEST(HintingTest, OnlyTheNewestHintIsShown) {
    HudStage stage;
    stage.Play();
    stage.Step(30);
    auto& port = *Scenes::Find<HintingPresentationPort>();
    const auto clipAt = [&](IntVector2 square) {
        return ViewOf(*stage.At(square).CurrentTileStack()).Get<Rig>()->PlayingClip();
    };
    port.Apply(MoveHint{stage.At({0, 0}), stage.At({1, 0})});
    stage.Run(2);
    port.Apply(MoveHint{stage.At({3, 3}), stage.At({3, 2})});
    stage.Run(3);
    // The first hint was given 5 s ago and would have been showing by now; the newer one is 3 s
    // old and still waiting.
    EXPECT_NE(clipAt({0, 0}), "HintRight");
    EXPECT_NE(clipAt({3, 3}), "HintUp") << "new hint waits before it is shown";
    stage.Run(1.2f);
    EXPECT_EQ(clipAt({3, 3}), "HintUp");
    port.Stop();
    EXPECT_NE(clipAt({3, 3}), "HintUp");
    // An empty hint and a stop with nothing shown must pass without trouble; no result is checked.
    port.Apply(EmptyHint());
    stage.Run(5);
    port.Stop();
}

// Shows everything that can fly at once.
TEST(HudPortsTest, SavesPictures) {
    HudStage stage(HudStage::Show::Pictures,
                   ".......... .......... .......... .......... .......... .......... ..........");
    for (const int square : {33, 34}) stage.level.cells[square].itemsArr = {*stage.items.Find("Rainbow")};
    stage.level.cells[62].itemsArr = {*stage.items.Find("Rocket")};
    stage.Play();
    auto& rainbows = *Scenes::Find<RainbowPresentationHandler>();
    const auto tileAt = [&](IntVector2 square) -> Tile& { return stage.At(square).CurrentTileStack()->Top(); };
    auto& one = static_cast<Rainbow&>(tileAt({3, 3}));
    auto& other = static_cast<Rainbow&>(tileAt({4, 3}));
    std::vector<Ptr<TileStack>> targets;
    for (int x = 0; x < 10; x += 2) targets.push_back(stage.At({x, 1}).CurrentTileStack());
    rainbows.HandleSingleRainbowActivation(one, targets, {});
    rainbows.HandleEnergyFlow(static_cast<ExplosiveTile&>(tileAt({2, 6})), {});
    rainbows.HandleCombo(tileAt({7, 4}), 3);
    rainbows.MoveTo(TypeOf<Rainbow>(), stage.At({8, 5}), {});
    stage.Run(0.8f);
    stage.SavePicture("rainbow-flights");
    rainbows.HandleTwoRainbowsMatchedActivation(one, other, {});
    stage.Run(0.85f);
    stage.SavePicture("rainbow-pair");
    // An empty shuffle brings up the message without moving a piece.
    Scenes::Find<BoardShufflingPresentationHandlerImp>()->Shuffle({}, {});
    Scenes::Find<HintingPresentationPort>()->Apply(MoveHint{stage.At({2, 2}), stage.At({3, 2})});
    stage.Run(0.5f);
    stage.SavePicture("no-moves");
}
