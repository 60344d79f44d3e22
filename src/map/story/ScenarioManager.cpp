#include "map/story/ScenarioManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/MapEvents.h"
#include "analytics/StoryEvents.h"
#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/TimeScheduler.h"
#include "map/MapLogTag.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/camera/MapCameraController.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_State.h"
#include "map/items/MapItem_UserSelect.h"
#include "map/people/MapCharactersManager.h"
#include "map/selector/MapItemPurchaseManager.h"
#include "map/selector/Popup_MapItemSelector.h"
#include "map/story/DoneTask.h"
#include "map/story/ScenarioScreen.h"
#include "map/story/TaskManager.h"
#include "runtime/sound/Sounds.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/SocialAlbumController.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

std::string Words(const std::string& term) { return term.empty() ? "" : Localized(term); }

void PlayVoice(const std::string& term) {
    if (!term.empty()) Maps().CurrentMap()->GetAudioSource().PlayOnce(Localized(term));
}

// An option that costs something can only be tried on until it is paid for.
bool MayTake(const MapItem_UserSelect& item, int option) {
    const Ptr<const MapItem_UserSelect_Single> single = As<MapItem_UserSelect_Single>(item);
    return !single || ServiceLocator::Find<MapItemPurchaseManager>().GetItemsPurchaseCondition(*single).at(option);
}

// Takes the task's stars and opens the levels that would have brought them, for a player who skips this part of the
// game.
void PassLevelsFor(const TaskConfig& task) {
    Profile().SetStarCount(Profile().StarCount() - task.requiremnetStars);
    if (task.id > 1) Profile().SetLastUnlockedLevel(Profile().LastUnlockedLevel() + task.requiremnetStars);
}

}  // namespace

void ScenarioManager::StartScenarios(const std::string& scenarioConfigName, std::vector<ScenarioItem> scenarioItems,
                                     Delegate<> onFinish) {
    if (scenarioItems.empty()) return onFinish();
    AnalyticsManager::SendEvent(Fact("Scenario:Plays:" + scenarioConfigName));
    quickForwardScenarioController.OpenPopup(scenarioItems.front().scenarioName, scenarioConfigName);
    ShowScenarioItem(std::make_shared<const Play>(std::move(scenarioItems), std::move(onFinish)), 0);
}

void ScenarioManager::ShowScenarioItem(const PlayPtr& play, std::size_t index) {
    const Ptr<State_Map> map = Maps().CurrentMap();
    if (map) map->GetCameraController().canUserControlCamera = index >= play->items.size();
    if (index >= play->items.size()) {
        quickForwardScenarioController.ClosePopup();
        ForgetScenarioStates();
        return play->onFinish();
    }
    quickForwardScenarioController.ResumeQuickForward();
    const ScenarioItem& item = play->items[index];
    const auto goOn = [this, play, index] { ShowNextScenario(play, index); };
    if (map) Show(item, item.goNext ? Completion() : Completion({*this, goOn}));
    if (item.goNext || !map) goOn();
}

void ScenarioManager::ShowNextScenario(const PlayPtr& play, std::size_t index) {
    const auto goOn = [this, play, index] { ShowScenarioItem(play, index + 1); };
    const float delay = play->items[index].delay;
    if (delay > 0)
        ServiceLocator::Find<TimeScheduler>().Schedule(delay, {*this, goOn});
    else
        goOn();
}

