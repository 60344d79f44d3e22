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
// To the nearest whole number, halves to the even one.
int ToInt(float value);

bool IsRtl(std::string_view text);   // by its first character
bool HasRtl(std::string_view text);  // by any
// Letters, digits and spaces only, and at least one of them.
bool IsLetterOrDigit(std::string_view text);

std::string CleanFromCode(std::string_view text);    // double quotes become apostrophes
std::string CleanForPersian(std::string_view text);  // the Arabic yeh becomes the Persian one
// A code that a player has typed, as it was given out: in capitals, without the blank that keyboards put behind it, and
// with Latin digits where his keyboard writes Persian or Arabic ones.
std::string TypedCode(std::string_view text);

// Joins the letters of one line and puts them in the order in which they are drawn.
using LineShaper = std::string (*)(std::string_view line);
// The form in which a Persian text is shown; another text only when forced.
std::string Persian(std::string_view text, bool force, LineShaper shape);

// The element after the first equal one, or none.
template <class T>
T NextOf(const std::vector<T>& list, const T& element) {
    const auto found = std::ranges::find(list, element);
    return found == list.end() || std::next(found) == list.end() ? T() : *std::next(found);
}

template <class T>
T RandomOne(const std::vector<T>& list, Random& random, T defaultValue = {}) {
    return list.empty() ? defaultValue : list[random.Index(list.size())];
}
// Of an array, one element is no choice: it gives the default.
template <class T>
T RandomOne(std::span<T> array, Random& random, std::remove_const_t<T> defaultValue = {}) {
    return array.size() < 2 ? defaultValue : array[random.Index(array.size())];
}

}  // namespace ScenorEx
