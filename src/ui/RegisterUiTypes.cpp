#include "ui/RegisterUiTypes.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "ui/CounterUI.h"
#include "ui/PresentationElementActivation.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/TimerActivator.h"
#include "ui/menu/EventProgressHudElement.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/menu/LifeHudController.h"
#include "ui/players/AnimationPlayer.h"
#include "ui/players/FxPresenter.h"
#include "ui/players/SoundPlayers.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/popups/Popup_Generic.h"
#include "ui/popups/Popup_InfiniteLife.h"
#include "ui/popups/Popup_RewardConfirmBox.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/rewards/RewardPresentations.h"
#include "ui/rewards/RewardUnitPresentationController.h"
#include "ui/transitions/PopupTransitionAnimation.h"
#include "ui/transitions/TransitionEffect.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"
#include "ui/widgets/GameVersionPrinter.h"
#include "ui/widgets/MultipleTargetGraphicButton.h"
#include "ui/widgets/RigboneBoneAttacher.h"
#include "ui/widgets/SafeFrame16x9.h"
#include "ui/widgets/ScalableGridLayout.h"
#include "ui/widgets/TemplateActions.h"

namespace {

void RegisterPopups(Types& types) {
    types.Add<Popup_ConfirmBox, GameState>("Popup_ConfirmBox");
    types.Add<Popup_ExitMessage, Popup_ConfirmBox>("Zoror3.Popup_ExitMessage");
    types.Add<Popup_AdsConfirmBox, Popup_ConfirmBox>("GameScripts.States.Popup_AdsConfirmBox");
    types.Add<Popup_RewardConfirmBox, Popup_ConfirmBox>("GameScripts.States.Popup_RewardConfirmBox");
    Reactions::Add("OnButtonClick", &Popup_ConfirmBox::OnButtonClick);
    types.Add<Popup_InfiniteLife, GameState>("Zoror3.Popup_InfiniteLife");
    types.Add<Popup_Generic, GameState>("Zoror3.Popup_Generic");
    Reactions::Add("OnButtonClick", &Popup_Generic::OnButtonClick);
    types.Add<Popup_WaitBox, GameState>("Popup_WaitBox");
    types.Add<Popup_TouchDisabler, GameState>("Popup_TouchDisabler");
    types.Add<Popup_VideoBlackUnderlay, GameState>("Popup_VideoBlackUnderlay");
    types.Add<Popup_Credits, GameState>("Zoror3.Popup_Credits");
    types.Add<Popup_NeighborhoodChallengeNotAvailable, GameState>("Popup_NeighborhoodChallengeNotAvailable");
    types.Add<Popup_FetchableWrapper, GameState>("Popup_FetchableWrapper");
    types.Add<Popup_Tutorial, GameState>("Popup_Tutorial");
    Reactions::Add("OnTouchCancel", &Popup_Tutorial::OnTouchCancel);
    types.Add<Popup_GameMainLoopTutorial, GameState>("Popup_GameMainLoopTutorial");
    types.Add<TutorialManager, Base>("TutorialManager");
    Reactions::Add("Back", &GameState::Back);
}

void RegisterTransitions(Types& types) {
    types.Add<PopupTransitionFadeAnimation, Base>(
        "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionFadeAnimation");
    types.Add<PopupTransitionScaleAnimation, Base>(
        "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionScaleAnimation");
    types.Add<PopupTransitionAnchoredMoveAnimation, Base>(
        "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionAnchoredMoveAnimation");
    types.Add<PopupTransitionLocalMoveAnimation, Base>(
        "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionLocalMoveAnimation");
    types.Add<PopupTransitionMoveAnimation, Base>(
        "Bundles.PopupTransitionEffects.Scripts.PopupTransition.Animations.PopupTransitionMoveAnimation");

    types.Add<DarkInTransitionEffectController, Base>(
        "Zoror3.Presentation.TransitionEffects.DarkInTransitionEffectController");
    types.Add<CloudTransitionEffectController, Base>(
        "Zoror3.Presentation.TransitionEffects.CloudTransitionEffectController");
    types.Add<DarkInTransitionEffectConfigurer, AuthoredConfiguration>(
        "Zoror3.TransitionEffect.Data.DarkInTransitionEffectConfigurer");
    types.Add<CloudTransitionEffectConfigurer, AuthoredConfiguration>(
        "Zoror3.TransitionEffect.Data.CloudTransitionEffectConfigurer");
}

void RegisterPlayers(Types& types) {
    types.Add<FxPresenter, Base>("FxPresenter");
    types.Add<AnimationPlayer, Base>("Zoror3.Presentation.AnimationPlayer");
    Reactions::Add("PlayClip", &AnimationPlayer::PlayClip);
    types.Add<EffectPlayer, Base>("EffectPlayer");
    types.Add<CenteralAudioClipPlayer, Base>("Zoror3.Presentation.CenteralAudioClipPlayer");
    types.Add<RandomAudioPlayer, Base>("Zoror3.Presentation.RandomAudioPlayer");
    types.Add<ButtonSoundPlayer, Base>("Zoror3.Presentation.ButtonSoundPlayer");
    types.Add<ToggleSoundPlayer, Base>("Zoror3.Presentation.ToggleSoundPlayer");
    Reactions::Add("Play", &CenteralAudioClipPlayer::Play);
    Reactions::Add("Stop", &CenteralAudioClipPlayer::Stop);
    Reactions::Add("Play", &RandomAudioPlayer::Play);
}

void RegisterWidgets(Types& types) {
    types.Add<SafeFrame16x9, Base>("Zoror3.Presentation.UI.SafeFrame16x9");
    types.Add<ScalableGridLayout, Base>("Zoror3.Presentation.ScalableGridLayout");
    types.Add<MultipleTargetGraphicButton, Button>("NewCoreArchitecture.Utility.MultipleTargetGraphicButton");
    types.Add<GameVersionPrinter, Base>("GameVersionPrinter");
    types.Add<GlyphoraLinkOpener, Base>("Zoror3.Presentation.GlyphoraLinkOpener");
    types.Add<RigboneBoneAttacher, Base>("Zoror3.Presentation.RigboneBoneAttacher");
    types.Add<DeactiveOnTouch, Base>("DeactiveOnTouch");
    types.Add<TrasnformChanger, Base>("Zoror3.Presentation.TrasnformChanger");
    Reactions::Add("SetLocalEulerRotationZ", &TrasnformChanger::SetLocalEulerRotationZ);
    Reactions::Add("SetLocalScaleY", &TrasnformChanger::SetLocalScaleY);
    types.Add<ColorSetter, Base>("Zoror3.Presentation.ColorSetter");
    Reactions::Add("SetColor", &ColorSetter::SetColor);
    Reactions::Add("SetColor", &Graphic::SetColor);
    types.Add<ObjectToggeler, Base>("Zoror3.Presentation.ObjectToggeler");
    Reactions::Add("Toggle", &ObjectToggeler::Toggle);
}

void RegisterHud(Types& types) {
    types.Add<HudElement, Base>("Zoror3.Presentation.HudElement");
    types.Add<EventProgressHudElement, HudElement>("Zoror3.Presentation.EventProgressHudElement");
    Reactions::Add("OnClick", &EventProgressHudElement::OnClick);
    types.Add<HudPresentationController, Base>("Zoror3.Presentation.HudPresentationController");
    types.Add<LifeHudController, Base>("Zoror3.Presentation.LifeHudController");
}

void RegisterRewards(Types& types) {
    types.Add<RewardFactoryConfigurer, AuthoredConfiguration>("Zoror3.Data.Configuration.RewardFactoryConfigurer");
    types.Add<RewardUnitPresentationController, Base>("Zoror3.Presentation.RewardUnitPresentationController");
    types.Add<BaseRewardPresentation, Base>("Zoror3.Presentation.BaseRewardPresentation");
    types.Add<CountableRewardPresentation, BaseRewardPresentation>("Zoror3.Presentation.CountableRewardPresentation");
    types.Add<InfiniteRewardPresentation, BaseRewardPresentation>("Zoror3.Presentation.InfiniteRewardPresentation");
    types.Add<ComplexRewardPresentation, BaseRewardPresentation>("Zoror3.Presentation.ComplexRewardPresentation");
    types.Add<CharacterSkinRewardPresenter, BaseRewardPresentation>("Zoror3.Presentation.CharacterSkinRewardPresenter");
    types.Add<MapItemStateRewardPresenter, BaseRewardPresentation>("Zoror3.Presentation.MapItemStateRewardPresenter");
    types.Add<UserAvatarRewardPresenter, BaseRewardPresentation>("Zoror3.Presentation.UserAvatarRewardPresenter");
}

}  // namespace

void RegisterUiTypes(Types& types) {
    RegisterPopups(types);
    RegisterTransitions(types);
    RegisterPlayers(types);
    RegisterWidgets(types);
    RegisterHud(types);
    RegisterRewards(types);

    types.Add<CounterUI, Base>("Zoror3.Presentation.CounterUI");
    types.Add<CommonGUIController, Base>("Zoror3.Presentation.CommonGUIController");
    Reactions::Add("UpdateGUI", &CommonGUIController::UpdateGUI);
    types.Add<TimedCounterUI, CounterUI>("Zoror3.Presentation.TimedCounterUI");
    types.Add<RemainedTimePresenter, Base>("Zoror3.Presentation.RemainedTimePresenter");
    types.Add<TimerCountDown, Base>("TimerCountDown");
    types.Add<TimerActivator, Base>("TimerActivator");
    types.Add<PresentationElementActivationHandler, Base>("Zoror3.Presentation.PresentationElementActivationHandler");
    types.Add<PresentationElementActivationStateCenterConfigurer, AuthoredConfiguration>(
        "Zoror3.Data.Configuration.PresentationElementActivationStateCenterConfigurer");
}
