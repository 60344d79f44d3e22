/*
 * Switches the race's lobby between a waiting panel and the main board. Refresh makes the choice:
 * it lets a decided stage end, then shows the wait for a connection, the search for opponents, or
 * the board. Setup and the start button call it directly, while a connection change or regained
 * focus goes through a time sync first. needsMatchMaking carries the wish for a new stage across
 * these calls, so a search that was cut off begins again. The search shows the board itself when
 * it ends.
 */
#include "liveops/events/racing/State_RacingLobby.h"

#include "economy/Events.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/MathExtra.h"
#include "kit/EnumNames.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "liveops/events/racing/Popup_RacingLobbyTutorial.h"
#include "liveops/events/racing/RacingEventController.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "server/profile/UserAvatarsManager.h"
#include "shell/framework/Localization.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/transitions/GameTransitionManager.h"

namespace Racing {

const Named<State_RacingLobby, GameState> named("State_RacingLobby");

void State_RacingLobby::Setup(RacingEventController& newRace, bool newNeedsMatchMaking) {
    race = newRace;
    needsMatchMaking = newNeedsMatchMaking;
    titleText->SetText(race->data.racingTitle.GetValue());
    // Linear easing keeps the speed even, so no halt shows where one turn passes into the next.
    RotateBy(*spinner, -360, 2).SetEase(Ease::Linear).SetLoops(-1);
    // Without a connection Refresh starts no routine, so this signal or regained focus has to
    // bring the lobby on.
    connectionChanged = race->stages.server.OnConnectionChanged.Connect(*this, &State_RacingLobby::OnConnectionChanged);
    Refresh();
}

// A new connection may correct the time, and the stage may turn out to be over.
void State_RacingLobby::OnConnectionChanged(bool) {
    const Delegate<> refresh(*this, &State_RacingLobby::Refresh);
    // Both outcomes lead to the same Refresh, so the lobby goes on even if the time could not be
    // corrected.
    race->stages.server.SyncTimeWithServer(refresh, refresh);
}

// The opponents have raced on while the game was in the background.
void State_RacingLobby::OnFocusChanged(bool focused) {
    // Focus may change before Setup, while race is still empty. The value passed on is ignored.
    if (focused && race) OnConnectionChanged(true);
}

void State_RacingLobby::Refresh() {
    // Any earlier search must stop first, or two would run side by side and both try to start the
    // stage.
    matchMaking.Stop();
    // This has to precede the choice below, because the board's buttons depend on the state of the
    // stage.
    race->stages.TryUpdateStage();
    if (!race->stages.server.IsConnected())
        ShowWaiting("Racing/Lobby/Connecting", false);
    else if (needsMatchMaking && race->stages.CanStart())
        matchMaking = StartRoutine(PlayMatchMaking());
    else
        ShowMainBoard();
}

// --- The search for opponents

// A search takes some seconds, however fast opponents are found. Each wait is as long as the search so far, so it may
// take 16 seconds.
Routine State_RacingLobby::PlayMatchMaking() {
    // Each round is a full search. The loop ends when a stage has started or when none can start
    // any more, and either way the board follows.
    while (race->stages.CanStart()) {
        ShowWaiting("Racing/Lobby/Searching", true);
        // Cleared before asking, since the answer could come at once. Clearing it later would wipe
        // that answer, and the wait below would not end.
        hasFoundBots.reset();
        race->stages.FindBots({*this, [this](bool hasFound) { hasFoundBots = hasFound; }});
        const int shortestSearch = Random::Shared().Range(4, 10);
        const double startTime = Time::Now();
        co_await Until([this] { return hasFoundBots.has_value(); });
        while (true) {
            const int elapsed = int(Time::Now() - startTime);
            if (elapsed >= shortestSearch) break;
            // With a quick answer, elapsed stays 0 for the first second and is then about 1, 2, 4,
            // 8 and 16. A shortestSearch of 7 therefore ends at 8 seconds, and one of 9 at 16.
            co_await Seconds(float(elapsed));
        }
        // StartStage is tried only if opponents were found. If either fails, the player sees the
        // connecting text for 3 seconds before the next round.
        if (*hasFoundBots && race->stages.StartStage()) break;
        ShowWaiting("Racing/Lobby/Connecting", false);
        co_await Seconds(3);
    }
    // Kept until here, so that a Refresh during the search starts it anew. From now on Refresh
    // shows the board.
    needsMatchMaking = false;
    ShowMainBoard();
    // As long as the fade in FadeInWindow, so the tutorial begins on a fully visible board.
    co_await Seconds(0.7f);
    // The key begins with the type of the race, so each type remembers its own tutorial.
    const PersistentBool isTutorialShown(std::string(NameOf(race->rules.type)) + "_Racing_IsTutorialShown");
    const auto settings = Load<ExternalTutorialSettings>(race->Look("LobbyTutorial"));
    const bool isLeaving = bool(Scenes::Find<BaseTransitionEffectController>());
    if (!settings || isTutorialShown.Get() || isLeaving) co_return;
    // Set only when the tutorial really is about to start. Missing settings or a running
    // transition leave it unset, and it can come after a later search.
    isTutorialShown.Set(true);
    tutorial.emplace(*settings);
    tutorial->TryStartTutorials();
}

// Runs until passingStrangers is stopped, or ends at once if there are no icons.
Routine State_RacingLobby::ShowStrangers() {
    std::vector<std::string> icons;
    for (const UserAvatarData* avatar : ServiceLocator::Find<UserAvatarsManager>().GetAllAvailableUserAvatars())
        icons.push_back(avatar->Icon());
    MathExtra::Shuffle(icons, Random::Shared());
    for (std::size_t turn = 0, next = 0; !icons.empty(); ++turn) {
        // The first turn fills every place, and each later turn changes one. With 3 places, turn 1
        // changes the second, turn 2 the third and turn 3 the first. As next walks through the
        // shuffled icons, no icon returns before all have been used.
        for (std::size_t i = 0; i < strangers.size(); ++i)
            if (turn == 0 || turn % strangers.size() == i) strangers[i]->SetSprite(icons[next++ % icons.size()]);
        co_await Seconds(0.12f);
    }
}

void State_RacingLobby::ShowWaiting(std::string_view term, bool withStrangers) {
    window->GetNode().SetActive(false);
    waiting->SetActive(true);
    // Each round of the search comes through here, so the old routine must stop before another one
    // changes the same images.
    passingStrangers.Stop();
    if (withStrangers) passingStrangers = StartRoutine(ShowStrangers());
    waitingText->SetText(Localized(term));
    for (const Ref<Image>& stranger : strangers) stranger->GetNode().SetActive(withStrangers);
}

// --- The race

void State_RacingLobby::ShowMainBoard() {
    const RacingStageHandler& stages = race->stages;
    // Settled only once the board is shown. A lobby that got no further than waiting leaves the
    // flag as it was.
    race->stored.shouldForceOpenLobby.Set(false);
    passingStrangers.Stop();
    waiting->SetActive(false);
    window->GetNode().SetActive(true);
    // At most one of the three buttons shows: a prize goes before playing, and playing before a
    // new stage. If nothing can be claimed, played or started, all are hidden.
    const bool canClaim = stages.CheckAnyClaimableStage(), isStarted = stages.State() == StageState::StageStarted;
    claimButton->SetActive(canClaim);
    playButton->SetActive(!canClaim && isStarted);
    startButton->SetActive(!canClaim && !isStarted && stages.CanStart());
    neededWinsStandText->SetText(std::to_string(stages.Goal()));
    // Index counts from 0, so the first stage reads as 1.
    if (stageCountStandText) stageCountStandText->SetText(Localized("Racing/Lobby/Stage", stages.Index() + 1));
    timer->StartTimer({race->stages, &RacingStageHandler::GetRemainedTime});
    track->Show(*race);
    AnimateRigbone();
    FadeInWindow();
}

void State_RacingLobby::FadeInWindow() {
    window->SetAlpha(0);
    FadeTo(*window, 1, 0.7f);
    PunchScale(window->GetNode(), {0.1f, 0.1f, 0}, 0.7f, 0, 0).SetDelay(0.28f);
}

// The mascot dances while a prize waits.
void State_RacingLobby::AnimateRigbone() {
    Node& brisquel = brisquelRigbone->GetNode();
    // Completing puts the mascot at its resting place before that place is read. If it were caught
    // halfway, 80 units to the left, that spot would become its new place, and it would drift with
    // each refresh.
    StopMotion(brisquel, Ending::Completing);
    const Vector3 place = brisquel.Position();
    brisquel.SetPosition(place + Vector3(brisquelComesFrom));
    Sequence().Then(MoveTo(brisquel, place, 0.3f)).Then(ShakePosition(brisquel, {20, 20, 0}, 0.2f));
    if (!race->stages.CheckAnyClaimableStage()) return PlayMascot(0);
    brisquelRigbone->Play(winAnimation, {.loop = true});
    winParticleSystem->Play();
}

// A clip also calls back when another one has replaced it.
void State_RacingLobby::PlayMascot(std::size_t animation) {
    // An empty PlayingClip means that the clip ended by itself. If another clip replaced it, such
    // as the winning dance, the chain stops here. The index wraps around, so a single idle clip
    // repeats; idleAnimations must not be empty.
    const auto goOn = [this, next = (animation + 1) % idleAnimations.size()] {
        if (brisquelRigbone->PlayingClip().empty()) PlayMascot(next);
    };
    brisquelRigbone->Play(idleAnimations.at(animation), {.fade = 0.2f}, {*this, goOn});
}

// --- What the player does

void State_RacingLobby::OnClaimClick() {
    race->menu.StartRewardsClaimTask();
    Back();
}

void State_RacingLobby::OnStartClick() {
    // Goes through Refresh instead of searching at once, so the stage and the connection are
    // checked first.
    needsMatchMaking = true;
    Refresh();
}

void State_RacingLobby::OnPlayClick() {
    // This delegate and the one below are bound to Events() and race->lobby, not to this screen,
    // which the transition leaves behind.
    const Delegate<> tell(Events(), [] { Events().Propagate(UpdateGUIEvent()); });
    Transitions().GoToLastMap<DarkInTransitionEffect>(
        false, {race->lobby, [tell] { LevelInfoOpener::TryToOpenLevelInfo(tell); }});
}

void State_RacingLobby::OnInfoClick() {
    OpenPopupAsync<Popup_RacingLobbyTutorial>(race->Look("Popup_RacingLobbyTutorial"), {});
}

void State_RacingLobby::Back() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

// May be asked before the lobby is set up: opening the lobby closes popups, and that may hand over something.
ScreenPlace State_RacingLobby::ReportedAs() const {
    return race ? ScreenPlace{.port = {std::string(NameOf(race->rules.type))}} : ScreenPlace();
}

void State_RacingLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("timer", timer);
    field("neededWinsStandText", neededWinsStandText);
    field("stageCountStandText", stageCountStandText, {.optional = true});
    field("window", window);
    field("track", track);
    field("claimButton", claimButton);
    field("startButton", startButton);
    field("playButton", playButton);
    field("waiting", waiting);
    field("spinner", spinner);
    field("waitingText", waitingText);
    field("strangers", strangers);
    field("brisquelRigbone", brisquelRigbone);
    field("brisquelComesFrom", brisquelComesFrom);
    field("idleAnimations", idleAnimations);
    field("winAnimation", winAnimation);
    field("winParticleSystem", winParticleSystem);
    field.Call("OnClaimClick", &State_RacingLobby::OnClaimClick);
    field.Call("OnStartClick", &State_RacingLobby::OnStartClick);
    field.Call("OnPlayClick", &State_RacingLobby::OnPlayClick);
    field.Call("OnInfoClick", &State_RacingLobby::OnInfoClick);
}

}  // namespace Racing
