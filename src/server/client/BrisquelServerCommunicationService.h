#pragma once

#include "foundation/base/ServiceLocator.h"
#include "server/client/BrisquelJWTRequestHandler.h"

// Here features find the game's only token handler.
class BrisquelServerCommunicationService : public virtual Service {
  public:
    BrisquelServerCommunicationService();

    BrisquelJWTRequestHandler& ServerRequestHandler() { return handler; }

  private:
    BrisquelJWTRequestHandler handler;
};
