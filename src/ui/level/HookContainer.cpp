#include "ui/level/HookContainer.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"

const Named<HookItem, Base> namedHookItem("Zoror3.Presentation.HookItem");
const Named<HookContainer, Base> namedHookContainer("Zoror3.Presentation.HookContainer");
const Named<LevelInfoHookContainer, HookContainer> namedLevelInfoHookContainer(
    "Zoror3.Presentation.LevelInfoHookContainer");
const Named<LevelWinHookContainer, HookContainer> namedLevelWinHookContainer(
    "Zoror3.Presentation.LevelWinHookContainer");

void HookItem::Describe(Fields& field) {
    Base::Describe(field);
    field("priority", priority);
}

void HookContainer::AddHookItem(HookItem& hookItem) {
    hookItem.GetNode().SetParent(GetNode());
    if (!items.try_emplace(hookItem.Priority(), hookItem).second)
        throw std::invalid_argument(fmt::format("{} has the same priority {} as another hook of {}",
                                                hookItem.GetNode().Name(), hookItem.Priority(), GetNode().Path()));
    std::size_t place = 0;
    for (const auto& [priority, item] : items)
        if (item) item->GetNode().SetIndex(place++);
    const float room = GetNode().Size().y;
    GetNode().SetScale(room / std::max(room, Layout::PreferredSizeOf(GetNode()).y));
}
