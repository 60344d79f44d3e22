#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "runtime/scene/Node.h"

enum class AlignmentSide { Left = 1, Right = -1 };

struct MainMenuButtonSetting {
    int Priority = 0;  // a lower one stands higher in its column
    AlignmentSide alignmentSide = AlignmentSide::Left;
};

namespace MainMenuButtonsSettings {

constexpr MainMenuButtonSetting JourneyOffer{5, AlignmentSide::Right};
constexpr MainMenuButtonSetting Racing{16, AlignmentSide::Right};

}  // namespace MainMenuButtonsSettings

// The buttons that features have in the main menu, which builds them anew each time it opens.
class MainMenuButtonBoard : public virtual Service {
  public:
    // `create` puts a new button into the column that it is given.
    void RegisterButton(std::string_view id, MainMenuButtonSetting setting, Delegate<Node&> create);
    void UnregisterButton(std::string_view id);
    void CreateButtons(Node& leftColumn, Node& rightColumn) const;

  private:
    struct CreatableButton {
        std::string id;
        MainMenuButtonSetting setting;
        Delegate<Node&> create;
    };
    std::vector<CreatableButton> buttons;  // by ascending priority
};
