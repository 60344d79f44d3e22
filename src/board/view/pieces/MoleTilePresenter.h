#pragma once

#include <memory>
#include <string>

#include "board/view/TilePresenter.h"

class Sand;
class TileStack;

// Lives under the sand and looks out of it. The more sand there is, the less of the mole is visible. When it moves, it
// digs itself in at its old place and comes up at the new one.
class MoleTilePresenter : public TilePresenter {
  public:
    // Meanwhile the view belongs to `transitionOwner`, as the stack that it leaves may be destroyed at any time. A
    // second move ends the first one at once.
    void PlayRelocation(Ptr<TileStackPresenter> destinationOwner, Ptr<Node> transitionOwner);
    // Gets ready to jump out of the ground as soon as it is destroyed.
    void PrepareCapture(Ptr<TileStackPresenter> capturedOwner, Vector3 capturedPosition, Ptr<Node> transitionOwner);

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void LateUpdate() override;

  private:
    enum class Phase { Shown, Hiding, Revealing, CapturePrepared, Extracting, Collected };

    bool IsOnBoard() const;
    bool IsRelocating() const { return phase == Phase::Hiding || phase == Phase::Revealing; }
    bool IsCaptured() const { return phase >= Phase::CapturePrepared; }

    void PlayIdle(std::string_view clip);
    void PlayTransition(std::string_view clip, Delegate<> onCompleted);
    void CancelTransition() { transition = nullptr; }

    void RebindAndReveal();
    void CompleteRelocation();
    bool TryRebindToDestination();
    void ResolveRelocation();  // ends a move at once, at its destination
    void Recover();            // shows the mole where the rules have it
    void ForgetDestination();
    void CompleteCapture();
    void GoInto(TileStackPresenter& owner);

    void RefreshSkinFromCoveringSand();
    void SetSkinForSandLevel(int sandLevel);
    void LogOnce(std::string newProblem);  // for checks that run in every frame

    Ref<Tile> mole;
    Phase phase = Phase::Shown;
    std::unique_ptr<Living> transition;  // exists while the mole digs or jumps, and owns the callback for the end
    Ref<TileStack> destination;
    Ref<Sand> destinationSand;
    Delegate<> captureContinuation;
    std::string problem;
};
