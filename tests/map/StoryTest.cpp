/*
 * These tests check the written story as data and as something that is played. The data tests walk
 * through all days and their tasks and look for wrong numbers, missing texts, missing items and
 * people who hide each other. The others finish or pay for tasks, play the resulting steps frame
 * by frame through the fixture, and compare the map, the store and the popups. Tasks unlock one
 * another, so many tests first mark all earlier ones as done.
 */
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <set>

#include "economy/GameProfiler.h"
#include "foundation/base/Hears.h"
#include "kit/Log.h"
#include "map/items/MapItemDatabase.h"
#include "map/selector/Popup_MapItemSelector.h"
#include "map/story/MapItemRestorationManager.h"
#include "map/story/Popup_Tasks.h"
#include "shell/framework/Localization.h"
#include "tests/map/MapStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

// Opens another map at once.
struct QuickTransitions : GameTransitionManager {
    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return false; }
    bool IsInMap() const override { return true; }
    // Calls back before it returns, so a story that changes the map goes on without waiting for an
    // effect. The effect itself is ignored.
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view mapId, bool, Delegate<> onLoaded) override {
        ServiceLocator::Find<MapManager>().OpenMap(std::string(mapId));
        onLoaded();
    }
};

struct StoryTest : testing::Test {
    explicit StoryTest(MapStage::Show show = MapStage::Show::Nothing) : stage(show) {}

    TaskManager& Tasks() { return *stage.maps->tasks; }
    void SetStars(int stars) { stage.player->profiler.SetStarCount(stars); }

    // Plays the steps and answers each popup at once.
    void Play(std::vector<ScenarioItem> steps) {
        bool isOver = false;
        // The callback is bound to the profiler, which lives as long as the stage, and only sets
        // the flag that ends the loop below.
        stage.maps->scenarios->StartScenarios("test", std::move(steps),
                                              {stage.player->profiler, [&] { isOver = true; }});
        // Gives up after 7200 frames, two minutes at 60 frames a second, so a story that gets
        // stuck fails instead of hanging the test run.
        for (int frame = 0; frame < 60 * 120 && !isOver; ++frame) {
            stage.Step();
            if (const auto box = stage.manager->GetPopup<Popup_DialogueBox>()) box->OnButtonClick();
            // The selector can be open for many frames before it accepts input. Then look 1 is
            // chosen and confirmed, so look 1 is what a played story leaves behind.
            if (const auto choice = stage.manager->GetPopup<Popup_MapItemSelector>();
                choice && choice->IsUserInteractionPossible()) {
                choice->OnSelectableItemButtonClicked(1);
                choice->OnConfirmClick(true);
            }
        }
        // Does not stop the calling test, so callers that play many stories check HasFailure
        // themselves.
        EXPECT_TRUE(isOver);
    }

    MapStage stage;
    Provided<QuickTransitions> transitions;
};

struct StoryPictures : StoryTest {
    StoryPictures() : StoryTest(MapStage::Show::Pictures) {}
};

// Writes all events into one string, so a single comparison checks their number and their order,
// as in "day 0 task ".
struct Listener : Living {
    void OnDayEnded(const EndOfTheDayEvent& event) { reported += "day " + std::to_string(event.currentDay) + " "; }
    void OnTaskDone() { reported += "task "; }
    void OnLookChosen() { reported += "look "; }

    std::string reported;
    Hears<EndOfTheDayEvent> dayEnded{*this, &Listener::OnDayEnded};
    Hears<TaskDoneEvent> taskDone{*this, &Listener::OnTaskDone};
    Hears<LookChosenEvent> lookChosen{*this, &Listener::OnLookChosen};
};

// All fields but the type keep their defaults, and the tests fill in what a step needs.
ScenarioItem Step(ScenarioType type) {
    ScenarioItem step;
    step.scenarioType = type;
    return step;
}

// The items whose look the player chooses in a story.
std::vector<int> ChoicesIn(const ResourceScenarioConfig& source) {
    std::vector<int> items;
    // A task may lack a story before or after it. An empty path or a story that cannot be loaded
    // then counts as one without steps.
    const auto story = source.resourcePath.empty() ? nullptr : source.Load();
    for (const ScenarioItem& step : story ? story->scenarioItems : std::vector<ScenarioItem>())
        if (step.scenarioType == ScenarioType::MapItem_Selector) items.push_back(step.int_0);
    return items;
}

