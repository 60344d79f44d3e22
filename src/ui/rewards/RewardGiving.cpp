#include "ui/rewards/RewardGiving.h"

#include "foundation/base/KeyValueStore.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_RewardConfirmBox.h"

void Rewards::Give(Reward& reward, const std::vector<StoredValue>& values, Delegate<> onClosed) {
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        reward.Apply();
        for (const StoredValue& value : values) value.Write();
    });
    Show(reward, std::move(onClosed));
}

void Rewards::Show(const Reward& reward, Delegate<> onClosed) {
    const Ptr<Popup_RewardConfirmBox> box = GameManager::Instance()->OpenPopup<Popup_RewardConfirmBox>();
    if (!box) return onClosed();
    box->OnCloseEvent.Add(std::move(onClosed));
    box->Setup(reward.Clone(), {{}, Localized("UI/General/Ok")}, true, {});
}
