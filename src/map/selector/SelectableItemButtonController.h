/*
 * Represents one look as a button that knows only its number. The owner sets icon, lock and
 * highlight, and Click hands the number back to it.
 */
#pragma once

#include <string_view>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Image.h"

struct FetchableMapItemElementData;

// The button for one look.
class SelectableItemButtonController : public Base {
  public:
    void Init(int newIndex, Delegate<int> onClick);
    void SetIcon(std::string_view sprite) { iconImage->SetSprite(sprite); }
    void LoadIcon(const FetchableMapItemElementData& data);  // of a look that may have to be downloaded
    void SetLock(bool isLocked) { lockObject->SetActive(isLocked); }
    void SetSelect(bool isSelected) { highlightObject->SetActive(isSelected); }

    void Click() { onClickCallBack(index); }
    void Describe(Fields& field) override;

  private:
    Ref<Node> lockObject;
    Ref<Node> highlightObject;
    Ref<Image> iconImage;
    std::string loadingItemIcon = "ui/hourglass";
    // Init must replace this before the first click, because Click passes it on unchecked.
    int index = -1;
    Delegate<int> onClickCallBack;
};
