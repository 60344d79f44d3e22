/*
 * Shows the challenge's board, the player's own place and the remaining time, and leads on to
 * levels, prizes and the shop. Setup registers the screen with the manager, then with the lobby
 * controller, whose answers arrive through ShowCurrentLeaderBoard or ShowRewardClaimingFor. Both
 * fill the board from the data they are given and keep it, because the timer, the gift bubbles and
 * the player's row read it later. Show switches between playing, claiming a prize and going on,
 * and stores what the result button does. A decoration may arrive before or after the rows.
 */
#include "social/view/challenge/State_NeighborhoodChallengeLobby.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "analytics/MapEvents.h"
#include "economy/view/Popup_TicketRefill.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "server/ServerConfigManager.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/MusicManager.h"
#include "shell/framework/Utilities.h"
#include "social/client/NCInsideLobbyController.h"
#include "social/view/challenge/NeighborhoodChallengeFetchableOverlay.h"
#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"
#include "social/view/challenge/NeighborhoodChallengeTutorialManager.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeGiftsInfo.h"
#include "social/view/challenge/PrizeCounts.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/transitions/GameTransitionManager.h"

using namespace std::chrono_literals;

const Named<State_NeighborhoodChallengeLobby, GameState> named("State_NeighborhoodChallengeLobby");

void State_NeighborhoodChallengeLobby::Open() {
    Transitions().GoToScreen([] {
        GameManager& screens = *GameManager::Instance();
        // Must be asked before GoToState, which replaces the current state. Only a player who
        // comes from a level gets the map music started again.
        const bool comesFromLevel = bool(As<GameplayState>(screens.CurrentState()));
        const auto lobby = screens.GoToState<State_NeighborhoodChallengeLobby>();
        if (!lobby) return false;
        const Ptr<MusicManager> music = Scenes::Find<MusicManager>();
        if (comesFromLevel && music) music->StartSceneMusic(MapMusic);
        lobby->Setup();
        return true;
    });
}

void State_NeighborhoodChallengeLobby::Setup() {
    Challenge().SetScreen(*this);
    NCTicket& ticket = Challenge().Ticket();
    // Held at zero, so that an overdue regeneration never shows as negative time.
    const auto remaining = [&ticket] {
        return static_cast<int>(std::max(0.f, ticket.RemainingSecondsToNextRegeneration()));
    };
    ticketCounter->Setup({ticket, &NCTicket::CurrentValue}, {ticket, remaining},
                         {ticket, [&ticket] { return !ticket.IsFull(); }});
    // The counter has to follow changes that come from elsewhere, such as a ticket that comes back
    // with time; the connection is kept in a member for as long as the screen needs it.
    ticketChanges = ticket.OnValueChanged.Connect(*this, [this](int, int) { UpdateGUI(); });
    ShowSelectedLevel();
    UpdateGUI();
    // The normal mode is set before the controller is involved, so that an answer from it, such as
    // a prize to claim, has the last word on the mode.
    Show(Mode::Normal);
    StartRoutine(CountDown());
    ServiceLocator::Find<NCInsideLobbyController>().SetupLoby(*this);
    // The template comes asynchronously, so rows may already exist by then. DecorateWith handles
    // those, and GenerateScoreBox handles the rows made afterwards.
    if (!fetchableOverlay.empty())
        ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(
            fetchableOverlay, GetNode(), {*this, &State_NeighborhoodChallengeLobby::DecorateWith});
    Events().Propagate(NeighborhoodChallengeLobbyOpenedEvent(), this);
}

void State_NeighborhoodChallengeLobby::UpdateGUI() {
    hudPresentationController->UpdateHud(HudType::Coin);
    ticketCounter->UpdateAmount();
}

void State_NeighborhoodChallengeLobby::ShowSelectedLevel() {
    // The index counts from 0 and the player from 1: index 0 is shown as level 1.
    selectedLevelText->SetText(Localized("UI/NeighborhoodChallenge/Level", Challenge().CurrentLevelIndex() + 1));
}

// --- What the server says

void State_NeighborhoodChallengeLobby::ShowCurrentLeaderBoard(const LeaderBoardData& leaderBoardData,
                                                              const NCUserInfo& newUserInfo) {
    EndWaiting();
    Show(Mode::Normal);
    FillLeaderboard(leaderBoardData, newUserInfo);
    ServiceLocator::Find<NeighborhoodChallengeTutorialManager>().OnBoardShown();
}

