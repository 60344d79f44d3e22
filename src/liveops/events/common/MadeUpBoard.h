#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/core/Leaderboards.h"
#include "server/client/AnswerScript.h"

// For developers: as long as this object lives, an event in which players compete has a board without a server. Points
// that the event sends are added up, and the other players change places each time. Some requests fail as if there were
// no connection.
class MadeUpBoard : public Living {
  public:
    MadeUpBoard(const BrisquelEventMetaData& event, std::string_view scoreKey);

    void Reset();
    void ToggleSendNegative() { isSendingNegative = !isSendingNegative; }  // answers as if the player were on no board

  private:
    std::string AddScore(const HttpRequest<>& request);
    std::string Board(const HttpRequest<>& request) const;

    const PersistentInt score;
    bool isSendingNegative = false;
    const AnswerScript answers;
};
