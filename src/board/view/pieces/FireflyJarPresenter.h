#pragma once

#include <deque>

#include "board/view/TilePresenter.h"

// The jar's clip says where and when a firefly leaves.
class FireflyJarPresenter : public TilePresenter {
  public:
    void RegisterOnFireflyExited(Delegate<> told) { waiting.push_back(std::move(told)); }  // for the next one to leave
    Vector3 FireFlyExitPosition() const;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void HandleEvent(const std::string& event);

    std::deque<Delegate<>> waiting;
    Connection events;
};
