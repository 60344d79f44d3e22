/*
 * Runs two popups for the save code: one hands a typed code to its caller, the other shows the
 * code and helps to keep it as a picture, as copied text or by mail. What has been done is not
 * held in the popup but read from the picture file, the clipboard and the stored mail address each
 * time it is created. ForgetFormerCode resets the picture and the address, and has to be called
 * when the code changes.
 */
#include "server/cloud/save/SaveCodePopups.h"

#include "foundation/base/PersistentTypes.h"
#include "foundation/base/ScenorEx.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/base/Validator.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Log.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/Picture.h"
#include "runtime/drawing/Renderer.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Runtime.h"
#include "server/cloud/save/CloudSaveService.h"
#include "server/cloud/save/ZelvaneCloudSaveImplementationController.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_TouchDisabler.h"

const Named<Popup_SaveCodeInput, GameState> namedInput("Popup_SaveCodeInput");
const Named<Popup_SaveCode, GameState> namedPage("Popup_SaveCode");

namespace {

// The last address to which a mail was sent successfully. Empty means that none was sent for the
// current code.
const PersistentString sentAddress("PlayerSentEmail_ZelvaneCloudSave");

Device& Phone() { return ServiceLocator::Find<Device>(); }
std::string Code() { return CloudSave().GetLocalSavedAuthorizationKey(); }

std::filesystem::path ScreenshotFile() { return Phone().DataFolder() / "BrisquelCloudSaveAuthKeyBackup.png"; }
// The former picture is kept, as it may be the only way back to the game that was here before.
std::filesystem::path FormerScreenshotFile() {
    return Phone().DataFolder() / "BrisquelCloudSaveAuthKeyBackup-former.png";
}

// Reads the picture at the end of a newly drawn frame, as one that is already on the screen can no longer be read.
Routine SaveScreenshot(Ref<Popup_TouchDisabler> touchDisabler) {
    Runtime::RequestDrawing();
    co_await EndOfFrame();
    if (!Runtime::Get().GetRenderer().ReadPicture().Save(ScreenshotFile()))
        LogError("The picture of the save code cannot be stored");
    // Closes even if the picture could not be stored, as the player could not go on otherwise.
    touchDisabler->Close();
}

void ShowCheckMark(Node& mark) {
    // A repeated tap does not play the animation again.
    if (mark.IsActive()) return;
    mark.SetActive(true);
    PunchScale(mark, 0.5f, 0.4f);
}

}  // namespace

void Popup_SaveCodeInput::Confirm() {
    const std::string code = ScenorEx::TypedCode(codeInput->GetText());
    // Without a code the popup stays open and the caller hears nothing.
    if (code.empty()) return codeInput->Focus();
    Close();
    onConfirmed(code);
}

void Popup_SaveCodeInput::Describe(Fields& field) {
    GameState::Describe(field);
    field("codeInput", codeInput);
    field.Call("Confirm", &Popup_SaveCodeInput::Confirm);
}

void Popup_SaveCode::OnCreated() {
    // With an error code, the file functions report a failure by their result instead of throwing.
    std::error_code missing;
    codeText->SetText(Uppered(Code()));
    emailInput->SetText(sentAddress.Get());
    screenshotCheckMark->SetActive(std::filesystem::exists(ScreenshotFile(), missing));
    // An empty code would be found in any text, so it is ruled out first. Both sides are in
    // capitals, so a code that was copied in small letters, or within a longer message, counts
    // too.
    copyCheckMark->SetActive(!Code().empty() &&
                             Uppered(Phone().Clipboard()).find(Uppered(Code())) != std::string::npos);
    emailCheckMark->SetActive(!sentAddress.Get().empty());
}

// Takes a picture of the page behind this popup, which also shows the code.
void Popup_SaveCode::TakeScreenshot() {
    Close();
    // Leaves this popup time to disappear before the picture is taken.
    constexpr float ClosingDuration = 0.5f;
    // Until the picture is taken, the player must not close that page.
    const Ref<Popup_TouchDisabler> touchDisabler = *GameManager::Instance()->OpenPopup<Popup_TouchDisabler>();
    // The touch disabler may be gone when the time is up, so it is checked first. The routine runs
    // on it, because this popup is closed by then.
    const auto take = [touchDisabler] {
        if (touchDisabler) touchDisabler->StartRoutine(SaveScreenshot(touchDisabler));
    };
    // Bound to the cloud save service for the same reason: this popup does not stay open until the
    // call.
    ServiceLocator::Find<TimeScheduler>().Schedule(ClosingDuration, {CloudSave(), take});
}

void Popup_SaveCode::CopyCode() {
    if (Phone().SetClipboard(Uppered(Code()))) ShowCheckMark(*copyCheckMark);
}

void Popup_SaveCode::SendEmail() {
    const std::string address(Trimmed(emailInput->GetText()));  // keyboards add a space after words that they complete
    if (!Validator::IsEmailValid(address)) return Popup_ConfirmBox::Tell(Localized("Message/SaveCode/NoMailAddress"));
    if (address == sentAddress.Get()) return Popup_ConfirmBox::Tell(Localized("Message/SaveCode/MailAlreadySent"));
    const Ptr<ZelvaneCloudSaveImplementationController> server =
        As<ZelvaneCloudSaveImplementationController>(CloudSave().BackEnd());
    // Has to come before the waiting starts, as no answer would ever end it.
    if (!server) return;
    waiting.BegingWaiting();
    // Both outcomes close the waiting screen; a new way out has to do so as well.
    server->SendPlayerEmail(address, {*this, [this, address] { OnMailSent(address); }},
                            {*this, [this] {
                                 waiting.CloseWaiting();
                                 Popup_ConfirmBox::Tell(Localized("Message/SaveCode/MailFailed"));
                             }});
}

void Popup_SaveCode::OnMailSent(const std::string& address) {
    waiting.CloseWaiting();
    // Stored only after success, so a mail that failed can be sent to the same address again.
    sentAddress.Set(address);
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/SaveCode/MailSent"),
                                                    Localized("UI/General/Nice")};
    // The mark appears when the box is answered, whichever answer it was.
    const auto show = [this](bool) { ShowCheckMark(*emailCheckMark); };
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, show));
}

void Popup_SaveCode::ForgetFormerCode() {
    sentAddress.Set("");
    std::error_code missing;
    // Replaces an older former picture. If there is no picture now, the renaming fails quietly and
    // the older one stays, so two new codes in a row do not lose it.
    std::filesystem::rename(ScreenshotFile(), FormerScreenshotFile(), missing);
}

void Popup_SaveCode::Describe(Fields& field) {
    GameState::Describe(field);
    field("codeText", codeText);
    field("emailInput", emailInput);
    field("screenshotCheckMark", screenshotCheckMark);
    field("copyCheckMark", copyCheckMark);
    field("emailCheckMark", emailCheckMark);
    field.Call("TakeScreenshot", &Popup_SaveCode::TakeScreenshot);
    field.Call("CopyCode", &Popup_SaveCode::CopyCode);
    field.Call("SendEmail", &Popup_SaveCode::SendEmail);
}
