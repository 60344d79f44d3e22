/*
 * Carries one advert request at a time through a queue of networks. A network is initialized if
 * need be, asked for an advert and told to show it; one that fails or stays silent gives way to
 * the next, until an advert has been seen or the queue is empty. Callbacks share ownership of the
 * session, and failure callbacks remember the step they were made for, so a late one cannot
 * disturb a newer step. Server settings that arrive meanwhile wait until the session closes.
 */
#include "ads/view/service/MainAdvertisementHandler.h"

#include <algorithm>
#include <ctime>
#include <deque>
#include <fmt/format.h>

#include "ads/view/service/Popup_NativeAd.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/ScreenPlaces.h"
#include "ui/popups/Popup_ConfirmBox.h"

// Callbacks and timers hold it too, so it can outlive its time as the open session. The request
// must stay the first member: it is filled from outside, and the initializer of deadline reads its
// kind.
struct MainAdvertisementHandler::Session {
    Request request;
    ResourcePort from{"Misc", "Ads" + ScreenPlaces::InAdverts()};  // another screen may be open at its end
    std::deque<EnabledAdvertisementPlayer> playersLeft{};
    EnabledAdvertisementPlayer current{};
    int step = 0;  // answers to an earlier one are ignored
    double deadline = ServiceLocator::Find<TimeScheduler>().Now() + TimeoutDuration();
    bool isOnTheScreen = false;  // then there is no time limit
    double shownAt = 0;
    // Set by whichever ending comes first, so that the request hears of one outcome. Closing a
    // session that has been left does not set it, so its late result still counts.
    bool isAnswered = false;
    Ref<Popup_NativeAd> popup{};

    void BeginShowing() {
        isOnTheScreen = true;
        shownAt = ServiceLocator::Find<TimeScheduler>().Now();
    }
    // If an advert breaks off, the next network still has the time that was left when it began.
    void EndShowing() {
        // With a deadline of 110, an advert shown at 104 that breaks off at 120 moves the deadline
        // to 126, so 6 seconds are left as before. Without an advert on the screen this does
        // nothing.
        if (std::exchange(isOnTheScreen, false)) deadline += ServiceLocator::Find<TimeScheduler>().Now() - shownAt;
    }
    // An interstitial comes unasked, so nobody is told that it is being loaded, or that there is none.
    bool DoesPlayerWait() const { return request.kind != AdvertisementPlacementType::Interstitial; }
    float TimeoutDuration() const { return request.kind == AdvertisementPlacementType::Rewarded ? 10 : 2; }  // seconds
    // The game is paused while a phone shows an advert. Once it has been running again for this long, the player must
    // be back, even if the network never says so.
    bool HasBeenLeft() const {
        constexpr double LongestSilence = 5;
        return isOnTheScreen && !popup && ServiceLocator::Find<TimeScheduler>().Now() - shownAt > LongestSilence;
    }
    std::string PlayerName() const { return std::string(TypeOf(*current.player).ShortName()); }
};

namespace {

// Whether the device's time zone is 3:30 hours ahead of UTC, daylight saving time left aside. Networks that are
// sensitive to fraud must not be asked from there.
bool IsInUnacceptableTimeZone() {
    using namespace std::chrono_literals;
    // The global timezone counts seconds west of UTC, so 3:30 ahead gives -12600 and the minus
    // sign below makes it 12600. The call to tzset fills it in and has to come first.
    tzset();
    return -std::chrono::seconds(::timezone) == 3h + 30min;
}

std::string_view MessageOf(AdFailReason reason) {
    if (reason == AdFailReason::NoConnection) return "Message/Network/AskForInternet";
    if (reason == AdFailReason::TimeOut) return "Message/Advertisement/Timeout";
    return "Message/Advertisement/NoAvailableVideo";
}

}  // namespace

MainAdvertisementHandler::MainAdvertisementHandler() {
    Load();
    // No callbacks are needed here: AskNextPlayer checks whether a network is ready and
    // initializes it then if it is not.
    for (const auto& [player, data] : players)
        if (data.shouldInitializeOnApplicationStart && !(player->IsFraudSensitive() && IsInUnacceptableTimeZone()))
            player->Initialize(data.platformData, {}, {});
}

void MainAdvertisementHandler::Load() {
    const auto config = ServerConfig::Block<AdvertisementPlayersDataContainer>("advertisementPlayersDataContainer_V3");
    policy = AdvertisementPlayerChoosingPolicy::Create(config.choosingPolicyType);
    players.clear();
    for (const AdvertisementPlayerData& data : config.adPlayers) {
        if (!data.isEnable) continue;
        const Type* type = Types::All().Find(data.playerType);
        // The server's name may be unknown or belong to another sort of class. Both leave the
        // player null and end in the warning, as does a network that this build lacks.
        const bool isPlayer = type && type->IsA(TypeOf<AdvertisementPlayer>());
        std::shared_ptr<AdvertisementPlayer> player = isPlayer ? type->Make<AdvertisementPlayer>() : nullptr;
        if (player && player->IsInThisBuild())
            players.push_back({std::move(player), data});
        else
            DebugPro::LogWarning<AdvertisementLogTag>(
                fmt::format("Couldn't create advertisement player from {}. It is not in this build", data.playerType));
    }
}

