/*
 * Declares three popup types. The intro holds a countdown and a callback, which Setup must supply
 * before the button is used; the others add nothing to GameState.
 */
#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

struct BrisquelEventMetaData;

namespace Rambo {

class Popup_RamboIntro : public GameState {
  public:
    void Setup(const BrisquelEventMetaData& event, Delegate<> newOpenLobby);
    void OnPlayClick();

    void Describe(Fields& field) override;

  private:
    Delegate<> openLobby;
    Ref<RemainedTimePresenter> remainedTimePresenter;
};

class Popup_RamboFinish : public GameState {};
class Popup_RamboInfo : public GameState {};  // the rules

}  // namespace Rambo
