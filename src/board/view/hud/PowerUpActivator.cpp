/*
 * Leads a power-up from the click on its button to a command for the rules. TryUse checks the lock
 * and then the supply, and ends in a message, an offer to buy, or a selection through the shared
 * input handler. The selected cells come back to the subclass, which wraps them in a command and
 * gives it to Execute. Setup has to come first, since it provides the input handler and the
 * gameplay controller. Using a power-up does not lower its count here.
 */
#include "board/view/hud/PowerUpActivator.h"

#include "board/engine/InputSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/PowerUpActivationSystem.h"
#include "board/model/CellStack.h"
#include "board/model/GameBoard.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/components/UserInteractionProperties.h"
#include "board/view/hud/Events.h"
#include "board/view/hud/PowerUpSelectionInputHandler.h"
#include "economy/GameProfiler.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "economy/view/Purchase.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<PowerUpActivator, Base> namedPowerUpActivator("Zoror3.Presentation.Gameplay.PowerUpActivator");
const Named<HammerPowerUpActivator, PowerUpActivator> namedHammerPowerUpActivator(
    "Zoror3.Presentation.Gameplay.HammerPowerUpActivator");
const Named<BroomPowerUpActivator, PowerUpActivator> namedBroomPowerUpActivator(
    "Zoror3.Presentation.Gameplay.BroomPowerUpActivator");
const Named<HandPowerUpActivator, PowerUpActivator> namedHandPowerUpActivator(
    "Zoror3.Presentation.Gameplay.HandPowerUpActivator");

void PowerUpActivator::Setup(PowerUpSelectionInputHandler& newInputHandler, GameplayController& newGameplayController) {
    inputHandler = newInputHandler;
    gameplayController = newGameplayController;
    UpdateState();
}

void PowerUpActivator::UpdateState() {
    // Only the player's own stock is shown as a number. A reserved reward lights its symbol
    // instead, so a button may read 0 and still be available.
    availableItemsText->SetText(std::to_string(Profile().GetPowerupCount(powerUp)));
    (IsAvailable() ? onAvailable : onNotAvailable)();
    (IsUnlocked() ? onUnlocked : onLocked)();
    reserverdRewardSymbol->SetActive(DoesReservedRewardExist());
}

bool PowerUpActivator::IsUnlocked() const {
    // Being one level short is enough: with an unlock level of 8, the power-up opens once the last
    // unlocked level is 7.
    return Profile().LastUnlockedLevel() >= Profile().GetPowerupUnlockLevel(powerUp) - 1;
}

bool PowerUpActivator::IsAvailable() const {
    return Profile().GetPowerupCount(powerUp) > 0 || DoesReservedRewardExist();
}

bool PowerUpActivator::DoesReservedRewardExist() const {
    return ServiceLocator::Find<LevelSessionProfiler>().PowerUpsReservedRewardsHandler.DoesRewardOfTypeExist(
        RewardConversionUtility::GetPowerUpRewardTypeFromPowerUpIndex(powerUp));
}

void PowerUpActivator::TryUse() {
    // The lock is checked before the supply, so a locked power-up is not offered for sale.
    if (!IsUnlocked())
        return Popup_ConfirmBox::Tell(
            Localized("Message/Gameplay/PowerUpUnlockLevel", Profile().GetPowerupUnlockLevel(powerUp)));
    if (!IsAvailable()) return OfferPurchase();
    inputHandler->Disable();  // another power-up may be selected
    onSelected();
    inputHandler->EnablePowerUpSelection(*this);
}

void PowerUpActivator::OfferPurchase() {
    // The answer arrives later in OnPurchaseDecided.
    Popup_ConfirmBox::Ask(Localized("Message/Purchase/AskPurchasePowerUp", Profile().GetPowerupPrice(powerUp)),
                          {*this, &PowerUpActivator::OnPurchaseDecided});
    Events().Propagate(PowerUpPurchaseOpenedEvent(powerUp), this);
}

