#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "runtime/scene/Node.h"

enum class AlignmentSide { Left = 1, Right = -1 };  // the number is the direction towards the middle of the screen

struct MainMenuButtonSetting {
    int Priority = 0;  // a lower one stands higher in its column
    AlignmentSide alignmentSide = AlignmentSide::Left;
};

namespace MainMenuButtonsSettings {

constexpr MainMenuButtonSetting LuckySpinner{0, AlignmentSide::Left};
constexpr MainMenuButtonSetting Update{1, AlignmentSide::Left};
constexpr MainMenuButtonSetting TeamBox{2, AlignmentSide::Left};
constexpr MainMenuButtonSetting Booklet{3, AlignmentSide::Left};
constexpr MainMenuButtonSetting EnabledNeighbourhoodChallenge{4, AlignmentSide::Left};
constexpr MainMenuButtonSetting DisabledNeighbourhoodChallenge{4, AlignmentSide::Left};
constexpr MainMenuButtonSetting NeighborhoodIntro{5, AlignmentSide::Left};
constexpr MainMenuButtonSetting Ads{6, AlignmentSide::Left};
constexpr MainMenuButtonSetting SwampQuest{7, AlignmentSide::Left};
constexpr MainMenuButtonSetting MasterMind{8, AlignmentSide::Left};
constexpr MainMenuButtonSetting GnomeTreasure{9, AlignmentSide::Left};
constexpr MainMenuButtonSetting Campaign{10, AlignmentSide::Left};
constexpr MainMenuButtonSetting ProductPlacement{11, AlignmentSide::Left};
constexpr MainMenuButtonSetting LiveopsSpecialOffers{0, AlignmentSide::Right};
constexpr MainMenuButtonSetting BookReading{1, AlignmentSide::Right};
constexpr MainMenuButtonSetting ReferralCenter{2, AlignmentSide::Right};
constexpr MainMenuButtonSetting SpecialOffer{3, AlignmentSide::Right};
constexpr MainMenuButtonSetting PiggyBank{4, AlignmentSide::Right};
constexpr MainMenuButtonSetting JourneyOffer{5, AlignmentSide::Right};
constexpr MainMenuButtonSetting Rambo{6, AlignmentSide::Right};
constexpr MainMenuButtonSetting EndlessTreasure{7, AlignmentSide::Right};
constexpr MainMenuButtonSetting DoubleCoin{8, AlignmentSide::Right};
constexpr MainMenuButtonSetting ChickenClicker{9, AlignmentSide::Right};
constexpr MainMenuButtonSetting SeasonPass{10, AlignmentSide::Right};
constexpr MainMenuButtonSetting SeasonPassSpecialOffers{11, AlignmentSide::Right};
constexpr MainMenuButtonSetting Joker{12, AlignmentSide::Right};
constexpr MainMenuButtonSetting MiniMission{13, AlignmentSide::Right};
constexpr MainMenuButtonSetting HerbariumCandy{14, AlignmentSide::Right};
constexpr MainMenuButtonSetting DogTraining{15, AlignmentSide::Right};
constexpr MainMenuButtonSetting Racing{16, AlignmentSide::Right};
constexpr MainMenuButtonSetting Trinity{17, AlignmentSide::Right};
constexpr MainMenuButtonSetting DizudaRiro{18, AlignmentSide::Right};
constexpr MainMenuButtonSetting VivivuviZove{19, AlignmentSide::Right};
constexpr MainMenuButtonSetting Archery{20, AlignmentSide::Right};
constexpr MainMenuButtonSetting DevodOvoziv{21, AlignmentSide::Right};
constexpr MainMenuButtonSetting SquidGame{22, AlignmentSide::Right};

}  // namespace MainMenuButtonsSettings

// The buttons that features have in the main menu, which builds them anew each time it opens.
class MainMenuButtonBoard : public virtual Service {
  public:
    // `create` puts a new button into the column that it is given. If the menu is open, this happens at once, and the
    // button comes to its right place.
    void RegisterButton(std::string_view id, MainMenuButtonSetting setting, Delegate<Node&> create);
    void UnregisterButton(std::string_view id);
    void CreateButtons(Node& newLeftColumn, Node& newRightColumn);

  private:
    struct CreatableButton {
        std::string id;
        MainMenuButtonSetting setting;
        Delegate<Node&> create;
        Ref<Node> shown;  // in the menu that opened last
    };
    void Create(CreatableButton& button) const;

    std::vector<std::shared_ptr<CreatableButton>> buttons;  // by ascending priority
    Ref<Node> leftColumn;                                   // of the menu that opened last
    Ref<Node> rightColumn;
};