void State_NeighborhoodChallengeLobby::OnScoreSubmitted() {
    // A late score changes the board only if the one on screen belongs to the player's active
    // challenge. While the board of an ended challenge is still shown, nothing is requested. An
    // active challenge must exist when this is called.
    if (currentChallengeData.name == Challenge().UserInfo().activeChallenge.value().name)
        ServiceLocator::Find<NCInsideLobbyController>().RequestLeaderBoardDataForCurrentChallenge();
}

// Leads through two presses of the result button: the first shows the prize and switches to
// GoToNextChallenge, the second starts the transition that gets onCompleted. The board shown
// meanwhile is the one passed in here, that of the challenge that brought the prize.
void State_NeighborhoodChallengeLobby::ShowRewardClaimingFor(const ChallengeRankingReward& reward,
                                                             const LeaderBoardData& leaderBoardData,
                                                             const NCUserInfo& newUserInfo, Delegate<> onCompleted) {
    EndWaiting();
    FillLeaderboard(leaderBoardData, newUserInfo);
    prize = reward.GetRewards();
    const auto goOn = [this, onCompleted] {
        DarkInTransitionEffect().StartTransitionEffect(onCompleted, {});
        // Another press while the transition runs must not start it a second time.
        onResultActionButtonPressed = {};
    };
    const auto showPrize = [this, goOn] {
        Show(Mode::GoToNextChallenge, {*this, goOn});
        Rewards::Show(prize, {}, {.hud = *hudPresentationController});
    };
    Show(Mode::ClaimReward, {*this, showPrize});
}

// Exactly one of the three groups is active afterwards. The action is replaced on every call, so
// returning to Normal without one also drops what an earlier mode had left behind.
void State_NeighborhoodChallengeLobby::Show(Mode mode, Delegate<> onActionButtonPressed) {
    normalStateObjects->SetActive(mode == Mode::Normal);
    claimRewardButton->SetActive(mode == Mode::ClaimReward);
    goToNextChallengeButton->SetActive(mode == Mode::GoToNextChallenge);
    onResultActionButtonPressed = std::move(onActionButtonPressed);
}

// --- The board

void State_NeighborhoodChallengeLobby::FillLeaderboard(const LeaderBoardData& board, const NCUserInfo& newUserInfo) {
    // Both are stored before anything is drawn, because the timer and the player's own row read
    // the members and not the arguments.
    userInfo = newUserInfo;
    currentChallengeData = board.challengeData;
    ShowRemainingTime();
    FillUserRankPresentation();
    // Clearing the list alone would only drop the references; the nodes of the old rows have to be
    // destroyed, or they would stay above the new ones.
    for (const Ref<LeaderboardScoreBoxPresentationController>& box : scoreBoxes) box->GetNode().Destroy();
    scoreBoxes.clear();
    for (const LeaderboardRanking& ranking : board.rankings) GenerateScoreBox(ranking);
}

void State_NeighborhoodChallengeLobby::ShowRemainingTime() {
    // After the end the difference is negative, so it is held at zero. The cast drops fractions:
    // 90.7 seconds are shown as 90.
    const auto left = std::max(currentChallengeData.endTime - UtcNow(), TimeSpan());
    timerText->SetText(Quorvix::Utilities::GetLocalizedFormattedTime(static_cast<int>(left / 1s), true));
}

Routine State_NeighborhoodChallengeLobby::CountDown() {
    // The wait stands in the loop's step, so the time is shown at once and then again after each
    // second.
    for (;; co_await Seconds(1)) ShowRemainingTime();
}

void State_NeighborhoodChallengeLobby::FillUserRankPresentation() {
    const std::string name = Names().CurrentUserProfileName();
    userScoreBox->Fill({{}, name, userInfo.rank, userInfo.score}, LookOf(userInfo.rank),
                       {*this, &State_NeighborhoodChallengeLobby::OpenRewardBox});
}

