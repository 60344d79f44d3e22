#include "runtime/drawing/SpriteLibrary.h"

#include <algorithm>
#include <cstring>
#include <deque>
#include <fmt/format.h>
#include <future>
#include <limits>
#include <thread>
#include <utility>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/PagePacker.h"
#include "runtime/drawing/Texture.h"
#include "runtime/storage/AssetFile.h"

namespace {

constexpr int pageSize = 2048;
constexpr int margin = 4;  // repeats the picture's edge, so that its neighbours never shine through

struct SpriteSettings {
    Border border;
    float pixelsPerUnit = SpriteLibrary::usualPixelsPerUnit;

    void Describe(Fields& field) {
        field("border", border);
        field("pixelsPerUnit", pixelsPerUnit);
    }
};

SpriteSettings ReadSettings(const std::filesystem::path& path) {
    SpriteSettings settings;
    const std::optional<std::string> text = ReadFile(path);
    if (!text) return settings;
    const JsonResult result = FromJson(*text, settings);
    if (!result) LogError(fmt::format("{}: {}", path.string(), result.Text()));
    if (!(settings.pixelsPerUnit > 0)) {
        LogError(fmt::format("{}: pixelsPerUnit has to be above 0", path.string()));
        settings.pixelsPerUnit = SpriteLibrary::usualPixelsPerUnit;
    }
    return settings;
}

constexpr int largestSide = Picture::LargestSide - 2 * margin;  // the limit of a phone's textures

int Padded(int side) { return PagePacker::Cells(side + 2 * margin) * PagePacker::cell; }

// A large picture has a texture of its own.
bool IsShared(int width, int height) { return std::max(width, height) <= pageSize / 2; }

// A newer version of a picture may have been downloaded in another size. It is stretched to the size of the former
// version, because everything that shows it was made for that size.
Picture Stretched(const Picture& picture, int width, int height) {
    Picture stretched(width, height);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            std::memcpy(stretched.At(x, y), picture.At(x * picture.Width() / width, y * picture.Height() / height), 4);
    return stretched;
}

// Writes a picture with its edge repeated outwards. A large one is written in parts, which fit into the processor's
// cache and take little memory.
void WritePadded(Texture& texture, int left, int top, const Picture& picture) {
    constexpr int partSize = 1 << 16;  // in pixels
    const int width = Padded(picture.Width());
    const int height = Padded(picture.Height());
    Picture part(width, std::min(height, PagePacker::Cells(partSize / width + 1) * PagePacker::cell));
    for (int start = 0; start < height; start += part.Height()) {
        const int rows = std::min(height - start, part.Height());
        for (int y = 0; y < rows; y++) {
            const int from = std::clamp(start + y - margin, 0, picture.Height() - 1);
            std::memcpy(part.At(margin, y), picture.At(0, from), std::size_t(picture.Width()) * 4);
            for (int x = 0; x < margin; x++) std::memcpy(part.At(x, y), picture.At(0, from), 4);
            for (int x = margin + picture.Width(); x < width; x++)
                std::memcpy(part.At(x, y), picture.At(picture.Width() - 1, from), 4);
        }
        texture.Write(left, top + start, width, rows, part.At(0, 0));
    }
}

constexpr int blur = 16;  // how far away a pixel can still be seen when the picture is drawn small, in pixels

// The outline of what can be seen. It saves the hardware from drawing the clear part, on average a third of a picture.
std::vector<Sprite::Slice> OutlineOf(const Picture& picture) {
    constexpr int sliceWidth = 64;
    const int width = picture.Width(), height = picture.Height();
    const int count = std::max(width / sliceWidth, 1);
    const auto start = [&](int slice) { return slice * width / count; };
    std::vector<Sprite::Slice> outline;
    for (int i = 0; i <= count; i++) outline.push_back({float(start(i)) / float(width), 1, 0});
    for (int i = 0; i < count; i++) {
        const int left = std::max(start(i) - blur, 0), right = std::min(start(i + 1) + blur, width);
        const auto isClear = [&](int y) {
            for (int x = left; x < right; x++)
                if (picture.At(x, y)[3] > 0) return false;
            return true;
        };
        int top = 0, bottom = height;
        while (top < height && isClear(top)) top++;
        while (bottom > top && isClear(bottom - 1)) bottom--;
        if (top == bottom) continue;
        for (Sprite::Slice* side : {&outline[i], &outline[i + 1]}) {
            side->low = std::min(side->low, 1 - float(std::min(bottom + blur, height)) / float(height));
            side->high = std::max(side->high, 1 - float(std::max(top - blur, 0)) / float(height));
        }
    }
    return outline;
}

// The largest rectangle, made of whole squares, without any clear pixel. What lies behind it need not be drawn.
Rect SolidPartOf(const Picture& picture) {
    constexpr int square = 16;
    const int width = picture.Width(), height = picture.Height();
    const auto isSolid = [&](int left, int top) {
        for (int y = top; y < std::min(top + square, height); y++)
            for (int x = left; x < std::min(left + square, width); x++)
                if (picture.At(x, y)[3] < 255) return false;
        return true;
    };
    std::vector<int> solid(std::size_t(width + square - 1) / square);  // per column: solid squares from this row up
    int most = 0, left = 0, right = 0, top = 0, bottom = 0;
    for (int row = 0; row * square < height; row++) {
        for (int i = 0; i < int(solid.size()); i++) solid[i] = isSolid(i * square, row * square) ? solid[i] + 1 : 0;
        for (int first = 0; first < int(solid.size()); first++)
            for (int last = first, rows = solid[first]; last < int(solid.size()); last++) {
                rows = std::min(rows, solid[last]);
                if (rows == 0) break;
                if (rows * (last - first + 1) <= most) continue;
                most = rows * (last - first + 1);
                left = first * square, right = std::min((last + 1) * square, width);
                top = (row + 1 - rows) * square, bottom = std::min((row + 1) * square, height);
            }
    }
    // When the picture is drawn small, the outermost pixels are mixed with what lies beside them, so they are left out.
    if (left > 0) left += blur;
    if (right < width) right -= blur;
    if (top > 0) top += blur;
    if (bottom < height) bottom -= blur;
    if (left >= right || top >= bottom) return {};
    return {float(left) / float(width), 1 - float(bottom) / float(height), float(right - left) / float(width),
            float(bottom - top) / float(height)};
}

}  // namespace

