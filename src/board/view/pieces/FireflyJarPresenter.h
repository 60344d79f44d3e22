#pragma once

#include <deque>

#include "board/view/TilePresenter.h"

// The jar's clip says where and when a firefly leaves.
class FireflyJarPresenter : public TilePresenter {
  public:
    // Calls `onExited` when one more firefly leaves. Each listener waits for a firefly of its own.
    void RegisterOnFireflyExited(Delegate<> onExited) { listeners.push_back(std::move(onExited)); }
    Vector3 FireFlyExitPosition() const;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void HandleEvent(const std::string& event);

    std::deque<Delegate<>> listeners;  // in the order in which the fireflies leave
    Connection events;
};