// Adds one row to the board. Without the template there is no row, and nothing is added to
// scoreBoxes.
void State_NeighborhoodChallengeLobby::GenerateScoreBox(const LeaderboardRanking& ranking) {
    const Ptr<const Template> molde = Template::Find("Moldes/challenge/ScoreBox");
    const auto box = molde ? molde->Place<LeaderboardScoreBoxPresentationController>(*contentParent) : nullptr;
    if (!box) return;
    box->Fill(ranking, LookOf(ranking.rank), {*this, &State_NeighborhoodChallengeLobby::OpenRewardBox});
    // With no overlay yet, the row is decorated later by DecorateWith, which goes through
    // scoreBoxes.
    if (overlay) overlay->Decorate(box->GetNode(), ranking.rank);
    scoreBoxes.push_back(*box);
}

// Picks the icon, gift box and special reward for a rank. Both authored lists need at least one
// entry, as the last icon and the first gift box serve as fallbacks.
RankLook State_NeighborhoodChallengeLobby::LookOf(int rank) const {
    const auto isFor = [rank](const GiftBoxRanking& one) {
        return one.startRank <= rank && (rank <= one.endRank || one.endRank == ChallengeRankingReward::OpenEnd);
    };
    // The first matching entry wins, so the order of the list matters where ranges overlap.
    const auto giftBox = std::ranges::find_if(giftBoxRankings, isFor);
    // With four icons, rank 1 takes index 0 and rank 9 takes min(8, 3) = 3, the last one. Rank 0
    // wraps around to a huge number in the unsigned subtraction, so it takes the last icon as
    // well.
    const std::size_t place = std::min(static_cast<std::size_t>(rank) - 1, rankIcons.size() - 1);
    return {rankIcons.at(place), (giftBox == giftBoxRankings.end() ? giftBoxRankings.front() : *giftBox).sprite,
            ServerConfig::Block<NeighborhoodChallengeServerConfig>("neighborhoodChallengeServerConfig")
                .GetSpecialRewardIconByRank(rank)};
}

// Both the board's rows and the player's own box call this when their gift is touched. A rank that
// wins nothing opens no bubble.
void State_NeighborhoodChallengeLobby::OpenRewardBox(int rank, Node& giftBox) {
    const Ptr<const ChallengeRankingReward> reward = currentChallengeData.RewardOf(rank);
    if (!reward) return;
    const auto bubble = GameManager::Instance()->OpenPopup<Popup_RewardBubble>(giftBox, reward->GetRewards());
    // The bubble's presentations exist only after it has opened, so the counts are rewritten here
    // in the challenge's style.
    if (bubble) WritePrizeCounts(*bubble->GetNode().FindNode("container"));
}

// Keeps the overlay for rows still to come and decorates those already there. A template without
// the configuration leaves the board as it was.
void State_NeighborhoodChallengeLobby::DecorateWith(Node& newOverlay) {
    overlay = newOverlay.Get<NeighborhoodChallengeFetchableOverlayConfig>().Get();
    if (!overlay) return;
    for (const Ref<LeaderboardScoreBoxPresentationController>& box : scoreBoxes)
        overlay->Decorate(box->GetNode(), box->Rank());
}

// --- Buttons

void State_NeighborhoodChallengeLobby::EnterLevel() {
    if (Challenge().IsOver()) return Challenge().EnterLobby();  // for the prize and the next challenge
    // Tested after the end of the challenge, so that nobody is offered tickets for a challenge
    // that is over.
    if (Challenge().TicketCount() == 0) return TryRefillTickets();
    constexpr int OutsideCampaign = -1;
    const Ptr<BoardConfig> level = Challenge().CurrentLevel();
    // The popup gets two callbacks, one to refresh this screen and one to start the level. Open
    // tests again whether the challenge is over, since it may end while the popup is up.
    if (level)
        GameManager::Instance()->OpenPopup<Popup_LevelInfo>(
            *level, OutsideCampaign, Delegate<>(*this, &State_NeighborhoodChallengeLobby::UpdateGUI),
            Delegate<>(*this, &NeighborhoodChallengeGameplayState::Open));
}

void State_NeighborhoodChallengeLobby::ChangeLevel() {
    const auto onAnswer = [this](bool isConfirmed) {
        if (isConfirmed) PayForChange();
    };
    Popup_ConfirmBox::Ask(
        Localized("Message/NeighborhoodChallenge/ChangeLevel", Challenge().Settings().levelChangingCost),
        {*this, onAnswer});
}

