#pragma once

#include "economy/Rewards.h"
#include "social/NeighborhoodChallengeManager.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/ui/UiStage.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/rewards/RewardPresentationFactory.h"

// A player with the counters that rewards fly into.
struct RewardStage : UiStage {
    explicit RewardStage(Show show = Show::Nothing, std::string_view language = "en") : UiStage(show) {
        localization.SetCurrentLanguageCode(language);
        ServiceLocator::Register(challenge);
        configuration = Load<AuthoredConfiguration>("configurations/RewardFactory");
        configuration->RegisterSelf(configurations);
        hud = Open<HudPresentationController>("Moldes/parts/ResourceHud").Get();
    }
    BaseRewardPresentation& Present(const Reward& reward) {
        return *RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::BottomValue, reward,
                                                                       Root());
    }
    static std::string TextOf(const Script& script, std::string_view name) {
        return script.GetNode().FindNode(name)->Get<Text>()->GetText();
    }
    std::string Coins() { return TextOf(*hud->TryGetHudElement(HudType::Coin), "amountText"); }

    TestPlayer player;
    NeighborhoodChallengeManager challenge{{}, {}};
    std::unique_ptr<AuthoredConfiguration> configuration;
    Ref<HudPresentationController> hud;
};
