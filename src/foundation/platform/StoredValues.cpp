#include "foundation/platform/StoredValues.h"

#include <utility>

int StoredValues::GetInt(std::string_view key, int defaultValue) const {
    const std::int64_t value = values.GetInt(key, defaultValue);
    return std::in_range<int>(value) ? static_cast<int>(value) : defaultValue;
}

float StoredValues::GetFloat(std::string_view key, float defaultValue) const {
    return values.GetFloat(key, defaultValue);
}

std::string StoredValues::GetString(std::string_view key, std::string_view defaultValue) const {
    return values.GetString(key, defaultValue);
}

void StoredValues::SetSecrets(const std::map<std::string, std::string>& changed) {
    Secrets().Together([&] {
        for (const auto& [key, secret] : changed) Secrets().SetString(key, secret);
    });
}

ValueStore& StoredValues::Secrets() const {
    if (!secrets) secrets.emplace(secretsFile, ValueStore::Access::OwnerOnly);
    return *secrets;
}
