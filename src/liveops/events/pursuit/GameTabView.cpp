/*
 * Puts the dice game and its boards into one tab. OnSetup hands both views their models from
 * `pursuit`, and from then on they draw themselves. The tab itself only watches the dice score and
 * lets the boards load again when it has changed.
 */
#include "kit/ValueType.h"
#include "liveops/events/pursuit/DiceGameView.h"
#include "liveops/events/pursuit/GameLeaderboardView.h"
#include "liveops/events/pursuit/TabView.h"

namespace MissionPursuit {

namespace {

// The dice game beside its boards. After the end of play only the boards are left.
class GameTabView : public TabView {
  public:
    bool HasNews() const override { return diceGame && pursuit->lobby.HasNewDices(); }

    void Describe(Fields& field) override;

  protected:
    void OnSetup() override;
    void Render() override {}  // the views in it draw themselves
    void Update() override { pursuit->lobby.MarkDicesSeen(); }

  private:
    int shownScore = 0;
    Connection changed;
    Ref<DiceGameView> diceGame;
    Ref<GameLeaderboardView> boards;
};

// Both x anchors become 0.5 and the x offset 0, while the node keeps its y offset and spans the
// full height.
void MoveToTheMiddle(Node& node) {
    node.SetAnchors({0.5f, 0}, {0.5f, 1});
    node.SetAnchoredPosition({0, node.AnchoredPosition().y});
}

const Named<GameTabView, Base> namedTab("MissionPursuit.GameTabView");

void GameTabView::OnSetup() {
    const bool areThereBoards = pursuit->leaderboardTab.IsThere();
    boards->SetVisible(areThereBoards);
    if (areThereBoards) boards->Setup(pursuit->lobby.stored);
    if (!diceGame) return;
    diceGame->Setup(pursuit->diceGame, *overlay);
    // Without boards nothing has to be loaded again, so the score is not watched either.
    if (!areThereBoards) return MoveToTheMiddle(diceGame->GetNode());
    shownScore = pursuit->diceGame.GetScore();
    const auto onChanged = [this] {
        const int score = pursuit->diceGame.GetScore();
        // The new score is stored and compared in one step: 120 to 150 loads the boards, but a
        // change that leaves it at 120 does not.
        if (std::exchange(shownScore, score) != score) boards->Load();
    };
    changed = pursuit->diceGame.Changed.Connect(*this, onChanged);
}

void GameTabView::Describe(Fields& field) {
    TabView::Describe(field);
    field("diceGame", diceGame, {.optional = true});
    field("boards", boards);
}

}  // namespace

}  // namespace MissionPursuit
