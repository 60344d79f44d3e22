/*
 * Sends the four requests about lives. Asking and donating just report success or failure, while
 * refreshing and consuming bring back the list of donations, which Refresh stores if it is not out
 * of date.
 */
#include "clan/client/DonationController.h"

#include "kit/ValueType.h"

namespace Clan {

namespace {

struct SendDonationRequestBody {
    std::string requesterId;

    void Describe(Fields& field) { field("player_id", requesterId); }
};

struct ConsumeDonationsRequestBody {
    std::string donationId;
    int count;

    void Describe(Fields& field) {
        field("inbox_id", donationId);
        field("help_numbers", count);
    }
};

struct DonationsResponseBody {
    Donations donations;

    void Describe(Fields& field) { field("inbox_donated_hearts", donations); }
};

}  // namespace

void DonationController::AskForDonation(OnSuccess onSuccess, OnFail onFail) {
    requests.Send(HttpRequest<>("player/heart/request/", "POST"), std::move(onSuccess), std::move(onFail));
}

void DonationController::Donate(const std::string& requesterId, OnSuccess onSuccess, OnFail onFail) {
    requests.Send(HttpRequest("player/heart/donate/", "POST", SendDonationRequestBody{requesterId}),
                  std::move(onSuccess), std::move(onFail));
}

void DonationController::RefreshDonations(OnSuccess onSuccess, OnFail onFail) {
    Refresh(HttpRequest<>("player/heart/inbox/"), std::move(onSuccess), std::move(onFail));
}

void DonationController::ConsumeDonations(const std::string& donationId, int count, OnSuccess onSuccess,
                                          OnFail onFail) {
    Refresh(HttpRequest("player/heart/consume/", "POST", ConsumeDonationsRequestBody{donationId, count}),
            std::move(onSuccess), std::move(onFail));
}

void DonationController::Refresh(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail) {
    // The answer to a request that takes lives always counts: one that came in the meantime may not know about them.
    const bool isTaking = request.method == "POST";
    const auto take = [this, isTaking, number = order.Ask()](const DonationsResponseBody& answer) {
        // A consuming request draws a second number when its answer arrives. Say it was sent as 1,
        // and a refresh sent as 2 was answered first: the new number 3 is accepted, where 1 would
        // be refused. A refresh that is still open then has a lower number than the new one, so
        // its answer is dropped later.
        if (order.AcceptIfNew(isTaking ? order.Ask() : number)) donations = answer.donations;
    };
    // Success without content stands for an empty inbox here: the list is cleared and onSuccess
    // runs, instead of onFail.
    requests.Send<DonationsResponseBody>(std::move(request), take, std::move(onSuccess), std::move(onFail),
                                         RequestController::EmptyAnswer::MeansNone);
}

}  // namespace Clan
