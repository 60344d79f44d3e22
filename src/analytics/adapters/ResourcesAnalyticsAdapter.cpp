/*
 * Turns changes in the player's coins, lives, boosters and other goods into resource events. The
 * constructor first reports the whole stock, if that has not been done yet, and then subscribes to
 * the change events of the managers. Both paths end in Send, which checks the server's switch and
 * adds the place. The stock comes first so that later differences build on an amount already
 * reported.
 */
#include "analytics/adapters/ResourcesAnalyticsAdapter.h"

#include <algorithm>
#include <array>

#include "analytics/AnalyticsInitializer.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/ResourcesEvent.h"
#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/ScreenPlaces.h"
#include "social/NeighborhoodChallengeManager.h"

namespace {

struct AnalyticsEvents {
    bool isResourcesEventsSendingEnable = false;

    void Describe(Fields& field) { field("isResourcesEventsSendingEnable", isResourcesEventsSendingEnable); }
};

// Read at each call and not kept, because the listeners stay subscribed whether the switch is on
// or off.
bool IsSwitchedOn() { return ServerConfig::Block<AnalyticsEvents>("analyticsEvents").isResourcesEventsSendingEnable; }

// Time is turned into a count by division: 900 seconds are reported as 3 boosters, 450 as 1.5.
constexpr float SecondsPerInfiniteBooster = 300;  // this much time counts as one booster
constexpr int AllLives = 5;

std::string ConvertPowerUpToCurrencyType(PowerUp powerUp) {
    const std::string_view name = NameOf(powerUp);  // empty for a wrong number in a developer's command
    return name.empty() ? "UndefinedPowerUp" : "PowerUp" + std::string(name);
}
std::string_view ConvertBoosterIndexToCurrencyType(Booster booster) {
    // The order must follow the numbers of the Booster values, since the value is used as the
    // index.
    constexpr std::array<std::string_view, 3> names = {"BoosterBomb", "BoosterRainbow", "BoosterTntRainbow"};
    const auto index = std::size_t(booster);
    // A negative value becomes a huge index in the cast, so this one comparison catches it too.
    return index < names.size() ? names[index] : "UndefinedBooster";
}

}  // namespace

ResourcesAnalyticsAdapter::ResourcesAnalyticsAdapter() {
    TryToHandleInitialResources();
    AddUserResourcesChangesListeners();
}

void ResourcesAnalyticsAdapter::TryToHandleInitialResources() {
    const PersistentInt isHandled("InitialResourcesHandledKey");
    // Nothing is marked as handled on this way out, so a player for whom sending is off gets his
    // report at a later start, once it is on.
    if (isHandled.Get() == 1 || !IsSwitchedOn() || !Authored<AnalyticsSettings>().isEnabled) return;
    const GameProfiler& profile = Profile();
    const BoostersManager& boosters = Boosters();
    const bool isFirstSession = PersistentInt("isFirstOpen").Get(1) == 1;
    // Send finds this place through ResourcePlace::Current, so the object has to live until the
    // last amount below is sent.
    const ResourcePlace from({"Misc", isFirstSession ? "FirstSession" : "OldUser"});
    Send("Coin", float(profile.CoinCount()));
    // With 3 lives this reports 5, with 7 it reports 7.
    Send("Life", float(std::max(profile.LifeCount(), AllLives)));  // missing ones come back by themselves
    Send("Ticket", float(Challenge().TicketCount()));
    Send("Star", float(profile.StarCount()));
    Send("Key", float(profile.KeyCount()));
    for (const PowerUp powerUp : {PowerUp::Broom, PowerUp::Hand, PowerUp::Hammer})
        Send(ConvertPowerUpToCurrencyType(powerUp), float(profile.GetPowerupCount(powerUp)));
    for (const auto& [booster, name] : NamesOf(Booster()))
        Send(ConvertBoosterIndexToCurrencyType(booster), float(boosters.GetBoosterCount(booster)));
    // Set only after all the amounts are sent. If something stops the method earlier, the whole
    // report is made again next time.
    isHandled.Set(1);
}

void ResourcesAnalyticsAdapter::AddUserResourcesChangesListeners() {
    // The delegate keeps only a view of the name, which must therefore outlive the subscription;
    // the literals passed below do.
    const auto report = [this](std::string_view currency) {
        // The sign tells the direction: from 10 to 7 sends -3, a spending.
        return Delegate<int, int>(*this, [currency](int from, int to) { Send(currency, float(to - from)); });
    };
    GameProfiler& profile = Profile();
    profile.OnCoinCountChange.Add(report("Coin"));
    profile.OnStarCountChange.Add(report("Star"));
    profile.OnKeyCountChange.Add(report("Key"));
    ServiceLocator::Find<LifeManager>().OnLifeCountChange.Add(report("Life"));
    Challenge().Ticket().OnValueChanged.Add(report("Ticket"));
    profile.OnPowerUpCountChange.Add({*this, [](PowerUp powerUp, int from, int to) {
                                          // The name is a temporary string, which lives until Send
                                          // returns; Send's view of it must not be kept for
                                          // longer.
                                          Send(ConvertPowerUpToCurrencyType(powerUp), float(to - from));
                                      }});
    BoostersManager& boosters = Boosters();
    boosters.OnBoosterCountChange.Add({*this, [](Booster booster, int from, int to) {
                                           Send(ConvertBoosterIndexToCurrencyType(booster), float(to - from));
                                       }});
    // Boosters given for a time arrive as seconds and not as a pair of counts, so they have a
    // listener of their own.
    boosters.OnInfiniteBoosterAdded.Add({*this, [](Booster booster, int seconds) {
                                             Send(ConvertBoosterIndexToCurrencyType(booster),
                                                  float(seconds) / SecondsPerInfiniteBooster);
                                         }});
}

void ResourcesAnalyticsAdapter::Send(std::string_view currency, float amount) {
    if (amount == 0 || !IsSwitchedOn()) return;
    const Ptr<const ResourcePort> current = ResourcePlace::Current();
    // A place that was named explicitly wins; the open screen is asked only when there is none.
    const ResourcePort place = current ? *current : ScreenPlaces::Port();
    AnalyticsManager::SendEvent(AnalyticsData_ResourcesEvent(place.itemType, place.itemId, currency, amount));
}
