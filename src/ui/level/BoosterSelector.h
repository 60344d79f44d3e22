#pragma once

#include "board/engine/Booster.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "kit/Signal.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

class BoostersManager;

// One kind of booster to take into the level, or to buy.
class BoosterSelector : public Base {
  public:
    void Setup(Delegate<> newOnGuiChange);  // `newOnGuiChange` is called when boosters were bought
    void UpdateGUI();
    void OnClick();

    void Describe(Fields& field) override;

  private:
    bool IsBoosterUnlocked() const;
    void ToggleBoosterSelected();
    void OpenBoosterPurchasePanel();
    void OnPurchaseDecided(bool isAccepted);
    void ShowUnlockInfoMessage();
    Routine ShowInfinityTime();

    Booster booster = Booster::DoubleBomb;
    Ref<TextAdapter> boosterCountText;
    Ref<Node> boosterIconSceneNode;
    Ref<Node> lockImageSceneNode;
    Ref<Node> boosterSelectedImageSceneNode;
    Ref<Node> plusImageSceneNode;
    Ref<Node> infinityTimerParentObject;
    Ref<Image> boosterCountFrameImage;
    std::string boosterCountNormalSprite;
    std::string boosterCountInfinitySprite;
    Ref<TextAdapter> infinityTimerText;

    Delegate<> onGuiChange;
    Ptr<BoostersManager> boosterManager;
    Connection countChanges, infiniteTimeChanges;  // boosters may still arrive with a late payment
};
