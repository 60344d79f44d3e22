/*
 * Declares the popup that BookletIntro opens before a book's story. Setup has to come before a
 * click can start anything, as it supplies onStart.
 */
#pragma once

#include "liveops/events/booklet/BookletEventMetaData.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Booklet {

// Invites the player to a book.
class Popup_BookletIntro : public GameState {
  public:
    void Setup(const BookletEventMetaData& data, Delegate<> newOnStart);
    void OnStartClick();

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> introTitle;
    Ref<TextAdapter> introDescription;
    Delegate<> onStart;
};

}  // namespace Booklet
