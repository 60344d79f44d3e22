/*
 * Declares small event types that are complete once constructed. Bases with protected constructors
 * set what a group shares, and the leaves add their names and numbers. Two of them also keep their
 * value in a field and add a design event, an id of parts joined by colons that ends with the
 * value.
 */
#pragma once

#include "analytics/AnalyticsDataBase.h"

// Events about the player's coins, lives and tutorials, and about the game's start and end.

// --- Coins and lives

// Every change of the coins, with its reason.
struct AnalyticsData_Sink_Source : AnalyticsData_Share {
    // Pass the signed change: 100 for coins gained, -100 for coins spent. The type becomes
    // event_id.
    AnalyticsData_Sink_Source(int amount, std::string_view type);
};
struct AnalyticsData_HeartRefill : AnalyticsData_Share {
  protected:
    AnalyticsData_HeartRefill() { SetPage(page_names::heart_popup); }
};
struct AnalyticsData_Heart_Refill_Coin : AnalyticsData_HeartRefill {
    explicit AnalyticsData_Heart_Refill_Coin(int cost);  // negative
};

// --- Once in a player's life

struct AnalyticsData_Flag : AnalyticsData_Share {
  protected:
    // Nothing here remembers earlier flags, so it is up to the caller to send one just once.
    AnalyticsData_Flag(std::string_view flagType, std::string_view flagName);
};
struct AnalyticsData_Flag_First_Open : AnalyticsData_Flag {
    AnalyticsData_Flag_First_Open() : AnalyticsData_Flag("progress", "first_open") {}
};
struct AnalyticsData_Flag_StoreSwitched : AnalyticsData_Flag {
    explicit AnalyticsData_Flag_StoreSwitched(std::string_view previousStoreName)
        : AnalyticsData_Flag("general", "storeSwitch"), previousStoreName(previousStoreName) {
        // The "this->" is needed: without it the name means the parameter, a string_view, which
        // can't be added to a literal. The field is a string and is already set.
        AddDesignEvent("StoreSwitch:" + this->previousStoreName);
    }
    const std::string previousStoreName;
};
struct AnalyticsData_Flag_Cohort_Assign : AnalyticsData_Flag {
    // The group itself is the flag's name: group "B" gives flag_type "cohort" and flag_name "B".
    explicit AnalyticsData_Flag_Cohort_Assign(std::string_view cohortGroup)
        : AnalyticsData_Flag("cohort", cohortGroup) {}
};

// --- Tutorials

struct AnalyticsData_Tutorial : AnalyticsData_Share {
  protected:
    AnalyticsData_Tutorial() { Set("activity_type", "tutorial"); }
};
struct AnalyticsData_Tutorial_Step : AnalyticsData_Tutorial {
    // Step 3 gives activity_step 3 and the design event "Tutorial:Step:3".
    explicit AnalyticsData_Tutorial_Step(int step) : step(step) {
        Set("activity_step", step);
        Set("activity_name", "tutorial");
        AddDesignEvent("Tutorial:Step:" + std::to_string(step));
    }
    const int step;
};
struct AnalyticsData_Tutorial_Start : AnalyticsData_Tutorial {
    AnalyticsData_Tutorial_Start() { Set("activity_name", "tutorial_start"); }
};
struct AnalyticsData_Tutorial_Finish : AnalyticsData_Tutorial {
    AnalyticsData_Tutorial_Finish() { Set("activity_name", "tutorial_finish"); }
};
// Deriving from AnalyticsData_Tutorial gives it the activity type "tutorial" too.
struct AnalyticsData_DayOne_End : AnalyticsData_Tutorial {
    AnalyticsData_DayOne_End() { Set("activity_name", "DayOneEnd"); }
};

// --- The game itself

struct AnalyticsData_GameStart : AnalyticsData_Share {
  protected:
    // None of the four events below sets activity_type again, so they all keep "surface".
    AnalyticsData_GameStart() { Set("activity_type", "surface"); }
};
struct AnalyticsData_App_Open : AnalyticsData_GameStart {
    AnalyticsData_App_Open();
};
struct AnalyticsData_App_Load : AnalyticsData_GameStart {
    AnalyticsData_App_Load();
};
struct AnalyticsData_App_Minimize : AnalyticsData_GameStart {
    explicit AnalyticsData_App_Minimize(page_names page);
};
struct AnalyticsData_App_Close : AnalyticsData_GameStart {
    AnalyticsData_App_Close();
};
