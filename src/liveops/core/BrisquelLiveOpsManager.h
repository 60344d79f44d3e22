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

// The player's live events. Each begins and ends only while nothing lies above the main menu, so that popups, lobbies
// and levels may hold plain references to the event that opened them.
class BrisquelLiveOpsManager : public virtual Service {
  public:
    // Tells the server that the player is done with an event, and hears whether it has taken that.
    using Farewell = Delegate<const BrisquelEventMetaData&, Delegate<bool>>;

    // What a server says of an event that the player has joined. An older version than the known one is ignored.
    void Follow(std::unique_ptr<BrisquelEventMetaData> joined, Farewell tellItIsOver);
    // For developers: as if the server had said so.
    void Debug_SetStage(const BrisquelEventMetaData& event, EventLifeTimeStage stage);

    // Ends what has nothing left for the player, begins what may begin, then tells the servers what is over. Start-up
    // calls it once before the first main menu; later the menu causes it.
    void Settle();
    // Before what events stand on goes: no claims, all of them begin anew with the next Settle.
    void Pause();

    // The controller of the event that plays now, if one does.
    template <class Controller>
    Ptr<Controller> Find() const {
        for (const auto& root : roots)
            if (Ptr<Controller> found = As<Controller>(root->controller.get())) return found;
        return nullptr;
    }
    // Those of all that play now. They end in the main menu, so ask anew each time.
    template <class Controller>
    std::vector<Ptr<Controller>> FindAll() const {
        std::vector<Ptr<Controller>> all;
        for (const auto& root : roots)
            if (Ptr<Controller> found = As<Controller>(root->controller.get())) all.push_back(found);
        return all;
    }

    // What controllers, which are made anew now and then, have shown since the start of the game. See Often::EachRun.
    std::set<std::string> shownInThisRun;
    // On this device, so far. Each brings another player, or the same one from another device.
    static inline const PersistentInt restoredGames{"LiveOps_RestoredGames"};

  private:
    struct Root : Living {
        enum class Claim { None, Sent, Refused, Taken };

        Root(std::unique_ptr<BrisquelEventMetaData> first, Farewell tellItIsOver)
            : tellItIsOver(std::move(tellItIsOver)) {
            Take(std::move(first));
        }
        void Take(std::unique_ptr<BrisquelEventMetaData> given);
        bool IsWanted() const;  // whether there is something to play or to hand over
        bool MayBeClaimed() const;
        Standing GetStanding() const;

        std::unique_ptr<BrisquelEventMetaData> data;
        std::unique_ptr<BrisquelEventMetaData> newer;  // for when the controller is made anew
        const Farewell tellItIsOver;
        const LiveEventKind* kind = nullptr;  // of the data; none when this game knows no such event
        std::unique_ptr<Living> controller;
        mutable bool isUnsound = false;  // its data cannot be played
        Claim claim = Claim::None;
    };
    void Begin(Root& root);
    void TellItIsOver(Root& root);
    bool IsHeldBack(const Root& root) const;  // by another one of its group

    void OnMainMenuInFront(const MainMenuInFrontEvent&, Ptr<Living> menu);
    void OnGameRestored() { restoredGames.Set(restoredGames.Get() + 1); }

    // In the order in which the player could play them. Those that are over stay, lest a late answer brings them back.
    std::vector<std::unique_ptr<Root>> roots;
    Ref<Living> lastMenu;
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &BrisquelLiveOpsManager::OnMainMenuInFront};
    Hears<CloudServiceDataLoadFinishedEvent> gameRestored{*this, &BrisquelLiveOpsManager::OnGameRestored};
};

// The controller of the event that plays now, if one does, for all who need not know where it comes from.
template <class Controller>
Ptr<Controller> Running() {
    if (!ServiceLocator::Has<BrisquelLiveOpsManager>()) return nullptr;
    return ServiceLocator::Find<BrisquelLiveOpsManager>().Find<Controller>();
}

// For developers' commands, and for payments that outlive a controller. Without one that plays it does nothing:
//
//     option("Finish", [] { WithRunning<Karting>([](Karting& race) { race.Finish(); }); });
template <class Controller, class Command>
void WithRunning(const Command& command) {
    if (const Ptr<Controller> running = Running<Controller>()) command(*running);
}
