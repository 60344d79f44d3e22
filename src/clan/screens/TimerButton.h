#pragma once

#include "foundation/platform/Base.h"
#include "kit/DateTime.h"
#include "runtime/interface/Control.h"
#include "ui/RemainedTimePresenter.h"

namespace Clan {

// A button that can be used again only after a while, which it counts down.
class TimerButton : public Base {
  public:
    void SetupOnClick(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void RefreshButton(DateTime newEndTime);
    // The button is blocked while its request is under way.
    void GoToPendingMode();
    void ExitPendingMode();

    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { CountDown(); }

  private:
    void CountDown();
    void ShowState();
    TimeSpan RemainingTime() const;

    Ref<Button> button;
    Ref<Node> label;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Delegate<> onClick;
    DateTime endTime;
    bool isPending = false;
};

}  // namespace Clan
