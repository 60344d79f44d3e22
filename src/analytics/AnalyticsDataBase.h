#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "kit/EnumNames.h"
#include "kit/Ordered.h"

using AnalyticsValue = std::variant<int, std::int64_t, float, bool, std::string>;
std::string ToText(const AnalyticsValue& value);

// Where in the game something happened. The names go out as they stand here.
enum class page_names {
    match = 0,
    match_detail = 1,
    result_lose = 2,
    result_win = 3,
    task_page = 4,
    heart_popup = 5,
    ticket_popup = 6,
    levelInfo_popup = 7,
    main_menu = 8,
    rate_us = 9,
    shop = 10,
    splash = 11,
    spinner = 12,
    undefined = 13,
    lucky_spinner = 14,
    native_lucky_spiner = 15
};
constexpr auto NamesOf(page_names) {
    return std::to_array<EnumName<page_names>>({{page_names::match, "match"},
                                                {page_names::match_detail, "match_detail"},
                                                {page_names::result_lose, "result_lose"},
                                                {page_names::result_win, "result_win"},
                                                {page_names::task_page, "task_page"},
                                                {page_names::heart_popup, "heart_popup"},
                                                {page_names::ticket_popup, "ticket_popup"},
                                                {page_names::levelInfo_popup, "levelInfo_popup"},
                                                {page_names::main_menu, "main_menu"},
                                                {page_names::rate_us, "rate_us"},
                                                {page_names::shop, "shop"},
                                                {page_names::splash, "splash"},
                                                {page_names::spinner, "spinner"},
                                                {page_names::undefined, "undefined"},
                                                {page_names::lucky_spinner, "lucky_spinner"},
                                                {page_names::native_lucky_spiner, "native_lucky_spiner"}});
}

// A name for services that know events by a text alone, "Tutorial:Step:3", and the figure that belongs to it.
struct DesignEvent {
    std::string id;
    std::optional<float> value;
};

// Something that happened in the game, told to whoever measures it. Its class says what; its parameters are filled when
// it is made, from the base down.
class AnalyticsDataBase {
  public:
    virtual ~AnalyticsDataBase() = default;

    const OrderedMap<std::string, AnalyticsValue>& AnalyticParam() const { return analyticParam; }
    std::string DefaultActivityName() const;  // the class's name without what all events' names begin with
    const std::vector<DesignEvent>& DesignEvents() const { return designEvents; }

    bool SendWhenOffline = true;

  protected:
    void Set(std::string_view key, AnalyticsValue value);  // a key that is there keeps its place
    void AddDesignEvent(std::string id, std::optional<float> value = {});
    void SetPage(page_names page);
    void SetSink(std::string_view currency, int amount);
    void SetSource(std::string_view currency, int amount);
    void SetLives();
    void SetDoneTasks();
    void SetLevelNumber();

  private:
    OrderedMap<std::string, AnalyticsValue> analyticParam;
    std::vector<DesignEvent> designEvents;
};

// The base of those that also tell what the player owns and has reached.
class AnalyticsData_Share : public AnalyticsDataBase {
  protected:
    AnalyticsData_Share();
};

// The campaign level that the player has reached, counted from 1.
int GetCampaignLastLevelNumber();
