/*
 * Declares an intro popup that leaves the answer to a tap on play to its owner, through a
 * delegate.
 */
#pragma once

#include "foundation/base/LanguageBasedValue.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Neighborhood {

// Says what the neighbourhood challenge is about.
class Popup_NeighborhoodIntro : public GameState {
  public:
    void Setup(const LanguageBasedString& description, Delegate<> newOnPlay);
    // Setup must have supplied the delegate before this is called.
    void OnPlayClick() { onPlay(); }

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> descriptionText;
    Delegate<> onPlay;
};

}  // namespace Neighborhood
