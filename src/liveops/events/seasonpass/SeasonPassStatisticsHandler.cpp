/*
 * Exchanges the lottery's statistics with the server. One request reports that the player has
 * passed the premium steps, the other asks for the number of participants. Both do nothing if the
 * season's data do not ask for statistics or if there is no server service.
 */
#include "liveops/events/seasonpass/SeasonPassStatisticsHandler.h"

#include "server/client/BrisquelServerCommunicationService.h"

namespace SeasonPass {

namespace {

struct SendAllPremiumRewardsPassedStatisticsRequestBody {
    std::string seasonPassId;

    void Describe(Fields& field) { field("season_pass_id", seasonPassId); }
};
// Describes no fields, because the content of the answer does not matter, only that it came.
struct AnyAnswer {
    void Describe(Fields&) {}
};
struct GetParticipantsResponseBody {
    int participants = 0;

    void Describe(Fields& field) { field("participants_number", participants); }
};

}  // namespace

void SeasonPassStatisticsHandler::SendAllPremiumRewardsPassedStatistics() {
    if (!data.statisticsCondition.whenAllPremiumRewardsPassed || stored.areStatisticsSent.Get()) return;
    if (!ServiceLocator::Has<BrisquelServerCommunicationService>()) return;
    const SendAllPremiumRewardsPassedStatisticsRequestBody body{data.eventRepetitionUuId};
    // The mark is set by the answer and not by the sending. If the request fails, the next event
    // of this kind sends it again.
    const auto onSent = [this](Ptr<const AnyAnswer>) { stored.areStatisticsSent.Set(true); };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().SendRequest<AnyAnswer>(
        BrisquelJWTRequest("player_event/season_pass/", "POST", body), {*this, onSent}, {});
}

void SeasonPassStatisticsHandler::GetParticipants(Delegate<int> onSuccess) const {
    if (!data.statisticsCondition.whenAllPremiumRewardsPassed) return;
    if (!ServiceLocator::Has<BrisquelServerCommunicationService>()) return;
    auto& server = ServiceLocator::Find<BrisquelServerCommunicationService>();
    // Holds its own copy of `onSuccess`, as the answer may come after this method has returned. An
    // answer that is null is dropped, so the caller must be able to do without the number.
    const auto onAnswer = [onSuccess](Ptr<const GetParticipantsResponseBody> answer) {
        if (answer) onSuccess(answer->participants);
    };
    server.ServerRequestHandler().SendRequest<GetParticipantsResponseBody>(
        BrisquelJWTRequest<>("player_event/season_pass/participants/?season_pass_id=" + data.eventRepetitionUuId),
        {server, onAnswer}, {});
}

}  // namespace SeasonPass
