#pragma once

#include "server/client/BrisquelJWTRequestHandler.h"

// The account is gone after a success. It is also gone after a 401 that comes from the server, which no longer knows
// the player then.
class DeleteAccountRequest : public BrisquelJWTRequest<> {
  public:
    DeleteAccountRequest() : BrisquelJWTRequest("player/delete_user/", "POST") {}
};
