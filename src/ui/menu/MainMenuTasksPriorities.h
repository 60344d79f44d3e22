#pragma once

// The order in which features show things when the main menu opens: the lowest number first.
namespace MainMenuTasksPriorities {

constexpr int JourneyOfferIntroTask = 20;
constexpr int RacingMainMenuStartRewardClaimTask = 33;

}  // namespace MainMenuTasksPriorities