// The keys of all texts in a story: what people say, and what it shows in writing.
std::vector<std::string> WordsIn(const ResourceScenarioConfig& source) {
    std::vector<std::string> terms;
    const auto story = source.resourcePath.empty() ? nullptr : source.Load();
    // The conditional expression copies the steps into a temporary, which lives until the loop
    // ends.
    for (const ScenarioItem& step : story ? story->scenarioItems : std::vector<ScenarioItem>()) {
        if (!step.localizedString_0.empty()) terms.push_back(step.localizedString_0);
        for (const auto& dialogue : step.dialogues) terms.push_back(dialogue.characterLocalizedString);
    }
    return terms;
}

using Places = std::map<CharacterName, Vector3>;

// Updates the places where people stand at the end of a story.
void FollowPeople(const ResourceScenarioConfig& source, Places& places) {
    const auto story = source.resourcePath.empty() ? nullptr : source.Load();
    // A later step overwrites an earlier one. A walk counts with its last point, so it must have
    // at least one.
    for (const ScenarioItem& step : story ? story->scenarioItems : std::vector<ScenarioItem>())
        if (step.scenarioType == ScenarioType::Character)
            places[step.character_0] = step.vector3_0;
        else if (step.scenarioType == ScenarioType::CharacterMove)
            places[step.character_0] = step.vector3s.back();
}

}  // namespace

// Checks the rules that every written day of the story must follow.
TEST_F(StoryTest, WrittenDaysAreConsistent) {
    // Holds the tasks seen so far. Numbers start at 0 without gaps, so its size is also the number
    // that the next task must have.
    std::set<int> known;
    std::map<int, int> days;  // the day by which the look of each item must have been chosen
    const auto expected = Load<MapItemsExpectedAppearanceDayDatabase>("story/expected-items");
    for (const auto& entry : expected->entries) days[entry.itemId] = entry.expectedAppearanceDay;
    for (int day = 0; day < Tasks().TotalDays(); ++day) {
        const DayConfig& config = Tasks().GetDayConfig(day);
        for (const TaskConfig& task : config.tasks) {
            EXPECT_EQ(task.id, int(known.size())) << "task numbers have no gaps";
            // Task 0 is the only one that may have no requirements, and it must have none.
            EXPECT_EQ(task.requirementTasks.empty(), task.id == 0) << task.id;
            for (const int id : task.requirementTasks)
                EXPECT_TRUE(known.contains(id)) << task.id << " is a task that requires a later one";
            // Localized gives back the key itself if there is no text for it, so an unchanged key
            // means a missing text.
            EXPECT_NE(Localized(task.taskLocalizedString), task.taskLocalizedString);
            const auto before = task.preScenarioConfig.resourcePath, after = task.postScenarioConfig.resourcePath;
            EXPECT_FALSE(before.empty() && after.empty()) << task.id << " is a task without a scene";
            for (const auto& story : {task.preScenarioConfig, task.postScenarioConfig}) {
                for (const int item : ChoicesIn(story))
                    EXPECT_EQ(days[item], day)
                        << "item " << item << " has another day in assets/story/expected-items.json";
                for (const std::string& term : WordsIn(story))
                    EXPECT_NE(Localized(term), term) << "text of a story is missing in assets/terms";
            }
            // Added only after the checks, so a task that requires itself fails, too.
            known.insert(task.id);
        }
        // The set is sorted, so its last entry is the highest task number up to this day.
        EXPECT_EQ(config.lastTask, *known.rbegin()) << "lastTask is wrong in assets/story/days/" << day << ".json";
        // The first task of a day requires exactly the last task of the day before, which keeps
        // the days in order.
        if (day > 0)
            EXPECT_EQ(config.tasks.front().requirementTasks, std::vector{Tasks().GetDayConfig(day - 1).lastTask});
    }
    EXPECT_EQ(Tasks().LastTaskId(), *known.rbegin()) << "lastTaskId is wrong in assets/story/story.json";
}

