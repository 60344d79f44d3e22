#pragma once

#include "foundation/platform/Base.h"

// The coins and lives at the top of a lobby from which levels are played. Tapping them leads to the shop or to more
// lives:
//
//     {"name": "lobbyHud", "base": "Moldes/parts/LobbyHud", "LobbyHud": {"shopPage": "DogTraining"}}
class LobbyHud : public Base {
  public:
    bool HasLife() const;  // enough to play a level
    void OnCoinClick();
    void OnLifeClick();
    void ShowAmounts();  // as they are now

    void Describe(Fields& field) override;

  private:
    std::string shopPage;  // its name in analytics
};
