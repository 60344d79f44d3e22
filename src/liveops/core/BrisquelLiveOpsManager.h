#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "server/Events.h"

// The player's live events. An event begins and ends only while nothing is open above the main menu, so popups, lobbies
// and levels can hold plain references to the event that opened them.
class BrisquelLiveOpsManager : public virtual Service {
  public:
    // Tells the server that the player is done with an event. The answer is whether the server accepted that.
    using ClaimSender = Delegate<const BrisquelEventMetaData&, Delegate<bool>>;

    // Takes what a server says about an event that the player has joined. Data older than the known ones are ignored.
    void Follow(std::unique_ptr<BrisquelEventMetaData> joined, ClaimSender sendClaim);
    // For developers: acts as if the server had reported this stage.
    void Debug_SetStage(const BrisquelEventMetaData& event, EventLifeTimeStage stage);

    // Ends the events that have nothing left for the player, begins those that may begin, and then tells the servers
    // which are over. Called once before the first main menu, and then whenever the main menu is in front.
    void Settle();
    // Ends all events before the services that they use are destroyed. Nothing is claimed, and the next Settle begins
    // the events anew.
    void Pause();

    // The controller of the running event of this type, if there is one.
    template <class Controller>
    Ptr<Controller> Find() const {
        for (const auto& event : joinedEvents)
            if (Ptr<Controller> found = As<Controller>(event->controller.get())) return found;
        return nullptr;
    }
    // The controllers of all running events of this type. Do not keep them, as they may end in the main menu.
    template <class Controller>
    std::vector<Ptr<Controller>> FindAll() const {
        std::vector<Ptr<Controller>> all;
        for (const auto& event : joinedEvents)
            if (Ptr<Controller> found = As<Controller>(event->controller.get())) all.push_back(found);
        return all;
    }

    // What events have shown since the start of the game. It is kept here because their controllers are made anew now
    // and then. See Often::EachRun.
    std::set<std::string> shownInThisRun;
    // How many games were restored on this device. Each may bring another player, or the same one from another phone.
    static inline const PersistentInt restoredGames{"LiveOps_RestoredGames"};

  private:
    struct JoinedEvent : Living {
        enum class Claim { None, Sent, Refused, Accepted };

        JoinedEvent(std::unique_ptr<BrisquelEventMetaData> first, ClaimSender sendClaim)
            : sendClaim(std::move(sendClaim)) {
            Use(std::move(first));
        }
        void Use(std::unique_ptr<BrisquelEventMetaData> newData);
        bool ShouldRun() const;  // whether there is something to play or to hand over
        bool MayBeClaimed() const;
        Standing GetStanding() const;

        std::unique_ptr<BrisquelEventMetaData> data;
        std::unique_ptr<BrisquelEventMetaData> newerData;  // replaces `data` with the next Settle
        const ClaimSender sendClaim;
        const LiveEventKind* kind = nullptr;  // null if this game does not know the event
        std::unique_ptr<Living> controller;
        mutable bool isUnsound = false;  // its data cannot be played
        Claim claim = Claim::None;
    };
    void Begin(JoinedEvent& event);
    void SendClaim(JoinedEvent& event);
    bool IsHeldBack(const JoinedEvent& event) const;  // by another event of its group

    void OnMainMenuInFront(const MainMenuInFrontEvent&, Ptr<Living> menu);
    void OnGameRestored() { restoredGames.Set(restoredGames.Get() + 1); }

    // Ordered by when the player could first play them. Events that are over stay in the list, so that a late answer
    // does not bring them back.
    std::vector<std::unique_ptr<JoinedEvent>> joinedEvents;
    Ref<Living> lastMenu;
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &BrisquelLiveOpsManager::OnMainMenuInFront};
    Hears<CloudServiceDataLoadFinishedEvent> gameRestored{*this, &BrisquelLiveOpsManager::OnGameRestored};
};

// The controller of the running event of this type, if there is one. Also works without a manager.
template <class Controller>
Ptr<Controller> Running() {
    if (!ServiceLocator::Has<BrisquelLiveOpsManager>()) return nullptr;
    return ServiceLocator::Find<BrisquelLiveOpsManager>().Find<Controller>();
}

// Runs a command on the running event, or does nothing if there is none. Used for developers' commands, and for
// payments that outlive a controller:
//
//     option("Finish", [] { WithRunning<Karting>([](Karting& race) { race.Finish(); }); });
template <class Controller, class Command>
void WithRunning(const Command& command) {
    if (const Ptr<Controller> running = Running<Controller>()) command(*running);
}
