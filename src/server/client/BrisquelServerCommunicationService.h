#pragma once

#include "foundation/base/ServiceLocator.h"
#include "server/client/BrisquelJWTRequestHandler.h"

// Where features find the game's one token handler.
class BrisquelServerCommunicationService : public virtual Service {
  public:
    BrisquelServerCommunicationService();

    BrisquelJWTRequestHandler& ServerRequestHandler() { return handler; }

  private:
    BrisquelJWTRequestHandler handler;
};
