/*
 * Declares the events of a level as a tree of structs. Bases with protected constructors set the
 * shared parameters, and small leaf types add the name and the values of one occurrence. A caller
 * makes a leaf and hands it to AnalyticsManager::SendEvent, which moves it to the heap. As the
 * string fields are const, that move copies them.
 */
#pragma once

#include "analytics/AnalyticsDataBase.h"

// Events of a level.

struct AnalyticsData_Snapshot : AnalyticsDataBase {
  protected:
    // Protected, so a snapshot is made through a derived type, which gets the tasks, lives and
    // level number as they are at that moment.
    AnalyticsData_Snapshot();
};
// Neither of these two adds a parameter: the type alone tells the opening from the result.
struct AnalyticsData_Snapshot_Open : AnalyticsData_Snapshot {};
struct AnalyticsData_Snapshot_Result : AnalyticsData_Snapshot {};

// --- The level's course: how it was begun, and how it went on and ended

struct AnalyticsData_LevelEntry_Base : AnalyticsData_Share {
    // A copy, not a view: the event may wait in the manager's buffer long after the caller's text
    // is gone.
    const std::string entryType;
    const int levelNumber;

  protected:
    AnalyticsData_LevelEntry_Base(std::string_view entryType, int levelNumber)
        : entryType(entryType), levelNumber(levelNumber) {}
};

// The constructor sets what all of these share. Then a leaf calls SetLoaded when a level begins,
// or SetEnd when it is won, lost or given up. Continue_Extra_Move, Retry and Abort call neither,
// and set what they need themselves.
struct AnalyticsData_Global_LevelEntry : AnalyticsData_LevelEntry_Base {
  protected:
    AnalyticsData_Global_LevelEntry(std::string_view entryType, int levelNumber);
    void SetLoaded();
    void SetEnd(std::string_view generalName, page_names page, std::string_view activityName);
};
// The entry type is "Load", not "Start", so a provider that compares entryType must look for that
// word.
struct AnalyticsData_Global_LevelEntry_Start : AnalyticsData_Global_LevelEntry {
    explicit AnalyticsData_Global_LevelEntry_Start(int level) : AnalyticsData_Global_LevelEntry("Load", level) {
        SetLoaded();
    }
};
// This and the next two set the same parameters as Start. What tells them apart is entryType and
// the type itself.
struct AnalyticsData_Global_LevelEntry_DoubleBomb : AnalyticsData_Global_LevelEntry {
    explicit AnalyticsData_Global_LevelEntry_DoubleBomb(int level)
        : AnalyticsData_Global_LevelEntry("DoubleBomb", level) {
        SetLoaded();
    }
};
struct AnalyticsData_Global_LevelEntry_Rainbow : AnalyticsData_Global_LevelEntry {
    explicit AnalyticsData_Global_LevelEntry_Rainbow(int level) : AnalyticsData_Global_LevelEntry("Rainbow", level) {
        SetLoaded();
    }
};
struct AnalyticsData_Global_LevelEntry_TNTRainbow : AnalyticsData_Global_LevelEntry {
    explicit AnalyticsData_Global_LevelEntry_TNTRainbow(int level)
        : AnalyticsData_Global_LevelEntry("TNTRainbow", level) {
        SetLoaded();
    }
};
struct AnalyticsData_Global_LevelEntry_Win : AnalyticsData_Global_LevelEntry {
    AnalyticsData_Global_LevelEntry_Win(int score, int extraMoveRetriesCount, int level);
    // The constructor doesn't set it as a parameter, so a provider that wants it must know this
    // type and read the field.
    const int extraMoveRetriesCount;
};
struct AnalyticsData_Global_LevelEntry_Lose : AnalyticsData_Global_LevelEntry {
    explicit AnalyticsData_Global_LevelEntry_Lose(int level);
};
struct AnalyticsData_Global_LevelEntry_GiveUp : AnalyticsData_Global_LevelEntry {
    AnalyticsData_Global_LevelEntry_GiveUp(int extraMoveRetriesCount, int level);
    const int extraMoveRetriesCount;
};
struct AnalyticsData_Global_LevelEntry_Continue_Extra_Move : AnalyticsData_Global_LevelEntry {
    AnalyticsData_Global_LevelEntry_Continue_Extra_Move(int cost, int level);
};
// All three arguments are ints, so a wrong order still compiles: first the retries, then the
// hearts lost, then the level.
struct AnalyticsData_Global_LevelEntry_Retry : AnalyticsData_Global_LevelEntry {
    AnalyticsData_Global_LevelEntry_Retry(int extraMoveRetriesCount, int lostHearts, int level);
    const int extraMoveRetriesCount;
};
// Adds no page and no activity name. For level 7 it has what the base constructor sets, such as
// activity_step 7 and activity_type "progress".
struct AnalyticsData_Global_LevelEntry_Abort : AnalyticsData_Global_LevelEntry {
    explicit AnalyticsData_Global_LevelEntry_Abort(int level) : AnalyticsData_Global_LevelEntry("Abort", level) {}
};