void Border::Describe(Fields& field) {
    field("left", left);
    field("bottom", bottom);
    field("right", right);
    field("top", top);
}

struct SpriteLibrary::Page {
    Page(SpriteLibrary& library, int width, int height)
        : packer(width, height),
          texture(library.renderer, Texture::Format::Color, width, height,
                  [&library](Texture& page) { library.Refill(page); }),
          lastDrawn(library.now) {}

    std::size_t Memory() const {  // 4 bytes a pixel, with mipmaps of a quarter and a sixteenth as many pixels
        return texture.IsHeld() ? std::size_t(texture.Width()) * texture.Height() * 21 / 4 : 0;
    }

    PagePacker packer;
    Texture texture;
    double lastDrawn;
};

struct SpriteLibrary::Entry {
    Sprite sprite;
    Texture* texture = nullptr;  // none: there is no such picture
    int x = 0, y = 0, width = 0, height = 0;
    std::filesystem::path file;    // empty if the picture was added
    std::optional<Picture> added;  // kept to fill its texture again
};

SpriteLibrary::SpriteLibrary(Renderer& renderer, std::filesystem::path folder, std::size_t memory)
    : renderer(renderer), folder(std::move(folder)), memory(memory) {}

SpriteLibrary::~SpriteLibrary() = default;

const Sprite* SpriteLibrary::Find(std::string_view path) {
    auto found = entries.find(path);
    if (found == entries.end()) {
        found = entries.try_emplace(std::string(path)).first;
        Entry& entry = found->second;
        entry.file = AssetFile(folder, std::string(path) + ".png");
        if (const std::optional<Picture> size = Picture::LoadSize(entry.file)) {
            const SpriteSettings settings = ReadSettings(std::filesystem::path(entry.file).replace_extension(".json"));
            Place(entry, size->Width(), size->Height(), settings.pixelsPerUnit, settings.border);
            withoutPixels.push_back(&entry);
        }
    }
    return found->second.texture ? &found->second.sprite : nullptr;
}

void SpriteLibrary::Load(std::string_view subfolder) {
    std::vector<std::string> paths;
    std::error_code error;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder / subfolder, error))
        if (file.path().extension() == ".png")
            paths.push_back(file.path().lexically_relative(folder).replace_extension().generic_string());
    if (error) LogError(fmt::format("{}: {}", (folder / subfolder).string(), error.message()));
    std::ranges::sort(paths);  // so that every device has the same pages
    for (const std::string& path : paths) Find(path);
}

