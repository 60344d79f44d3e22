#include "shell/StartUp.h"

#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"
#include "server/client/BrisquelServerCommunicationInitializationTask.h"
#include "shell/FirebaseInitializationTask.h"
#include "shell/LanguageSelectionTask.h"
#include "shell/SendUserAsConvertedTask.h"

namespace {

const PersistentInt hasStartedBefore("_FirstTimePlay");
bool IsFirstTimePlay() { return hasStartedBefore.Get() == 0; }

}  // namespace

StartUp::StartUp() : introVideo(IsFirstTimePlay()), isFirstPlay(IsFirstTimePlay()) {
    CreateSplashScreenTasks();
    hasStartedBefore.Set(1);
}

// The tasks run in this order. Each can rely on the ones before it, unless they failed.
void StartUp::CreateSplashScreenTasks() {
    constexpr float NoLimit = 0;            // the player takes his time
    constexpr float PushMessagesLimit = 6;  // seconds; the task itself goes on after 5
    Add("language", std::make_unique<LanguageSelectionTask>(isFirstPlay), NoLimit);
    Add("player's id", {*server.userProfile, &UserProfileManager::Init});
    Add("services", &StartUp::InitLoadingServices);
    Add("sign-in", std::make_unique<BrisquelServerCommunicationInitializationTask>());
    Add("cohort", {*server.cohorts, &UserCohortAssignmentManager::ManageUserCohort});
    Add("server's configuration", {*server.configRequest, &ServerConfigRequest::CheckForFirstUpdate});
    Add("player", &StartUp::InitPlayerServices);
    Add("live events", {*this, &StartUp::InitLiveEvents});
    Add("invitations", &StartUp::FetchInvitations);
    Add("cloud save", &StartUp::StartCloudSave);
    Add("push messages", std::make_unique<FirebaseInitializationTask>(), PushMessagesLimit);
    Add("report of a paying player", std::make_unique<SendUserAsConvertedTask>());
}

void StartUp::StartCloudSave() {
    if (loading->cloudSave) loading->cloudSave->cloudSave->AuthenticateAtStart(isFirstPlay);
}

void StartUp::Add(std::string_view name, std::unique_ptr<Task> task, float patience) {
    splashTasks->AddTask(std::make_shared<SplashTask>(name, std::move(task), patience));
}

void StartUp::Add(std::string_view name, void (StartUp::*step)()) {
    Add(name, std::make_unique<GenericSyncTask>(Delegate<>(*this, step)));
}

void StartUp::Add(std::string_view name, Delegate<Delegate<>> request) {
    Add(name, std::make_unique<GenericAsyncTask>(std::move(request)));
}

void StartUp::InitLiveEvents(Delegate<> onCompleted) {
    if (!loading->liveOps) return onCompleted();
    loading->liveOps->Initialize(std::move(onCompleted));
}

void StartUp::Drive(Runtime& runtime) {
    polling = runtime.DeviceStep.Connect(*base.web, &Web::Poll);
    advancing = runtime.DeviceStep.Connect(*base.scheduler, [this] { base.scheduler->AdvanceTime(Time::Delta()); });
}
