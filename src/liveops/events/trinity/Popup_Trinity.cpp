/*
 * Draws the event's packages as cards and hands taps to the controller, which decides what can be
 * bought. Setup has to run first: it stores the event that the other methods read and builds a
 * presenter for each package. From then on the controller calls back with PlayPurchase and
 * UpdateVisuals, and ends the popup with CloseForStory. That sets isClosing, after which taps,
 * redraws and Back have no effect.
 */
#include "liveops/events/trinity/Popup_Trinity.h"

#include "economy/shop/BrisquelShopCenter.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Trinity {

const Named<Popup_Trinity, GameState> named("Popup_Trinity");

void Popup_Trinity::Setup(TrinityEventController& newEvent) {
    event = newEvent;
    titleText->SetText(event->Data().eventTitle.GetValue());
    descriptionText->SetText(event->Data().eventDescription.GetValue());
    AddPackages();
    UpdateVisuals();
    // The cards are already drawn by now, so the popup need not wait for the shop; the callback
    // draws them again.
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*this, &Popup_Trinity::UpdateVisuals}, {});
    remainedTimePresenter->OnTimerFinished = {*this, &Popup_Trinity::UpdateVisuals};
    remainedTimePresenter->OnTimerResumed = remainedTimePresenter->OnTimerFinished;
    remainedTimePresenter->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
}

// The packages pop in one after the other.
void Popup_Trinity::AddPackages() {
    for (const Package& package : event->Packages()) {
        Node& place = shopItemMolde->GetNode().Copy(*packages);
        const auto presenter = place.Get<TrinityEventPackagePresenter>();
        presenter->Setup(package, {*this, &Popup_Trinity::OnTapped});
        presenter->SetupOnRewardClicked({*event, &TrinityEventController::PreviewMapItem});
        packagePresenters.push_back(*presenter);
        // The scale is set before the delayed tween, so a card stays small until its turn. With
        // the default values the four cards start after 0.1, 0.18, 0.26 and 0.34 seconds.
        presenter->Card().SetScale(startScale);
        ScaleTo(presenter->Card(), targetScale, animDuration).SetEase(easing).SetDelay(appearDelay);
        appearDelay += appearDelayIncrement;
    }
}

void Popup_Trinity::UpdateVisuals() {
    if (isClosing) return;
    for (int step = 0; const Ref<TrinityEventPackagePresenter>& presenter : packagePresenters)
        presenter->ShowStep(step++, *event);
}

void Popup_Trinity::OnTapped(const Package& package) {
    if (isClosing) return;
    if (event->CanBuy(package)) return event->Buy(package);
    // The index serves both lists, which works because AddPackages adds the presenters in the
    // order of Packages(). Packages are compared as pointers, not by content.
    for (std::size_t step = 0; step < packagePresenters.size(); ++step)
        if (event->Packages()[step] == package) packagePresenters[step]->ActivateCantBuyPackageBubble();
}

// The key of the bought step opens a lock of the last step.
void Popup_Trinity::PlayPurchase(int step) {
    // The locks hang on the last card, so buying the last step has none to open.
    if (step == TrinityEventController::LastStep) return;
    packagePresenters.at(step)->PlayPurchasedAnim();
    packagePresenters.back()->TryRemoveLockWithAnim(step);
}

// The packages disappear one after the other, more slowly than they came.
void Popup_Trinity::CloseForStory(Delegate<> onClosed) {
    // A second call is dropped together with its onClosed, so only the first caller's story
    // follows.
    if (std::exchange(isClosing, true)) return;
    closeButton->SetInteractable(false);
    // The popup may be gone when the tween ends, hence the check; onClosed runs either way.
    const auto close = [popup = Ref(*this), onClosed] {
        if (popup) popup->Close();
        onClosed();
    };
    for (const Ref<TrinityEventPackagePresenter>& presenter : packagePresenters) {
        presenter->SetInteractable(false);
        Tween leaving =
            ScaleTo(presenter->Card(), startScale, animDuration).SetEase(Ease::InBack).SetDelay(appearDelay);
        if (presenter == packagePresenters.front()) leaving.OnComplete({*event, close});
        appearDelay += appearDelayIncrement;
    }
}

void Popup_Trinity::Back() {
    if (!isClosing) GameState::Back();
}

void Popup_Trinity::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("closeButton", closeButton);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("shopItemMolde", shopItemMolde);
    field("packages", packages);
    field("startScale", startScale);
    field("targetScale", targetScale);
    field("easing", easing);
    field("animDuration", animDuration);
    field("appearDelay", appearDelay);
    field("appearDelayIncrement", appearDelayIncrement);
}

}  // namespace Trinity
