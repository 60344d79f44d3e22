#include "board/view/hud/GameplayTutorialManager.h"

#include <algorithm>
#include <map>
#include <optional>

#include "board/engine/HintingSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/PossibleMoves.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Padlock.h"
#include "board/view/hud/PowerUpSelectionInputHandler.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "economy/GameProfiler.h"
#include "foundation/base/TimeScheduler.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"

struct TutorialStep {
    enum class HintKind { Usual, None, Move, Tap };  // Usual: the board goes on hinting at moves that it finds itself

    int tutorial;
    float delay;
    HintKind hint = HintKind::Usual;
    IntVector2 square = {};
    Direction direction = Direction::None;
    bool waitsForTouch = false;           // a touch closes it, not the player's next move
    std::optional<PowerUp> powerUp = {};  // the player is asked to take it, and can touch nothing else

    // Players who know the power-up that they have just taken may use it before the words appear.
    bool ExplainsTakenPowerUp() const { return hint == HintKind::Usual && !waitsForTouch; }
};

namespace {

struct TutorialInputKeyType : KeyType {};

using HintKind = TutorialStep::HintKind;
constexpr Direction Up = Direction::Up, Down = Direction::Down, Left = Direction::Left, Right = Direction::Right;

TutorialStep Move(int tutorial, float delay, IntVector2 square, Direction direction) {
    return {tutorial, delay, HintKind::Move, square, direction};
}
TutorialStep Tap(int tutorial, float delay, IntVector2 square) { return {tutorial, delay, HintKind::Tap, square}; }
TutorialStep Take(int tutorial, PowerUp powerUp) {
    return {.tutorial = tutorial, .delay = 1, .hint = HintKind::None, .powerUp = powerUp};
}
TutorialStep Words(int tutorial, float delay) { return {.tutorial = tutorial, .delay = delay, .waitsForTouch = true}; }

// The steps of each level, by its index. A square is column and row. Each step waits for the move that it asks for.
const std::map<int, std::vector<TutorialStep>> chains = {
    {0, {Move(5, 1, {5, 3}, Left), Words(6, 0.5f)}},
    {1, {Move(7, 1, {2, 3}, Right), Move(16, 0.5f, {3, 4}, Up), Words(17, 0.5f)}},
    {2,
     {Move(18, 1, {9, 0}, Down), Move(8, 0.5f, {4, 3}, Left), Move(19, 0.5f, {7, 6}, Left), Tap(20, 0.5f, {6, 6}),
      Words(21, 0.5f)}},
    {3, {Move(23, 1, {3, 3}, Left), Tap(24, 0.5f, {2, 4}), Words(14, 1)}},
    {4, {Move(9, 1, {9, 6}, Down), Words(25, 1)}},
    {6, {Take(36, PowerUp::Hammer), {67, 0.25f}}},
    {27, {Take(37, PowerUp::Broom), {68, 0.25f}}},
    {33, {Take(38, PowerUp::Hand), {69, 0.25f}}},
    {43, {Move(45, 1, {5, 4}, Down)}},
    {675, {{52, 1, HintKind::None}, Words(53, 0.5f)}},
    {1150, {Move(70, 1, {5, 1}, Down), Move(71, 0.5f, {5, 2}, Down)}},
};

// Levels that bring something new, with the tutorial about it.
const std::map<int, int> singles = {{5, 26},    {8, 10},    {10, 11},   {11, 15},   {17, 12},  {25, 13},  {50, 31},
                                    {60, 32},   {70, 33},   {78, 87},   {94, 39},   {100, 35}, {160, 40}, {189, 41},
                                    {220, 42},  {235, 43},  {260, 47},  {285, 44},  {320, 46}, {375, 48}, {475, 49},
                                    {506, 50},  {525, 51},  {575, 62},  {625, 63},  {725, 64}, {775, 65}, {850, 66},
                                    {1400, 84}, {1825, 85}, {2100, 86}, {3100, 103}};
// The same with two tutorials, one after the other.
const std::map<int, std::pair<int, int>> pairs = {{2800, {97, 98}},   {4915, {153, 154}}, {6180, {155, 156}},
                                                  {6751, {157, 158}}, {6824, {159, 160}}, {6871, {161, 162}}};
constexpr int padlockTutorial = 83;
constexpr int firstPadlockLevel = 476;

InputControlData& InputOf(GameplayController& level) {
    return *level.SessionCenteredBlackBoard().GetComponent<InputControlData>();
}

template <class T>
bool BoardHas(const GameBoard& board) {
    return std::ranges::any_of(board.leftToRightTopDownCellStackArray,
                               [](const CellStack& cellStack) { return QueryUtilities::HasTileOnTop<T>(cellStack); });
}

}  // namespace

