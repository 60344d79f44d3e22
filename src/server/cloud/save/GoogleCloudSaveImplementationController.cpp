/*
 * Stores saves as saved games of the phone's game services. The methods look up the services
 * through `Services` at the time of the call and cope with a phone that has none: requests are
 * then answered at once with a failure, and questions with false or an empty text. Otherwise the
 * callback is handed on, and the services answer it.
 */
#include "server/cloud/save/GoogleCloudSaveImplementationController.h"

namespace {

Ptr<PlatformGameServices> Services() {
    return ServiceLocator::Has<PlatformGameServices>() ? &ServiceLocator::Find<PlatformGameServices>() : nullptr;
}

// Saved games store one byte for each character. A character that does not fit becomes a question mark.
std::string ToAscii(std::string_view text) {
    std::string ascii;
    // Later bytes of a character (10xxxxxx) add nothing, so "é", which takes two bytes, becomes
    // one "?" and not two.
    for (const char byte : text) {
        const auto value = static_cast<unsigned char>(byte);
        if (value < 0x80)
            ascii += byte;
        else if ((value & 0xC0) != 0x80)  // the first of a character's bytes
            ascii += '?';
    }
    return ascii;
}

}  // namespace

void GoogleCloudSaveImplementationController::Authenticate(Delegate<bool> onDone) {
    // Without services this answers false, and with a player signed in true. Both answers come
    // before the call returns.
    if (!Services() || IsAuthenticated()) return onDone(IsAuthenticated());
    Services()->SignIn(std::move(onDone));
}

bool GoogleCloudSaveImplementationController::IsAuthenticated() const { return Services() && Services()->IsSignedIn(); }
bool GoogleCloudSaveImplementationController::IsDependenciesResolved() const {
    return Services() && Services()->IsInstalled();
}

void GoogleCloudSaveImplementationController::Save(std::string_view fileName, const std::string& text,
                                                   Delegate<CloudSaveRequestStatus> onDone) {
    if (!Services()) return onDone(CloudSaveRequestStatus::InternalError);
    Services()->WriteSavedGame(fileName, ToAscii(text), std::move(onDone));
}

// The key is ignored, as the signed-in account decides what is read.
void GoogleCloudSaveImplementationController::LoadWithInputAuthorizationKey(const std::string&,
                                                                            std::string_view fileName,
                                                                            OnLoaded onDone) {
    if (!Services()) return onDone(CloudSaveRequestStatus::InternalError, "");
    Services()->ReadSavedGame(fileName, std::move(onDone));
}

std::string GoogleCloudSaveImplementationController::GetPlayerId() const {
    return Services() ? Services()->UserId() : "";
}
