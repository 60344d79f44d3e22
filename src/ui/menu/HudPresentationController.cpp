#include "ui/menu/HudPresentationController.h"

#include <algorithm>
#include <utility>

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/scene/Scenes.h"
#include "social/NeighborhoodChallengeManager.h"

const Named<HudPresentationController, Base> named("Zoror3.Presentation.HudPresentationController");

namespace {

Question<int> ValueOf(HudType type) {
    switch (type) {
        case HudType::Coin:
            return {Profile(), &GameProfiler::CoinCount};
        case HudType::Life:
            return {Profile(), &GameProfiler::LifeCount};
        case HudType::Key:
            return {Profile(), &GameProfiler::KeyCount};
        case HudType::Ticket:
            return {Challenge(), &NeighborhoodChallengeManager::TicketCount};
        case HudType::Star:
            return {Profile(), &GameProfiler::StarCount};
        case HudType::Booster:
            return {Profile(), [] { return 0; }};  // there is no one number for all kinds of boosters
        case HudType::EventProgress:
            return {};
    }
    return {};
}

std::vector<Ref<HudPresentationController>> All() {
    return Scenes::Root().FindAll<HudPresentationController>(Search::Everything);
}

}  // namespace

void HudPresentationController::OnCreated() {
    for (const Ref<HudElement>& element : hudElements)
        if (auto value = ValueOf(element->GetHudType())) element->Counter().Setup(std::move(value));
    for (const Ref<HudPresentationController>& other : All())
        if (other.Get() != this) layer = std::max(layer, other->layer + 1);
    ShowNewest();
}

// Shows only the newest counters, as those of the screens below would shine through.
void HudPresentationController::ShowNewest() {
    const auto all = All();
    const auto newest = std::ranges::max_element(all, {}, [](const auto& hud) { return hud->layer; });
    for (const Ref<HudPresentationController>& hud : all) {
        const bool isBelow = hud != *newest;
        if (std::exchange(hud->isCovered, isBelow) != isBelow) hud->SetAlpha(isBelow ? 0 : 1);
    }
}

void HudPresentationController::SetAlpha(float alpha) {
    const Ptr<CanvasGroup> group = GetNode().Get<CanvasGroup>();
    (group ? *group : GetNode().AddScript<CanvasGroup>()).SetAlpha(alpha);
}

Ptr<HudElement> HudPresentationController::TryGetHudElement(HudType type) const {
    for (const Ref<HudElement>& element : hudElements)
        if (element->GetHudType() == type) return *element;
    return nullptr;
}

Ptr<HudElement> HudPresentationController::TryGetHudElement(const Type& rewardType) const {
    for (const Ref<HudElement>& element : hudElements)
        if (element->IsSuitableFor(rewardType)) return *element;
    return nullptr;
}

void HudPresentationController::UpdateHud(HudType type) {
    if (const Ptr<HudElement> element = TryGetHudElement(type)) element->Counter().UpdateAmount();
}

void HudPresentationController::UpdateAll() {
    for (const Ref<HudElement>& element : hudElements) element->Counter().UpdateAmount();
}

void HudPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("hudParent", hudParent, {.optional = true});
    field("hudElements", hudElements);
    field("eventProgressHudParent", eventProgressHudParent, {.optional = true});
}
