#pragma once

#include <string_view>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "ui/TextAdapter.h"

// A parrot that offers an advert at the end of a level. A badge shows what the player gets for it.
class ParrotAdvertisementHolder : public Base {
  public:
    void SetupForWin(std::string_view message, Delegate<> newOnClickedAction);
    void SetupForLose(std::string_view message, int extraMoves, Delegate<> newOnClickedAction);
    void OnClicked();

    void Describe(Fields& field) override;

  private:
    Ref<Node> winBadge;
    Ref<Node> loseBadge;
    Ref<TextAdapter> loseBadgeText;
    Ref<TextAdapter> messageText;
    Delegate<> onClickedAction;
};

// A cat that offers a reward for sharing the game.
class CatShareSegmentHolder : public Base {
  public:
    void Setup(Delegate<> newOnButtonClick) { onButtonClick = std::move(newOnButtonClick); }
    void OnClicked();
    void Describe(Fields& field) override;

  private:
    Delegate<> onButtonClick;
};
