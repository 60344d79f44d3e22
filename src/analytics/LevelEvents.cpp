/*
 * Fills in the parameters of the level events while they are constructed. The base constructor
 * runs first and sets what its group shares; then the leaf adds its own, partly through SetLoaded
 * or SetEnd. The match id and the move count are read from AnalyticsManager at that moment, so the
 * game must have set them before it makes the event.
 */
#include "analytics/LevelEvents.h"

#include "analytics/AnalyticsManager.h"

AnalyticsData_Snapshot::AnalyticsData_Snapshot() {
    SetDoneTasks();
    SetLives();
    SetLevelNumber();
}

AnalyticsData_Global_LevelEntry::AnalyticsData_Global_LevelEntry(std::string_view entryType, int levelNumber)
    : AnalyticsData_LevelEntry_Base(entryType, levelNumber) {
    // Taken once, so the event doesn't follow later moves. It is -1 if the manager has no question
    // to ask.
    Set("page_number", AnalyticsManager::MoveCount());
    Set("activity_type", "progress");
    Set("activity_step", levelNumber);
    Set("match_id", AnalyticsManager::MatchId());
}

// Runs after the base constructor and sets two of its keys again, so it must not be called
// earlier. For level 12 with 20 moves left, page_number is first set to 20 and then to 12.
void AnalyticsData_Global_LevelEntry::SetLoaded() {
    SetPage(page_names::match);
    Set("activity_name", "load_level");
    Set("activity_type", "gameplay");
    Set("page_number", levelNumber);
}

// Doesn't set page_number or activity_type itself, so here the values from the base constructor
// are left alone: the moves left, and "progress".
void AnalyticsData_Global_LevelEntry::SetEnd(std::string_view generalName, page_names page,
                                             std::string_view activityName) {
    Set("general_type", "progress");
    Set("general_name", std::string(generalName));
    SetPage(page);
    Set("activity_name", std::string(activityName));
}

AnalyticsData_Global_LevelEntry_Win::AnalyticsData_Global_LevelEntry_Win(int score, int extraMoveRetriesCount,
                                                                         int level)
    : AnalyticsData_Global_LevelEntry("Win", level), extraMoveRetriesCount(extraMoveRetriesCount) {
    SetEnd("match_win", page_names::result_win, "level_win");
    SetSource("coin", score);
}

AnalyticsData_Global_LevelEntry_Lose::AnalyticsData_Global_LevelEntry_Lose(int level)
    : AnalyticsData_Global_LevelEntry("Lose", level) {
    SetEnd("match_lose", page_names::result_lose, "level_lose");
}

// Shares the general name "match_lose" with a lost level. The page and the activity name tell the
// two apart.
AnalyticsData_Global_LevelEntry_GiveUp::AnalyticsData_Global_LevelEntry_GiveUp(int extraMoveRetriesCount, int level)
    : AnalyticsData_Global_LevelEntry("GiveUp", level), extraMoveRetriesCount(extraMoveRetriesCount) {
    SetEnd("match_lose", page_names::match, "level_result_back");
}

AnalyticsData_Global_LevelEntry_Continue_Extra_Move::AnalyticsData_Global_LevelEntry_Continue_Extra_Move(int cost,
                                                                                                         int level)
    : AnalyticsData_Global_LevelEntry("ExtraMove", level) {
    SetPage(page_names::result_lose);
    Set("activity_name", "level_continue");
    SetSink("coin", cost);
}

// The price of a retry is counted in hearts, while that of extra moves is in coins.
AnalyticsData_Global_LevelEntry_Retry::AnalyticsData_Global_LevelEntry_Retry(int extraMoveRetriesCount, int lostHearts,
                                                                             int level)
    : AnalyticsData_Global_LevelEntry("Retry", level), extraMoveRetriesCount(extraMoveRetriesCount) {
    SetPage(page_names::result_lose);
    Set("activity_name", "level_reply");
    SetSink("heart", lostHearts);
}

// The level is asked of the campaign and not passed in. It is set before any leaf's body runs, so
// the leaves can use it for activity_step.
AnalyticsData_InGame::AnalyticsData_InGame() : levelNumber(GetCampaignLastLevelNumber()) {
    SetPage(page_names::match);
    Set("activity_type", "gameplay");
    Set("page_number", levelNumber);
    Set("match_id", AnalyticsManager::MatchId());
}

AnalyticsData_Ingame_Blocked::AnalyticsData_Ingame_Blocked() {
    Set("activity_step", levelNumber);
    Set("activity_name", "blocked");
}

AnalyticsData_Ingame_In_Level_Back::AnalyticsData_Ingame_In_Level_Back(std::string_view type) {
    Set("activity_name", std::string(type));
    Set("activity_step", levelNumber);
}

AnalyticsData_InGame_PowerUp_Shop::AnalyticsData_InGame_PowerUp_Shop(std::string_view activityName,
                                                                     std::string_view powerUpName) {
    Set("item_type", "power_up");
    Set("item_name", std::string(powerUpName));
    Set("activity_type", "shop");
    Set("activity_step", levelNumber);
    Set("activity_name", std::string(activityName));
}
