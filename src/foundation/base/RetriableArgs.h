#pragma once

#include <fmt/format.h>
#include <string>
#include <string_view>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Ordered.h"
#include "kit/ValueType.h"

// The named arguments of a request, as they are stored.
class RetriableArgs {
  public:
    template <class T>
    RetriableArgs& Put(std::string_view name, const T& value) {
        texts[std::string(name)] = ToJson(value);
        return *this;
    }
    template <class T>
    T Get(std::string_view name, T defaultValue = {}) const {
        auto found = texts.find(name);
        if (found == texts.end()) return defaultValue;
        if (const JsonResult result = FromJson(found->second, defaultValue); !result)
            LogError(fmt::format("The argument {} of a stored request cannot be read: {}", name, result.Text()));
        return defaultValue;
    }

    void ToTree(Json& tree) const;
    void FromTree(const Json& tree);

  private:
    OrderedMap<std::string, std::string> texts;  // each as JSON
};
