#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/booklet/BookletPage.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/CounterUI.h"

struct UpdateGUIEvent;

namespace Booklet {

class FaleDoravelEventController;

// The book of poems. It is closed until the player makes his first wish. After that, it opens at the last poem he got.
class Popup_FaleDoravel : public GameState {
  public:
    void Setup(FaleDoravelEventController& newPoems);
    void ShowStep();

    void OnPlayClick();

    void Describe(Fields& field) override;

  private:
    void OpenBooklet();
    void ShowPages();
    void UpdatePlayButton();
    void UpdateHUD() { coinHUD->UpdateAmount(); }

    Ptr<FaleDoravelEventController> poems;

    Ref<Image> closedBooklet;
    Ref<Image> openedBooklet;
    Ref<TextAdapter> rightPageTitle;
    Ref<TextAdapter> leftPageTitle;
    Ref<BookletPage> rightPage;
    Ref<BookletPage> leftPage;
    Ref<Button> buyButton;
    Ref<TextAdapter> costText;
    Ref<Image> playButtonCoinIcon;
    Ref<CounterUI> coinHUD;
    Hears<UpdateGUIEvent> guiUpdated{*this, &Popup_FaleDoravel::UpdateHUD};
};

}  // namespace Booklet
