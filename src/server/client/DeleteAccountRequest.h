#pragma once

#include "server/client/BrisquelJWTRequestHandler.h"

// Success alone says that the account is gone. So does a 401 that comes from the server: it knows the player no more.
class DeleteAccountRequest : public BrisquelJWTRequest<> {
  public:
    DeleteAccountRequest() : BrisquelJWTRequest("player/delete_user/", "POST") {}
};
