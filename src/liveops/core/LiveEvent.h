#pragma once

#include <memory>
#include <string_view>

#include "kit/Type.h"
#include "liveops/core/BrisquelEventMetaData.h"

// What is left of an event for the player. It is read from the store, where no controller is needed to know it.
enum class Standing {
    NotYet,   // the player has to come further first; each main menu asks again
    Playing,  // it ends with its time
    Owed,     // something waits to be handed over, and outlives the time
    Done,     // nothing is left, perhaps long before the time is over
};

enum class Claimed { AfterTheEnd, AtOnce, Never };

// What happens while the player has two of a group. What an ended one owes is handed over in any case.
enum class WhileTwo {
    NoneBegins,           // one that plays already goes on until the next start
    TheEarlierPlays,      // and then the other
    TheLatestEndedPlays,  // and then the one before it; one that has not ended plays beside it
};

struct LiveEventOptions {
    Claimed claimed = Claimed::AfterTheEnd;  // when the server hears that the player is done
    std::string_view onlyOneOf = {};         // the name of a group whose events do not all play side by side
    WhileTwo whileTwo = WhileTwo::NoneBegins;
};

class LiveEventKind {
  public:
    // By the names of its root and of its data; nullptr when this game has no such event.
    static const LiveEventKind* Find(const BrisquelEventMetaData& event);

    virtual Standing StandingOf(const BrisquelEventMetaData& event) const = 0;
    virtual std::unique_ptr<Living> Begin(const BrisquelEventMetaData& event) const = 0;

    const LiveEventOptions options;

  protected:
    LiveEventKind(std::string_view rootType, const Type& dataType, const LiveEventOptions& options);
    ~LiveEventKind() = default;

  private:
    const Type& dataType;
};

// Names a live event in its own source, as the server's data do:
//
//     const LiveEvent<RacingEventMetaData, Karting> karting("…RacingEventMetaData", "…KartingEventRoot", {…});
//
// The controller is made from the data, and says `static Standing StandingOf(const RacingEventMetaData&)`.
template <class Data, class Controller>
class LiveEvent final : LiveEventKind {
  public:
    LiveEvent(std::string_view dataType, std::string_view rootType, const LiveEventOptions& options = {})
        : LiveEventKind(rootType, Types::All().Add<Data, BrisquelEventMetaData>(dataType), options) {}

    Standing StandingOf(const BrisquelEventMetaData& event) const override {
        return Controller::StandingOf(static_cast<const Data&>(event));
    }
    std::unique_ptr<Living> Begin(const BrisquelEventMetaData& event) const override {
        return std::make_unique<Controller>(static_cast<const Data&>(event));
    }
};
