#include "shell/framework/LocalText.h"

#include "foundation/platform/TextEx.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/Localization.h"
#include "shell/framework/LocalizationKit.h"

const Named<LocalText, Text> named("Quorvix.LocalText");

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

void LocalText::OnCreated() { GetText().empty() ? Reload() : Display(GetText()); }

void LocalText::OnSizeChanged() { FitFrame(); }

void LocalText::Reload() {
    if (!term.empty())
        Display(Localized(term));
    else if (stringId > 0)
        Display(Quorvix::LocalizationService::Instance().GetString(stringId));
}

void LocalText::Display(std::string_view value) {
    const std::string shown = localargs.empty() ? std::string(value) : Filled(value, localargs);
    if (checkLanguageForRtl && !IsPersian()) {
        if (authoredAlignment) SetAlignment(*std::exchange(authoredAlignment, {}));
        Text::SetText(shown);
    } else {
        if (!authoredAlignment) authoredAlignment = Style().alignment;
        TextEx::SetText(*this, shown, autoRtl, IsPersian());
    }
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
