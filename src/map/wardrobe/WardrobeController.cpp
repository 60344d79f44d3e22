/*
 * Decides whether the wardrobe's button shows in the main menu and runs the popup behind it.
 * Opening the menu finds the button, then TryActivateWardrobe picks a server configuration for
 * this version of the game and hands its clothes to the skin manager. Activate fills the list of
 * characters and connects the button. A click opens the popup with two delegates that lead back
 * here, one for looking at clothes and one for buying them. Purchases go through
 * WardrobeSkinsHandler, whose callbacks refresh the popup if it is still there.
 */
#include "map/wardrobe/WardrobeController.h"

#include <algorithm>

#include "board/engine/Events.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/GameProfiler.h"
#include "economy/Rewards.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/base/Authored.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "map/skins/CharactersSkinsManager.h"
#include "map/wardrobe/WardrobeSkinsHandler.h"
#include "runtime/device/Device.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

namespace {

// How the wardrobe names the characters.
struct WardrobePresentationSettings {
    std::vector<WardrobeCharacterName> wardrobeCharacterNames;

    void Describe(Fields& field) { field("wardrobeCharacterNames", wardrobeCharacterNames); }
};
const Named<SettingsConfigurer<WardrobePresentationSettings>, AuthoredConfiguration> named(
    "Zoror3.Wardrobe.Data.WardrobePresentationConfigurer");

using Config = WardrobeServerConfigData::WardrobeConfig;

// Filters its own copy of the server's list. Both bounds belong to the range: with 10 to 12,
// version 12 stays and 13 goes. The server's order is kept, which matters to callers that take the
// first entry.
std::vector<Config> ConfigsFor(int version) {
    auto configs = ServerConfig::Block<WardrobeServerConfigData>("wardrobeServerConfigData").wardrobeConfigs;
    std::erase_if(configs, [version](const Config& config) { return !config.IsFor(version); });
    return configs;
}

bool HasSomething(const Config& config) { return !config.availableSkin.empty() && !config.characters.empty(); }

CharacterSkins ClothesOf(CharacterName character) {
    return Skins().available.GetAllAvailableCharacterSkinsForCharacter(character);
}

// One outfit is no choice, so a character counts from two available ones on.
bool HasAChoice(CharacterName character) { return ClothesOf(character).size() > 1; }

}  // namespace

WardrobeController::WardrobeController()
    : bundleVersion(ServiceLocator::Find<Device>().VersionCode()),
      wardrobeCharacterNames(Authored<WardrobePresentationSettings>().wardrobeCharacterNames) {}

void WardrobeController::OnMenuOpened(const MainMenuOpenEvent& event) {
    const Ptr<Script> menu = As<Script>(event.mainMenu);
    const Ptr<WardrobeMainMenuButton> button =
        menu ? menu->GetNode().Find<WardrobeMainMenuButton>(Search::Everything) : nullptr;
    if (!button) return;
    wardrobeMainMenuButton = *button;
    TryActivateWardrobe();
}

void WardrobeController::TryActivateWardrobe() {
    const std::vector<Config> configs = ConfigsFor(bundleVersion);
    // The highest minBundleVersion wins, and the first entry on a tie. With ranges 10 to 50 and 30
    // to 50, version 40 takes the second. An empty list gives end(), so that test has to come
    // before the dereference.
    const auto newest = std::ranges::max_element(configs, {}, &Config::minBundleVersion);
    if (newest == configs.end() || !HasSomething(*newest)) return;
    // The requirement counts from 1, so it is lowered by one for the comparison: a requirement of
    // 20 is met once LastUnlockedLevel() is 19.
    if (Profile().LastUnlockedLevel() < newest->minLevelRequired - 1) return;
    // This has to precede HasAChoice, which counts what the skin manager already has available.
    WardrobeSkinsHandler::AddSkinsToSkinManager(*newest);
    if (std::ranges::any_of(newest->characters, HasAChoice)) Activate(*newest);
}

