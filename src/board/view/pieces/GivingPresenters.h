#pragma once

#include <deque>

#include "board/model/TileColor.h"
#include "board/view/TilePresenter.h"

// Pieces that give something away with each hit.

class CakeTilePresenter : public TilePresenter {
  public:
    // Of the slices that were taken and have not left yet, the first; absent when there is none.
    Ptr<Node> GetPendingToRemoveCakeSlice();

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;

  private:
    Ref<Image> leavingSlice;  // never seen itself
    std::deque<TileColor> pendingToRemoveCakeSlices;
    Connection removed;
};

// A firefly leaves where and when the jar's clip says so.
class FireflyJarPresenter : public TilePresenter {
  public:
    void RegisterOnFireflyExited(Delegate<> told) { waiting.push_back(std::move(told)); }  // for the next one
    Vector3 FireFlyExitPosition() const;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void HandleEvent(const std::string& event);

    std::deque<Delegate<>> waiting;
    Connection events;
};

class RockWithGemTilePresenter : public TilePresenter {
  public:
    const Node& GetGemFlyerMolde() const { return *gemFlyerMolde; }
    void Describe(Fields& field) override;

  private:
    Ref<Node> gemFlyerMolde;
};
