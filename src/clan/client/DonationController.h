/*
 * Declares the requests to ask for lives, give them, list them and consume them. The last two
 * share Refresh and replace the stored donations.
 */
#pragma once

#include "clan/client/ModelsContainer.h"
#include "clan/client/RequestController.h"

namespace Clan {

// Lives that members of a team ask for and give to each other.
class DonationController : public Living {
  public:
    DonationController(RequestController& requests, Donations& donations) : requests(requests), donations(donations) {}

    void AskForDonation(OnSuccess onSuccess, OnFail onFail);
    void Donate(const std::string& requesterId, OnSuccess onSuccess, OnFail onFail);
    void RefreshDonations(OnSuccess onSuccess, OnFail onFail);
    void ConsumeDonations(const std::string& donationId, int count, OnSuccess onSuccess, OnFail onFail);

  private:
    void Refresh(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail);

    RequestController& requests;
    Donations& donations;
    // Numbers the refreshes and the consuming requests. Asking and donating need no number, as
    // they leave the donations alone.
    AnswerOrder order;
};

}  // namespace Clan
