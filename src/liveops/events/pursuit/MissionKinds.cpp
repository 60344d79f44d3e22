/*
 * Defines the missions that are done outside levels: adverts, purchases, clothes, other live
 * events and a message to read. Some hear an event that carries all they need and call Add or
 * Complete from it. Others look at a lasting state in CatchUp, so they also notice what was
 * reached before they began to listen. CanBeDone tells whether a mission makes sense with its data
 * in this game, and Describe reads that data.
 */
#include <optional>

#include "ads/Adverts.h"
#include "foundation/base/Hears.h"
#include "kit/ValueType.h"
#include "liveops/events/common/HearsPayment.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "liveops/events/pursuit/MissionViewable.h"
#include "map/skins/CharactersSkinsManager.h"
#include "shell/framework/Localization.h"

// Missions for what the player does outside the levels.
namespace MissionPursuit {

namespace {

class WatchAdMissionViewable : public ProgressMissionViewable {
    std::string Icon() const override { return "ui/film"; }
    // An advert that was closed early or failed adds 0; only a completed one adds 1.
    void OnShown(const OnAdvertisementShownEvent& advert) { Add(advert.Result == AdShownResult::Completed); }

    Hears<OnAdvertisementShownEvent> shown{*this, &WatchAdMissionViewable::OnShown};
};
const Kind<WatchAdMissionViewable> watchAd("watch_ad");

class InAppPurchaseMissionViewable : public ProgressMissionViewable {
    std::string Icon() const override { return "economy/chest-gold-closed"; }
    // Each purchase counts as 1, whatever the package or its price.
    void OnBought(const HardCurrencyPackage&) { Add(1); }

    HearsPayment bought{*this, &InAppPurchaseMissionViewable::OnBought};
};
const Kind<InAppPurchaseMissionViewable> inAppPurchase("in_app_purchase");

class PurchasePackageMissionViewable : public MissionViewable {
    std::string Icon() const override { return "ui/gift"; }
    // Without an identifier there is no package to wait for, so the mission cannot be done.
    bool CanBeDone() const override { return !identifier.empty(); }
    void OnBought(const HardCurrencyPackage& package) {
        if (package.identifier == identifier) Complete();
    }
    void Describe(Fields& field) override {
        MissionViewable::Describe(field);
        field("identifier", identifier);
    }

    std::string identifier;
    HearsPayment bought{*this, &PurchasePackageMissionViewable::OnBought};
};
const Kind<PurchasePackageMissionViewable> purchasePackage("purchase_package");

// Players get clothes in many ways, and no game event reports it. So the mission checks whether they have them.
class WardrobePurchaseMissionViewable : public MissionViewable {
    // A newer game may have clothes that this one does not know.
    bool CanBeDone() const override {
        // If the skins manager is absent, it cannot be told whether the skin exists, so the
        // mission is kept. Only a manager that does not find the skin rules it out.
        return !skinId.empty() && (Skin() || !ServiceLocator::Has<CharactersSkinsManager>());
    }
    void CatchUp() override {
        // Whether the skin is owned is read by its id and not through the manager, so this works
        // even when Skin() gives null.
        if (CharacterSkinData::CollectedValue(skinId).Get()) Complete();
    }
    Ptr<const CharacterSkinData> Skin() const {
        if (!ServiceLocator::Has<CharactersSkinsManager>()) return nullptr;
        return Skins().available.GetCharacterSkinById(skinId);
    }
    std::string Icon() const override {
        const std::string picture = Skin() ? Skin()->Config().skinWithCharacterIcon.resourcePath : "";
        // An unknown skin and one without a picture both end up with the general wardrobe icon.
        return picture.empty() ? "menu/feature-wardrobe" : picture;
    }
    std::string Task() const override {
        if (!Skin()) return Localized("MissionPursuit/Mission/wardrobe_purchase");
        return Localized("MissionPursuit/Mission/wardrobe_purchase/Skin", Localized(Skin()->Config().skinName));
    }
    void Describe(Fields& field) override {
        MissionViewable::Describe(field);
        field("skinId", skinId);
    }