TEST_F(StoryTest, ItemsChangedByStoriesExistOnTheirMaps) {
    MapItemDatabase database;
    int steps = 0;
    for (int day = 0; day < Tasks().TotalDays(); ++day)
        for (const TaskConfig& task : Tasks().GetDayConfig(day).tasks)
            for (const ResourceScenarioConfig& source : {task.preScenarioConfig, task.postScenarioConfig}) {
                const auto story = source.resourcePath.empty() ? nullptr : source.Load();
                if (!story) continue;
                // A story starts on its own map, or on the default map if it names none. Each
                // ChangeMap step moves the search to another map for the steps after it.
                std::string map = story->mapId.empty() ? stage.maps->maps->DefaultMapId() : story->mapId;
                for (const ScenarioItem& step : story->scenarioItems) {
                    if (step.scenarioType == ScenarioType::ChangeMap) map = step.string_0;
                    const bool isState = step.scenarioType == ScenarioType::MapItem_SetSate;
                    // Only steps that set a state or let the player choose a look name an item in
                    // int_0.
                    if (!isState && step.scenarioType != ScenarioType::MapItem_Selector) continue;
                    ++steps;
                    EXPECT_TRUE(isState ? bool(database.GetMapItem_State(map, step.int_0))
                                        : bool(database.GetMapItem_UserSelect(map, step.int_0)))
                        << source.resourcePath << " changes missing item " << step.int_0;
                }
            }
    // Without this check the test would also pass if no story changed any item.
    EXPECT_GT(steps, 0);
    // The database must really find nothing for unknown items and maps, otherwise the search above
    // would prove nothing.
    EXPECT_FALSE(database.GetMapItem_State("behestan", 9999));
    EXPECT_FALSE(database.GetMap("nowhere"));
}

TEST_F(StoryTest, PeopleInEventStoriesDoNotCoverOtherPeople) {
    std::map<std::string, Places> events;
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/liveops")) {
        if (file.path().parent_path().filename() != "stories") continue;
        ResourceScenarioConfig scene;
        // Turns a file into the path that a story is loaded by: without the leading folder
        // "assets" and without extension, as in "liveops/boatrace/stories/intro".
        scene.resourcePath = file.path().lexically_relative("assets").replace_extension().string();
        FollowPeople(scene, events[scene.resourcePath]);
    }
    EXPECT_FALSE(events.empty());
    // Works with the two diagonals of the ground and ignores height. For a distance of (3, 0, -3)
    // the sum is 0 and the difference 6, so one covers the other. For (1, 0, 1) the sum is 2,
    // which is beyond 1.4, so they stand clear.
    const auto isCovered = [](Vector3 one, Vector3 other) {  // whether one person hides the other from the camera
        const Vector3 way = one - other;
        return std::abs(way.x + way.z) < 1.4f && std::abs(way.x - way.z) < 6.2f;
    };
    // Never cleared between tasks, so it holds where everybody stands after all the tasks so far.
    Places left;
    for (int day = 0; day < Tasks().TotalDays(); ++day)
        for (const TaskConfig& task : Tasks().GetDayConfig(day).tasks) {
            FollowPeople(task.postScenarioConfig, left);
            // An event can be seen after any task, so each one is checked against each situation.
            // People whom the event places itself are left out of the second group, because they
            // no longer stand where the story left them.
            for (const auto& [event, places] : events)
                for (const auto& [name, place] : places)
                    for (const auto& [other, where] : left)
                        EXPECT_FALSE(!places.contains(other) && isCovered(place, where))
                            << event << ": " << NameOf(name) << " and " << NameOf(other)
                            << " cover each other after task " << task.id;
        }
}

