#include "analytics/adapters/ResourcesAnalyticsAdapter.h"

#include <algorithm>
#include <array>

#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "foundation/base/PersistentTypes.h"
#include "shell/framework/GameManager.h"
#include "social/NeighborhoodChallengeManager.h"

namespace {

constexpr float SecondsPerInfiniteBooster = 300;  // so long a free one counts as one

std::string_view ConvertPowerUpIndexToCurrencyType(int index) {
    constexpr std::array<std::string_view, 3> names = {"PowerUpHammer", "PowerUpBroom", "PowerUpHand"};
    return index >= 0 && index < 3 ? names[std::size_t(index)] : "UndefinedPowerUp";
}
std::string_view ConvertBoosterIndexToCurrencyType(int index) {
    constexpr std::array<std::string_view, 3> names = {"BoosterBomb", "BoosterRainbow", "BoosterTntRainbow"};
    return index >= 0 && index < 3 ? names[std::size_t(index)] : "UndefinedBooster";
}

}  // namespace

ResourcesAnalyticsAdapter::ResourcesAnalyticsAdapter(GameManager& screens) {
    TryToHandleInitialResources();
    AddUserResourcesChangesListeners();
    screens.OnOpenState.Add({*this, &ResourcesAnalyticsAdapter::OnOpened});
    screens.OnCloseState.Add({*this, &ResourcesAnalyticsAdapter::OnClosed});
}

void ResourcesAnalyticsAdapter::TryToHandleInitialResources() {
    const PersistentInt isHandled("InitialResourcesHandledKey");
    if (isHandled.Get() == 1 || !ResourcesAnalyticsPortController::IsServerResourcesAnalyticsEnabled()) return;
    const GameProfiler& profile = ServiceLocator::Find<GameProfiler>();
    const BoostersManager& boosters = ServiceLocator::Find<BoostersManager>();
    const bool isFirstSession = PersistentInt("isFirstOpen").Get(1) == 1;
    const ResourcePort port{"Misc", isFirstSession ? "FirstSession" : "OldUser"};
    ports.OpenPort(port);
    Send("Coin", float(profile.CoinCount()));
    Send("Life", float(std::max(profile.LifeCount(), 5)));  // those that are missing come back by themselves
    Send("Ticket", float(ServiceLocator::Find<NeighborhoodChallengeManager>().TicketCount()));
    Send("Star", float(profile.StarCount()));
    Send("Key", float(profile.KeyCount()));
    for (const int index : {1, 2, 0})
        Send(ConvertPowerUpIndexToCurrencyType(index), float(profile.GetPowerupCount(index)));
    for (const int index : {0, 1, 2})
        Send(ConvertBoosterIndexToCurrencyType(index), float(boosters.GetBoosterCount(index)));
    ports.ClosePort(port);
    isHandled.Set(1);
}

void ResourcesAnalyticsAdapter::AddUserResourcesChangesListeners() {
    const auto report = [this](std::string_view currency) {
        return Delegate<int, int>(*this, [this, currency](int from, int to) { Send(currency, float(to - from)); });
    };
    GameProfiler& profile = ServiceLocator::Find<GameProfiler>();
    profile.OnCoinCountChange.Add(report("Coin"));
    profile.OnStarCountChange.Add(report("Star"));
    profile.OnKeyCountChange.Add(report("Key"));
    ServiceLocator::Find<LifeManager>().OnLifeCountChange.Add(report("Life"));
    ServiceLocator::Find<NeighborhoodChallengeManager>().Ticket().OnValueChanged.Add(report("Ticket"));
    profile.OnPowerUpCountChange.Add({*this, [this](int index, int from, int to) {
                                          Send(ConvertPowerUpIndexToCurrencyType(index), float(to - from));
                                      }});
    BoostersManager& boosters = ServiceLocator::Find<BoostersManager>();
    boosters.OnBoosterCountChange.Add({*this, [this](int index, int from, int to) {
                                           Send(ConvertBoosterIndexToCurrencyType(index), float(to - from));
                                       }});
    boosters.OnInfiniteBoosterAdded.Add({*this, [this](int index, int seconds) {
                                             Send(ConvertBoosterIndexToCurrencyType(index),
                                                  float(seconds) / SecondsPerInfiniteBooster);
                                         }});
}

void ResourcesAnalyticsAdapter::OnEvent(const GameEvent& event) {
    for (ResourcesBaseAnalyticsHandler* handler : handlers) handler->Handle(event);
}
void ResourcesAnalyticsAdapter::OnOpened(GameState& opened) {
    for (ResourcesBaseAnalyticsHandler* handler : handlers) handler->HandleGameStatesOpenings(opened);
}
void ResourcesAnalyticsAdapter::OnClosed(GameState& closed) {
    for (ResourcesBaseAnalyticsHandler* handler : handlers) handler->HandleGameStatesClosings(closed);
}
