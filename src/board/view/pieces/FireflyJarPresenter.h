#pragma once

#include <deque>

#include "board/view/TilePresenter.h"

// A firefly leaves where and when the jar's clip says so.
class FireflyJarPresenter : public TilePresenter {
  public:
    void RegisterOnFireflyExited(Delegate<> told) { waiting.push_back(std::move(told)); }  // for the next one
    Vector3 FireFlyExitPosition() const;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void HandleEvent(const std::string& event);

    std::deque<Delegate<>> waiting;
    Connection events;
};
