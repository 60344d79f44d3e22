#pragma once

#include <algorithm>

// For short lists that are nearly sorted already. Equal elements keep their order, and no memory is allocated.
template <class Iterator, class Before>
void StableSort(Iterator begin, Iterator end, Before before) {
    for (Iterator i = begin; i != end; ++i) std::rotate(std::upper_bound(begin, i, *i, before), i, i + 1);
}
