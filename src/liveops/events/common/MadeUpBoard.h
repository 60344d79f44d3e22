#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/core/Leaderboards.h"
#include "server/client/AnswerScript.h"

// For those who make the game: for as long as it lives an event in which players compete has a board without a server.
// The points that it sends are added up; the others on the board change their places each time. Now and then there is
// no connection.
class MadeUpBoard : public Living {
  public:
    MadeUpBoard(const BrisquelEventMetaData& event, std::string_view scoreKey);

    void Reset();
    void ToggleSendNegative() { isSendingNegative = !isSendingNegative; }  // as if the player were on no board

  private:
    std::string AddScore(const HttpRequest<>& request);
    std::string Board(const HttpRequest<>& request) const;

    const PersistentInt score;
    bool isSendingNegative = false;
    const AnswerScript answers;
};
