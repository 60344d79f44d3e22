/*
 * Adds the types of the level popups and their parts under string names, and ties reaction names
 * to their methods. RegisterLevelUiTypes runs one helper each for the level info, game over and
 * win popups. Where a helper adds both a type and its base, the base comes first, and new entries
 * should keep to that.
 */
#include "ui/level/RegisterLevelUiTypes.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/templates/Reaction.h"
#include "ui/level/DoubleRainbowLevelInfoHook.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/level/Popup_Win.h"
#include "ui/level/RewardLossPopups.h"

namespace {

// The strings do not follow from the class names: some carry the prefix Zoror3.Presentation and
// others, such as BoosterSelector, stand alone.
void RegisterLevelInfo(Types& types) {
    types.Add<GoalTypeMoldeDatabase, Base>("Zoror3.Presentation.GoalTypeMoldeDatabase");
    types.Add<HookItem, Base>("Zoror3.Presentation.HookItem");
    types.Add<HookContainer, Base>("Zoror3.Presentation.HookContainer");
    types.Add<LevelInfoHookContainer, HookContainer>("Zoror3.Presentation.LevelInfoHookContainer");
    // Belongs to the win popup, but is added here next to its base HookContainer.
    types.Add<LevelWinHookContainer, HookContainer>("Zoror3.Presentation.LevelWinHookContainer");
    types.Add<LevelInfoGoalContainer, Base>("Zoror3.Presentation.LevelInfoGoalContainer");
    types.Add<BoosterSelector, Base>("BoosterSelector");
    Reactions::Add("OnClick", &BoosterSelector::OnClick);
    types.Add<Popup_LevelInfo, GameState>("Popup_LevelInfo");
    types.Add<Popup_LevelInfo_ChallengeLevel, Popup_LevelInfo>("Popup_LevelInfo_ChallengeLevel");
    Reactions::Add("OnPlayClick", &Popup_LevelInfo::OnPlayClick);

    types.Add<DoubleRainbow_Hook_LevelInfo_Bubble, Base>("Zoror3.Presentation.DoubleRainbow_Hook_LevelInfo_Bubble");
    types.Add<DoubleRainbowLevelInfoHookPresenter, HookItem>("Zoror3.Presentation.DoubleRainbowLevelInfoHookPresenter");
    Reactions::Add("OnInfoClick", &DoubleRainbowLevelInfoHookPresenter::OnInfoClick);
    types.Add<Popup_DoubleRainbowInfo, GameState>("Popup_DoubleRainbowInfo");
}

void RegisterGameOver(Types& types) {
    types.Add<LevelContinuingDataPreseneter, Base>("Zoror3.Presentation.LevelContinuingDataPreseneter");
    // This one entry also serves Popup_Win, which has a holder of the same type.
    types.Add<ParrotAdvertisementHolder, Base>("Zoror3.Presentation.Advertisement.ParrotAdvertisementHolder");
    Reactions::Add("OnClicked", &ParrotAdvertisementHolder::OnClicked);
    types.Add<Popup_GameOver, GameState>("Popup_GameOver");
    Reactions::Add("OnResumeClick", &Popup_GameOver::OnResumeClick);
    Reactions::Add("OnVideoResumeClick", &Popup_GameOver::OnVideoResumeClick);
    Reactions::Add("OnExitClick", &Popup_GameOver::OnExitClick);
    Reactions::Add("OnRetryButtonClick", &Popup_GameOver::OnRetryButtonClick);
    Reactions::Add("OnPreviewButtonClick", &Popup_GameOver::OnPreviewButtonClick);
    Reactions::Add("OnReturnButtonClick", &Popup_GameOver::OnReturnButtonClick);

    // The popups derived from Popup_GameOver add no reactions of their own. The methods bound
    // above are members of their base, so they can be called on them too.
    types.Add<Popup_ChallengeLevelRewardLosing_GameOver, Popup_GameOver>("Popup_ChallengeLevelRewardLosing_GameOver");
    // Derives from Popup_ConfirmBox and not from Popup_GameOver, so the click reactions above do
    // not apply to it.
    types.Add<Popup_ChallengeLevelRewardLosing_LevelExitConfirm, Popup_ConfirmBox>(
        "Popup_ChallengeLevelRewardLosing_LevelExitConfirm");
    types.Add<Popup_DoubleRainbowRewardLoss_GameOver, Popup_GameOver>("Popup_DoubleRainbowRewardLoss_GameOver");
    types.Add<Popup_DoubleRainbowRewardLoss_CampaignGameOver, Popup_DoubleRainbowRewardLoss_GameOver>(
        "Popup_DoubleRainbowRewardLoss_CampaignGameOver");
    types.Add<Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver, Popup_DoubleRainbowRewardLoss_GameOver>(
        "Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver");
}

void RegisterWin(Types& types) {
    types.Add<CatShareSegmentHolder, Base>("Zoror3.Presentation.CatShareSegmentHolder");
    Reactions::Add("OnClicked", &CatShareSegmentHolder::OnClicked);
    // InternalSetup is pure virtual, so no object is exactly of this type. The entry serves as the
    // base of Popup_Win and carries the reactions they share.
    types.Add<Popup_WinBase, GameState>("Popup_WinBase");
    // Popup_WinBase::Describe lists the same three names, so a renamed method has to be changed in
    // both places.
    Reactions::Add("StartCollectingBottomRewards", &Popup_WinBase::StartCollectingBottomRewards);
    Reactions::Add("Skip", &Popup_WinBase::Skip);
    Reactions::Add("OnExitClick", &Popup_WinBase::OnExitClick);
    types.Add<Popup_Win, Popup_WinBase>("Popup_Win");
    types.Add<Popup_WinCeleberation, GameState>("Popup_WinCeleberation");
    // Skip is also bound for Popup_WinBase. The two classes are unrelated apart from GameState, so
    // each needs its own entry.
    Reactions::Add("Skip", &Popup_WinCeleberation::Skip);
    Reactions::Add("OnGoalsDoneMessageFinished", &Popup_WinCeleberation::OnGoalsDoneMessageFinished);
}

}  // namespace

// No helper uses a base that another one adds, so their order does not matter for the bases.
void RegisterLevelUiTypes(Types& types) {
    RegisterLevelInfo(types);
    RegisterGameOver(types);
    RegisterWin(types);
}
