/*
 * Collects an event's parameters, in order, and its design events. Constructors call the setters,
 * and the player's figures are read from their services at that moment, so an event keeps the
 * state of when it was made, even if it is sent later.
 */
#include "analytics/AnalyticsDataBase.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/PlayerFigures.h"
#include "kit/EnumNames.h"
#include "kit/Type.h"

namespace {

std::string_view TypeOfPage(page_names page) {
    switch (page) {
        case page_names::heart_popup:
        case page_names::main_menu:
        case page_names::rate_us:
        case page_names::splash:
        case page_names::spinner:
            return "surface";
        case page_names::result_lose:
        case page_names::result_win:
            return "result";
        case page_names::shop:
            return "shop";
        case page_names::match_detail:
            return "pre_match";
        case page_names::match:
            return "match";
        // Pages such as task_page have no type, and SetPage then leaves page_type out.
        default:
            return {};
    }
}

// 0 if the service is not registered.
template <class Figures>
int FigureOf(int (Figures::*figure)() const) {
    return ServiceLocator::Has<Figures>() ? (ServiceLocator::Find<Figures>().*figure)() : 0;
}

}  // namespace

std::string ToText(const AnalyticsValue& value) {
    // Handled apart, because fmt would write true and false in lower case.
    if (const bool* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
    return std::visit([](const auto& one) { return fmt::format("{}", one); }, value);
}

std::string AnalyticsDataBase::DefaultActivityName() const {
    static constexpr std::string_view prefix = "AnalyticsData_";
    const std::string name = TypeOf(*this).FullName();
    // AnalyticsData_Flag becomes Flag, while a name without the prefix, such as Fact, stays whole.
    return name.starts_with(prefix) ? name.substr(prefix.size()) : name;
}

void AnalyticsDataBase::Set(std::string_view key, AnalyticsValue value) {
    analyticParam[std::string(key)] = std::move(value);
}

void AnalyticsDataBase::AddDesignEvent(std::string id, std::optional<float> value) {
    designEvents.push_back({std::move(id), value});
}

void AnalyticsDataBase::SetPage(page_names page) {
    if (const std::string_view type = TypeOfPage(page); !type.empty()) Set("page_type", std::string(type));
    Set("page_name", std::string(NameOf(page)));
}

void AnalyticsDataBase::SetSink(std::string_view currency, int amount) {
    Set("sink_source", "sink");
    Set("currency_name", std::string(currency));
    // Callers pass what was spent as a positive number: 100 is stored as -100.
    Set("amount", -amount);
}

void AnalyticsDataBase::SetSource(std::string_view currency, int amount) {
    Set("sink_source", "source");
    Set("currency_name", std::string(currency));
    Set("amount", amount);
}

void AnalyticsDataBase::SetLives() { Set("currency1_inv", FigureOf(&PlayerFigures::LifeCount)); }
// A negative count is reported as 0.
void AnalyticsDataBase::SetDoneTasks() { Set("player_xp", std::max(FigureOf(&TaskFigures::DoneTasksCount), 0)); }
void AnalyticsDataBase::SetLevelNumber() { Set("player_level", GetCampaignLastLevelNumber()); }

AnalyticsData_Share::AnalyticsData_Share() {
    // Runs before the constructors of derived events, so these parameters come first, and a
    // derived event that sets one again changes its value but not its place.
    Set("currency2_inv", FigureOf(&PlayerFigures::CoinCount));
    SetLives();
    SetDoneTasks();
    Set("currency3_inv", FigureOf(&PlayerFigures::StarCount));
    SetLevelNumber();
    Set("cur_star", FigureOf(&PlayerFigures::LastDoneConfigId));
    Set("cur_stage", FigureOf(&TaskFigures::CurrentDay));
    Set("player_rank", FigureOf(&PlayerFigures::PlayCount));
}

// The stored level counts from 0, so 0 gives 1. Without the service the result is 1 too.
int GetCampaignLastLevelNumber() { return FigureOf(&PlayerFigures::LastUnlockedLevel) + 1; }
