#pragma once

#include "board/view/TilePresenter.h"

// Carries its items in a row. Once it has been hit, it keeps its looks until it leaves.
class DuckTilePresenter : public TilePresenter {
  public:
    void PlayAppearAnimation(Delegate<> onCompleted);
    void PlayDisapperAnimation(Delegate<> onCompleted);
    void PlayDestroyingAnimation();
    // The item at the front. The caller takes it out of the row and throws it.
    Node& GeCurrentItem() const { return itemsGrid->ChildAt(0); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void PlayItemAnimation(std::string_view clip);

    Ref<Node> itemsGrid;
    Ref<Image> sampleMolde;
    Ref<Rig> itemsGridAnimation;
    std::string currentItemAnimation;
    float itemDistance = 0;
    bool isHitted = false;
};
