#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/common/WebClient.h"

namespace ChickenClicker {

// Tells the game server what the player has. The answer does not matter: the next time everything is sent again.
class ChickenClickerDataHandler : public Living {
  public:
    ChickenClickerDataHandler(const ChickenClickerEventMetaData& data, const ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    void SendData();  // whenever the lobby opens

  private:
    const ChickenClickerEventMetaData& data;
    const ChickenClickerMainHandler& main;
    WebClient client;
};

}  // namespace ChickenClicker
