/*
 * Sends a typed gift code to the server and turns the answer into a gift that the player already
 * owns when the caller hears of it. A request fails at once if there is no server address or no
 * connection. Otherwise a good answer goes through Take, which reads it into GiftCodeAnswer and
 * applies it, while a failed request goes through ReasonIn, which picks a text for the player. The
 * jump in the story is not made here: Take just stores it in giftCodeTarget for the presentation
 * to act on.
 */
#include "server/cloud/gifts/GiftCodeController.h"

#include <nlohmann/json.hpp>

#include "analytics/ResourcePlace.h"
#include "economy/RewardConversionUtility.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/ScenorEx.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "server/AnswerReading.h"
#include "server/IUserProfile.h"
#include "server/client/GameServerMessages.h"
#include "server/client/URLRepositoryService.h"
#include "server/cloud/RunningSeason.h"
#include "shell/framework/Localization.h"

namespace {

// Mirrors the JSON of a good answer. The defaults stand for "nothing given": Take ignores a
// scenario index of 0 and a ticket flag that is false.
struct GiftCodeAnswer {
    struct SetScenarioConfig {
        int targetScenarioIndex = 0;

        void Describe(Fields& field) { field("targetScenarioIndex", targetScenarioIndex); }
    };
    struct GoldenTicketConfig {
        bool shouldMarkGoldenTicketAsPurchased = false;

        void Describe(Fields& field) { field("shouldMarkGoldenTicketAsPurchased", shouldMarkGoldenTicketAsPurchased); }
    };
    struct GiftCodeRewardConfig {
        std::vector<ServerReward> rewards;
        SetScenarioConfig setScenario;
        GoldenTicketConfig goldenTicket;

        void Describe(Fields& field) {
            field("rewards", rewards);
            field("setScenario", setScenario);
            field("goldenTicket", goldenTicket);
        }
    };
    std::string giftCodeName;
    GiftCodeRewardConfig rewardsConfig;

    void Describe(Fields& field) {
        field("giftCodeName", giftCodeName);
        field("rewardsConfig", rewardsConfig);
    }
};

std::string ConnectionFailed() { return Localized("Message/Network/InternetConnectionFailedTryLater"); }

// {"msg": text, "data": "{\"status\": 40}"}
std::string ReasonIn(const std::string& failure) {
    // The data member is JSON inside a string, so it needs a second parse. The checks run from the
    // outside in, because value() throws on anything but an object. A failure that does not have
    // this form, such as plain text from a lost connection, ends as the connection message.
    Json answer, data;
    if (!ParseJson(failure, answer) || !answer.is_object()) return ConnectionFailed();
    const Json message = answer.value("msg", Json());
    const Json details = answer.value("data", Json());
    if (!message.is_string() || !details.is_string() || !ParseJson(details.get<std::string>(), data) ||
        !data.is_object() || !data.value("status", Json()).is_number_integer())
        return ConnectionFailed();
    // Known states get a localized text, and the server's own msg is shown for the rest. With
    // {"msg": "Come back later", "data": "{\"status\": 55}"} the player reads "Come back later".
    switch (data["status"].get<int>()) {
        case 0:
        case 1:
            return ConnectionFailed();
        case 10:
            return Localized("Message/GiftCode/WrongCode");
        case 20:
            return Localized("Message/GiftCode/ExpiredCode");
        case 30:
            return Localized("Message/GiftCode/FullCapacity");
        case 40:
            return Localized("Message/GiftCode/UsedCode");
        default:
            return message.get<std::string>();
    }
}

}  // namespace

void GiftCodeController::RequestVerifyGiftCode(const std::string& code,
                                               Delegate<const std::shared_ptr<const GiftCodeData>&> onSuccess,
                                               Delegate<const std::string&> onFailure) {
    const std::string& server = ServiceLocator::Find<URLRepositoryService>().CurrentUrls().QuillmarkServer;
    const Device& device = ServiceLocator::Find<Device>();
    // Here onFailure runs before this method returns, so a caller must have set up its waiting
    // state before the call.
    if (server.empty() || !device.IsOnline()) return onFailure(ConnectionFailed());
    const Json body = {{"gamePackageName", device.AppId()},
                       {"env", "prod"},
                       {"globalUniqueId", ServiceLocator::Find<IUserProfile>().GlobalUserId()},
                       {"code", ScenorEx::TypedCode(code)}};
    // An answer that arrives but can't be read is reported like a lost connection. Take returns
    // null before it stores anything, so a failure never leaves half a gift behind.
    const auto take = [this, onSuccess, onFailure](const std::string& answer) {
        const auto gift = Take(answer);
        gift ? onSuccess(gift) : onFailure(ConnectionFailed());
    };
    ServiceLocator::Find<ServerConnection>().Request(
        {.requestType = HTTPRequestType::POST,
         .url = server + "/gift-code/player/use",
         .body = JsonText(body),
         .headers = {{"Content-Type", "application/json"}},
         .timeOut = 30},  // the server gives the prize only once, so its answer is worth waiting for
        {*this, take}, {*this, [onFailure](const std::string& failure) { onFailure(ReasonIn(failure)); }});
}

// Gives the player what the answer contains. Returns null if it is something else.
std::shared_ptr<const GiftCodeData> GiftCodeController::Take(const std::string& answer) {
    Json data;
    GiftCodeAnswer taken;
    if (!ReadOkAnswer(answer, data) || !data.is_object()) return nullptr;
    ReadAnswer(data, taken);
    // The names are bound by position, so they must follow the order of the members in
    // GiftCodeRewardConfig.
    const auto& [rewards, scenario, ticket] = taken.rewardsConfig;
    auto gift = std::make_shared<GiftCodeData>();
    gift->giftCodeName = taken.giftCodeName;
    gift->rewards = RewardParsingUtilities::ConvertToRewards(rewards);
    // A player who already has the ticket gets false here even if the code carries one, so it is
    // neither stored nor celebrated a second time.
    gift->hasGoldenTicket = ticket.shouldMarkGoldenTicketAsPurchased && RunningSeason::LacksGoldenTicket();

    const ResourcePlace from({"Misc", "GiftCode"});
    KeyValues().Together([&] {
        // First, as the rewards may then bring more badges.
        if (gift->hasGoldenTicket) RunningSeason::StoreGoldenTicket();
        for (const std::unique_ptr<Reward>& reward : gift->rewards) reward->Apply();
        // A code without a target leaves an earlier one alone: if 120 is still waiting to be
        // reached, an index of 0 does not cancel it.
        if (scenario.targetScenarioIndex > 0) giftCodeTarget.Set(scenario.targetScenarioIndex);
    });
    return gift;
}
