#include "tests/support/server/Protocol.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>
#include <iterator>
#include <nlohmann/json.hpp>
#include <optional>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Numbers.h"
#include "kit/Text.h"

namespace gameserver {

namespace {

std::string Decoded(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%' && i + 2 < text.size()) {
            decoded += static_cast<char>(std::strtol(std::string(text.substr(i + 1, 2)).c_str(), nullptr, 16));
            i += 2;
        } else {
            decoded += text[i];
        }
    }
    return decoded;
}

// Compares a value with a form while walking through both. The form is always read to its end, even where the value
// lacks something.
class FormReader {
  public:
    explicit FormReader(std::string_view form) : rest(form) {}

    bool Fits(const Json* value) {
        bool fits = FitsOne(value);
        while (Take(" or ")) fits |= FitsOne(value);
        return fits;
    }

  private:
    bool FitsOne(const Json* value) {
        if (Take("{")) return FitsObject(value);
        if (Take("[")) return FitsList(value);
        if (rest.starts_with('"')) {
            const std::string text = Quoted();
            return value && value->is_string() && *value == text;
        }
        if (Take("text")) return value && value->is_string();
        if (Take("object")) return value && value->is_object();
        if (Take("int")) return value && value->is_number_integer();
        if (Take("float")) return value && value->is_number();
        if (Take("bool")) return value && value->is_boolean();
        if (Take("true")) return value && *value == true;
        if (Take("null")) return value && value->is_null();
        throw std::logic_error(fmt::format("No form: {}", rest));
    }
    bool FitsObject(const Json* value) {
        bool fits = value && value->is_object();
        std::size_t count = 0;
        for (; !Take("}"); ++count) {
            Take(", ");
            const std::string key = Quoted();
            Take(": ");
            const Json* member = nullptr;
            if (fits && count < value->size()) {
                const auto found = std::next(value->begin(), static_cast<std::ptrdiff_t>(count));
                if (found.key() == key) member = &*found;
            }
            fits &= Fits(member);
        }
        return fits && value->size() == count;
    }
    bool FitsList(const Json* value) {
        bool fits = value && value->is_array();
        const std::string_view element = rest;
        Fits(nullptr);
        const std::string_view behind = rest;
        if (fits)
            for (const Json& entry : *value) {
                rest = element;
                fits &= Fits(&entry);
            }
        rest = behind;
        Take("]");
        return fits;
    }
    std::string Quoted() {
        rest.remove_prefix(1);
        const std::string text(rest.substr(0, rest.find('"')));
        rest.remove_prefix(text.size() + 1);
        return text;
    }
    bool Take(std::string_view text) {
        if (!rest.starts_with(text)) return false;
        rest.remove_prefix(text.size());
        return true;
    }

    std::string_view rest;
};

std::optional<OrderedMap<std::string, std::string>> Match(std::string_view pattern, std::string_view text) {
    OrderedMap<std::string, std::string> named;
    while (!pattern.empty()) {
        if (pattern.front() != '<') {
            if (!text.starts_with(pattern.front())) return {};
            pattern.remove_prefix(1);
            text.remove_prefix(1);
            continue;
        }
        const std::string name(pattern.substr(1, pattern.find('>') - 1));
        const std::string_view value = text.substr(0, text.find_first_of("/&?"));
        if (name == "int" && !ToNumber<int>(value)) return {};
        named[name] = Decoded(value);
        pattern.remove_prefix(name.size() + 2);
        text.remove_prefix(value.size());
    }
    if (!text.empty()) return {};
    return named;
}

// What is wrong with the headers and tokens of a request, by the rules of its family. Empty if nothing is.
std::string HeaderObjection(const Family& family, const Request& request) {
    for (const auto& [name, value] : family.headers) {
        const std::string sent = request.Header(name);
        const std::vector<std::string> allowed = Split(value, " or ");
        if (value.empty() ? sent.empty() : std::ranges::find(allowed, sent) == allowed.end())
            return fmt::format("The header {} must be {}, not \"{}\"", name, value.empty() ? "there" : value, sent);
    }
    if (family.base == "/token/") {
        const bool isJson = request.Header("Content-Type").starts_with("application/json");
        if (isJson == request.body.empty())
            return "A body needs the content type application/json, and without a body there is none";
    }
    const std::string shown = request.Header("Authorization");
    if (family.shows == Shows::Nothing && !shown.empty()) return "It must go without credentials";
    if (family.shows == Shows::GameToken && !shown.empty() && !shown.starts_with("Token "))
        return "The token of a game stands behind \"Token \"";
    return {};
}

