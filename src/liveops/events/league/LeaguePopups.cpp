#include "liveops/events/league/LeaguePopups.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/EnumNames.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "shell/framework/Localization.h"

namespace ObjectiveLeague {

const Named<Popup_ObjectiveLeagueInfo, GameState> namedInfo("Popup_ObjectiveLeagueInfo");
const Named<Popup_ObjectiveLeagueLeagueInfo, GameState> namedLeagueInfo("Popup_ObjectiveLeagueLeagueInfo");
const Named<Popup_DizudaRiroGroupRewardInfo, GameState> namedGroupInfo("Popup_DizudaRiroGroupRewardInfo");
const Named<Popup_ObjectiveLeagueFinish, GameState> namedFinish("Popup_ObjectiveLeagueFinish");

// Shows a random avatar in each image, none of them twice.
void Popup_DizudaRiroGroupRewardInfo::Start() {
    for (std::size_t i = 0; i < std::min(images.size(), avatars.size()); ++i) {
        std::swap(avatars[i], avatars[i + Random::Shared().Index(avatars.size() - i)]);
        images[i]->SetSprite(avatars[i]);
    }
}

void Popup_DizudaRiroGroupRewardInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("avatars", avatars);
    field("images", images);
}

void Popup_ObjectiveLeagueFinish::Setup(const ObjectiveLeagueEventController& league, Delegate<> newOnClose) {
    onClose = std::move(newOnClose);
    const int place = league.Leaderboard().PlayerPosition;
    const LeagueChange change = league.GetLeagueChangeAtRank(place);
    placeText->GetNode().SetActive(place > 0);
    placeText->SetText(Localized("League/Finish/Place", place));
    box->GetNode().SetActive(league.HasEventReward());
    if (place > 0) box->SetSprite(boxSprites.at(std::min<std::size_t>(place, boxSprites.size()) - 1));
    changeView->Setup(league.Leaderboard().League, change);
    changeText->SetText(Localized(fmt::format("League/Finish/{}", NameOf(change))));
}

void Popup_ObjectiveLeagueFinish::Back() {
    Close();
    onClose();
}

void Popup_ObjectiveLeagueFinish::Describe(Fields& field) {
    GameState::Describe(field);
    field("placeText", placeText);
    field("boxSprites", boxSprites);
    field("box", box);
    field("changeView", changeView);
    field("changeText", changeText);
}

}  // namespace ObjectiveLeague