void MainAdvertisementHandler::OnServerConfig() {
    // Loading now would replace the policy and the players during a session. Several updates in
    // one session lead to a single load in Close.
    isConfigurationNew = openSession != nullptr;
    if (!openSession) Load();
}

// --- From network to network

void MainAdvertisementHandler::RequestAndShow(Request request) {
    // A session whose network never reported the end is closed without a callback, which makes
    // room for this request. CloseAsShown can still answer the old one later.
    if (openSession && openSession->HasBeenLeft()) Close(openSession);
    if (openSession) return request.onFailed(AdFailReason::SessionIsAlreadyOpen);
    const SessionPtr session = openSession = std::make_shared<Session>(Session{std::move(request)});
    std::ranges::copy(policy->Resort(players), std::back_inserter(session->playersLeft));
    DebugPro::LogInfo<AdvertisementLogTag>("Session | Opening");
    Events().Propagate(AdvertisementSessionOpenEvent(), this);
    // This reason is reported if the policy returned no networks at all.
    AskNextPlayer(session, AdFailReason::None);
}

void MainAdvertisementHandler::AskNextPlayer(const SessionPtr& session, AdFailReason lastFailedReason) {
    if (session != openSession) return;
    // Has to come before the popup is closed. While isOnTheScreen is set, onClosed takes a close
    // for a seen advert, so a native advert that broke off would be reported as completed.
    session->EndShowing();
    if (session->popup) session->popup->Close();
    if (session->playersLeft.empty()) return CloseWithFailure(session, lastFailedReason);
    if (session->DoesPlayerWait()) waiting.BegingWaiting();
    session->current = std::move(session->playersLeft.front());
    session->playersLeft.pop_front();
    // Comes after the network has left the queue, whose length sets its share of the time, and
    // before initialization, which uses up that share too.
    PassOverWhenSilent(session);
    const std::shared_ptr<AdvertisementPlayer> player = lastUsedAdvertisementPlayer = session->current.player;
    if (player->IsFraudSensitive() && IsInUnacceptableTimeZone())
        return CloseWithFailure(session, AdFailReason::InvalidAdvertisementPlayer);
    if (player->IsInitializationCompleted()) return RequestAd(session);
    const int step = ++session->step;
    // Both callbacks carry the same step, and whichever comes first moves it on, so the other is
    // ignored. A failed initialization gives no reason of its own, so the earlier network's is
    // passed on.
    player->Initialize(session->current.data.platformData,
                       {*this,
                        [this, session, step] {
                            if (session->step == step) RequestAd(session);
                        }},
                       {*this, [this, session, step, lastFailedReason] {
                            if (session->step == step) AskNextPlayer(session, lastFailedReason);
                        }});
}

// Asks the next network if this one does not answer. Each gets an equal share of the time that is left, so the last one
// gets all of it.
void MainAdvertisementHandler::PassOverWhenSilent(const SessionPtr& session) {
    TimeScheduler& scheduler = ServiceLocator::Find<TimeScheduler>();
    const std::size_t others = session->playersLeft.size();
    const auto goOn = [this, session, others] {
        // The queue's length tells the networks apart: it shrinks with each one taken, so a timer
        // left over from an earlier network does nothing. A timer that runs out during an advert
        // does nothing either.
        if (!session->isOnTheScreen && session->playersLeft.size() == others)
            AskNextPlayer(session, AdFailReason::TimeOut);
    };
    // A rewarded request with two networks starts with 10 seconds, so the first gets 10 / 2 = 5.
    // If it fails after 2, the last one gets 8 / 1 = 8.
    scheduler.Schedule(float(session->deadline - scheduler.Now()) / float(others + 1), {*this, goOn});
}

// From now on answers to earlier steps are ignored. Returns what to call if the new step fails: the next network is
// asked then.
Delegate<AdFailReason> MainAdvertisementHandler::BeginStep(const SessionPtr& session) {
    const int step = ++session->step;
    return {*this, [this, session, step](AdFailReason reason) {
                if (session->step == step) AskNextPlayer(session, reason);
            }};
}

