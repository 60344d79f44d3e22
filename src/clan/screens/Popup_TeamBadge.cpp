/*
 * Lets the player step through backgrounds and logos and hands the chosen pair to a callback. The
 * choice is kept as one index into each list; a step changes one of them, and Show passes both
 * pictures to the image. OnOkClick reads the pair back from that image, so what is confirmed is
 * what was shown.
 */
#include "clan/screens/Popup_TeamBadge.h"

#include <algorithm>

#include "kit/ValueType.h"

namespace Clan {

const Named<Popup_TeamBadge, ClanPopup> named("Popup_TeamBadge");

namespace {

using Pictures = std::vector<ClanAvatarsUtilities::Picture>;

// The first one if the picture is not in the list.
std::size_t IndexOf(const Pictures& all, const ClanAvatarsUtilities::Picture& picture) {
    const auto found = std::ranges::find(all, picture.name, &ClanAvatarsUtilities::Picture::name);
    return found == all.end() ? 0 : found - all.begin();
}

// Adding the size first makes steps back work with unsigned numbers: of 5 pictures, index 0 with
// step -1 gives (0 + 5 - 1) % 5 = 4, and index 4 with step 1 gives 10 % 5 = 0. A step back may not
// exceed index plus size, and the list may not be empty.
std::size_t Moved(const Pictures& all, std::size_t index, int step) { return (index + all.size() + step) % all.size(); }

}  // namespace

void Popup_TeamBadge::Setup(const Sprites& current, Delegate<const Sprites&> newOnAvatarConfirmation) {
    onAvatarConfirmation = std::move(newOnAvatarConfirmation);
    selectedBackgroundIndex = IndexOf(allBackgroundSprites, current.background);
    selectedLogoIndex = IndexOf(allLogoSprites, current.logo);
    Show();
}

void Popup_TeamBadge::MoveBackground(int step) {
    selectedBackgroundIndex = Moved(allBackgroundSprites, selectedBackgroundIndex, step);
    Show();
}

void Popup_TeamBadge::MoveLogo(int step) {
    selectedLogoIndex = Moved(allLogoSprites, selectedLogoIndex, step);
    Show();
}

void Popup_TeamBadge::Show() {
    // With an empty list even index 0 is out of range, and at() throws.
    currentSelectedAvatarSprites->SetImageFromAvatarSprites(
        {allBackgroundSprites.at(selectedBackgroundIndex), allLogoSprites.at(selectedLogoIndex)});
}

void Popup_TeamBadge::OnOkClick() {
    onAvatarConfirmation(currentSelectedAvatarSprites->GetAvatarSprites());
    Close();
}

void Popup_TeamBadge::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("currentSelectedAvatarSprites", currentSelectedAvatarSprites);
    field.Call("MoveBackground", &Popup_TeamBadge::MoveBackground);
    field.Call("MoveLogo", &Popup_TeamBadge::MoveLogo);
    field.Call("OnOkClick", &Popup_TeamBadge::OnOkClick);
}

}  // namespace Clan
