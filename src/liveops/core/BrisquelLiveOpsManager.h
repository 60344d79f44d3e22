#pragma once

#include <memory>
#include <vector>

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"

// The server that an event came from.
class EventLifeTimeCommunicationPort : public virtual Living {
  public:
    // Both tell whether the server has taken it; then the event is gone for good.
    virtual void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) = 0;
    virtual void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) = 0;
};

// The player's live events. Each begins and ends only while nothing lies above the main menu, so that popups, lobbies
// and levels may hold plain references to the event that opened them.
class BrisquelLiveOpsManager : public virtual Service {
  public:
    // What a server says of the events that the player has joined. An older version than the known one is ignored.
    void Follow(std::vector<std::unique_ptr<BrisquelEventMetaData>> joined, EventLifeTimeCommunicationPort& server);

    // Ends what has nothing left for the player, begins what may begin, then tells the servers what is over. Start-up
    // calls it once before the first main menu; later the menu causes it.
    void Settle();

    // The controller of the event that plays now, if one does.
    template <class Controller>
    Ptr<Controller> Find() const {
        for (const auto& root : roots)
            if (Ptr<Controller> found = As<Controller>(root->controller.get())) return found;
        return nullptr;
    }

  private:
    struct Root : Living {
        enum class Claim { None, Sent, Taken };

        Root(std::unique_ptr<BrisquelEventMetaData> data, EventLifeTimeCommunicationPort& server)
            : data(std::move(data)), server(server), kind(LiveEventKind::Find(*this->data)) {}
        bool IsLeft() const;    // whether there is something to play, perhaps later, or to hand over
        bool IsWanted() const;  // now
        bool MayBeClaimed() const;
        Standing GetStanding() const;

        std::unique_ptr<BrisquelEventMetaData> data;
        std::unique_ptr<BrisquelEventMetaData> newer;  // for when the controller is made anew
        Ref<EventLifeTimeCommunicationPort> server;
        const LiveEventKind* kind;  // none for an event that this game does not know
        std::unique_ptr<Living> controller;
        bool isUnsound = false;  // its data cannot be played
        Claim claim = Claim::None;
    };
    void Begin(Root& root);
    void TellItIsOver(Root& root);
    bool IsHeldBack(const Root& root) const;  // by another one of its group

    // In the order in which the player could play them.
    std::vector<std::unique_ptr<Root>> roots;
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &BrisquelLiveOpsManager::Settle};
};