void ScenarioManager::Show(const ScenarioItem& item, const Completion& done) {
    const Delegate<> onDone(*this, [done] { done(); });
    State_Map& map = *Maps().CurrentMap();
    const auto withCharacter = [&](const auto& action) {
        if (const Ptr<CharacterAnimator> character = People().GetCharacter(item.character_0)) return action(*character);
        DebugPro::LogError<MapLogTag>(
            fmt::format("Story step '{}': {} is not on this map", item.scenarioName, NameOf(item.character_0)));
        done();
    };
    switch (item.scenarioType) {
        case ScenarioType::None:
            return done();
        case ScenarioType::Dialogue:
            return ShowTaskDialogueBox(item, 0, done);
        case ScenarioType::Character:
            return withCharacter([&](CharacterAnimator& character) {
                People().GetCharacterWrapper(item.character_0)->PutCharacterAnimator(item.vector3_0);
                character.SetRotation(item.int_0);
                character.SetScale(item.scale_0);
                character.BlendAnimation(CharacterAnim::Idle, 0);
                done();
            });
        case ScenarioType::MapItem_Selector:
            return LetChoose(item, done);
        case ScenarioType::MapItem_SetSate: {
            quickForwardScenarioController.PauseQuickForward();
            if (const Ptr<MapItem_State> changed = MapItems().GetStateItemFromCurrentMap(item.int_0))
                return changed->ShowState(item.int_1, Changing::Animated, onDone);
            DebugPro::LogError<MapLogTag>(
                fmt::format("Story step '{}': this map has no state item {}", item.scenarioName, item.int_0));
            return done();
        }
        case ScenarioType::Camera_Focus:
            return map.GetCameraController().Focus(item.vector2_0, item.float_0, onDone,
                                                   item.isInstantly ? Changing::AtOnce : Changing::Animated);
        case ScenarioType::Screen:
            PlayVoice(item.localizedAudio_0);
            return map.GetScenarioScreen().Setup(Words(item.localizedString_0), onDone);
        case ScenarioType::Audio:
            map.GetAudioSource().PlayOnce(item.audioClip_0.resourcePath);
            return ServiceLocator::Find<TimeScheduler>().Schedule(Sounds::LengthOf(item.audioClip_0.resourcePath),
                                                                  onDone);
        case ScenarioType::CharacterMove:
            AnalyticsManager::SendEvent(AnalyticsData_Story("move", ""));
            return withCharacter([&](CharacterAnimator& character) { character.SetupMove(item.vector3s, onDone); });
        case ScenarioType::CharacterAnim:
            return withCharacter([&](CharacterAnimator& character) {
                character.BlendAnimation(CharacterAnim(item.int_0), item.int_1, onDone);
            });
        case ScenarioType::BubbleDialogue:
            if (IsDialogueSpoken()) PlayVoice(item.localizedAudio_0);
            return withCharacter([&](CharacterAnimator& character) {
                character.ShowBubbleDialogue(Words(item.localizedString_0), item.float_0, onDone);
            });
        case ScenarioType::ChangeMap:
            return ChangeMap(item.string_0, done);
        case ScenarioType::SocialAlbumPost:
            quickForwardScenarioController.PauseQuickForward();
            if (ServiceLocator::Has<SocialAlbumController>())
                return ServiceLocator::Find<SocialAlbumController>().ShowPicture(item.string_0, onDone);
            return done();
        case ScenarioType::CharacterScale:
            AnalyticsManager::SendEvent(AnalyticsData_Story("scale", ""));
            return withCharacter(
                [&](CharacterAnimator& character) { character.SetupScale(item.scales, item.scalesDurations, onDone); });
    }
    done();
}

// All lines share one box.
void ScenarioManager::ShowTaskDialogueBox(const ScenarioItem& item, std::size_t line, const Completion& done) {
    const auto end = [this, done] {
        CloseDialogueBox();
        done();
    };
    if (line >= item.dialogues.size()) return end();
    AnalyticsManager::SendEvent(AnalyticsData_Story("dialogue", fmt::format("{}{}", item.scenarioName, line)));
    const auto next = [this, item, line, done] { ShowTaskDialogueBox(item, line + 1, done); };
    if (!popup_DialogueBox) {
        const Ptr<Popup_DialogueBox> opened = GameManager::Instance()->OpenPopup<Popup_DialogueBox>();
        if (!opened) return done();
        popup_DialogueBox = *opened;
    }
    popup_DialogueBox->Setup(item.dialogues[line], {*this, next}, {*this, end});
}

void ScenarioManager::CloseDialogueBox() {
    if (popup_DialogueBox) popup_DialogueBox->Close();
    popup_DialogueBox = nullptr;
}

void ScenarioManager::LetChoose(const ScenarioItem& item, const Completion& done) {
    quickForwardScenarioController.PauseQuickForward();
    const Ptr<MapItem_UserSelect> found = MapItems().GetUserSelectItemFromCurrentMap(item.int_0);
    if (!found) {
        DebugPro::LogError<MapLogTag>(fmt::format("Story step '{}': this map has no item {} with a choice of looks",
                                                  item.scenarioName, item.int_0));
        return done();
    }
    const std::string id = std::to_string(item.int_0);
    AnalyticsManager::SendEvent(AnalyticsData_Map_SelectObject(id, -1, true));
    found->ShowElement(0, Changing::AtOnce);
    if (item.delay < -1) return done();  // the player is not asked
    const Ref<MapItem_UserSelect> chosen = *found;
    const auto onSelect = [chosen](int option) {
        if (MayTake(*chosen, option))
            KeyValues().Together([&] {
                MapItems().SetUserSelectItemSelectedIndex(*chosen, option);
                chosen->Save(option);
            });
        chosen->ShowElement(option, Changing::AtOnce);
    };
    const auto onDecided = [this, chosen, id, done](bool) {
        chosen->ShowElement(-1, Changing::AtOnce);
        const int option = MapItems().GetUserSelectItemSelectedIndex(*chosen);
        AnalyticsManager::SendEvent(AnalyticsData_Map_ChangeObject(id, option, true));
        Events().Propagate(LookChosenEvent(), this);
        chosen->ShowElement(option, Changing::Animated, {*this, [done] { done(); }});
    };
    GameManager::Instance()->OpenPopup<Popup_MapItemSelector>(*found, false, Delegate<int>(*this, onSelect),
                                                              Delegate<bool>(*this, onDecided));
}