std::vector<int> GameplayTutorialManager::TutorialsOf(int levelIndex) {
    std::vector<int> tutorials;
    if (const auto chain = chains.find(levelIndex); chain != chains.end())
        for (const TutorialStep& step : chain->second) tutorials.push_back(step.tutorial);
    if (const auto single = singles.find(levelIndex); single != singles.end()) tutorials.push_back(single->second);
    if (const auto pair = pairs.find(levelIndex); pair != pairs.end())
        tutorials.insert(tutorials.end(), {pair->second.first, pair->second.second});
    return tutorials;
}

// Only levels of the campaign have tutorials.
void GameplayTutorialManager::OnLevelShown(const LevelPresentationInitializedEvent& level) {
    const Ptr<GameManager> manager = GameManager::Instance();
    if (!manager || !As<CampaignGameplayState>(manager->CurrentState())) return;
    controller = level.gpc;
    levelIndex = level.levelIndex;
    CheckTutorial();
    ShowWhatIsNew();
}

// An explosive that a cascade sets off is not the swap that a tutorial waits for. But the one that is to be swapped may
// also be set off by two taps.
void GameplayTutorialManager::OnExplosiveActivated(const ExplosiveActivatedEvent& event) {
    const IntVector2 square = event.explosiveTile.Parent()->Parent()->Position();
    if (!squareToSwap || squareToSwap == square) CheckTutorial();
}

void GameplayTutorialManager::CheckTutorial() {
    const auto chain = chains.find(levelIndex);
    if (!controller || chain == chains.end()) return;
    // While a tutorial is still to appear, the player cannot have done what it asks for.
    const bool hasAppeared = bool(GameManager::Instance()->GetPopup<Popup_Tutorial>());
    if (!hasAppeared && InputOf(*controller).IsLockedBy<TutorialInputKeyType>()) return;
    if (!TryContinue(chain->second)) TryShow(chain->second.front());
}

void GameplayTutorialManager::ShowWhatIsNew() {
    if (const auto single = singles.find(levelIndex); single != singles.end()) {
        CheckThenShowTutorial(single->second, 1);
    } else if (const auto pair = pairs.find(levelIndex); pair != pairs.end()) {
        CheckThenShowTutorial(pair->second.first, 1,
                              {*this, [this, next = pair->second.second] { CheckThenShowTutorial(next, 0.25f); }});
    } else if (levelIndex >= firstPadlockLevel && !chains.contains(levelIndex) &&
               BoardHas<Padlock>(controller->GetGameBoard())) {
        CheckThenShowTutorial(padlockTutorial, 1);
    }
}

// If a step is on the screen, the player has just done what it asks for, and the next one follows.
bool GameplayTutorialManager::TryContinue(const std::vector<TutorialStep>& chain) {
    for (std::size_t i = 0; i < chain.size(); ++i) {
        if (chain[i].waitsForTouch || !Tutorials().CheckAndHideTutorial(chain[i].tutorial)) continue;
        if (i + 1 < chain.size()) TryShow(chain[i + 1]);
        return true;
    }
    return false;
}

void GameplayTutorialManager::TryShow(const TutorialStep& step) {
    // A player who has none left knows the power-up from other kinds of levels, and could only buy more: skip the step.
    const bool isUsedUp = step.powerUp && Profile().GetPowerupCount(*step.powerUp) < 1;
    if (isUsedUp && !Tutorials().IsTutorialShowed(step.tutorial)) Tutorials().SetTutorialShowed(step.tutorial);
    const auto takeHintBack = [this, id = step.tutorial] {
        if (hintedTutorial == id) ResumeShowingMainHint();
    };
    if (!CheckThenShowTutorial(step.tutorial, step.delay, {}, {*this, takeHintBack})) return;
    if (step.ExplainsTakenPowerUp()) InputOf(*controller).RemoveLockedBy<TutorialInputKeyType>();
    SetHint(step);
    if (step.hint == HintKind::Move || step.hint == HintKind::Tap) EndOnceImpossible(step);
}

