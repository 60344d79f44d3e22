#include "ads/view/LevelInfoAdverts.h"

#include "ads/AdvertisementPlacementsManager.h"
#include "ads/view/placements/Placements.h"
#include "kit/Random.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

// If no advert comes, the question stays open, so that the player can try again or start without one.
void LevelInfoAdverts::TryPlayRewardedAds(Delegate<> onComplete) {
    AdvertisementPlacementsManager& adverts = Adverts();
    if (!adverts.IsAvailable<LevelInfoAdPlacement>()) return onComplete();
    const bool isForBooster = Random::Shared().Index(2) == 0;
    const Ref<Popup_AdsConfirmBox> question = GameManager::Instance()->OpenPopup<Popup_AdsConfirmBox>().Get();
    if (!question) return onComplete();
    // A network may report the end of an advert long after the player gave up on it and went on playing.
    const auto startOnce = [onComplete, isStarted = std::make_shared<bool>(false)] {
        if (!std::exchange(*isStarted, true)) onComplete();
    };
    const Delegate<> start(*this, startOnce);
    const auto onAnswer = [this, &adverts, question, isForBooster, start](bool isWanted) {
        if (!isWanted) return start();
        const auto close = [question] {
            if (question) question->Close();
        };
        adverts.Play<LevelInfoAdPlacement>(LevelInfoAdPlacementArgument(isForBooster, start), {*this, close}, {});
    };
    question->Setup({Localized("UI/LevelInfo/DoYouWantToWatchAdToGetBoosterOrPowerup"),
                     Localized("Message/Tasks/WatchVideo"), Localized("UI/General/Cancel2")},
                    false, {*this, onAnswer});
}
