/*
 * Lets the player turn over the cards of the day once the combination is found, and shows the farm
 * behind each one. OpenIfFound opens the popup, and Setup fills the side info once and the cards
 * for the first time. After that, each tap on a card or on the wheat button changes the daily
 * combo handler and ends in UpdatePresentation, which redraws from it or closes the popup. The
 * popup keeps no count of its own, so what it shows cannot drift from the handler.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyCombo.h"

#include "kit/Numbers.h"
#include "kit/Ordered.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/lobby/Lists.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerDailyCombo, GameState> named("Popup_ChickenClickerDailyCombo");
const Named<Popup_ChickenClickerDailyComboReward, GameState> namedReward("Popup_ChickenClickerDailyComboReward");
const Named<DailyRewardCardPresentation, Base> namedCard("DailyRewardCardPresentation");
const Named<ChickenClickerDailyComboSideInfoSectionPresentation, Base> namedSection(
    "ChickenClickerDailyComboSideInfoSectionPresentation");

void DailyRewardCardPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnCardClick", &DailyRewardCardPresentation::OnCardClick);
}

void ChickenClickerDailyComboSideInfoSectionPresentation::Setup(FarmCategory category, int count) {
    countText->SetText(Localized("ChickenClicker/DailyCombo/Count", count));
    // Stars follow the category's number from zero: the value 2 switches on the stars 0, 1 and 2,
    // which makes three.
    ShowStars(*stars, category);
}

void ChickenClickerDailyComboSideInfoSectionPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("countText", countText);
    field("stars", stars);
}

void Popup_ChickenClickerDailyCombo::OpenIfFound(ChickenClickerEventController& event) {
    // Checked before loading, because UpdatePresentation would close the popup straight away if
    // there were nothing to claim.
    if (!event.DailyCombo().CanClaimDailyCombo()) return;
    OpenPopupAsync<Popup_ChickenClickerDailyCombo>(
        "liveops/chickenclicker/Popup_ChickenClickerDailyCombo",
        {event, [&event](Popup_ChickenClickerDailyCombo& popup) { popup.Setup(event); }});
}

void Popup_ChickenClickerDailyCombo::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    remainedTimePresenter->StartTimer({event->Main(), &ChickenClickerMainHandler::GetDisplayRemainedTime});
    ShowSideInfo();
    UpdatePresentation();
}

void Popup_ChickenClickerDailyCombo::ShowSideInfo() {
    OrderedMap<FarmCategory, int> counts;
    // A category that is not in the map yet starts at zero. Three cards with the categories A, A
    // and B give two sections, with the counts 2 and 1; a category without cards gets no section.
    for (const Ptr<const ChickenClickerFarm>& card : event->DailyCombo().GetCards()) ++counts[card->category];
    // Runs only from Setup and counts GetCards, not the remaining ones, so the sections do not
    // change as cards are taken.
    LoadItems(*sectionMolde, *sections, counts,
              [](auto& section, const auto& entry) { section.Setup(entry.first, entry.second); });
}

// When a new day begins, the remaining cards are gone, and the popup closes.
void Popup_ChickenClickerDailyCombo::UpdatePresentation() {
    const ChickenClickerDailyComboHandler& dailyCombo = event->DailyCombo();
    // Has to come before the redraw: after the last card or a change of day there is nothing left
    // to show.
    if (!dailyCombo.CanClaimDailyCombo()) return Close();
    LoadItems(*cardMolde, *cards, dailyCombo.GetRemainingCards(), [this](auto& card, const auto& reward) {
        // Each card gets a callback with its own copy of the pointer to its farm. Rows are used
        // again for other cards, so the farm must be bound anew at each redraw.
        card.Setup({*this, [this, reward] { OnCardClick(*reward); }});
    });
    ShrinkToWidth(*cards, cards->Size().x);
    // The overlay goes with the wheat button: while it is on, the next card has to be unlocked
    // first.
    wheatOverlay->SetActive(dailyCombo.ShouldClaimCardByWheats());
    wheatsText->SetText(std::to_string(dailyCombo.GetWheatsNeeded()));
}

void Popup_ChickenClickerDailyCombo::OnCardClick(const ChickenClickerFarm& card) {
    // When the handler refuses the card, no reward is shown, and the redraw brings the popup back
    // in line with the handler's state.
    if (!event->DailyCombo().TakeCard(card)) return UpdatePresentation();
    // The farm is captured by reference and read only when the reward popup is set up, so it has
    // to outlive the loading.
    const auto setUp = [this, &card](Popup_ChickenClickerDailyComboReward& popup) {
        popup.Setup(card, {*this, &Popup_ChickenClickerDailyCombo::UpdatePresentation});
    };
    OpenPopupAsync<Popup_ChickenClickerDailyComboReward>("liveops/chickenclicker/Popup_ChickenClickerDailyComboReward",
                                                         {*this, setUp},
                                                         {*this, &Popup_ChickenClickerDailyCombo::UpdatePresentation});
}

void Popup_ChickenClickerDailyCombo::OnWheatButtonClick() {
    // UnlockCard returns false when the card stays locked, and the shop is offered. The redraw
    // follows in both cases, since a success changes the overlay and the wheat needed.
    if (!event->DailyCombo().UnlockCard()) event->Shop().OpenNotEnoughWheats();
    UpdatePresentation();
}

void Popup_ChickenClickerDailyCombo::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("cardMolde", cardMolde);
    field("cards", cards);
    field("sectionMolde", sectionMolde);
    field("sections", sections);
    field("wheatOverlay", wheatOverlay);
    field("wheatsText", wheatsText);
    field.Call("OnWheatButtonClick", &Popup_ChickenClickerDailyCombo::OnWheatButtonClick);
}

void Popup_ChickenClickerDailyComboReward::Setup(const ChickenClickerFarm& farm,
                                                 const Delegate<>& onPresentationFinished) {
    icon->SetSprite(farm.icon.resourcePath);
    titleText->SetText(farm.title.GetValue());
    ShowStars(*stars, farm.category);
    // The cards are redrawn when this popup closes, so the taken card goes away only after the
    // player has seen its farm.
    OnCloseEvent.Add(onPresentationFinished);
}

void Popup_ChickenClickerDailyComboReward::Describe(Fields& field) {
    GameState::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("stars", stars);
}

}  // namespace ChickenClicker
