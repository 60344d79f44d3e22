#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "board/model/DifficultyLevel.h"
#include "foundation/base/Hears.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"
#include "ui/mainmenu/ExpandEffectPlayer.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/menu/MainMenu.h"

struct LiveOpsAnsweredEvent;

// The player's home between levels. It lies over the map and shows what he owns, the way to the next level, and the
// buttons of all features. When it opens, the features show one after another what is due.
class Popup_MainMenu : public GameState, public MainMenu {
  public:
    void Hide() override;
    void Show() override;
    void UpdateGui() override;
    HudPresentationController& Hud() const override { return *hudPresentationController; }

    void OnStartClick();
    void OnStarSectionClick();
    void OnLifeSectionClick();
    void OnCoinSectionClick();
    void OnSettingsButtonClick();
    void OnSelectLevelClick();  // for testers: on to the next level, and from the last to the first
    void Back() override;       // asks whether to leave the game

    void PlayOpenAnimation() override { expandEffectPlayer->PlayShowEffect(); }
    void PlayCloseAnimation() override { expandEffectPlayer->PlayHideEffect(); }

    ScreenPlace ReportedAs() const override {
        return {.port = {"MainMenu"}, .inShop = "MainMenu_Default_", .inAdverts = "_MainMenu"};
    }
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void Start() override;
    void Update() override;
    void OnFocusChanged(bool focused) override;

  private:
    struct ByDifficultyPlayButtonSprite {
        DifficultyLevel difficultyLevel = DifficultyLevel::Normal;
        std::string playIconSprite;
        void Describe(Fields& field);
    };
    void InitializePlayButton();
    std::string PlayButtonSprite() const;
    bool IsInFront();
    static std::chrono::year_month_day Today();
    void TellAgain() { wasInFront = false; }  // if it is in front, MainMenuInFrontEvent follows once more

    Ref<HudPresentationController> hudPresentationController;
    Ref<ExpandEffectPlayer> expandEffectPlayer;
    Ref<CanvasGroup> canvasGroup;
    Ref<TextAdapter> selectedLevelText;
    Ref<Image> playButtonImage;
    std::vector<ByDifficultyPlayButtonSprite> playButtonSprites;
    std::string challengePlayButtonSprite;

    const std::chrono::year_month_day day = Today();  // on which it opened
    bool areTasksDue = false;
    bool wasInFront = true;
    bool isSeen = false;  // set in its first frame; a story at the start of the day hides the menu before that
    Hears<LiveOpsAnsweredEvent> liveOpsAnswered{*this, &Popup_MainMenu::TellAgain};
};
