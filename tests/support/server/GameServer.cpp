#include "tests/support/server/GameServer.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>
#include <nlohmann/json.hpp>

#include "kit/Json.h"

using gameserver::Answer;
using gameserver::Request;

namespace {

std::string HttpText(const Answer& answer) {
    return fmt::format("HTTP/1.1 {} \r\nContent-Type: {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}",
                       answer.status, answer.type, answer.body.size(), answer.body);
}

std::string Without(const std::string& answer, const std::string& place) {
    Json tree = gameserver::FromText(answer);
    const Json::json_pointer left(place);
    if (tree.at(left.parent_pointer()).erase(left.back()) == 0) throw std::invalid_argument("Not there: " + place);
    return JsonText(tree);
}

}  // namespace

GameServer::GameServer(int port) : connection(port) {
    connection.answer = [this](const std::string& text) { return AnswerOf(text); };
}

std::string GameServer::AddressList() const {
    return fmt::format(
        R"({{"QuillmarkServer": "{0}game", "QuillmarkFailServer": "{0}fail", )"
        R"("TessaloomLiveopsServer": "{0}liveops/", "JWTServer": "{0}token/", "CloudSaveServer": "{0}cloud"}})",
        Url("/"));
}

void GameServer::Poll() {
    const auto waiting = std::ranges::partition(late, [this](const Late& answer) { return answer.time > time; });
    for (const Late& due : waiting)
        due.answer.empty() ? connection.HangUpOn(due.request) : connection.AnswerLate(due.request, due.answer);
    late.erase(waiting.begin(), waiting.end());
    connection.Poll();
}

void GameServer::Next(const std::string& request, Script script) { scripts.emplace_back(request, std::move(script)); }

std::vector<Request> GameServer::Asked(const std::string& request) const {
    std::vector<Request> asked;
    std::ranges::copy_if(requests, std::back_inserter(asked),
                         [&](const Request& one) { return one.Name() == request; });
    return asked;
}

std::string GameServer::AnswerOf(const std::string& text) {
    const Request& request = requests.emplace_back(text);
    const Script script = TakeScript(request);
    const bool isHeard = script.status < 400 || script.status == BadGateway;
    Answer answer = isHeard ? AnswerTo(*this, request) : Answer::Nothing();
    if (script.status) answer.status = script.status;
    if (script.status || !script.body.empty()) answer.body = script.body;
    if (!script.without.empty()) answer.body = Without(answer.body, script.without);
    if (script.never) return {};
    if (script.late == 0 && !script.breaksOff) return HttpText(answer);
    late.push_back(
        {time + script.late, connection.requests.size() - 1, script.breaksOff ? std::string() : HttpText(answer)});
    return {};
}

GameServer::Script GameServer::TakeScript(const Request& request) {
    const auto found = std::ranges::find(scripts, request.Name(), &std::pair<std::string, Script>::first);
    if (found == scripts.end()) return line ? line(request) : Script();
    Script script = found->second;
    if (--found->second.times <= 0) scripts.erase(found);
    return script;
}
