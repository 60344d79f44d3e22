/*
 * Fills the page's title and coin reward from the current clan configuration. Both texts are set
 * in Start and RefreshVisual is not overridden, so choosing the page again does not read the
 * configuration anew.
 */
#include "clan/game/ClanServerConfig.h"
#include "clan/screens/ClanTabPage.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

namespace {

// The page about the clan for players who have not unlocked it yet.
class AboutClanTab : public ClanTabPage {
  public:
    void Describe(Fields& field) override {
        ClanTabPage::Describe(field);
        field("title", title);
        field("coinRewardText", coinRewardText);
    }

  protected:
    void Start() override {
        const ClanServerConfig config = ClanServerConfig::Current();
        coinRewardText->SetText(std::to_string(config.teamJoiningCoinRewardAmount));
        // The unlock level is passed as an argument, to be put into the translated title.
        title->SetText(Localized("Clan/Tab/AboutClan/Title", config.unlockLevel));
    }

  private:
    Ref<TextAdapter> title;
    Ref<TextAdapter> coinRewardText;
};

const Named<AboutClanTab, ClanTabPage> named("AboutClanTab");

}  // namespace

}  // namespace Clan