    std::string skinId;
};
const Kind<WardrobePurchaseMissionViewable> wardrobePurchase("wardrobe_purchase");

// --- Of other live events

class SeasonPassMissionViewable : public MissionViewable {
  protected:
    // Does nothing while no season is running. The same check runs at every
    // SeasonPassChangedEvent, and as it looks at the state of the season, it does not matter which
    // change raised the event.
    void CatchUp() override {
        if (ServiceLocator::Has<RunningSeasonPass>() && IsReached(ServiceLocator::Find<RunningSeasonPass>()))
            Complete();
    }
    virtual bool IsReached(const RunningSeasonPass& season) const = 0;

  private:
    Hears<SeasonPassChangedEvent> changed{*this, &SeasonPassMissionViewable::CatchUp};
};

class SeasonPassReachStepMissionViewable : public SeasonPassMissionViewable {
    std::string Icon() const override { return "economy/season-badge-normal"; }
    std::string Task() const override { return Localized("MissionPursuit/Mission/season_pass_reach_step", step); }
    // The first step is number 0, so the count must be greater than `step`: step 1 is reached with
    // 2 passed steps, not with 1.
    bool IsReached(const RunningSeasonPass& season) const override { return season.PassedStepsCount() > step; }
    void Describe(Fields& field) override {
        MissionViewable::Describe(field);
        field("step", step);
    }

    int step = 0;  // as the season's lobby numbers them: the first one has a star, the next one is 1
};
const Kind<SeasonPassReachStepMissionViewable> seasonPassReachStep("season_pass_reach_step");

class SeasonPassPurchaseTicketMissionViewable : public SeasonPassMissionViewable {
    std::string Icon() const override { return "economy/golden-ticket"; }
    // A ticket that was bought before the mission began counts as well, because the season's state
    // is asked and not the purchase itself.
    bool IsReached(const RunningSeasonPass& season) const override { return season.IsGoldenTicketPurchased(); }
};
const Kind<SeasonPassPurchaseTicketMissionViewable> seasonPassPurchaseTicket("season_pass_purchase_ticket");

class DogTrainingStageMissionViewable : public MissionViewable {
    std::string Icon() const override { return "events/dog-training-button"; }
    // Players see stages counted from 1, so stage 0 is shown as 1.
    std::string Task() const override { return Localized("MissionPursuit/Mission/dog_training_stage", stage + 1); }
    void OnPassed(const DogTrainingStagePassedEvent& passed) {
        // Only this very stage counts; passing a later one does not complete the mission.
        if (passed.Stage == stage) Complete();
    }
    void Describe(Fields& field) override {
        MissionViewable::Describe(field);
        field("stage", stage);
    }

    int stage = 0;  // from 0 on
    Hears<DogTrainingStagePassedEvent> stagePassed{*this, &DogTrainingStageMissionViewable::OnPassed};
};
const Kind<DogTrainingStageMissionViewable> dogTrainingStage("dog_training_stage");

// --- A message to be read

class SampleMissionViewable : public MissionViewable {
    std::string Icon() const override { return "events/mission-pursuit-footprint"; }
    std::string Task() const override { return message; }
    // Adds the message below the title, unless it is empty or is already the whole title. The
    // title "News" with the message "Hello" gives two lines, while "Hello" with "Hello" stays one.
    std::string Title() const override {
        const std::string shown = MissionViewable::Title();
        return shown == message || message.empty() ? shown : shown + "\n" + message;
    }
    // Reading causes no game event, so the player's tap is what completes the mission.
    bool IsDoneByTap() const override { return true; }
    void Describe(Fields& field) override {
        MissionViewable::Describe(field);
        field("message", message);
    }

    std::string message;
};
const Kind<SampleMissionViewable> sample("sample");

}  // namespace

}  // namespace MissionPursuit
