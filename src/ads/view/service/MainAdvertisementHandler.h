#pragma once

#include "ads/view/service/AdvertisementPlayersData.h"
#include "foundation/base/Hears.h"
#include "server/ServerConfigManager.h"
#include "ui/popups/Popup_WaitBox.h"

// Gets adverts from the networks, one at a time. Networks that have none are skipped. The player sees when he has to
// wait, and is told why no advert came. A request calls one of its callbacks once, or neither if the network never
// reports the advert's end. Even then the next advert can be shown.
class MainAdvertisementHandler : public virtual Living {
  public:
    struct Request {
        AdvertisementPlacementType kind = AdvertisementPlacementType::Rewarded;
        std::string placementName{};  // some placements have a zone of their own
        Delegate<AdShownResult> onShown{};
        Delegate<AdFailReason> onFailed{};
    };

    MainAdvertisementHandler();

    void RequestAndShow(Request request);
    bool IsSessionOpen() const { return openSession != nullptr; }

    // The networks in this build that the server wants. If there are none, no advert is ever shown.
    const EnabledAdvertisementPlayers& Players() const { return players; }
    Ptr<const AdvertisementPlayer> GetLastUsedAdsPlayer() const { return lastUsedAdvertisementPlayer.get(); }

  private:
    struct Session;
    using SessionPtr = std::shared_ptr<Session>;

    void Load();
    void OnServerConfig();
    void AskNextPlayer(const SessionPtr& session, AdFailReason lastFailedReason);
    void RequestAd(const SessionPtr& session);
    void ShowAd(const SessionPtr& session);
    void ShowNativeAd(const SessionPtr& session);
    void PassOverWhenSilent(const SessionPtr& session);
    Delegate<AdFailReason> BeginStep(const SessionPtr& session);

    void Close(const SessionPtr& session);
    void CloseAsShown(const SessionPtr& session, AdShownResult result);
    void CloseWithFailure(const SessionPtr& session, AdFailReason reason);

    EnabledAdvertisementPlayers players;
    std::unique_ptr<AdvertisementPlayerChoosingPolicy> policy;
    std::shared_ptr<AdvertisementPlayer> lastUsedAdvertisementPlayer;
    SessionPtr openSession;
    bool isConfigurationNew = false;  // it is read once the advert is over
    WaitingScreenController waiting;
    Hears<ServerConfigEvent> serverConfigUpdated{*this, &MainAdvertisementHandler::OnServerConfig};
};
