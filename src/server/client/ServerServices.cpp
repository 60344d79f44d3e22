/*
 * Members are built in the order of the header, whatever the order written here. Keep
 * cohortCommunicator before cohorts and configRequest before time, because the later ones are
 * given references to the earlier ones.
 */
#include "server/client/ServerServices.h"

#include "foundation/base/GenericServiceFactory.h"
#include "runtime/device/Device.h"

ServerServices::ServerServices()
    : connection(GenericServiceFactory<ServerConnection>().Create()),
      cohortCommunicator(GenericServiceFactory<CohortManagementServerCommunicator>().Create()),
      cohorts(*cohortCommunicator),
      config(ServiceLocator::Find<Device>().VersionCode()),
      time(TimeManager::Request(*configRequest, [this](const Delegate<>& onComplete) {
          configRequest->UpdateServerTime({*configRequest, [onComplete](const std::string&) { onComplete(); }});
      })) {
    // Both are registered only after all members are built, so no member's constructor can rely on
    // finding them.
    ServiceLocator::Register(*connection);
    ServiceLocator::Register(*cohortCommunicator);
}
