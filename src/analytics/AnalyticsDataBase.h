#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "kit/Ordered.h"

using AnalyticsValue = std::variant<int, std::int64_t, float, bool, std::string>;
std::string ToText(const AnalyticsValue& value);

// Where in the game something happened. The names are sent as they are written here.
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

// What some services get in place of parameters: a text such as "Tutorial:Step:3", and perhaps a number.
struct DesignEvent {
    std::string id;
    std::optional<float> value;
};

// Something that happened in the game, as it is reported to analytics. Its class says what it was. The constructors
// fill in its parameters, beginning with the base's.
class AnalyticsDataBase {
  public:
    virtual ~AnalyticsDataBase() = default;

    const OrderedMap<std::string, AnalyticsValue>& AnalyticParam() const { return analyticParam; }
    // The class's name without the prefix that all events share, unless the event has a name of its own.
    virtual std::string DefaultActivityName() const;
    const std::vector<DesignEvent>& DesignEvents() const { return designEvents; }

    bool SendWhenOffline = true;

  protected:
    void Set(std::string_view key, AnalyticsValue value);  // an existing key keeps its place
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

// An event that consists of its id: AnalyticsManager::SendEvent(Fact("SwampQuest:WinEvent"));
struct Fact : AnalyticsDataBase {
    explicit Fact(std::string id, std::optional<float> value = {}) { AddDesignEvent(std::move(id), value); }
};

// The base of events that also tell what the player owns and has reached.
class AnalyticsData_Share : public AnalyticsDataBase {
  protected:
    AnalyticsData_Share();
};

// The campaign level that the player has reached, counted from 1.
int GetCampaignLastLevelNumber();
