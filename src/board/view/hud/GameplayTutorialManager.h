#pragma once

#include <optional>
#include <vector>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Hint.h"
#include "board/model/Direction.h"
#include "board/view/hud/Events.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/Hears.h"

struct TutorialStep;

// Teaches the game inside its levels: it decides which tutorial comes when, and which move the board's hint shows with
// it. A player sees each tutorial only once.
class GameplayTutorialManager : public virtual Service {
  public:
    // The tutorials of this level, without the one about padlocks, which has no fixed level. Each needs its file.
    static std::vector<int> TutorialsOf(int levelIndex);

  private:
    void OnLevelShown(const LevelPresentationInitializedEvent& level);
    void OnExplosiveActivated(const ExplosiveActivatedEvent& event);
    void CheckTutorial();  // goes on to the next step of the level, or begins with the first
    void ShowWhatIsNew();
    bool TryContinue(const std::vector<TutorialStep>& chain);
    void TryShow(const TutorialStep& step);
    void EndOnceImpossible(const TutorialStep& step);
    bool IsPossible(const TutorialStep& step) const;
    bool CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide = {}, Delegate<> onComplete = {});
    void Clear();

    // Sets a hint that replaces those that the game finds by itself.
    void SetHint(const TutorialStep& step);
    void ResumeShowingMainHint();  // shows those again

    Ref<GameplayController> controller;  // of the level being played
    int levelIndex = -1;
    int hintedTutorial = -1;                 // the tutorial whose hint is set
    std::optional<IntVector2> squareToSwap;  // where the piece lies that the player is asked to move

    Hears<LevelPresentationInitializedEvent> levelShown{*this, &GameplayTutorialManager::OnLevelShown};
    Hears<ExplosiveActivatedEvent> explosiveActivated{*this, &GameplayTutorialManager::OnExplosiveActivated};
    Hears<SwapSuccessfulEvent> swapped{*this, &GameplayTutorialManager::CheckTutorial};
    Hears<PowerUpSelectedEvent> powerUpSelected{*this, &GameplayTutorialManager::CheckTutorial};
    Hears<PowerUpActivatedEvent> powerUpActivated{*this, &GameplayTutorialManager::CheckTutorial};
    Hears<LevelEndedEvent> levelEnded{*this, &GameplayTutorialManager::Clear};
};