TEST_F(StoryTest, DoneTasksUnlockOthersAndEndTheDay) {
    const Listener listener;
    stage.Open("behestan");
    EXPECT_FALSE(Tasks().IsDoneFirstTaskOfDay());
    // Task 0 is the only task of day 0 and therefore also its last, so there is nothing to skip.
    stage.maps->skipper->SkipScenariosOfTasksRange({});
    EXPECT_EQ(Tasks().CurrentDay(), 0) << "skipping does not include the day's last task";
    Tasks().SetTaskDone(Tasks().Task(0));
    // The end of the day is reported before the task that caused it.
    EXPECT_EQ(listener.reported, "day 0 task ");
    EXPECT_EQ(Tasks().CurrentDay(), 1);
    // Done tasks are counted per day, so the count starts again at 0.
    EXPECT_EQ(Tasks().DoneTasksCount(), 0);
    EXPECT_TRUE(Tasks().IsDoneFirstTaskOfDay());

    // Tasks 1 to 3 unlock 4 and 5 together. Day 1 has the 19 tasks 1 to 19, hence a progress of 3
    // / 19.
    for (const int id : {1, 2, 3}) Tasks().SetTaskDone(Tasks().Task(id));
    const auto current = Tasks().CurrentTasksList();
    ASSERT_EQ(current.size(), 2u);
    EXPECT_EQ(current[0]->id, 4);
    EXPECT_EQ(current[1]->id, 5);
    EXPECT_FLOAT_EQ(Tasks().GetDoneTaskProgressValue(), 3.f / 19);
    EXPECT_EQ(Tasks().GetProgressValueFor(Tasks().LastTaskOfCurrentDay()), 1);
    EXPECT_EQ(Tasks().GetScenarioItems(Tasks().Task(3)).front().scenarioName, "post3_0_");

    SetStars(1000);
    // Remembered to tell the two ways of skipping apart: skipping a range of tasks adds two keys,
    // skipping with stacked stars adds none.
    const int keys = stage.player->profiler.KeyCount();
    EXPECT_EQ(stage.maps->skipper->SkipScenariosOfTasksRange({}).size(), 2u)
        << "skipped day gives the two gifts for the flowers";
    EXPECT_EQ(Tasks().CurrentTasksList().front()->id, 19) << "skipping does not include the day's last task";
    EXPECT_EQ(stage.player->profiler.KeyCount(), keys + 2);
    stage.maps->skipper->SkipScenarioWithStackedStars({});
    EXPECT_EQ(stage.player->profiler.KeyCount(), keys + 2) << "skipping with stacked stars gives no gifts";
    stage.player->profiler.SetLastUnlockedLevel(99);
    EXPECT_FALSE(stage.maps->skipper->IsProperTimeToSkipScenario()) << "skipping is not offered when no story is left";
    // Everything that can be skipped is already behind the player, so one more skip must stay at
    // the last task.
    stage.maps->scenarios->SkipScenario(1);
    EXPECT_EQ(Tasks().CurrentTasksList().front()->id, Tasks().LastTaskId())
        << "skipping stops at the last written task";
    EXPECT_TRUE(stage.maps->maps->IsMapUnlocked("mill")) << "skipped story unlocks its map";
    // Puts a day into the store that the story does not have. The restart reads it back and must
    // settle on the last known day.
    stage.store.SetInt("CurrentDay", 99);
    ExpectError("index 2 in map behestan has disappeared");  // the item's story was skipped, so it is not there
    stage.Restart();
    EXPECT_EQ(Tasks().CurrentDay(), Tasks().TotalDays() - 1)
        << "unknown day of a later version becomes the last known day";
}

TEST_F(StoryTest, WholeDayIncludesOnlyItsUnfinishedTasks) {
    // Task 5 is finished ahead of task 4, which leaves a gap in the day.
    for (const int id : {0, 1, 2, 3, 5}) Tasks().SetTaskDone(Tasks().Task(id));
    const TaskManager::TaskList left = Tasks().GetAllTasksOfCurrentDay();
    // Day 1 has tasks 1 to 19. Without 1, 2, 3 and 5, and without the last task 19, there remain 4
    // and 6 to 18, which makes 14.
    EXPECT_EQ(left.size(), 14u) << "task 4 and all from 6 to the last but one are unfinished";
    EXPECT_EQ(std::ranges::count(left, 5, &TaskConfig::id), 0) << "task that was done early is not included";
    stage.maps->scenarios->SkipScenario(1);
    EXPECT_TRUE(Tasks().IsTaskDone(Tasks().Task(4))) << "task is skipped although no map is open";
}