// The piece that the tutorial points at may vanish by a tap or in a cascade. As nothing else can be touched, the player
// would be stuck for good, so the tutorial ends. The next one follows if it has only words.
void GameplayTutorialManager::EndOnceImpossible(const TutorialStep& step) {
    constexpr float checkInterval = 0.5f;  // seconds
    const auto check = [this, &step] {
        if (hintedTutorial != step.tutorial) return;
        if (IsPossible(step)) return EndOnceImpossible(step);
        Tutorials().CheckAndHideTutorial(step.tutorial);
        const std::vector<TutorialStep>& chain = chains.at(levelIndex);
        const auto next = std::ranges::find(chain, step.tutorial, &TutorialStep::tutorial) + 1;
        if (next != chain.end() && next->waitsForTouch) TryShow(*next);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(step.delay + checkInterval, {*controller, check});
}

// Also true while pieces still move, since the possible moves are known only when the board is at rest. A swap that has
// just ended may be the very move, of which the rules will tell in this frame.
bool GameplayTutorialManager::IsPossible(const TutorialStep& step) const {
    const bool hasJustSwapped = !controller->FrameCenteredBlackBoard().GetComponent<ExecutedSwapsData>()->data.empty();
    if (hasJustSwapped || !controller->GetSystem<LevelStoppingSystem>()->IsBoardStable()) return true;
    const CellStackBoard& squares = controller->GetGameBoard().GetCellStackBoard();
    const Ptr<CellStack> square = squares[step.square];
    const Ptr<CellStack> neighbour = squares.DirectionalElementOf(step.square, step.direction);
    const auto isAskedFor = [&](const PossibleMove& move) {
        return (move.origin == square && move.direction == step.direction) ||
               (move.origin == neighbour && move.direction == GetOppositeDirectionOf(step.direction));
    };
    return std::ranges::any_of(controller->Shared<PossibleMoves>().Find(), isAskedFor);
}

// Locks the board until the tutorial appears, so that the player cannot move away what it points at.
bool GameplayTutorialManager::CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide,
                                                    Delegate<> onComplete) {
    GameState& level = *GameManager::Instance()->CurrentState();  // not what has just opened above it
    if (!Tutorials().CheckThenShowTutorial(tutorialIndex, delay, std::move(onHide), std::move(onComplete), level))
        return false;
    InputControlData& input = InputOf(*controller);
    input.AddLockedBy<TutorialInputKeyType>();
    const auto unlock = [this, &input] {
        input.RemoveLockedBy<TutorialInputKeyType>();
        // A power-up that the player has chosen meanwhile would strike the piece that he is asked to move.
        const auto aiming = squareToSwap ? Scenes::Find<PowerUpSelectionInputHandler>() : nullptr;
        if (aiming) aiming->Disable();
    };
    constexpr float Opening = 0.1f;  // seconds; a move just before the tutorial opens would not count as its own
    ServiceLocator::Find<TimeScheduler>().Schedule(delay + Opening, {*controller, unlock});
    return true;
}

void GameplayTutorialManager::SetHint(const TutorialStep& step) {
    if (step.hint == HintKind::Usual) return;
    const CellStackBoard& squares = controller->GetGameBoard().GetCellStackBoard();
    const Ptr<CellStack> square = squares[step.square];
    Hint hint = EmptyHint();
    if (step.hint == HintKind::Move) hint = MoveHint{square, squares.DirectionalElementOf(step.square, step.direction)};
    if (step.hint == HintKind::Tap) hint = ActivationHint{square};
    controller->GetSystem<HintingSystem>()->SetManualHint(hint);
    hintedTutorial = step.tutorial;
    squareToSwap = step.hint == HintKind::Move ? std::optional(step.square) : std::nullopt;
    if (!InputOf(*controller).IsLockedBy<TileRandomPlacementKeyType>()) return;
    // Boosters are still being placed on the board, which removes any hint in the end. So it is set again later.
    const auto setAgain = [this, &step] {
        if (hintedTutorial == step.tutorial) SetHint(step);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(0.5f, {*controller, setAgain});
}

void GameplayTutorialManager::ResumeShowingMainHint() {
    hintedTutorial = -1;
    squareToSwap.reset();
    if (controller) controller->GetSystem<HintingSystem>()->SetManualHint({});
}

void GameplayTutorialManager::Clear() {
    // A tutorial that still waits would appear after the player continues the level, and no move would close it.
    for (const int tutorial : TutorialsOf(levelIndex)) Tutorials().CheckAndHideTutorial(tutorial);
    levelIndex = -1;
    hintedTutorial = -1;
    squareToSwap.reset();
    controller = nullptr;
}
