#include "shell/framework/LocalizationKit.h"

#include <algorithm>
#include <fmt/format.h>
#include <memory>

#include "foundation/base/AssetReader.h"
#include "kit/ValueType.h"
#include "shell/framework/LocalText.h"

namespace Quorvix {

std::string LocalizationKit::Get(int id) const {
    const auto found = std::ranges::find(strings, id, &LocalString::id);
    return found == strings.end() ? fmt::format("{}", id) : found->text;
}

void LocalizationKit::Describe(Fields& field) {
    field("language", languages);
    field("strings", strings);
}

void LocalizationKit::LocalString::Describe(Fields& field) {
    field("i", id);
    field("s", text);
}

LocalizationService& LocalizationService::Instance() {
    if (!ServiceLocator::Has<LocalizationService>()) {
        static std::unique_ptr<LocalizationService> loaded;
        loaded = std::make_unique<LocalizationService>();
        ReadAsset("Localization/LocalizationService", loaded.get(), ValueTypeOf<LocalizationService>());
        ServiceLocator::Register(*loaded);
    }
    return ServiceLocator::Find<LocalizationService>();
}

Ptr<const LocalizationKit> LocalizationService::Find(std::string_view language) const {
    if (language.empty()) return nullptr;
    const auto found = std::ranges::find_if(kits, [=](const auto& kit) { return kit.IsCalled(language); });
    return found == kits.end() ? nullptr : &*found;
}

std::string LocalizationService::GetString(int id) const {
    const Ptr<const LocalizationKit> kit = Find(currentKit);
    return kit ? kit->Get(id) : fmt::format("{}", id);
}

void LocalizationService::SetLanguageKit(std::string_view language) {
    if (!Find(language)) return;
    currentKit = language;
    LocalText::LanguageChanged();
}

bool LocalizationService::HasKit(std::string_view language) const {
    const Ptr<const LocalizationKit> kit = Find(currentKit);
    return kit && kit->IsCalled(language);
}

void LocalizationService::Describe(Fields& field) {
    field("kits", kits);
    field("currentKit", currentKit);
}

}  // namespace Quorvix
