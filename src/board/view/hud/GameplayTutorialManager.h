#pragma once

#include <vector>

#include "board/engine/GameplayController.h"
#include "board/engine/Hint.h"
#include "board/model/Direction.h"
#include "foundation/base/EventManager.h"

struct TutorialStep;

// Teaches the game inside its levels: which tutorial comes when, and which move the board's hint shows with it. A
// player sees each only once.
class GameplayTutorialManager : public virtual Service, public EventListener {
  public:
    GameplayTutorialManager();

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

    // Those that belong to the level, wherever padlocks stand. Each needs its file.
    static std::vector<int> TutorialsOf(int levelIndex);

  private:
    void CheckTutorial();
    void ShowWhatIsNew();
    bool TryContinue(const std::vector<TutorialStep>& chain);
    void TryShow(const TutorialStep& step);
    bool CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide = {}, Delegate<> onComplete = {});
    void Clear();

    // The hint that takes the place of those that the game finds by itself.
    void SetHint(const TutorialStep& step);
    void ResumeShowingMainHint();

    Ref<GameplayController> controller;  // of the level being played
    int levelIndex = -1;
    int hintedTutorial = -1;  // whose hint is set
    bool isWaitingForSwap = false;
};
