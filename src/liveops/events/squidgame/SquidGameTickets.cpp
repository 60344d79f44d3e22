/*
 * Exchanges the player's steps with the server: it reports finished steps and fetches the tickets.
 * Reports go through the retrier's storage and are built again from their saved arguments after a
 * restart, whereas a Load is built on the spot and is not saved here. Each change of progress
 * raises OnChanged.
 */
#include "liveops/events/squidgame/SquidGameTickets.h"

#include <fmt/format.h>
#include <limits>

#include "kit/ValueType.h"

namespace SquidGame {

namespace {

constexpr std::string_view Report = "PurchaseTicketRequest";

struct PurchaseTicketRequestBody {
    void Describe(Fields& field) {
        field("repetition_uuid", repetition);
        field("key", key);
    }
    std::string repetition;
    int key = 0;
};

struct PurchaseTicketResponseBody {
    void Describe(Fields&) {}
};

HttpRequest<> ReportRequest(const RetriableArgs& args) {
    // The argument names must match those in CreateReport. Step 0 is sent as key 1.
    const PurchaseTicketRequestBody body{args.Get<std::string>("repetitionId"), args.Get<int>("stepIndex") + 1};
    return HttpRequest("player_event/ticket/purchase/", "POST", body);
}

}  // namespace

void TicketModel::Describe(Fields& field) {
    field("id", Id);
    field("ticket", Ticket);
    field("key", Key);
}
void GetTicketsResponseBody::Describe(Fields& field) {
    field("tickets", Tickets);
    field("participants_number", ParticipantsNumber);
}

SquidGameTickets::SquidGameTickets(const SquidGameMetaData& data, const SquidGameProfiler& stored)
    : data(data), retrier(stored.key) {
    // The builder has to be known before Load, which brings back saved reports that need it.
    retrier.SetBuilder(Report, {*this, &SquidGameTickets::MakeReport});
    retrier.Load();
}

Ptr<RetrierRunner> SquidGameTickets::MakeReport(RetrierManager& manager) {
    RetrierRunner& report = manager.CreateWebRunner<PurchaseTicketResponseBody>(client, ReportRequest);
    // As good as endless, since a report must not be dropped after some failed tries.
    report.HandleFailure(std::make_unique<DelayedFailureHandler>(std::numeric_limits<int>::max()));
    return report;
}

RetrierRunner& SquidGameTickets::CreateReport(int step) {
    RetrierRunner& report = retrier.CreateRunner(Report);
    report.args.Put("repetitionId", data.eventRepetitionUuId).Put("stepIndex", step);
    // Saved only after the arguments are in, as a restart could not rebuild the request without
    // them.
    report.Save();
    return report;
}

void SquidGameTickets::Load(int step) {
    constexpr int Retries = 4;
    // Cancelled before the progress is set below, so that OnGivenUp of the old request cannot undo
    // the new Loading.
    if (loading) loading->Cancel();
    const auto request = [path = fmt::format("player_event/{}/ticket/list/?key={}", data.eventRepetitionUuId,
                                             step + 1)](const RetriableArgs&) { return HttpRequest<>(path); };
    auto& runner = retrier.CreateWebRunner<GetTicketsResponseBody>(client, request);
    runner.onSuccess.Add({*this, &SquidGameTickets::OnLoaded});
    runner.onCancel.Add({*this, &SquidGameTickets::OnGivenUp});
    runner.HandleFailure(std::make_unique<DelayedFailureHandler>(Retries));
    loading = runner;
    SetProgress(Progress::Loading);
    runner.Run();
}

void SquidGameTickets::OnLoaded(const GetTicketsResponseBody& answer) {
    // Stored before OnChanged is raised, so that listeners find the new answer.
    latest = answer;
    SetProgress(Progress::Loaded);
}

void SquidGameTickets::SetProgress(Progress now) {
    progress = now;
    OnChanged.Raise();
}

}  // namespace SquidGame
