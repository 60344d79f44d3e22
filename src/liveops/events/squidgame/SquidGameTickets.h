#pragma once

#include "foundation/base/RetrierManager.h"
#include "liveops/events/common/WebClient.h"
#include "liveops/events/squidgame/SquidGameProfiler.h"

namespace SquidGame {

// GET player_event/REPETITION/ticket/list/?key=STEP
struct TicketModel {
    void Describe(Fields& field);

    int Id = 0;
    std::string Ticket = "...";  // the code in the lottery
    int Key = 0;
};
struct GetTicketsResponseBody {
    void Describe(Fields& field);

    std::vector<TicketModel> Tickets;
    int ParticipantsNumber = 0;
};

// What the server knows about the player's steps, and how many players have come as far. It counts steps from 1.
class SquidGameTickets : public Living {
  public:
    SquidGameTickets(const SquidGameMetaData& data, const SquidGameProfiler& stored);

    // Creates a report that a step is finished. Call this within the write that stores the same, and run the report
    // after that. It is sent until the server has it or the event ends, even after a restart.
    RetrierRunner& CreateReport(int step);

    void Load(int step);
    bool IsLoading() const { return progress == Progress::Loading; }
    bool IsLoaded() const { return progress == Progress::Loaded; }  // whether the latest Load has succeeded
    const std::optional<GetTicketsResponseBody>& Latest() const { return latest; }  // perhaps of an earlier one

    Signal<> OnChanged;

  private:
    enum class Progress { None, Loading, Loaded };

    Ptr<RetrierRunner> MakeReport(RetrierManager& manager);
    void OnLoaded(const GetTicketsResponseBody& answer);
    void OnGivenUp() { SetProgress(Progress::None); }
    void SetProgress(Progress now);

    const SquidGameMetaData& data;
    Progress progress = Progress::None;
    std::optional<GetTicketsResponseBody> latest;
    WebClient client;
    RetrierManager retrier;
    Ref<RetrierRunner> loading;
};

}  // namespace SquidGame
