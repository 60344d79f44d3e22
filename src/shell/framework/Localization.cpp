#include "shell/framework/Localization.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Log.h"
#include "runtime/device/Device.h"
#include "runtime/interface/ReadingOrder.h"
#include "shell/framework/LocalText.h"

namespace {

constexpr std::string_view LanguageKey = "CurrentLanguage";

struct Languages {
    std::vector<std::string> codes;  // the first one has every term
    void Describe(Fields& field) { field("codes", codes); }
};

}  // namespace

Localization::Localization() {
    if (const auto languages = Load<Languages>("terms/Languages")) codes = languages->codes;
    if (codes.empty()) throw std::runtime_error("assets/terms/Languages.json names no language");
    firstLanguagesTerms = ReadTerms(codes.front());
    const std::string stored = KeyValues().GetString(LanguageKey, codes.front());
    current = std::ranges::find(codes, stored) != codes.end() ? stored : codes.front();
    terms = ReadTerms(current);
    ReadingOrder::SetFromTheRight(IsPersian());
}

Localization::Terms Localization::ReadTerms(std::string_view code) {
    Terms all;
    for (const std::string& path : ServiceLocator::Find<AssetReader>().List(fmt::format("terms/{}", code))) {
        Terms some;
        ReadAsset(path, &some, ValueTypeOf<Terms>());
        all.merge(some);
        for (const auto& [term, words] : some)
            LogError(fmt::format("{}: another file has the term {}, too", path, term));
    }
    return all;
}

void Localization::SetCurrentLanguageCode(std::string_view code) {
    if (code == current) return;
    if (std::ranges::find(codes, code) == codes.end())
        return LogError(fmt::format("The language {} is not in assets/terms/Languages.json", code));
    current = code;
    terms = ReadTerms(code);
    ReadingOrder::SetFromTheRight(IsPersian());
    KeyValues().SetString(LanguageKey, code);
    LocalText::LanguageChanged();
    LanguageChanged.Raise();
}

std::string Localization::DeviceLanguageCode() const { return ServiceLocator::Find<Device>().Language(); }

std::string Localization::Translate(std::string_view term) const {
    for (const Terms* known : {&terms, &firstLanguagesTerms})
        if (const auto found = known->find(term); found != known->end()) return found->second;
    return std::string(term);
}

std::string Localized(std::string_view term) { return ServiceLocator::Find<Localization>().Translate(term); }