void ScenarioManager::ChangeMap(const std::string& mapId, const Completion& done) {
    quickForwardScenarioController.PauseQuickForward();
    if (Maps().CurrentMapId() == mapId) return done();
    const auto arrive = [this, mapId, done] {
        HideChangedMapItemsInMap(mapId);
        done();
    };
    Transitions().GoToMap<CloudTransitionEffect>(mapId, true, {*this, arrive});
}

void ScenarioManager::HideChangedMapItemsInMap(const std::string& mapId) {
    for (const int id : unlockedUserSelects[mapId])
        if (const Ptr<MapItem_UserSelect> item = MapItems().GetUserSelectItemFromCurrentMap(id))
            item->ShowElement(-1, Changing::AtOnce);
    for (const int id : changedStates[mapId])
        if (const Ptr<MapItem_State> item = MapItems().GetStateItemFromCurrentMap(id)) {
            const Ptr<MapItem_State_Single> single = As<MapItem_State_Single>(*item);
            item->ShowState(single ? single->InitIndex() : 0, Changing::AtOnce);
        }
}

void ScenarioManager::SaveScenarioStates(const std::vector<ScenarioItem>& scenarioItems) {
    ForgetScenarioStates();
    std::string map = Maps().DefaultMapId();
    const auto save = [&](const ScenarioItem& item) {
        switch (item.scenarioType) {
            case ScenarioType::Character:
                People().SetCharacterStartPositionAtMap(item.character_0, item.vector3_0, map);
                return People().SetCharacterStartScaleAtMap(item.character_0, item.scale_0, map);
            case ScenarioType::MapItem_Selector:
                MapItems().SaveUserSelectItemSelectedIndex(item.int_0, map, item.int_1);
                return unlockedUserSelects[map].push_back(item.int_0);
            case ScenarioType::MapItem_SetSate:
                MapItems().SaveStateItemStateIndex(item.int_0, map, item.int_1);
                return changedStates[map].push_back(item.int_0);
            case ScenarioType::Camera_Focus:
                return MapCameraController::SetCameraStartPosition(item.vector2_0);
            case ScenarioType::CharacterMove:
                if (!item.vector3s.empty())
                    People().SetCharacterStartPositionAtMap(item.character_0, item.vector3s.back(), map);
                return;
            case ScenarioType::CharacterScale:
                if (!item.scales.empty())
                    People().SetCharacterStartScaleAtMap(item.character_0, item.scales.back(), map);
                return;
            case ScenarioType::ChangeMap:
                map = item.string_0;
                return Maps().SetMapUnlocked(map);
            case ScenarioType::SocialAlbumPost:
                if (ServiceLocator::Has<SocialAlbumController>())
                    ServiceLocator::Find<SocialAlbumController>().UnlockPost(item.string_0);
                return;
            default:
                return;
        }
    };
    KeyValues().Together([&] { std::ranges::for_each(scenarioItems, save); });
}

void ScenarioManager::ForgetScenarioStates() {
    unlockedUserSelects.clear();
    changedStates.clear();
}

void ScenarioManager::ResetUserStateForGetReadyToSetScenario() {
    KeyValues().Together([] {
        Tasks().ResetTasks();
        MapItems().ResetMapItems();
        People().ResetCharactersStartPositions();
        People().ResetCharactersStartScales();
        Profile().SetLastUnlockedLevel(0);
    });
}

void ScenarioManager::SkipScenario(int targetScenarioIndex) {
    std::string map = Maps().GetLastLoadedMapId();
    KeyValues().Together([&] {
        for (int i = targetScenarioIndex; i > 0 && Tasks().HasTaskToDo(); --i) {
            const TaskConfig& task = *Tasks().CurrentTasksList().front();
            PassLevelsFor(task);
            const std::vector<ScenarioItem> items = DoTask(task);
            map = Maps().DefaultMapId();
            for (const ScenarioItem& item : items)
                if (item.scenarioType == ScenarioType::ChangeMap) map = item.string_0;
        }
    });
    Transitions().GoToMap<EmptyTransitionEffect>(map);
}
