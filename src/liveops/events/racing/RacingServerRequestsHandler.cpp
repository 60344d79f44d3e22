/*
 * Gives a race its clock, its connection state and the names of the opponents. AreRacesFromServer
 * is asked anew in each of these choices: without a server address, the race counts as connected,
 * its time as sure, and the names come from the localized text. To find opponents,
 * RacingStageHandler first syncs the time and then asks for names.
 */
#include "liveops/events/racing/RacingServerRequestsHandler.h"

#include "foundation/base/MathExtra.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "server/ITimeManager.h"
#include "server/client/URLRepositoryService.h"
#include "shell/framework/Localization.h"

namespace Racing {

namespace {

struct RacingPlayerData {
    std::string profileName;

    void Describe(Fields& field) { field("profile_name", profileName); }
};
struct RacingGetPlayerNamesResponseBody {
    std::vector<RacingPlayerData> players;

    void Describe(Fields& field) { field("players", players); }
};

bool AreRacesFromServer() {
    return ServiceLocator::Has<URLRepositoryService>() &&
           !ServiceLocator::Find<URLRepositoryService>().CurrentUrls().TessaloomLiveopsServer.empty();
}

std::vector<std::string> NamesFromTheGame() {
    // A text "A / B / C" gives three names in random order. StartStage hands them to lanes 1 to 3
    // and leaves the name of lane 4 empty.
    std::vector<std::string> names = Split(Localized("Racing/Opponents"), " / ");
    MathExtra::Shuffle(names, Random::Shared());
    return names;
}

}  // namespace

bool RacingServerRequestsHandler::IsConnected() const {
    return !AreRacesFromServer() || ServiceLocator::Find<Device>().IsOnline();
}

void RacingServerRequestsHandler::WatchConnection() {
    // Each call schedules the next, so this must be started only once, as the constructor does; a
    // second start would add a second chain.
    ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &RacingServerRequestsHandler::WatchConnection});
    const bool isConnected = IsConnected();
    // The new state is stored before the signal is raised, and an unchanged one raises nothing.
    if (std::exchange(wasConnected, isConnected) != isConnected) OnConnectionChanged.Raise(isConnected);
}

bool RacingServerRequestsHandler::IsTimeSure() const {
    return !AreRacesFromServer() || ServerTime().IsSurelySyncedWithServer();
}

std::int64_t RacingServerRequestsHandler::Now() const { return ServerTime().GetCurrentServerUnixTime(); }

void RacingServerRequestsHandler::SyncTimeWithServer(Delegate<> onSure, Delegate<> onFailed) {
    // The end of an attempt does not mean success, so the time is checked again.
    const auto onSynced = [this, onSure, onFailed] { IsTimeSure() ? onSure() : onFailed(); };
    // Being offline fails even if the time is already sure, because this check comes first.
    if (!IsConnected()) return onFailed();
    if (IsTimeSure()) return onSure();
    ServerTime().TrySyncTimeWithServer({*this, onSynced});
}

void RacingServerRequestsHandler::GetBotsNames(Delegate<const std::vector<std::string>&> onSuccess,
                                               Delegate<> onFailed) {
    if (!AreRacesFromServer()) return onSuccess(NamesFromTheGame());
    // The answer comes after this method has returned, so the delegates are captured by value. An
    // empty list of players still counts as success.
    const auto take = [onSuccess](const RacingGetPlayerNamesResponseBody& answer) {
        std::vector<std::string> names;
        for (const RacingPlayerData& player : answer.players) names.push_back(player.profileName);
        onSuccess(names);
    };
    const auto fail = [onFailed](const BrisquelJWTFailureResponse&) { onFailed(); };
    client
        .CreateRequest<RacingGetPlayerNamesResponseBody>(HttpRequest<>("player/random/"), {*this, take}, {*this, fail})
        .RunInBackground()
        .AllowMultipleRequest()
        .Send();
}

}  // namespace Racing
