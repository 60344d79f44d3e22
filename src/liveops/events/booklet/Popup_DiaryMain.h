#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/booklet/BookletCharacter.h"
#include "liveops/events/booklet/BookletPage.h"
#include "liveops/events/booklet/PageButtons.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/CounterUI.h"

struct UpdateGUIEvent;

namespace Booklet {

class DiaryEventController;

// The diary. It is closed until the player has bought the first step. Then he can turn the pages that he has, and buy
// the next ones.
class Popup_DiaryMain : public GameState {
  public:
    void Setup(DiaryEventController& newDiary);

    void OnPlayClick();
    void OnNextClick();
    void OnPreviousClick();

    void Describe(Fields& field) override;

  private:
    void ShowStep(int step, PageButtons::Show how);
    void OpenDiary();
    void ShowButtons(PageButtons::Show how);
    std::string PlayText() const;
    void UpdateHUD() { coinHUD->UpdateAmount(); }

    Ptr<DiaryEventController> diary;
    int visibleStep = -1;  // -1 while the diary is closed

    Ref<Image> closedDiary;
    Ref<Image> openDiary;
    Ref<BookletPage> rightPage;
    Ref<BookletPage> leftPage;
    Ref<BookletCharacter> reader;
    Ref<PageButtons> pageButtons;
    Ref<Button> playButton;
    Ref<TextAdapter> playText;
    Ref<CounterUI> coinHUD;
    Hears<UpdateGUIEvent> guiUpdated{*this, &Popup_DiaryMain::UpdateHUD};
};

}  // namespace Booklet
