/*
 * Stands in for the server by choosing an invented answer from the request's path alone; method,
 * headers and body are ignored. The answers are built from the same structs that FriendsService
 * reads and then turned into JSON, so they pass through its normal parsing.
 */
#include "social/client/FriendsMockRequestHandler.h"

#include <fmt/format.h>

#include "kit/Text.h"
#include "kit/ValueType.h"
#include "social/client/Friends.h"

namespace {

// Has to match the start of the path that FriendsService::SearchPlayers builds, or searches get
// the answer for actions.
constexpr const char* SearchPath = "player/search/?search=";

// The details follow from the id, so a player looks the same in each list: 12 has 5 help points
// and is online, 13 has 6 and is offline.
FriendPlayerResponseModel Player(int id, const std::string& name, int level, const std::string& teamName = {}) {
    return {.id = id,
            .zelvaneId = fmt::format("mock-{}", id),
            .profileName = name,
            .score = level,
            .level = level,
            .avatar = "UserAvatar_Default",
            .helpPoints = id % 7,
            .isOnline = id % 2 == 0,
            .teamName = teamName};
}

std::string UrlDecoded(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Two characters must follow the percent sign; a cut-off "%6" at the end is copied as it
        // stands. "D%61n" becomes "Dan". Letters of several bytes are put together again byte by
        // byte.
        if (text[i] == '%' && i + 2 < text.size()) {
            plain += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

// Finds the term anywhere in a name, whatever the letter case: "dan" gives Daniel and Dana, so
// `count` is 2. An empty term matches all players, even the one without a name.
FriendSearchResponseBody PlayersCalled(std::string_view searchTerm) {
    const std::string wanted = Lowered(Trimmed(searchTerm));
    FriendSearchResponseBody answer;
    for (const FriendPlayerResponseModel& player :
         {Player(21, "Parisa", 61, "Pomegranates"), Player(22, "Daniel", 12), Player(23, "", 4),
          Player(24, "Mina", 88, "Night Owls"), Player(25, "Omid", 35), Player(26, "Dana", 150, "Pomegranates"),
          Player(27, "Kian", 7), Player(28, "Minoo", 42)})
        if (Lowered(player.profileName).find(wanted) != std::string::npos) answer.results.push_back(player);
    answer.count = static_cast<int>(answer.results.size());
    // All matches fit on one page, whichever page was asked for.
    answer.totalPages = answer.count > 0 ? 1 : 0;
    return answer;
}

std::string AnswerTo(const std::string& path) {
    // The list paths are compared whole. A prefix test for "friend/" would also catch the actions,
    // such as "friend/unfriend/".
    if (path == "friend/inbox/")
        return ToJson(FriendInboxResponseBody{{{.id = 1, .sender = Player(11, "Sara", 48), .type = "FriendRequest"},
                                               {.id = 2,
                                                .sender = Player(12, "Babak", 73, "Night Owls"),
                                                .message = "is requesting a life!",
                                                .type = "LifeRequest",
                                                .lockTimestamp = "2030-01-01T12:00:00+00:00"}}});
    if (path == "friend/")
        return ToJson(GetFriendsResponseBody{
            {Player(12, "Babak", 73, "Night Owls"), Player(13, "Laleh", 39), Player(14, "Reza", 105, "Pomegranates")}});
    if (path == "friend/suggest/")
        return ToJson(FriendSuggestionsResponseBody{
            {Player(15, "Nima", 52), Player(16, "Shirin", 90, "Pomegranates"), Player(17, "Taha", 18)}});
    if (path.starts_with(SearchPath)) {
        const std::string query = path.substr(std::string_view(SearchPath).size());
        // Cuts off "&page=2" before decoding, so that an encoded "&" within the term survives.
        return ToJson(PlayersCalled(UrlDecoded(query.substr(0, query.find('&')))));
    }
    // Any other path is taken for an action and succeeds.
    return ToJson(FriendActionResponseBody{"Mock friend request completed successfully."});
}

}  // namespace

void FriendsMockRequestHandler::Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
    // The callback runs before Send returns, so callers must have their state ready before they
    // send.
    onAnswer({200, AnswerTo(request.path)});
}