TEST_F(StoryTest, PayingForATaskCompletesItAndGivesItsGift) {
    stage.Open("behestan");
    // Tasks 0 to 8 are finished first, so that task 9 can be paid for.
    for (int id = 0; id < 9; ++id) Tasks().SetTaskDone(Tasks().Task(id));
    SetStars(3);
    const int keys = stage.player->profiler.KeyCount();
    // Paying stores everything at once: one of three stars is gone, two keys are added and item 9
    // has its look, although the returned story is never played.
    const DoneTask done = PayForTask(Tasks().Task(9));
    EXPECT_EQ(done.gift.size(), 2u);
    EXPECT_EQ(stage.player->profiler.StarCount(), 2);
    EXPECT_EQ(stage.player->profiler.KeyCount(), keys + 2);
    EXPECT_EQ(stage.maps->items->GetUserSelectItemSelectedIndex(9, "behestan"), 0)
        << "flowers of the paid task are planted";
}

TEST_F(StoryTest, StoryStepsPlayInOrderAndSkipMissingTargets) {
    stage.Open("behestan");
    // The steps place and walk keep the default of character_0, which is Brisquel, as the checks
    // at the end show.
    ScenarioItem walk = Step(ScenarioType::CharacterMove), nobody = Step(ScenarioType::Character),
                 nothing = Step(ScenarioType::MapItem_SetSate), place = Step(ScenarioType::Character);
    place.vector3_0 = {150, 0, -30};
    // From (150, 0, -30) this is three units along x and then six along z. Nine units in three
    // seconds make three units a second.
    walk.vector3s = {{153, 0, -30}, {153, 0, -36}};
    nobody.character_0 = CharacterName::Mummy;
    nothing.int_0 = 999;
    ExpectError("Mummy is not on this map");
    ExpectError("this map has no state item 999");
    const double before = Time::Now();
    // The place comes first because the walk starts from it. The two steps with missing targets
    // stand between them, so the walk is reached only if they are passed over, and the measured
    // time shows that they take none.
    Play({place, nobody, nothing, walk});
    EXPECT_NEAR(Time::Now() - before, 3, 0.2) << "walk of nine units takes three seconds";
    const auto brisquel = stage.maps->mapCharacters->GetCharacter(CharacterName::Brisquel);
    EXPECT_EQ(brisquel->GetPosition(), Vector3(153, 0, -36));
    EXPECT_EQ(brisquel->GetNode().Parent()->ChildCount(), 1) << "character has faded where he was before";

    // Saves the outcome of the steps without playing them. The map is opened again to show that
    // the place is read from the store.
    stage.maps->scenarios->SaveScenarioStates({place, walk});
    stage.Open("behestan");
    EXPECT_EQ(stage.maps->mapCharacters->GetCharacter(CharacterName::Brisquel)->GetPosition(), Vector3(153, 0, -36))
        << "character stays where the story has left him";
}

// If the player leaves the selector or the game is killed, the item must keep a look that the player owns.
TEST_F(StoryTest, ChoiceStoresOnlyLooksThatArePaidFor) {
    const auto stored = [this] { return stage.maps->items->GetUserSelectItemSelectedIndex(2, "behestan"); };
    const Listener listener;
    // Exactly the price of look 2.
    stage.player->profiler.SetKeyCount(5);
    stage.Open("behestan");
    ScenarioItem choice = Step(ScenarioType::MapItem_Selector);
    choice.int_0 = 2;
    // The outcome is saved before the story starts, so the item has a stored look even while the
    // player is still choosing.
    stage.maps->scenarios->SaveScenarioStates({choice});
    stage.maps->scenarios->StartScenarios("test", {choice}, {});
    const auto selector = [this] { return stage.manager->GetPopup<Popup_MapItemSelector>(); };
    ASSERT_TRUE(stage.RunUntil([&] { return selector() && selector()->IsUserInteractionPossible(); }, 40));
    // In a story an owned look is stored as soon as it is clicked, so after both clicks 1 is
    // stored while the unpaid look 2 is only shown.
    selector()->OnSelectableItemButtonClicked(1);
    selector()->OnSelectableItemButtonClicked(2);
    EXPECT_EQ(stage.Shown("bakery"), "thatch") << "unpaid look is shown while it is tried on";
    EXPECT_EQ(stored(), 1);
    stage.Run(0.2f);
    stage.Tap("buyButton");
    // Buying stores the look at once, without the confirm button.
    EXPECT_EQ(stored(), 2);
    // Leaving must keep the last owned look in the scene and in the store, and one event is sent
    // for the whole choice.
    selector()->Back();
    EXPECT_TRUE(stage.RunUntil([this] { return stage.Shown("bakery") == "thatch"; }, 10));
    EXPECT_EQ(stored(), 2);
    EXPECT_EQ(listener.reported, "look ");
}