int AskerOf(const World& world, const Family& family, const Request& request) {
    if (family.shows == Shows::Nothing || family.shows == Shows::GameToken) return 0;
    const auto& access = (family.shows == Shows::PlayerToken ? world.tokens : world.cloudTokens).access;
    const std::string shown = request.Header("Authorization");
    const auto found = shown.starts_with("Bearer ") ? access.find(shown.substr(7)) : access.end();
    if (found != access.end()) return found->second;
    const Json message = {{"token_class", "AccessToken"}, {"token_type", "access"}, {"message", "Token is expired"}};
    throw Refusal{{401,
                   {{"detail", "Given token not valid for any token type"},
                    {"code", "token_not_valid"},
                    {"messages", Json::array({message})}}}};
}

Answer Misread(const Request& request, const std::string& why) {
    LogError(fmt::format("The client misreads the protocol: {} {}\n{}\n{}", request.method, request.address,
                         request.body, why));
    return {400, {{"detail", why}}};
}

Answer AnswerOf(World& world, const Family& family, const Route& route, const Request& request,
                OrderedMap<std::string, std::string> named) {
    if (const std::string objection = HeaderObjection(family, request); !objection.empty())
        return Misread(request, objection);
    Json body;
    const bool isJson = route.sends.starts_with('{');
    if (isJson ? !ParseJson(request.body, body) || !HasForm(body, route.sends) : request.body != route.sends)
        return Misread(request, "The body must be " + (route.sends.empty() ? "empty" : route.sends));
    try {
        const Call call{request, body, std::move(named), AskerOf(world, family, request)};
        return route.answer(world, call);
    } catch (const Refusal& refusal) {
        return refusal.answer;
    } catch (const std::exception& error) {
        return Misread(request, error.what());
    }
}

std::vector<Family> AllFamilies() {
    std::vector<Family> all;
    for (const auto requests : {AccountRequests, ConfigurationRequests, OlderEventRequests, EventRequests,
                                BoardRequests, FarmRequests, SurvivalRequests, CloudSaveRequests, ClanRequests,
                                FriendRequests, ReferralRequests, ChallengeRequests, AdvertRequests})
        std::ranges::move(requests(), std::back_inserter(all));
    return all;
}

}  // namespace

Request::Request(const std::string& text) {
    const std::size_t end = text.find("\r\n\r\n");
    const std::vector<std::string> lines = Split(text.substr(0, end), "\r\n");
    const std::vector<std::string> first = Split(lines.front(), " ");
    method = first.front();
    if (first.size() > 1) address = first[1];
    for (std::size_t i = 1; i < lines.size(); ++i) {
        const std::size_t colon = lines[i].find(':');
        headers.emplace_back(lines[i].substr(0, colon), Trimmed(std::string_view(lines[i]).substr(colon + 1)));
    }
    body = text.substr(end + 4);
}

std::string Request::Header(std::string_view name) const {
    for (const auto& [key, value] : headers)
        if (Lowered(key) == Lowered(name)) return value;
    return {};
}

std::string Request::Name() const { return method + " " + address.substr(0, address.find('?')); }

Answer::Answer(const Json& body) : body(JsonText(body)) {}
Answer::Answer(int status, const Json& body) : status(status), body(JsonText(body)) {}

Refusal Refused(const std::string& detail, int status) { return {{status, {{"detail", detail}}}}; }

Player& Call::Asker(World& world) const {
    if (asker) return *world.FindPlayer(asker);
    const auto found = named.find("globalUniqueId");
    return world.Player(found != named.end() ? found->second : body.at("globalUniqueId").get<std::string>());
}

Answer AnswerTo(World& world, const Request& request) {
    static const std::vector<Family> families = AllFamilies();
    for (const Family& family : families)
        for (const Route& route : family.routes) {
            const std::size_t blank = route.request.find(' ');
            if (route.request.substr(0, blank) != request.method) continue;
            if (auto named = Match(family.base + route.request.substr(blank + 1) + family.ending, request.address))
                return AnswerOf(world, family, route, request, std::move(*named));
        }
    if (request.address.starts_with("/fail")) return {500, {{"msg", "fail"}}};
    Answer unknown = Misread(request, "There is no such request");
    unknown.status = 404;
    return unknown;
}

bool HasForm(const Json& value, std::string_view form) { return FormReader(form).Fits(&value); }

Json FromText(const std::string& json) {
    Json tree;
    if (!ParseJson(json, tree)) throw std::invalid_argument("Not JSON: " + json);
    return tree;
}

}  // namespace gameserver
