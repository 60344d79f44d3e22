#pragma once

#include "ads/view/service/AdvertisementPlayersData.h"
#include "foundation/base/Hears.h"
#include "server/ServerConfigManager.h"
#include "ui/popups/Popup_WaitBox.h"

// Gets an advert from the networks, one at a time: those that have none are passed over. The player is told when he has
// to wait, and why nothing came. Whoever asks is answered once, or never when the network keeps silent about the end:
// the next advert comes all the same.
class MainAdvertisementHandler : public virtual Living {
  public:
    struct Request {
        AdvertisementPlacementType kind = AdvertisementPlacementType::Rewarded;
        std::string placementName{};  // some places have an advert of their own
        Delegate<AdShownResult> onShown{};
        Delegate<AdFailReason> onFailed{};
    };

    MainAdvertisementHandler();

    void RequestAndShow(Request request);
    bool IsSessionOpen() const { return openSession != nullptr; }

    // Those of this build that the server wants; without any there will be no advert.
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
    Delegate<AdFailReason> OrAskNext(const SessionPtr& session);

    void Close(const SessionPtr& session);
    void CloseAsShown(const SessionPtr& session, AdShownResult result);
    void CloseWithFailure(const SessionPtr& session, AdFailReason reason);

    EnabledAdvertisementPlayers players;
    std::unique_ptr<AdvertisementPlayerChoosingPolicy> policy;
    std::shared_ptr<AdvertisementPlayer> lastUsedAdvertisementPlayer;
    SessionPtr openSession;
    bool isConfigurationNew = false;  // its networks take over once the advert is over
    WaitingScreenController waiting;
    Hears<ServerConfigEvent> serverConfigUpdated{*this, &MainAdvertisementHandler::OnServerConfig};
};
