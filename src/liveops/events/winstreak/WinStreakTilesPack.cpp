/*
 * Fills a row with one picture for each tile type, copied from a template image, with sprites
 * chosen by the type's full name.
 */
#include "liveops/events/winstreak/WinStreakTilesPack.h"

#include <algorithm>

#include "kit/ValueType.h"

namespace WinStreak {

const Named<WinStreakTilesPack, Base> named("WinStreakTilesPack");

void WinStreakTilesPack::Setup(std::span<const Type* const> tileTypes) {
    for (const Type* type : tileTypes) {
        Node& picture = pictureMolde->GetNode().Copy(GetNode());
        // A type without a look keeps the template's sprite and still gets its picture, so the
        // pictures stay aligned with the given types.
        const auto look = std::ranges::find(looks, type->FullName(), &Look::type);
        if (look != looks.end()) picture.Get<Image>()->SetSprite(look->sprite);
        picture.SetActive(true);
        pictures.emplace_back(picture);
    }
}

void WinStreakTilesPack::Look::Describe(Fields& field) {
    field("type", type);
    field("sprite", sprite);
}

void WinStreakTilesPack::Describe(Fields& field) {
    Base::Describe(field);
    field("looks", looks);
    field("pictureMolde", pictureMolde);
}

}  // namespace WinStreak
