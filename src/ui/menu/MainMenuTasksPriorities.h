#pragma once

// The order in which features show things when the main menu opens: the lowest number first.
namespace MainMenuTasksPriorities {

constexpr int LateStoryTask = -1;  // before anything that leaves the player time to pay for the next task
constexpr int RacingMainMenuStartRewardClaimTask = 0;  // the player has just tapped "Claim"
constexpr int EventProgressHudElementTask = 0;
constexpr int ReferralMapStateItemRestoreTask = 1;
constexpr int FirstScenarioTaskPriority = 2;
constexpr int NotificationGiftTask = 3;
constexpr int UpdateWelcomeTask = 4;
constexpr int DailyRewardTask = 5;
constexpr int DynamicDifficultyTask = 6;
constexpr int SpinnerUnlockTutorialTask = 7;
constexpr int ReferralTutorialTask = 8;
constexpr int OpenTaskPopupTask = 9;
constexpr int SkipScenarioFinishedTask = 10;
constexpr int FetchableSplashLoadInBackGroundTask = 11;
constexpr int NeighborhoodIntro = 12;
constexpr int ClanIntro = 13;
constexpr int WorldMapTutorialTask = 14;
constexpr int DoubleCoinIntroTask = 15;
constexpr int DynamicSpecialOfferTask = 16;
constexpr int LevelReachedRewardTask = 17;
constexpr int MiniMissionEndTask = 17;
constexpr int SwampQuestLobbyTask = 18;
constexpr int SwampQuestIntroTask = 19;
constexpr int JourneyOfferIntroTask = 20;
constexpr int MissionPursuitIntroTask = 21;
constexpr int ArcheryIntroTask = 22;
constexpr int ChickenClickerIntroTask = 23;
constexpr int TeamBoxIntroTask = 24;
constexpr int TeamBoxFinishTask = 25;
constexpr int BookletIntroTask = 26;
constexpr int SeasonPassIntro = 27;
constexpr int RamboIntroTask = 28;
constexpr int MasterMindTask = 29;
constexpr int GnomeTreasureTask = 30;
constexpr int RacingMainMenuStageLosePopupTask = 31;
constexpr int RacingMainMenuIntroPopupTask = 32;
constexpr int RacingMainMenuStartNewStageTask = 34;
constexpr int SeasonPassSpecialOffers = 35;
constexpr int SeasonPassFinishing = 36;
constexpr int SeasonPassGoldenTicketPurchasingOffer = 37;
constexpr int ObjectiveLeagueIntroTask = 38;
constexpr int RacingMainMenuEventFinishPopupTask = 39;
constexpr int TrinityEventIntroTask = 40;
constexpr int NewspaperIntroTask = 41;
constexpr int JokerIntro = 42;
constexpr int HerbariumCandyIntro = 43;
constexpr int CampaignMainMenuIntroPopupTask = 44;
constexpr int ProductPlacementPopUpTask = 45;
constexpr int EndlessTreasureIntroTask = 46;
constexpr int DogTrainingIntro = 47;
constexpr int WinStreakIntro = 48;
constexpr int ReferralCenterReminderTask = 49;
constexpr int InstallPlayGamesTask = 50;
constexpr int AuthFailedTask = 51;
constexpr int CloudDeviceConflictTask = 52;
constexpr int SavedGameConflictTask = 53;
constexpr int SkipScenarioTask = 54;
constexpr int RateUsTask = 55;
constexpr int ArcheryFinishTask = 56;

}  // namespace MainMenuTasksPriorities
