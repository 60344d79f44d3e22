#pragma once

#include "foundation/platform/Base.h"

// The coins and lives above a lobby from which levels are played. A tap on them leads to the shop, or to more lives:
//
//     {"name": "lobbyHud", "base": "Moldes/parts/LobbyHud", "LobbyHud": {"shopPage": "DogTraining"}}
class LobbyHud : public Base {
  public:
    bool HasLife() const;  // for a level
    void OnCoinClick();
    void OnLifeClick();
    void ShowAmounts();  // as they are now

    void Describe(Fields& field) override;

  private:
    std::string shopPage;  // as those who measure the game call it
};
