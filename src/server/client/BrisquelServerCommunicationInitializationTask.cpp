#include "server/client/BrisquelServerCommunicationInitializationTask.h"

#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace {

struct JWTServerSettings {
    RequestHandlerInitializationSettings requestHandlerInitializationSettings;

    void Describe(Fields& field) {
        field("requestHandlerInitializationSettings", requestHandlerInitializationSettings);
    }
};

}  // namespace

void RequestHandlerInitializationSettings::Describe(Fields& field) {
    field("maxTryCount", maxTryCount);
    field("tryingTimeoutDurationSeconds", tryingTimeoutDurationSeconds);
}

void BrisquelServerCommunicationInitializationTask::InternalExecute(Delegate<> onComplete, Delegate<>) {
    settings = ServerConfig::Block<JWTServerSettings>("jwtServerSettingsConfig").requestHandlerInitializationSettings;
    triedCount = 0;
    onFinished = std::move(onComplete);
    ServiceLocator::Find<TimeScheduler>().Schedule(settings.tryingTimeoutDurationSeconds,
                                                   {*this, &BrisquelServerCommunicationInitializationTask::Finish});
    TryRefreshJWTCredentials();
}

void BrisquelServerCommunicationInitializationTask::TryRefreshJWTCredentials() {
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().RefreshCredentials(
        {*this, &BrisquelServerCommunicationInitializationTask::Finish},
        {*this, &BrisquelServerCommunicationInitializationTask::OnRefreshFailed});
}

void BrisquelServerCommunicationInitializationTask::OnRefreshFailed() {
    if (onFinished && ++triedCount < settings.maxTryCount)
        TryRefreshJWTCredentials();
    else
        Finish();
}

void BrisquelServerCommunicationInitializationTask::Finish() {
    ServiceLocator::Find<TimeScheduler>().UnSchedule(*this);
    std::exchange(onFinished, {})();
}
