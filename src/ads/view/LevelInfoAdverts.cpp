#include "ads/view/LevelInfoAdverts.h"

#include "ads/AdvertisementPlacementsManager.h"
#include "ads/view/placements/Placements.h"
#include "kit/Random.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

// The question stays open after an advert that did not come, so that the player may try again or go without.
void LevelInfoAdverts::TryPlayRewardedAds(Delegate<> onComplete) {
    AdvertisementPlacementsManager& adverts = ServiceLocator::Find<AdvertisementPlacementsManager>();
    if (!adverts.IsAvailable<LevelInfoAdPlacement>()) return onComplete();
    const bool isForBooster = Random::Shared().Index(2) == 0;
    const Ref<Popup_AdsConfirmBox> question = GameManager::Instance()->OpenPopup<Popup_AdsConfirmBox>().Get();
    if (!question) return onComplete();
    const auto onAnswer = [this, &adverts, question, isForBooster, onComplete](bool isWanted) {
        if (!isWanted) return onComplete();
        const auto close = [question] {
            if (question) question->Close();
        };
        adverts.Play<LevelInfoAdPlacement>(LevelInfoAdPlacementArgument(isForBooster, onComplete), {*this, close}, {});
    };
    question->Setup({Localized("UI/LevelInfo/DoYouWantToWatchAdToGetBoosterOrPowerup"),
                     Localized("Message/Tasks/WatchVideo"), Localized("UI/General/Cancel2")},
                    false, {*this, onAnswer});
}
