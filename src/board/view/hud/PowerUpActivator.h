#pragma once

#include <memory>

#include "board/engine/GameplayController.h"
#include "board/model/Direction.h"
#include "economy/PowerUp.h"
#include "foundation/platform/Base.h"
#include "runtime/templates/Reaction.h"
#include "ui/TextAdapter.h"

class CellStack;
class GameplayInputCommand;
class PowerUpSelectionInputHandler;

// The button of one power-up. It shows how many are left, sells more, and knows what the power-up may be aimed at.
class PowerUpActivator : public Base {
  public:
    void Setup(PowerUpSelectionInputHandler& newInputHandler, GameplayController& newGameplayController);
    void UpdateState();

    bool IsUnlocked() const;
    bool IsAvailable() const;
    bool DoesReservedRewardExist() const;  // the player got one for this level only

    void TryUse();  // called by a click

    // These are called while the power-up is selected.
    virtual bool AcceptsSelection(const CellStack& cellStack) const { return true; }
    virtual void OnCellStackSelected(CellStack& target) = 0;
    virtual void OnCellStackSelectedByDrag(CellStack& target, Direction direction) {}
    void OnSelectionCanceled();

    void Describe(Fields& field) override;

  protected:
    void Execute(std::unique_ptr<GameplayInputCommand> command);
    virtual void ResetActivationState() {}

    Ptr<GameplayController> gameplayController;

  private:
    void OfferPurchase();
    void OnPurchaseDecided(bool isAccepted);

    PowerUp powerUp = PowerUp::Hammer;
    Ref<Node> reserverdRewardSymbol;
    Ref<TextAdapter> availableItemsText;
    Reaction onUnlocked, onLocked;
    Reaction onAvailable, onNotAvailable;
    Reaction onSelected, onDeselected;
    Ref<PowerUpSelectionInputHandler> inputHandler;
};

class HammerPowerUpActivator : public PowerUpActivator {
  public:
    void OnCellStackSelected(CellStack& target) override;
};

class BroomPowerUpActivator : public PowerUpActivator {
  public:
    void OnCellStackSelected(CellStack& target) override;
};

// Swaps two neighbours. The player taps both, or drags one onto the other.
class HandPowerUpActivator : public PowerUpActivator {
  public:
    bool AcceptsSelection(const CellStack& cellStack) const override;
    void OnCellStackSelected(CellStack& target) override;
    void OnCellStackSelectedByDrag(CellStack& target, Direction direction) override;

  protected:
    void ResetActivationState() override { firstSelection = nullptr; }

  private:
    Ptr<CellStack> firstSelection;
};
