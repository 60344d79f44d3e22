/*
 * Plays a scenario through ScenarioManager while the main menu is hidden and a touch disabler is
 * open. PlayScenario loads the steps, puts a map change in front if the config names a map, and
 * settles whether the changes are saved. PlaySteps does the playing and undoes the hiding and
 * disabling at the end.
 */
#include "map/story/MapStateScenarioPlayer.h"

#include "map/MapManager.h"
#include "map/story/ScenarioManager.h"

bool MapStateScenarioPlayer::IsInMap() const { return Maps().IsInMap(); }

void MapStateScenarioPlayer::PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish,
                                          bool shouldSaveChanges) {
    const std::unique_ptr<ScenarioConfig> config = scenario.Load();
    // A scenario that cannot be loaded counts as finished, so the caller still gets its callback.
    if (!config) return onFinish();
    if (!config->mapId.empty()) {
        ScenarioItem& journey = *config->scenarioItems.emplace(config->scenarioItems.begin());
        journey.scenarioType = ScenarioType::ChangeMap;
        journey.string_0 = config->mapId;
    }
    ScenarioManager& scenarios = ServiceLocator::Find<ScenarioManager>();
    if (shouldSaveChanges)
        scenarios.SaveScenarioStates(config->scenarioItems);
    else
        scenarios.ForgetScenarioStates();
    // "story/day1/intro" gives "intro". Without a slash, rfind returns npos, and adding 1 wraps to
    // 0, so the whole path is kept.
    const std::string name = scenario.resourcePath.substr(scenario.resourcePath.rfind('/') + 1);
    PlaySteps(name, std::move(config->scenarioItems), std::move(onFinish));
}

void MapStateScenarioPlayer::PlaySteps(const std::string& name, std::vector<ScenarioItem> steps, Delegate<> onFinish) {
    Ref<Popup_TouchDisabler> touchDisabler;
    if (const auto opened = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>()) touchDisabler = *opened;
    if (const Ptr<MainMenu> menu = MainMenu::Instance()) menu->Hide();
    // The menu is looked up again at the end instead of being captured, since it may have changed
    // during the story. onFinish runs last, after the touch disabler has been told to close.
    const auto end = [touchDisabler, onFinish] {
        if (touchDisabler) touchDisabler->Close();
        if (const Ptr<MainMenu> menu = MainMenu::Instance()) {
            menu->Show();
            menu->UpdateGui();
        }
        onFinish();
    };
    ServiceLocator::Find<ScenarioManager>().StartScenarios(name, std::move(steps), {*this, end});
}
