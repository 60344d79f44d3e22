#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/common/WebClient.h"

namespace ChickenClicker {

// Tells the game server what the player has. Nobody waits for its answer, and the next time tells it all again.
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