// Pay is handed the change itself as an action, and its result tells whether the price was paid.
// On failure the flag stays set, so that ReportedAs attributes the shop to the change of level;
// the selected level and its text stay as they are.
void State_NeighborhoodChallengeLobby::PayForChange() {
    const ResourcePlace from({"Misc", "NeighbourChangeLevel"});
    const auto change = [] { Challenge().ChangeLevel(); };
    const Delegate<> onShopped(*this, &State_NeighborhoodChallengeLobby::UpdateGUI);
    lacksCoinsForChange =
        !Purchase::Pay(Challenge().Settings().levelChangingCost, "change-level", change, "game", onShopped);
    if (lacksCoinsForChange) return;
    ShowSelectedLevel();
    UpdateGUI();
    Popup_ConfirmBox::Tell(Localized("Message/NeighborhoodChallenge/LevelChanged"));
}

void State_NeighborhoodChallengeLobby::TryRefillTickets() {
    GameManager::Instance()->OpenPopup<Popup_TicketRefill>(
        Delegate<>(*this, &State_NeighborhoodChallengeLobby::UpdateGUI));
}

void State_NeighborhoodChallengeLobby::TryPurchaseCoin() {
    AnalyticsManager::SendEvent(AnalyticsData_Map_HomeTap("tap coin icon"));
    // This visit to the shop has nothing to do with changing the level, so ReportedAs must name
    // the plain lobby again.
    lacksCoinsForChange = false;
    ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("lobby",
                                                              {*this, &State_NeighborhoodChallengeLobby::UpdateGUI});
}

void State_NeighborhoodChallengeLobby::ChangeUsername() {
    Names().AskForUserProfileName({*this, &State_NeighborhoodChallengeLobby::UpdateUsername}, {});
}

void State_NeighborhoodChallengeLobby::UpdateUsername() {
    const std::string name = Names().CurrentUserProfileName();
    userScoreBox->SetUsername(name);
    // Relies on the rows standing in order of rank from 1: rank 3 is scoreBoxes[2]. Rank 0 becomes
    // a huge index and fails the test below, as does a rank beyond the rows shown, so only the
    // player's own box changes.
    const std::size_t place = static_cast<std::size_t>(userInfo.rank - 1);
    if (place < scoreBoxes.size()) scoreBoxes[place]->SetUsername(name);
    UpdateGUI();
}

void State_NeighborhoodChallengeLobby::OpenGiftsInfoPopup() {
    // The prizes are those of the challenge whose board is on screen, which may be one that has
    // already ended.
    GameManager::Instance()->OpenPopup<Popup_NeighborhoodChallengeGiftsInfo>(currentChallengeData.rankingRewards);
}

void State_NeighborhoodChallengeLobby::ShowTutorial() {
    ServiceLocator::Find<NeighborhoodChallengeTutorialManager>().Replay();
}

void State_NeighborhoodChallengeLobby::Back() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

void State_NeighborhoodChallengeLobby::GiftBoxRanking::Describe(Fields& field) {
    field("sprite", sprite);
    field("startRank", startRank);
    field("endRank", endRank);
}

void State_NeighborhoodChallengeLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("hudPresentationController", hudPresentationController);
    field("ticketCounter", ticketCounter);
    field("normalStateObjects", normalStateObjects);
    field("claimRewardButton", claimRewardButton);
    field("goToNextChallengeButton", goToNextChallengeButton);
    field("timerText", timerText);
    field("selectedLevelText", selectedLevelText);
    field("contentParent", contentParent);
    field("userScoreBox", userScoreBox);
    field("rankIcons", rankIcons);
    field("giftBoxRankings", giftBoxRankings);
    field("fetchableOverlay", fetchableOverlay);
    using Lobby = State_NeighborhoodChallengeLobby;
    field.Call("EnterLevel", &Lobby::EnterLevel);
    field.Call("ChangeLevel", &Lobby::ChangeLevel);
    field.Call("ChangeUsername", &Lobby::ChangeUsername);
    field.Call("TryRefillTickets", &Lobby::TryRefillTickets);
    field.Call("TryPurchaseCoin", &Lobby::TryPurchaseCoin);
    field.Call("OpenGiftsInfoPopup", &Lobby::OpenGiftsInfoPopup);
    field.Call("ShowTutorial", &Lobby::ShowTutorial);
    // What this does depends on the mode, as Show stores the action along with it.
    field.Call("ResultActionButtonPressed", &Lobby::ResultActionButtonPressed);
}
