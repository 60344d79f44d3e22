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
    // The class's name without what all events' names begin with, unless the event has one of its own.
    virtual std::string DefaultActivityName() const;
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

// One that its id says all about: AnalyticsManager::SendEvent(Fact("SwampQuest:WinEvent"));
struct Fact : AnalyticsDataBase {
    explicit Fact(std::string id, std::optional<float> value = {}) { AddDesignEvent(std::move(id), value); }
};

// The base of those that also tell what the player owns and has reached.
class AnalyticsData_Share : public AnalyticsDataBase {
  protected:
    AnalyticsData_Share();
};

// The campaign level that the player has reached, counted from 1.
int GetCampaignLastLevelNumber();