// The same once more for a special kind of level, such as "ChallengeLevel".
struct AnalyticsData_Specific_LevelEntry : AnalyticsData_LevelEntry_Base {
    // Sets no parameters, unlike the global events: the entry type, the category and the level are
    // found in the fields alone, and the match id and the move count are not added.
    AnalyticsData_Specific_LevelEntry(std::string_view entryType, std::string_view category, int levelNumber)
        : AnalyticsData_LevelEntry_Base(entryType, levelNumber), specificCategoryName(category) {}
    const std::string specificCategoryName;
};

// --- During play

struct AnalyticsData_InGame : AnalyticsData_Share {
    // Const and set in the initializer list, as the constructor's body already needs it for
    // page_number.
    const int levelNumber;

  protected:
    AnalyticsData_InGame();
};
// There was no move left, and the board was shuffled.
struct AnalyticsData_Ingame_Blocked : AnalyticsData_InGame {
    AnalyticsData_Ingame_Blocked();
};
struct AnalyticsData_Ingame_In_Level_Back : AnalyticsData_InGame {
    explicit AnalyticsData_Ingame_In_Level_Back(std::string_view type);  // "back", then "back_yes" or "back_no"
};

// Buying a power-up: bought, offered, too dear, declined.
struct AnalyticsData_InGame_PowerUp_Shop : AnalyticsData_InGame {
  protected:
    // Both arguments are views of text, so swapping them compiles: the activity name comes first,
    // then the item.
    AnalyticsData_InGame_PowerUp_Shop(std::string_view activityName, std::string_view powerUpName);
};
// Takes a cost because coins are really spent. Popup, Failed and Close record the item without a
// price.
struct AnalyticsData_InGame_PowerUp_Success : AnalyticsData_InGame_PowerUp_Shop {
    AnalyticsData_InGame_PowerUp_Success(int cost, std::string_view powerUpName)
        : AnalyticsData_InGame_PowerUp_Shop("_PowerUp_Success", powerUpName) {
        SetSink("coin", cost);
    }
};
struct AnalyticsData_InGame_PowerUp_Popup : AnalyticsData_InGame_PowerUp_Shop {
    explicit AnalyticsData_InGame_PowerUp_Popup(std::string_view powerUpName)
        : AnalyticsData_InGame_PowerUp_Shop("_PowerUp_Popup", powerUpName) {}
};
struct AnalyticsData_InGame_PowerUp_Failed : AnalyticsData_InGame_PowerUp_Shop {
    explicit AnalyticsData_InGame_PowerUp_Failed(std::string_view powerUpName)
        : AnalyticsData_InGame_PowerUp_Shop("_PowerUp_Failed", powerUpName) {}
};
struct AnalyticsData_InGame_PowerUp_Close : AnalyticsData_InGame_PowerUp_Shop {
    explicit AnalyticsData_InGame_PowerUp_Close(std::string_view powerUpName)
        : AnalyticsData_InGame_PowerUp_Shop("_PowerUp_Close", powerUpName) {}
};

// For an experiment that lets players look at a lost board again.
struct AnalyticsData_BoardPreview : AnalyticsDataBase {};
// These three carry no parameters, so a new one needs just a type of its own.
struct AnalyticsData_BoardPreview_LoseLevelShown : AnalyticsData_BoardPreview {};
struct AnalyticsData_BoardPreview_ResumeLevelWithExtraMove : AnalyticsData_BoardPreview {};
struct AnalyticsData_BoardPreview_PreviewGameBoardClicked : AnalyticsData_BoardPreview {};

// How the player answered when he was warned that he would lose a reward.
struct AnalyticsData_Warning : AnalyticsDataBase {
    // Kept as a field and not set as a parameter, while the source is a parameter and not a field.
    const std::string Placement;

  protected:
    AnalyticsData_Warning(std::string_view placement, std::string_view source) : Placement(placement) {
        Set("WarningSource", std::string(source));
    }
};
// The answer is a bool here and a text in GameOver. Each has its own key, so one key never holds
// both kinds of value.
struct AnalyticsData_Warning_LevelExit : AnalyticsData_Warning {
    AnalyticsData_Warning_LevelExit(std::string_view source, bool result) : AnalyticsData_Warning("ExitLevel", source) {
        Set("WarningLevelExitResult", result);
    }
};
struct AnalyticsData_Warning_GameOver : AnalyticsData_Warning {
    AnalyticsData_Warning_GameOver(std::string_view source, std::string_view result)
        : AnalyticsData_Warning("GameOver", source) {
        Set("WarningGameOverResult", std::string(result));
    }
};
