#include "kit/As.h"

void CastOffsets::Remember(const void* vtable, std::ptrdiff_t offset) {
    if (count * 2 >= mask) {
        const Entry* old = entries;
        std::size_t oldSize = old ? mask + 1 : 0;
        mask = old ? mask * 2 + 1 : 7;
        entries = new Entry[mask + 1];
        count = 0;
        for (std::size_t i = 0; i < oldSize; ++i)
            if (old[i].vtable) Remember(old[i].vtable, old[i].offset);
        delete[] old;
    }
    std::size_t place = Hash(vtable);
    while (entries[place & mask].vtable) ++place;
    entries[place & mask] = {vtable, offset};
    ++count;
}
