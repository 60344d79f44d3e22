#include "shell/framework/LocalText.h"

#include "foundation/base/ScenorEx.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/Localization.h"
#include "shell/framework/LocalizationKit.h"

namespace {

// Left and right change places, the row and the middle stay.
TextAlignment Towards(bool right, TextAlignment alignment) {
    const int column = static_cast<int>(alignment) % 3;
    const int row = static_cast<int>(alignment) - column;
    return column == 1 ? alignment : static_cast<TextAlignment>(row + (right ? 2 : 0));
}

}  // namespace

void LocalText::SetText(std::string_view value) {
    localargs.clear();
    term.clear();
    if (value != GetText()) Display(value);
}

void LocalText::SetFormatedText(std::vector<std::string> arguments) {
    localargs = std::move(arguments);
    if (stringId > 0 || !term.empty())
        Reload();
    else
        Display(GetText());
}

bool LocalText::IsPersian() { return ServiceLocator::Find<LocalizationService>().CurrentLanguageCode() == "fa"; }

void LocalText::LanguageChanged() {
    for (const Ref<LocalText>& text : Scenes::Root().FindAll<LocalText>(Search::Everything)) text->Reload();
}

void LocalText::OnCreated() {
    if (GetText().empty()) Reload();
}

void LocalText::OnSizeChanged() { FitFrame(); }

void LocalText::Reload() {
    if (!term.empty())
        Display(Localized(term));
    else if (stringId > 0)
        Display(Quorvix::LocalizationService::Instance().GetString(stringId));
}

void LocalText::Display(std::string_view value) {
    Text::SetText(localargs.empty() ? value : Filled(value, localargs));
    if (autoRtl && !GetText().empty() && (!checkLanguageForRtl || IsPersian()))
        SetAlignment(Towards(ScenorEx::IsRtl(GetText()), Style().alignment));
    FitFrame();
}

void LocalText::FitFrame() {
    if (!autoWidth && !autoHeight) return;
    Node& own = GetNode();
    Node& fitted = frame ? *frame : own;
    const Vector2 size = PreferredSize() + fitted.Size() - own.Size();
    fitted.SetSize({autoWidth ? size.x : fitted.Size().x, autoHeight ? size.y : fitted.Size().y});
}

void LocalText::Describe(Fields& field) {
    Text::Describe(field);
    field("term", term);
    field("stringId", stringId);
    field("checkLanguageForRtl", checkLanguageForRtl);
    field("autoRtl", autoRtl);
    field("autoWidth", autoWidth);
    field("autoHeight", autoHeight);
    field("frame", frame, {.optional = true});
}
