#pragma once

#include "liveops/events/booklet/BookletCharacter.h"
#include "liveops/events/booklet/BookletPage.h"
#include "liveops/events/booklet/PageButtons.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"

namespace Booklet {

class NewspaperEventController;

// The newspaper, one page at a time, and its price until it is bought.
class Popup_NewspaperMain : public GameState {
  public:
    void Setup(NewspaperEventController& newPaper);
    void ShowPage();

    void OnBuyClick();
    void OnNextClick() { Turn(+1); }
    void OnPreviousClick() { Turn(-1); }

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void Turn(int pages);
    void ShowPrice();
    void ShowColumns(const BookletStepPageData& page);
    void ShowButtons(PageButtons::Show how);

    Ptr<NewspaperEventController> paper;
    std::vector<Ref<BookletPage>> columns;

    Ref<Node> newspaperBackground;
    Ref<TextAdapter> pageTitleText;
    Ref<Node> pageContent;
    Ref<BookletPage> column;  // the others are copies of it
    Ref<BookletCharacter> reader;
    Ref<PageButtons> pageButtons;
    Ref<Button> buyButton;
    Ref<TextAdapter> priceText;
    Ref<Node> discount;  // with the price before the discount
    Ref<TextAdapter> priceBeforeText;
};

}  // namespace Booklet
