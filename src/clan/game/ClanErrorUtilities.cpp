/*
 * Chooses the text for a failed request and shows it, either in a box to confirm or as animated
 * text on a screen.
 */
#include "clan/game/ClanErrorUtilities.h"

#include "clan/screens/ClanAnimatedErrorText.h"
#include "runtime/templates/Template.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace Clan {

// The server's own text wins whatever the status is. Without one, 400 gets the message about a bad
// request, and other codes, such as 404 or 500, share the general one.
std::string ClanErrorUtilities::ExtractErrorMessage(const ClanFailureResponse& error) {
    if (!error.clientForbiddenActionError.empty()) return error.clientForbiddenActionError;
    return Localized(error.statusCode == 400 ? "Clan/Error/Shared/BadRequestError"
                                             : "Clan/Error/Shared/ServerErrorEncountered");
}

void ClanErrorUtilities::OpenErrorConfirmPopup(const ClanFailureResponse& error) {
    Popup_ConfirmBox::Tell(ExtractErrorMessage(error));
}

void ClanErrorUtilities::ShowAnimatedError(const ClanFailureResponse& error, Node& parent) {
    ShowAnimatedError(ExtractErrorMessage(error), parent);
}

// Takes a finished text, so it also serves errors that did not come from a server.
void ClanErrorUtilities::ShowAnimatedError(const std::string& errorText, Node& parent) {
    Template::Find("Moldes/clan/ClanAnimatedErrorText")->Place<ClanAnimatedErrorText>(parent)->Setup(errorText);
}

}  // namespace Clan
