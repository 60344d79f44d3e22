#pragma once

#include "foundation/platform/Base.h"

// Below the tasks: an advert, and what the player gets for watching it.
class TaskPopupAdsButtonPresenter : public Base {
  public:
    static bool IsAvailable();
    void OnClick();

    void Describe(Fields& field) override;

  private:
    void OnWatched();
};