// Plays the whole written story to its end, in an order in which players can do it.
TEST_F(StoryTest, WholeStoryCanBePlayed) {
    stage.Open("behestan");
    SetStars(1000);
    // Stops when the last task is the one to do, so that task is not played. In each round the
    // first open task is paid for.
    while (Tasks().CurrentTasksList().front()->id != Tasks().LastTaskId()) {
        const TaskConfig& task = *Tasks().CurrentTasksList().front();
        SCOPED_TRACE(task.id);
        const DoneTask done = PayForTask(task);
        // Time runs eight times as fast to shorten the test. The scale holds for the whole
        // program, so it is set back before the test can return.
        Time::SetScale(8);
        Play(done.story);
        Time::SetScale(1);
        // Later tasks build on this one, so more failures would tell nothing new.
        if (HasFailure()) return;
    }
}

TEST_F(StoryTest, StoryOpensItsOwnMap) {
    // Gives item 3 of "behestan", the oven, state 2 before any map is open.
    ScenarioItem skipped = Step(ScenarioType::MapItem_SetSate);
    skipped.int_0 = 3;
    skipped.int_1 = 2;
    stage.maps->scenarios->SaveScenarioStates({skipped});
    stage.maps->maps->OpenMap("mill");
    ResourceScenarioConfig race;
    race.resourcePath = "liveops/boatrace/stories/intro";
    // The player is on "mill", but this story belongs to "behestan", so playing it must change the
    // map first.
    ServiceLocator::Find<MapStateScenarioPlayer>().PlayScenario(race, {}, false);
    stage.Step();
    EXPECT_EQ(stage.maps->maps->CurrentMapId(), "behestan");
    // Asks for the whole tree, because a node that is active below a hidden parent would not be
    // visible.
    EXPECT_TRUE(Scenes::FindNode("oven")->FindNode("2")->IsActiveInTree())
        << "restored oven is visible on the story's map";
}

TEST_F(StoryTest, TaskPaidOnAnotherMapTakesThePlayerToTheTown) {
    stage.Open("behestan");
    for (int id = 0; id < 4; ++id) Tasks().SetTaskDone(Tasks().Task(id));
    SetStars(9);
    stage.Open("mill");
    // Play always takes look 1, which is why 1 is the stored option below.
    Play(PayForTask(Tasks().Task(4)).story);
    EXPECT_EQ(stage.maps->maps->CurrentMapId(), "behestan");
    EXPECT_EQ(stage.maps->items->GetUserSelectItemSelectedIndex(4, "behestan"), 1)
        << "look that the player has chosen is stored";
}

// Simulates a later version that has removed a person and an item from the story.
TEST_F(StoryTest, StoryContinuesWithoutARemovedPersonOrItem) {
    SetLogSink([](LogLevel, std::string_view) {});  // each missing one is logged
    stage.Open("behestan");
    SetStars(1000);
    while (Tasks().CurrentTasksList().front()->id != Tasks().LastTaskId()) {
        const TaskConfig& task = *Tasks().CurrentTasksList().front();
        SCOPED_TRACE(task.id);
        DoneTask done = PayForTask(task);
        for (ScenarioItem& step : done.story) {
            // Mummy does not stand on this map, so she takes the part of the removed person, both
            // as the target of steps and as a speaker.
            if (step.character_0 == CharacterName::Woman) step.character_0 = CharacterName::Mummy;
            for (ScenarioDialogueData& line : step.dialogues)
                if (line.characterName == CharacterName::Woman) line.characterName = CharacterName::Mummy;
            // No item has the number 999, so steps for items 2 and 3 find nothing to change.
            if (step.int_0 == 2 || step.int_0 == 3) step.int_0 = 999;
        }
        Time::SetScale(8);
        Play(done.story);
        Time::SetScale(1);
        if (HasFailure()) return;
    }
}

