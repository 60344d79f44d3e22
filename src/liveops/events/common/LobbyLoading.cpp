#include "liveops/events/common/LobbyLoading.h"

#include <utility>

#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

void LobbyLoading::Begin(Delegate<> onLoaded) {
    if (std::exchange(isLoading, true)) return;
    load({*this, [this, onLoaded](ServerRequestingResult result) { End(result, onLoaded); }});
    if (isLoading) waiting.BegingWaiting();
}

void LobbyLoading::End(ServerRequestingResult result, const Delegate<>& onLoaded) {
    isLoading = false;
    waiting.CloseWaiting();
    if (result == ServerRequestingResult::Success) return onLoaded();
    if (result != ServerRequestingResult::InternetNotConnected)
        return Popup_ConfirmBox::Tell(Localized("Message/Network/ServerError"));
    const auto tryAgain = [this, onLoaded](bool isWanted) {
        if (isWanted) Begin(onLoaded);
    };
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/Network/InternetIsNotConnect"),
                                                    Localized("UI/General/Again"), Localized("UI/General/Cancel")};
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, tryAgain));
}
