/*
 * Connects won levels with the event: it tells whether a win counts, what the next win brings and
 * what a loss would cost. The figures come from the main handler, which is brought up to the
 * current day before the standing is asked for. Once play is surely over, wins no longer count and
 * nothing is at stake.
 */
#include "liveops/events/chickenclicker/ChickenClickerLevelHandler.h"

#include "kit/ValueType.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "shell/framework/Localization.h"

namespace ChickenClicker {

const Named<ChickenClickerLevelInfoPresenter, Base> named("ChickenClickerLevelInfoPresenter");
const Named<ChickenClickerWheatReward, Reward> namedWheat("ChickenClickerWheatReward");

void ChickenClickerLevelInfoPresenter::Setup(std::int64_t wheats, std::int64_t eggsPerTap, int level) {
    wheatsText->SetText(std::to_string(wheats));
    eggsPerTapText->SetText(std::to_string(eggsPerTap));
    // Levels beyond the last sprite keep that sprite: with 4 sprites, level 6 uses index 3. The
    // list must hold at least one.
    chicken->SetSprite(chickenSprites.at(std::min<std::size_t>(level, chickenSprites.size() - 1)));
}

void ChickenClickerLevelInfoPresenter::Describe(Fields& field) {
    HookItem::Describe(field);
    field("wheatsText", wheatsText);
    field("eggsPerTapText", eggsPerTapText);
    field("chicken", chicken);
    field("chickenSprites", chickenSprites);
}

bool ChickenClickerLevelHandler::DoesWinCount() const {
    // Has to come before the questions below, so that they are answered for today and not for the
    // day before.
    main.EvaluateIfNewDay();
    return !main.IsSurelyFinished() && OrdinaryLevel::Current();
}

void ChickenClickerLevelHandler::ShowNextWin(Node& badge, int) const {
    badge.Find<ChickenClickerLevelInfoPresenter>()->Setup(main.GetNextWheats(), main.GetNextEggsPerTap(),
                                                          main.GetLevel());
}

int ChickenClickerLevelHandler::RunAtStake() const {
    main.EvaluateIfNewDay();
    // With 0 after the end of play, no run is reported as being at risk.
    return main.IsSurelyFinished() ? 0 : main.Run().AtStake();
}

// A downloaded template may lack the text.
void ChickenClickerLevelHandler::ShowRunAtStake(Node& warning, int wins) {
    if (const Ptr<Node> text = warning.FindNode("stakeText"))
        text->Get<LocalText>()->SetText(Localized("ChickenClicker/AtStake", wins));
}

void ChickenClickerLevelHandler::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    // The count is set anew for each popup, as wonWheats is a member and still holds the last win.
    // A win without wheat shows no reward.
    wonWheats.count = static_cast<int>(main.WonWheats());
    if (wonWheats.count > 0) setUp.winPopup.CreateRewardPresentationAtBottom(wonWheats, 0);
}

}  // namespace ChickenClicker