void MainAdvertisementHandler::RequestAd(const SessionPtr& session) {
    if (session != openSession) return;
    const Delegate<AdFailReason> onFailed = BeginStep(session);
    if (!ServiceLocator::Find<Device>().IsOnline()) return onFailed(AdFailReason::NoConnection);
    DebugPro::LogInfo<AdvertisementLogTag>("Handler | Requesting From: " + session->PlayerName());
    session->current.player->SetActiveRewardedPlacement(session->request.placementName);
    // The step is read after BeginStep has raised it, so show and onFailed carry the same number
    // and only the first of them takes effect.
    const auto show = [this, session, step = session->step] {
        if (session->step == step) ShowAd(session);
    };
    try {
        session->current.player->RequestAd(session->request.kind, {*this, show}, onFailed);
    } catch (const std::exception& failure) {
        // If the network had already answered before it threw, the step has moved on and the call
        // to onFailed below changes nothing.
        DebugPro::LogError<AdvertisementLogTag>(fmt::format("Request Ads Failed {}", failure.what()));
        onFailed(AdFailReason::UnknownError);
    }
}

void MainAdvertisementHandler::ShowAd(const SessionPtr& session) {
    if (session != openSession) return;
    DebugPro::LogInfo<AdvertisementLogTag>("Handler | Showing From: " + session->PlayerName());
    if (session->request.kind == AdvertisementPlacementType::NativeAd) return ShowNativeAd(session);
    const Delegate<AdFailReason> onFailed = BeginStep(session);
    // Comes before the network is called, since it may answer within the call, and AskNextPlayer
    // can only give back the time of an advert that has begun.
    session->BeginShowing();
    waiting.CloseWaiting();
    try {
        session->current.player->ShowAd(
            session->request.kind, {*this, [this, session](AdShownResult result) { CloseAsShown(session, result); }},
            onFailed);
    } catch (const std::exception& failure) {
        DebugPro::LogError<AdvertisementLogTag>(fmt::format("Show Ads Failed {}", failure.what()));
        onFailed(AdFailReason::UnknownError);
    }
}

// The advert counts as seen once the player closes it.
void MainAdvertisementHandler::ShowNativeAd(const SessionPtr& session) {
    const Delegate<AdFailReason> onFailed = BeginStep(session);
    const Ref<Popup_NativeAd> popup = session->popup = GameManager::Instance()->OpenPopup<Popup_NativeAd>().Get();
    if (!popup) return onFailed(AdFailReason::UnknownError);
    // Closing the popup before the advert has appeared reports nothing. The time limit still runs
    // then and leads to the next network.
    const auto onClosed = [this, session] {
        if (session->isOnTheScreen) CloseAsShown(session, AdShownResult::Completed);
    };
    const auto onShown = [this, session, popup, onClosed] {
        if (session != openSession || !popup) return;
        session->BeginShowing();
        waiting.CloseWaiting();
        popup->OnCloseEvent.Add({*this, onClosed});
    };
    try {
        session->current.player->ShowNativeAd(*popup, {*this, onShown}, onFailed);
    } catch (const std::exception& failure) {
        DebugPro::LogError<AdvertisementLogTag>(fmt::format("Show Ads Failed {}", failure.what()));
        onFailed(AdFailReason::UnknownError);
    }
}

// --- The end

// Another session may be open by now.
void MainAdvertisementHandler::CloseAsShown(const SessionPtr& session, AdShownResult result) {
    if (std::exchange(session->isAnswered, true)) return;
    // Comes before Close, which may load new settings and replace the policy.
    policy->HandleAdvertisementPlayerUsedSuccessfully(*session->current.player);
    DebugPro::LogInfo<AdvertisementLogTag>("Session | Close As Shown");
    EventManager& events = Events();
    // Closing before the callback lets the callback request another advert at once. A late result
    // must leave a newer session open, hence the comparison.
    if (session == openSession) Close(session);
    const ResourcePlace from(session->from);
    session->request.onShown(result);
    if (result == AdShownResult::Skipped)
        Popup_ConfirmBox::Tell(Localized("Message/Advertisement/WatchVideoCompletely"));
    events.Propagate(OnAdvertisementShownEvent(result), this);
    events.Propagate(AdvertisementSessionCloseEvent(), this);
}

void MainAdvertisementHandler::CloseWithFailure(const SessionPtr& session, AdFailReason reason) {
    if (session != openSession) return;
    session->isAnswered = true;
    if (reason != AdFailReason::NoConnection && reason != AdFailReason::TimeOut)
        DebugPro::LogWarning<AdvertisementLogTag>(
            fmt::format("Session | Close With Failure | Reason: {}", NameOf(reason)));
    Close(session);
    session->request.onFailed(reason);
    if (session->DoesPlayerWait()) Popup_ConfirmBox::Tell(Localized(MessageOf(reason)));
    Events().Propagate(AdvertisementSessionCloseEvent(), this);
}

void MainAdvertisementHandler::Close(const SessionPtr& session) {
    // The raised step silences callbacks still under way. It has to come before the reset:
    // RequestAndShow passes openSession itself by reference, so session may be empty afterwards.
    ++session->step;
    openSession.reset();
    waiting.CloseWaiting();
    if (std::exchange(isConfigurationNew, false)) Load();
}
