/*
 * Keeps one pin for each colour in the tray and centres them in a row. `Show` compares the wanted
 * colours with the present pins, while `Add` and `Take` change a single one, and all three end up
 * in `CloseGaps`. A pin's node jumps to its new place at once, and only its `contents` travel
 * there, so the layout can change again in the middle of a glide.
 */
#include "liveops/events/colororder/CurrentPinsList.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/colororder/ColorView.h"
#include "runtime/motion/Tween.h"

namespace ColorOrder {

const Named<PinListItem, Base> namedPin("PinListItem");
const Named<CurrentPinsList, Base> named("CurrentPinsList");

void PinListItem::Setup(int newColor, Delegate<int> newOnClick) {
    color = newColor;
    onClick = std::move(newOnClick);
    GetNode().SetName(fmt::format("pin_{}", color));
    ShowColor(*pin, color);
}

void PinListItem::PopIn(float delay) {
    Pin().SetScale(0);
    ScaleTo(Pin(), 1, 0.25f).SetDelay(delay).SetEase(Ease::OutBack);
}

void PinListItem::Place(Vector3 place) {
    StopMotion(*contents);
    contents->SetPosition({0, 0});
    GetNode().SetPosition(place);
}

void PinListItem::GlideTo(Vector3 place) {
    // Where the player sees the pin now, including the rest of an unfinished glide. From 0 to 46,
    // the node jumps to 46 and the contents start at -46, so nothing seems to jump.
    const Vector3 seen = GetNode().Position() + contents->Position();
    Place(place);
    contents->SetPosition(seen - place);
    MoveTo(*contents, {0, 0}, 0.2f);
}

void PinListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("contents", contents);
    field("pin", pin);
    field.Call("OnClick", &PinListItem::OnClick);
}

void CurrentPinsList::Show(const std::vector<int>& colors) {
    // Empties `items`, so that it can be refilled with the pins that stay, in their old order.
    const std::vector<Ref<PinListItem>> before = std::exchange(items, {});
    for (const Ref<PinListItem>& item : before)
        if (std::ranges::count(colors, item->Color()))
            items.push_back(item);
        else
            item->GetNode().DestroyNow();
    for (float delay = 0; const int color : colors) {
        // `Add` puts each new pin into `items`, so a colour that occurs twice in `colors` still
        // gets one pin. Skipped colours do not lengthen the delay.
        if (std::ranges::any_of(items, [color](const auto& item) { return item->Color() == color; })) continue;
        Add(color).PopIn(delay);
        delay += 0.1f;
    }
    CloseGaps();
}

Vector3 CurrentPinsList::Take(int color) {
    const auto taken = std::ranges::find(items, color, &PinListItem::Color);
    if (taken == items.end()) return GetNode().WorldPosition();
    // Has to be read before the node is destroyed. A colour that is not in the tray yields the
    // position of the tray instead.
    const Vector3 place = (*taken)->Pin().WorldPosition();
    (*taken)->GetNode().DestroyNow();
    items.erase(taken);
    CloseGaps();
    return place;
}

PinListItem& CurrentPinsList::Add(int color) {
    Node& added = pinMolde->GetNode().Copy(GetNode());
    added.SetActive(true);
    PinListItem& item = *added.Get<PinListItem>();
    item.Setup(color, onClick);
    items.push_back(item);
    CloseGaps();
    // `CloseGaps` has just sent the new pin gliding from where the copy was made. This ends that
    // glide, so it appears in its place while the others still move.
    item.Place(added.Position());
    return item;
}

void CurrentPinsList::CloseGaps() {
    // Centres the row around 0. With a pitch of 92, three pins stand at -92, 0 and 92, and two at
    // -46 and 46.
    const float middle = (static_cast<float>(items.size()) - 1) / 2;
    for (float index = 0; const Ref<PinListItem>& item : items) item->GlideTo({(index++ - middle) * pitch, 0});
}

void CurrentPinsList::Describe(Fields& field) {
    Base::Describe(field);
    field("pinMolde", pinMolde);
    field("pitch", pitch);
}

}  // namespace ColorOrder