// Each way out reports one event: closed when the player declines, failed when the payment does
// not go through, succeeded otherwise.
void PowerUpActivator::OnPurchaseDecided(bool isAccepted) {
    EventManager& events = Events();
    if (!isAccepted) return events.Propagate(PowerUpPurchaseClosedEvent(powerUp), this);

    constexpr int AmountForSale = 3;
    // One price buys three. The power-ups are not added here: the action is handed to Pay together
    // with the price.
    const auto give = [this] { Profile().ChangePowerupCount(powerUp, AmountForSale); };
    if (!Purchase::Pay(Profile().GetPowerupPrice(powerUp), "buy powerup: " + std::to_string(int(powerUp)), give,
                       "PowerUp", {*this, &PowerUpActivator::UpdateState}))
        return events.Propagate(PowerUpPurchaseFailedEvent(powerUp), this);
    events.Propagate(PowerUpPurchaseSucceededEvent(powerUp), this);
    UpdateState();
    // Takes up the click that led to the offer: with the new supply, the player goes straight on
    // to aiming.
    TryUse();
}

void PowerUpActivator::Execute(std::unique_ptr<GameplayInputCommand> command) {
    // Once the level is won, and only the last matches still fall, the power-up would be wasted.
    if (!gameplayController->GetSystem<LevelStoppingSystem>()->GoalsAreReached())
        gameplayController->GetSystem<InputSystem>()->Apply(std::move(command));
    // The selection ends in both cases. A command that was not applied is dropped when this method
    // returns.
    inputHandler->Disable();
}

void PowerUpActivator::OnSelectionCanceled() {
    // Lets the subclass forget a half-made choice, such as the first cell of the hand, so that the
    // next selection starts afresh.
    ResetActivationState();
    onDeselected();
}

void PowerUpActivator::Describe(Fields& field) {
    Base::Describe(field);
    // Described under the name index, which differs from the member's name.
    field("index", powerUp);
    field("reserverdRewardSymbol", reserverdRewardSymbol);
    field("availableItemsText", availableItemsText);
    field("onUnlocked", onUnlocked);
    field("onLocked", onLocked);
    field("onAvailable", onAvailable);
    field("onNotAvailable", onNotAvailable);
    field("onSelected", onSelected);
    field("onDeselected", onDeselected);
    field.Call("TryUse", &PowerUpActivator::TryUse);
}

void HammerPowerUpActivator::OnCellStackSelected(CellStack& target) {
    Execute(std::make_unique<HammerPowerUpInputCommand>(target));
}

void BroomPowerUpActivator::OnCellStackSelected(CellStack& target) {
    Execute(std::make_unique<BroomPowerUpInputCommand>(target));
}

bool HandPowerUpActivator::AcceptsSelection(const CellStack& cellStack) const {
    // Ruled out before the top tile is asked for. After that, the top tile alone decides whether
    // the stack may be swapped.
    if (!cellStack.HasTileStack() || cellStack.CurrentTileStack()->IsDepleted()) return false;
    return cellStack.CurrentTileStack()->Top().GetComponent<TileUserInteractionProperties>()->isSwappable;
}

void HandPowerUpActivator::OnCellStackSelected(CellStack& target) {
    // The first tap is only remembered, and the swap needs a second tap on a neighbour. A tap on
    // the same cell or one further away becomes the new first choice: after taps on (2, 3), (5, 3)
    // and (5, 4), the last two are swapped.
    if (firstSelection && firstSelection != Ptr(target) && AreAdjacent(firstSelection->Position(), target.Position()))
        Execute(std::make_unique<HandPowerUpInputCommand>(*firstSelection, target));
    else
        firstSelection = target;
}

void HandPowerUpActivator::OnCellStackSelectedByDrag(CellStack& target, Direction direction) {
    const CellStackBoard& board = gameplayController->GetGameBoard().GetCellStackBoard();
    // A drag names both cells at once and ignores an earlier tap. When it points off the board
    // there is no destination, so nothing happens and the power-up stays selected.
    if (const Ptr<CellStack> destination = board.DirectionalElementOf(target.Position(), direction))
        Execute(std::make_unique<HandPowerUpInputCommand>(target, *destination));
}