void SpriteLibrary::LoadPixels(const DrawingList& list, float seconds) {
    now += seconds;
    ShareMemory(list);
    const std::vector<Entry*> due = std::exchange(withoutPixels, {});
    if (due.empty() || !renderer.NeedsPixels()) return;  // true in nearly every frame
    const std::size_t cores = std::max(std::thread::hardware_concurrency(), 1u);
    std::deque<std::future<std::optional<Picture>>> pictures;  // only a few ahead, because they take much memory
    std::size_t next = 0;
    for (Entry* entry : due) {
        for (; next < due.size() && pictures.size() < cores; ++next)
            pictures.push_back(std::async(Picture::LoadAny, due[next]->file));
        std::optional<Picture> picture = pictures.front().get();
        pictures.pop_front();
        if (entry->added) continue;  // replaced meanwhile
        if (!picture) {
            LogError(fmt::format("{}: not a PNG picture that can be read", entry->file.string()));
            picture = Picture(entry->width, entry->height);
        }
        WritePixels(*entry, *picture);
    }
}

const Sprite* SpriteLibrary::Add(std::string_view name, Picture picture, float pixelsPerUnit, const Border& border) {
    Entry& entry = entries.try_emplace(std::string(name)).first->second;
    entry.file.clear();
    entry.added = std::move(picture);
    Place(entry, entry.added->Width(), entry.added->Height(), pixelsPerUnit, border);
    if (renderer.NeedsPixels()) WritePixels(entry, *entry.added);
    return &entry.sprite;
}

void SpriteLibrary::WritePixels(Entry& entry, const Picture& picture) {
    if (picture.Width() != entry.width || picture.Height() != entry.height)
        return WritePixels(entry, Stretched(picture, entry.width, entry.height));
    WritePadded(*entry.texture, entry.x, entry.y, picture);
    entry.sprite.outline = OutlineOf(picture);
    entry.sprite.solid = SolidPartOf(picture);
}

// Textures that are drawn now get their memory back. If all together take too much, those that were drawn longest ago
// lose theirs.
void SpriteLibrary::ShareMemory(const DrawingList& list) {
    std::size_t held = 0;
    for (const auto& page : pages) {
        if (std::ranges::any_of(list.Batches(), [&page](const DrawingBatches::Batch& batch) {
                return batch.kind.texture == &page->texture;
            })) {
            page->lastDrawn = now;
            page->texture.Hold();
        }
        held += page->Memory();
    }
    constexpr double LongAgo = 10;  // seconds: a screen shows some things only now and then
    while (held > memory) {
        const auto when = [](const auto& page) {
            return page->texture.IsHeld() ? page->lastDrawn : std::numeric_limits<double>::max();
        };
        Page& oldest = **std::ranges::min_element(pages, {}, when);
        if (now - oldest.lastDrawn < LongAgo) return;
        held -= oldest.Memory();
        oldest.texture.GiveBack();
    }
}

void SpriteLibrary::Place(Entry& entry, int width, int height, float pixelsPerUnit, const Border& border) {
    entry.sprite.size = Vector2(float(width), float(height)) / pixelsPerUnit;
    width = std::min(width, largestSide);
    height = std::min(height, largestSide);
    const bool fits = entry.texture && entry.width == width && entry.height == height;
    if (!fits) {
        if (entry.texture && !IsShared(entry.width, entry.height))
            std::erase_if(pages, [&](const auto& page) { return &page->texture == entry.texture; });
        entry.width = width;
        entry.height = height;
        entry.texture = &FindRoom(entry);
    }
    const Texture& texture = *entry.texture;
    entry.sprite.texture = &texture;
    const Vector2 pixel = {1.f / float(texture.Width()), 1.f / float(texture.Height())};
    entry.sprite.part = {float(entry.x + margin) * pixel.x, float(entry.y + margin) * pixel.y,
                         float(entry.width) * pixel.x, float(entry.height) * pixel.y};
    entry.sprite.border = border;
}

Texture& SpriteLibrary::FindRoom(Entry& entry) {
    const int width = Padded(entry.width);
    const int height = Padded(entry.height);
    const bool shared = IsShared(entry.width, entry.height);
    if (shared)
        for (const auto& page : pages)
            if (page->texture.IsHeld() && page->packer.Place(width, height, entry.x, entry.y)) return page->texture;
    const int pageWidth = shared ? pageSize : width;
    const int pageHeight = shared ? pageSize : height;
    pages.push_back(std::make_unique<Page>(*this, pageWidth, pageHeight));
    pages.back()->packer.Place(width, height, entry.x, entry.y);
    return pages.back()->texture;
}

void SpriteLibrary::Refill(Texture& texture) {
    for (auto& [name, entry] : entries) {
        if (entry.texture != &texture) continue;
        if (entry.added)
            WritePixels(entry, *entry.added);
        else
            withoutPixels.push_back(&entry);
    }
}
