#include "devtools/DevelopmentToolManager.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "devtools/story/ScenarioPlayer.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Numbers.h"
#include "liveops/events/common/Intro.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_State.h"
#include "map/items/MapItem_UserSelect.h"
#include "map/story/ScenarioManager.h"
#include "map/story/TaskManager.h"
#include "runtime/scene/Scenes.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"
#include "ui/menu/MainMenu.h"
#include "ui/transitions/GameTransitionManager.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

ScenarioManager& Scenarios() { return ServiceLocator::Find<ScenarioManager>(); }

// --- Tutorials and intros

std::vector<int> TutorialIndexes() {
    std::vector<int> indexes;
    for (const std::string& path : ServiceLocator::Find<AssetReader>().List("tutorials"))
        if (const auto index = ToNumber<int>(path.substr(path.rfind('/') + 1))) indexes.push_back(*index);
    return indexes;
}

void CloseMainMenuPopups() {
    GameManager& screens = *GameManager::Instance();
    const Ptr<MainMenu> menu = MainMenu::Instance();
    while (menu && screens.CurrentPopup() && As<MainMenu>(screens.CurrentPopup()) != menu) screens.ClosePopup(false);
}

void DisableTutorial() {
    for (const int index : TutorialIndexes()) Tutorials().SetTutorialShowed(index);
}

void ResetTutorial(int index) { KeyValues().DeleteKey(TutorialManager::TutorialShowedString(index)); }

void ResetTutorials() {
    for (const int index : TutorialIndexes()) ResetTutorial(index);
}

void DisableInterrupters() {
    CloseMainMenuPopups();
    DisableTutorial();
    Intro::DisableAll();
}

void SkipScenario(int count) { Scenarios().SkipScenario(count); }
void SkipOneScenario() { SkipScenario(1); }

void PrepareForFastStart() {
    DisableInterrupters();
    DevOptions::Run("Resources", "Maximize Resources");
    SkipOneScenario();
}

class TutorialsAndIntrosDevOption : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Tutorial & Intros", 0);
        option("Leave Me Alone!", DisableInterrupters).Closes().In(DevOptionColor::Cyan);
        option("Fast Start", PrepareForFastStart).Closes().In(DevOptionColor::Cyan);
        option("Disable Tutorial", DisableTutorial);
        option("Reset All Tutorials", ResetTutorials);
        option("Reset Tutorial", ResetTutorial, "index");
        option("Disable Intros", Intro::DisableAll);
    }
};
const Named<TutorialsAndIntrosDevOption, DevelopmentOptionsDefinition> namedTutorials(
    "Zoror3.Development.DevOptions.TutorialsAndIntrosDevOption");

// --- The map

void GoToScenarioIndex(int scenario) {
    Scenarios().ResetUserStateForGetReadyToSetScenario();
    SkipScenario(scenario);
}

void PlayScenario() {
    const Ptr<DevelopmentToolManager> tools = Scenes::Find<DevelopmentToolManager>();
    const Ptr<const Template> panel = Template::Find("Moldes/devtools/ScenarioPlayerPanel");
    if (tools && panel) panel->Place(tools->GetNode());
}

void SetUserSelectsIndex(int userSelectIndex) {
    const Ptr<State_Map> map = Maps().CurrentMap();
    if (!map) return;
    for (const Ref<MapItem_UserSelect>& item : map->GetNode().FindAll<MapItem_UserSelect>(Search::Everything))
        if (MapItems().GetUserSelectItemSelectedIndex(*item) != -1)
            MapItems().SetUserSelectItemSelectedIndex(*item, userSelectIndex);
    Transitions().GoToLastMap<EmptyTransitionEffect>();
}

void UnlockMapItemState(int itemId, int stateIndex) {
    if (const Ptr<MapItem_State> item = MapItems().GetStateItemFromCurrentMap(itemId)) item->Save(stateIndex);
    Transitions().GoToLastMap<DarkInTransitionEffect>();
}

class MapDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Map", 6);
        option("Go To Scenario", GoToScenarioIndex, "scenario").Closes().In(DevOptionColor::Cyan);
        option("Skip Scenarios", SkipScenario, "skipScenario").Closes();
        option("Skip 1 Scenario", SkipOneScenario).Closes().Keys("LeftShift+S");
        option("Go To Last Scenario", [] { GoToScenarioIndex(Tasks().LastTaskId()); });
        option("Play Scenario", PlayScenario).Closes().In(DevOptionColor::Cyan);
        option("Set UserSelects Index", SetUserSelectsIndex, "userSelectIndex");
        option("Unlock Map State", UnlockMapItemState, "itemId", "stateIndex");
        option("Go To Behestan", [] {
            Transitions().GoToMap<DarkInTransitionEffect>("behestan");
        }).In(DevOptionColor::Magenta);
        option("Go To Mill", [] { Transitions().GoToMap<DarkInTransitionEffect>("mill"); }).In(DevOptionColor::Green);
    }
};
const Named<MapDevOptions, DevelopmentOptionsDefinition> namedMap("Zoror3.Development.DevOptions.MapDevOptions");

}  // namespace
