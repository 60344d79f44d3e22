#pragma once

#include <memory>
#include <string_view>

#include "kit/Type.h"
#include "liveops/core/BrisquelEventMetaData.h"

// What an event still has for the player. It follows from the stored values alone, so no controller is needed.
enum class Standing {
    NotYet,   // the player cannot take part for now; each main menu asks again
    Playing,  // it ends when its time is over
    Owed,     // something still has to be handed over, even after the time is over
    Done,     // nothing is left, perhaps long before the time is over
};

enum class Claimed { AfterTheEnd, AtOnce, Never };

// What happens while the player has two events of one group. What an ended event owes him is handed over in any case.
enum class WhileTwo {
    NoneBegins,           // an event that plays already goes on until the next start; ended ones take turns
    TheEarlierPlays,      // and then the later one
    TheLatestEndedPlays,  // and then the one before it; an event that has not ended plays at the same time
};

struct LiveEventOptions {
    Claimed claimed = Claimed::AfterTheEnd;  // when the server hears that the player is done
    std::string_view onlyOneOf = {};         // the name of a group of events that do not all play at the same time
    WhileTwo whileTwo = WhileTwo::NoneBegins;
};

class LiveEventKind {
  public:
    // Finds the kind by the event's `eventRootType` and the type of its data; nullptr if this game has none.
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

// Registers a live event in its own source file, under the names that the server's data use:
//
//     const LiveEvent<RacingEventMetaData, Karting> karting("…RacingEventMetaData", "…KartingEventRoot", {…});
//
// The controller is made from the data, and has a `static Standing StandingOf(const RacingEventMetaData&)`.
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
