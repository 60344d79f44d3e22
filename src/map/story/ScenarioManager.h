#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/Completion.h"
#include "foundation/base/ServiceLocator.h"
#include "map/story/Popup_DialogueBox.h"
#include "map/story/QuickForwardScenarioController.h"
#include "map/story/ScenarioConfig.h"

// Plays stories on the open map. A story's changes are stored before it begins, so they remain even if it is cut short.
// A step that cannot be played, as a character or an item is missing, is logged and skipped.
class ScenarioManager : public virtual Service {
  public:
    void StartScenarios(const std::string& scenarioConfigName, std::vector<ScenarioItem> scenarioItems,
                        Delegate<> onFinish);
    void SaveScenarioStates(const std::vector<ScenarioItem>& scenarioItems);
    // Forgets what the last saved story changes. Call it before a story that is not saved.
    void ForgetScenarioStates();
    // A map that opens after a story was saved already shows its changes. This undoes them, so that the player sees
    // them happen.
    void HideChangedMapItemsInMap(const std::string& mapId);

    // For testers, and for gifts that take the player to a certain place in the story.
    void ResetUserStateForGetReadyToSetScenario();
    void SkipScenario(int targetScenarioIndex);  // does that many tasks without playing their stories

  private:
    struct Play {
        std::vector<ScenarioItem> items;
        Delegate<> onFinish;
    };
    using PlayPtr = std::shared_ptr<const Play>;

    void ShowScenarioItem(const PlayPtr& play, std::size_t index);
    void ShowNextScenario(const PlayPtr& play, std::size_t index);
    void Show(const ScenarioItem& item, const Completion& done);
    void ShowTaskDialogueBox(const ScenarioItem& item, std::size_t line, const Completion& done);
    void CloseDialogueBox();
    void LetChoose(const ScenarioItem& item, const Completion& done);
    void ChangeMap(const std::string& mapId, const Completion& done);

    // What the playing story changes on each map.
    std::map<std::string, std::vector<int>> unlockedUserSelects;
    std::map<std::string, std::vector<int>> changedStates;
    Ref<Popup_DialogueBox> popup_DialogueBox;
    QuickForwardScenarioController quickForwardScenarioController;
};
