#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/LocalizationService.h"
#include "kit/Describe.h"

// Values by language, authored or sent by the server. Of several entries for one language the first counts.
template <class T>
class LanguageBasedValues {
  public:
    struct Entry {
        std::string languageCode;
        T value = {};

        void Describe(Fields& field) {
            field("languageCode", languageCode);
            field("value", value);
        }
    };

    // nullptr when there is none for the language.
    const T* Find(std::string_view languageCode) const {
        auto entry = std::ranges::find(entries, languageCode, &Entry::languageCode);
        return entry == entries.end() ? nullptr : &entry->value;
    }
    // In the game's current language, or T's empty value.
    T GetValue() const {
        const T* found = Find(ServiceLocator::Find<LocalizationService>().CurrentLanguageCode());
        return found ? *found : T{};
    }
    // Replaces the language's value, if it has one.
    void Add(std::string_view languageCode, T value) {
        auto entry = std::ranges::find(entries, languageCode, &Entry::languageCode);
        if (entry == entries.end())
            entries.push_back({std::string(languageCode), std::move(value)});
        else
            entry->value = std::move(value);
    }

  protected:
    std::vector<Entry> entries;
};

class LanguageBasedString : public LanguageBasedValues<std::string> {
  public:
    void Describe(Fields& field) { field("localizedStrings", entries); }
};

class LanguageBasedInt : public LanguageBasedValues<int> {
  public:
    void Describe(Fields& field) { field("localizedInts", entries); }
};

// T is a kind of ResourceAsset.
template <class T>
class LanguageBasedResourceAsset : public LanguageBasedValues<T> {
  public:
    void Describe(Fields& field) { field("localizedResourceAssets", this->entries); }
};
