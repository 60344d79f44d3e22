#include "tests/support/server/World.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/DateTime.h"
#include "kit/Numbers.h"
#include "tests/support/server/Protocol.h"

namespace gameserver {

namespace {

constexpr std::int64_t Week = 7 * 24 * 3600;

void SetWhereMissing(std::int64_t& time, std::int64_t value) {
    if (time == 0) time = value;
}

}  // namespace

std::string Player::ReferralCode() const { return fmt::format("FRIEND{}", id); }

EventStage Event::StageAt(std::int64_t time) const {
    if (time < start) return EventStage::PreActive;
    if (time < end) return EventStage::Active;
    return time < terminated ? EventStage::Finished : EventStage::Terminated;
}

std::string Tokens::New(OrderedMap<std::string, int>& kind, int account) {
    const std::string token = fmt::format("token-{}-of-{}", ++last, account);
    kind[token] = account;
    return token;
}

World::World() {
    config["clanServerConfig"] = R"({"isClanActive": true})";
    config["neighborhoodChallengeServerConfig"] = R"({"maxTicket": 5})";
}

Player& World::Player(const std::string& globalId) {
    const auto found = std::ranges::find_if(
        players, [&](const auto& player) { return player.globalId == globalId && !player.isDeleted; });
    if (found != players.end()) return *found;
    gameserver::Player& player = players.emplace_back();
    player.id = 100 + static_cast<int>(players.size());
    player.globalId = globalId;
    // A game tells its player's name only once, perhaps to an earlier run of this program.
    player.name = globalId.starts_with("DEVICE_ID_") ? "Player" : globalId;
    return player;
}

Player* World::FindPlayer(int id) {
    const auto found = std::ranges::find(players, id, &gameserver::Player::id);
    return found == players.end() ? nullptr : &*found;
}

Player* World::FindPlayer(const std::string& id) { return FindPlayer(ToNumber<int>(id).value_or(0)); }

Team& World::AddTeam(const std::string& name, const std::vector<std::string>& memberGlobalIds) {
    Team& team = teams.emplace_back();
    team.id = 10 + static_cast<int>(teams.size());
    team.name = name;
    for (const std::string& member : memberGlobalIds) Join(Player(member), team);
    return team;
}

Event& World::AddEvent(Event event) {
    if (event.repetition.empty()) event.repetition = "r-" + event.id;
    SetWhereMissing(event.start, time);
    SetWhereMissing(event.preActiveStart, event.start);
    SetWhereMissing(event.end, event.start + Week);
    SetWhereMissing(event.terminated, event.end + Week);
    return events.emplace_back(std::move(event));
}

Event* World::FindEvent(const std::string& repetition) {
    const auto found = std::ranges::find(events, repetition, &Event::repetition);
    return found == events.end() ? nullptr : &*found;
}

Challenge& World::AddChallenge(Challenge challenge) {
    SetWhereMissing(challenge.start, time);
    SetWhereMissing(challenge.end, challenge.start + Week);
    return challenges.emplace_back(std::move(challenge));
}

Creative& World::AddCreative(Creative creative) {
    if (creative.id == 0) creative.id = 1 + static_cast<int>(creatives.size());
    if (creative.file.empty()) creative.file = creative.type == "InterstitialSound" ? "sound.mp3" : "picture.png";
    return creatives.emplace_back(std::move(creative));
}

void Event::Count(std::int64_t now) {
    const bool isFinal = IsFinalCountDue(now);
    lastCount = now;
    for (auto& [player, part] : participants) {
        part.countedScore = part.score;
        if (isFinal) part.finalTeam = player->team;
    }
}

// Before anybody changes his team.
void World::CountEndedEvents() {
    for (Event& event : events)
        if (event.IsFinalCountDue(time)) event.Count(time);
}

void World::Join(gameserver::Player& player, Team& team) {
    CountEndedEvents();
    std::erase(team.waiting, &player);
    std::erase_if(team.chat, [&](const ChatMessage& message) {
        return message.type == "JoinRequest" && message.owner == &player;
    });
    team.members.push_back(&player);
    if (!team.owner) team.owner = &player;
    player.team = &team;
    Write(player, team, "Join");
}

void World::Leave(gameserver::Player& player, const std::string& messageType) {
    CountEndedEvents();
    Team& team = *player.team;
    std::erase(team.members, &player);
    std::erase_if(team.chat, [&](const ChatMessage& message) {
        return message.type == "LifeRequest" && message.owner == &player;
    });
    if (team.owner == &player) team.owner = team.members.empty() ? nullptr : team.members.front();
    player.team = nullptr;
    Write(player, team, messageType);
}

ChatMessage& World::Write(gameserver::Player& player, Team& team, const std::string& type, const std::string& text) {
    const std::string now = DateTime::FromUnixSeconds(time).ToText();
    return *team.chat.insert(team.chat.begin(), {fmt::format("m{}", ++lastMessage), &player, type, text, now, {}});
}

void World::AskForLives(gameserver::Player& player) {
    std::erase_if(player.team->chat, [&](const ChatMessage& message) {
        return message.type == "LifeRequest" && message.owner == &player;
    });
    player.lastLifeRequest = time;
    Write(player, *player.team, "LifeRequest");
}

void World::GiveLife(gameserver::Player& giver, gameserver::Player& asker) {
    const auto asksForLives = [&](const ChatMessage& message) {
        return message.type == "LifeRequest" && message.owner == &asker;
    };
    if (!asker.team || giver.team != asker.team) throw Refused("You are not in one team.");
    const auto asked = std::ranges::find_if(asker.team->chat, asksForLives);
    if (asked == asker.team->chat.end()) throw Refused("Nobody asks for this life.");
    if (&giver == &asker) throw Refused("You cannot help yourself.");
    if (std::ranges::find(asked->donors, &giver) != asked->donors.end()) throw Refused("You have helped already.");
    if (static_cast<int>(asked->donors.size()) >= livesPerRequest) throw Refused("Others were faster.");
    asked->donors.push_back(&giver);
    ++giver.helpPoints;
    const auto bucket = std::ranges::find(asker.lives, asked->id, &Player::Lives::id);
    if (bucket == asker.lives.end())
        asker.lives.push_back({asked->id, {&giver}});
    else
        bucket->donors.push_back(&giver);
}

void World::ExpireAccessTokens() {
    tokens.access.clear();
    cloudTokens.access.clear();
}

void World::ExpireRefreshTokens() {
    tokens.refresh.clear();
    cloudTokens.refresh.clear();
}

}  // namespace gameserver
