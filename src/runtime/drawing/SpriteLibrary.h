#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/drawing/Picture.h"
#include "runtime/drawing/Sprite.h"

class DrawingList;
class Renderer;

// The game's pictures by path without extension: "ui/panel" is ui/panel.png in the folder that it was given. They share
// large textures, so that most of a screen is drawn at once. Beside a picture may stand a JSON file of the same name:
//
//     {"border": {"left": 24, "bottom": 24, "right": 24, "top": 24}, "pixelsPerUnit": 2}
class SpriteLibrary {
  public:
    static constexpr float usualPixelsPerUnit = 2;
    static constexpr std::size_t usualMemory = 192 << 20;  // the map with its menu, a level and an event's lobby

    // Whenever the textures take more than `memory`, in bytes, those that were drawn longest ago, and not in the last
    // ten seconds, give theirs back until they are drawn again.
    SpriteLibrary(Renderer& renderer, std::filesystem::path folder, std::size_t memory = usualMemory);
    ~SpriteLibrary();

    // nullptr, and a line in the log, when there is no such picture.
    const Sprite* Find(std::string_view path);
    // Finds a whole folder's ("board"), so that they lie together and nothing is read while playing.
    void Load(std::string_view folder);
    // Comes before `list` is drawn: reads the pixels of all that was found since the last time, and of what `list`
    // shows again, on all cores. This frame takes `seconds`.
    void Unpack(const DrawingList& list, float seconds);
    // A picture that came from elsewhere (a download, a drawing made at run time), under a name of its own. One with
    // the same name is replaced, and whoever holds the sprite sees the new picture.
    const Sprite* Add(std::string_view name, Picture picture, float pixelsPerUnit = usualPixelsPerUnit,
                      const Border& border = {});

  private:
    struct Page;
    struct Entry;
    void Place(Entry& entry, int width, int height, float pixelsPerUnit, const Border& border);
    Texture& FindRoom(Entry& entry);
    void Show(Entry& entry, const Picture& picture);
    void ShareMemory(const DrawingList& list);
    void Refill(Texture& texture);

    Renderer& renderer;
    std::filesystem::path folder;
    std::size_t memory;
    std::map<std::string, Entry, std::less<>> entries;
    std::vector<std::unique_ptr<Page>> pages;
    std::vector<Entry*> packed;  // have their place, but no pixels there
    double now = 0;              // seconds
};