void WardrobeController::Debug_ActivateWardrobe() {
    // Takes the first matching entry rather than the newest, and skips both the level and the
    // choice check.
    const std::vector<Config> configs = ConfigsFor(bundleVersion);
    if (configs.empty() || !HasSomething(configs.front()))
        return LogError("Wardrobe | required Wardrobe config not found.");
    WardrobeSkinsHandler::AddSkinsToSkinManager(configs.front());
    Activate(configs.front());
}

void WardrobeController::Activate(const Config& config) {
    // The menu can open many times, and without this each activation would add the same characters
    // again.
    charactersData.clear();
    for (const CharacterName character : config.characters) {
        const auto name = std::ranges::find(wardrobeCharacterNames, character, &WardrobeCharacterName::characterEnum);
        // A character needs both an authored name and some available clothes to be listed. The
        // order is that of the server's list, not that of the names.
        if (name != wardrobeCharacterNames.end() && !ClothesOf(character).empty()) charactersData.push_back(*name);
    }
    // Without a button, as when the development option runs before a menu has been found, the list
    // is still filled.
    if (!wardrobeMainMenuButton) return;
    clicks = wardrobeMainMenuButton->OnClick.Connect(*this, &WardrobeController::OpenWardrobe);
    wardrobeMainMenuButton->GetNode().SetActive(true);
}

void WardrobeController::OpenWardrobe() {
    const auto opened = GameManager::Instance()->OpenPopup<Popup_Wardrobe>(
        charactersData, Delegate<CharacterSkinData&>(*this, &WardrobeController::UpdateSkin),
        Delegate<CharacterSkinData&>(*this, &WardrobeController::HandlePurchaseButtonClicked));
    if (!opened) return;
    wardrobePopup = *opened;
    // The popup itself receives the answer, so prices are asked for only after it has opened.
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*opened, &Popup_Wardrobe::UpdateSkinElements}, {});
}

void WardrobeController::UpdateSkin(CharacterSkinData& skin) {
    // Clothes count as viewed even if the player does not own them. HandleSkinSelected then puts
    // them on only where that is possible.
    WardrobePresentationProfiler().AddToViewedSkinIdsList(skin.Id());
    WardrobeSkinsHandler::HandleSkinSelected(skin.Id());
}

void WardrobeController::HandlePurchaseButtonClicked(CharacterSkinData& skin) {
    // Clothes without an offer also go straight to Buy, where HandleSkinPurchaseSelected returns
    // without effect.
    const Ptr<WardrobeSkinComponent> offer = skin.GetComponent<WardrobeSkinComponent>();
    if (!offer || !offer->IsForCoins()) return Buy(skin);  // the store asks for confirmation itself
    // The answer comes later and the skin is held by reference, so its data must outlive the
    // dialog.
    const auto buy = [this, &skin](bool isSure) {
        if (isSure) Buy(skin);
    };
    Popup_ConfirmBox::Ask(Localized("Message/Purchase/AskForPurchaseSkin"), {*this, buy});
}

void WardrobeController::Buy(CharacterSkinData& skin) {
    WardrobeSkinsHandler::HandleSkinPurchaseSelected(skin, {*this, [this, &skin] { ShowSkinRewardPresenter(skin); }},
                                                     {*this, &WardrobeController::UpdateGui});
}

void WardrobeController::ShowSkinRewardPresenter(CharacterSkinData& skin) {
    UpdateGui();
    // The player may have left the popup by now; the reward is shown either way.
    if (wardrobePopup) wardrobePopup->PreviewSkin(skin);
    Rewards::Show(CharacterSkinReward(skin.Id()), {}, {.isPurchase = true});
}

void WardrobeController::UpdateGui() {
    if (wardrobePopup) wardrobePopup->UpdateGui();
}

namespace {

class WardrobeDevOption : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Wardrobe", 26);
        // The controller is looked up when the option is chosen, not when the options are
        // described.
        option("Force active Wardrobe", [] {
            ServiceLocator::Find<WardrobeController>().Debug_ActivateWardrobe();
        }).Closes();
    }
};
const Named<WardrobeDevOption, DevelopmentOptionsDefinition> namedOption(
    "Zoror3.Wardrobe.Development.WardrobeDevOption");

}  // namespace
