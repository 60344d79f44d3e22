#pragma once

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "kit/Random.h"

// Small tests and conversions of texts and values, with Persian in mind.
namespace ScenorEx {

bool HasContent(std::string_view text, std::size_t minLength = 1);
bool ToBoolean(std::string_view text);
int ToInt(std::string_view text, int defaultValue);
float ToFloat(std::string_view text, float defaultValue);
// Rounds to the nearest whole number, and halves to the even one.
int ToInt(float value);

bool IsRtl(std::string_view text);   // by its first character
bool HasRtl(std::string_view text);  // by any of its characters
// Letters, digits and spaces only, and at least one of them.
bool IsLetterOrDigit(std::string_view text);

std::string CleanFromCode(std::string_view text);    // double quotes become apostrophes
std::string CleanForPersian(std::string_view text);  // the Arabic yeh becomes the Persian one
// Turns a code that a player has typed into the form in which it was given out: in capitals, without the blank that
// keyboards append, and with Latin digits instead of Persian or Arabic ones.
std::string TypedCode(std::string_view text);

// Joins the letters of one line and puts them in the order in which they are drawn.
using LineShaper = std::string (*)(std::string_view line);
// The form in which a Persian text is shown. Other texts stay as they are, unless `force` is set.
std::string Persian(std::string_view text, bool force, LineShaper shape);

// The element after the first one that is equal, or T() if there is none.
template <class T>
T NextOf(const std::vector<T>& list, const T& element) {
    const auto found = std::ranges::find(list, element);
    return found == list.end() || std::next(found) == list.end() ? T() : *std::next(found);
}

template <class T>
T RandomOne(const std::vector<T>& list, Random& random, T defaultValue = {}) {
    return list.empty() ? defaultValue : list[random.Index(list.size())];
}
// Unlike the one for a vector, this gives the default if there is only one element.
template <class T>
T RandomOne(std::span<T> array, Random& random, std::remove_const_t<T> defaultValue = {}) {
    return array.size() < 2 ? defaultValue : array[random.Index(array.size())];
}

}  // namespace ScenorEx