TEST_F(StoryTest, DoneTaskIsStoredCompletelyOrNotAtAll) {
    stage.Open("behestan");
    // Tasks 0 to 18 are finished, so task 19 can be paid for. It is the last of its day, so paying
    // changes the stars, the day, the gifts and an item together.
    for (int id = 0; id < 19; ++id) Tasks().SetTaskDone(Tasks().Task(id));
    SetStars(5);
    // Describes in one line all that the payment changes, as read from the given store. It leaves
    // that store in use for the whole game, so callers must put back the one they need.
    const auto owned = [this](MemoryStore& store) {
        ServiceLocator::Replace<KeyValueStore>(store);
        const auto& player = stage.player.operator->();
        return fmt::format("{} stars, day {}, {} bombs, endless lives {}, gate {}", player->profiler.StarCount(),
                           Tasks().CurrentDay(), player->boosters.GetBoosterCount(Booster::DoubleBomb),
                           player->lifeManager.IsInInfiniteLife(),
                           MapItemManager::GetStateItemStateIndexStatic(19, "behestan", 1));
    };
    const std::string before = owned(stage.store);
    std::set<std::string> found;
    // Each round allows a different number of writes, from 0 to 11, so that the break falls at
    // each point of the payment.
    for (int writes = 0; writes < 12; ++writes) {
        DyingStore dying(stage.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        // The list still stems from the round before, in which task 19 was finished, so it is read
        // again from the new store.
        Tasks().UpdateCurrentTasksList();
        PayForTask(Tasks().Task(19));
        const std::string after = owned(dying);
        const std::string onDisk = owned(dying.disk);
        // What is on disk must equal the state before or after the payment as a whole. A mixture,
        // such as a spent star without its gift, fails.
        EXPECT_TRUE(onDisk == before || onDisk == after) << onDisk;
        found.insert(onDisk);
        // The dying store ends with this round, so the game must not keep using it.
        ServiceLocator::Replace<KeyValueStore>(stage.store);
    }
    // Both outcomes must have occurred. With only one, the numbers of writes would not have
    // reached from before the payment to after it.
    EXPECT_EQ(found.size(), 2u);
}

TEST_F(StoryTest, ButtonForAWholeDayIsBelowTheTasks) {
    stage.Open("behestan");
    for (int id = 0; id < 30; ++id) Tasks().SetTaskDone(Tasks().Task(id));
    SetStars(40);
    stage.manager->OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>());
    stage.Run(0.6f);
    const Node& button = *Scenes::FindNode("completeAllDayTasksButton");
    const Node& list = *Scenes::FindNode("tasksScroll");
    ASSERT_TRUE(button.IsActiveInTree());
    // Both edges are converted to world coordinates, because the two nodes need not share a
    // parent. The lower edge of the list must not be below the upper edge of the button.
    EXPECT_GE((list.World() * Vector3(0, list.LocalRect().y)).y,
              (button.World() * Vector3(0, button.LocalRect().Top())).y);
}

TEST_F(StoryTest, StoryWaitsUntilAMessageIsRead) {
    stage.Open("behestan");
    Tasks().SetTaskDone(Tasks().Task(0));
    SetStars(1);
    stage.manager->OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>());
    stage.Run(0.6f);
    stage.Tap("doButtonSceneNode");
    // The message comes after the task was tapped and before its story begins.
    Popup_ConfirmBox::Tell("late");
    // Four seconds are enough for the story to get in the way if it did not wait.
    stage.Run(4);
    // Asks for the popup on top, not just for any open message, so a dialogue lying over it would
    // be noticed.
    const Ptr<Popup_ConfirmBox> message = As<Popup_ConfirmBox>(stage.manager->CurrentPopup());
    ASSERT_TRUE(message) << "nothing covers the message";
    message->OnButtonClick(true);
    EXPECT_TRUE(stage.RunUntil([this] { return bool(stage.manager->GetPopup<Popup_DialogueBox>()); }, 10));
}

TEST_F(StoryTest, ButtonsLookOffWhileATaskIsCelebrated) {
    stage.Open("behestan");
    for (int id = 0; id < 4; ++id) Tasks().SetTaskDone(Tasks().Task(id));
    SetStars(2);
    stage.manager->OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>());
    stage.Run(0.6f);
    stage.Tap("doButtonSceneNode");
    // Checked right after the tap, while the popup is still open.
    const Node& popup = stage.manager->GetPopup<Popup_Tasks>()->GetNode();
    EXPECT_FALSE(popup.FindNode("closeButton")->Get<Button>()->IsInteractable());
    const std::vector<Ref<Button>> tasks = popup.FindNode("taskInfosParentTransform")->FindAll<Button>();
    // With tasks 0 to 3 done, tasks 4 and 5 are offered. The first was tapped and stays bright,
    // the other must look off.
    ASSERT_EQ(tasks.size(), 2u);
    EXPECT_TRUE(tasks.front()->IsInteractable()) << "star flies to a bright button";
    EXPECT_FALSE(tasks.back()->IsInteractable());
}

TEST_F(StoryTest, EarnStarsButtonReportsMissingStars) {
    stage.Open("behestan");
    // Leaves only the last task, and the player gets no stars for it.
    for (int id = 0; id < Tasks().LastTaskId(); ++id) Tasks().SetTaskDone(Tasks().Task(id));
    // Empty until the popup reports, so a missing report fails the comparison as well.
    std::optional<Popup_Tasks::Outcome> reported;
    const auto onOutcome = [&reported](Popup_Tasks::Outcome outcome) { reported = outcome; };
    stage.manager->OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>(stage.player->profiler, onOutcome));
    stage.Run(0.6f);
    stage.Tap("earnStarsButton");
    EXPECT_EQ(reported, Popup_Tasks::Outcome::NeedsStars);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_Tasks>());
}

TEST_F(StoryTest, TapAtTheTopOfTheScreenLeadsToTheNextLine) {
    stage.Open("behestan");
    ScenarioItem talk = Step(ScenarioType::Dialogue);
    // With a single line, going on ends the story, so the callback shows which tap counted.
    talk.dialogues.resize(1);
    talk.dialogues[0].characterLocalizedString = "Story/3/3";
    Waiting end;
    stage.maps->scenarios->StartScenarios("talk", {talk}, end.Call());
    stage.Run(1);
    stage.Tap("quickForwardButton");
    // A tap on the button itself does not lead on, but one beside it does.
    EXPECT_EQ(end.calls, 0);
    stage.Tap("besideQuickForwardButton");
    EXPECT_EQ(end.calls, 1);
}

TEST_F(StoryTest, ImpatientTapDoesNotSkipTheFirstLine) {
    stage.Open("behestan");
    ScenarioItem talk = Step(ScenarioType::Dialogue);
    // Two lines are needed to see which taps count. The tap at the very start must do nothing, the
    // one after half a second ends the first line and the third ends the second. If the first tap
    // counted, the story would be over one tap earlier.
    talk.dialogues.resize(2);
    for (ScenarioDialogueData& line : talk.dialogues) line.characterLocalizedString = "Story/3/3";
    Waiting end;
    stage.maps->scenarios->StartScenarios("talk", {talk}, end.Call());
    stage.Tap("tapArea");
    stage.Run(0.5f);
    stage.Tap("tapArea");
    EXPECT_EQ(end.calls, 0);
    stage.Tap("tapArea");
    EXPECT_EQ(end.calls, 1) << "later lines do not wait";
}

TEST_F(StoryPictures, SavesPictures) {
    stage.Open("behestan");
    for (int id = 0; id < 4; ++id) PayForTask(Tasks().Task(id));
    SetStars(2);
    // The stories of the paid tasks are not played, so the map is opened again to show their
    // results in the picture.
    stage.Open("behestan");
    stage.manager->OpenPopup<Popup_Tasks>(Delegate<Popup_Tasks::Outcome>());
    stage.Run(0.6f);
    stage.SavePicture("tasks");
    // The task list is closed so that it does not cover the dialogue in the second picture.
    stage.manager->GetPopup<Popup_Tasks>()->Back();
    ScenarioItem talk = Step(ScenarioType::Dialogue);
    talk.dialogues = {{.characterName = CharacterName::Woman,
                       .characterState = CharacterState::Angry,
                       .characterLocalizedString = "Story/3/3",
                       .isCharacterOnLeft = true,
                       .localizedAudio = {}}};
    stage.maps->scenarios->StartScenarios("talk", {talk}, {});
    stage.Run(1);
    stage.SavePicture("story-dialogue");
}
