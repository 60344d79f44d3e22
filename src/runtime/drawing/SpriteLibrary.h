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

// The game's pictures by path without extension: "ui/panel" is ui/panel.png in the library's folder. Pictures share
// large textures, so that few calls draw most of a screen. A picture may have a JSON file of the same name beside it:
//
//     {"border": {"left": 24, "bottom": 24, "right": 24, "top": 24}, "pixelsPerUnit": 2}
class SpriteLibrary {
  public:
    static constexpr float usualPixelsPerUnit = 2;
    static constexpr std::size_t usualMemory = 192 << 20;  // for the map with its menu, a level and an event's lobby

    // If the textures take more than `memory` bytes, those that were drawn longest ago give theirs back until they are
    // drawn again. Textures that were drawn in the last ten seconds keep theirs.
    SpriteLibrary(Renderer& renderer, std::filesystem::path folder, std::size_t memory = usualMemory);
    ~SpriteLibrary();

    // If there is no such picture, this is logged and the result is nullptr.
    const Sprite* Find(std::string_view path);
    // Finds all pictures of a folder like "board", so that they share textures and none is read while playing.
    void Load(std::string_view folder);
    // Must be called before `list` is drawn. Reads, on all cores, the pixels of the pictures that were found since the
    // last call, and of those that `list` shows again after they gave back their memory. This frame takes `seconds`.
    void LoadPixels(const DrawingList& list, float seconds);
    // Adds a picture from elsewhere (a download, a drawing made at run time) under a name of its own. It replaces a
    // picture that has this name already, also for those who hold its sprite.
    const Sprite* Add(std::string_view name, Picture picture, float pixelsPerUnit = usualPixelsPerUnit,
                      const Border& border = {});

  private:
    struct Page;
    struct Entry;
    void Place(Entry& entry, int width, int height, float pixelsPerUnit, const Border& border);
    Texture& FindRoom(Entry& entry);
    void WritePixels(Entry& entry, const Picture& picture);
    void ShareMemory(const DrawingList& list);
    void Refill(Texture& texture);

    Renderer& renderer;
    std::filesystem::path folder;
    std::size_t memory;
    std::map<std::string, Entry, std::less<>> entries;
    std::vector<std::unique_ptr<Page>> pages;
    std::vector<Entry*> withoutPixels;  // have their place in a texture, but no pixels there yet
    double now = 0;                     // seconds
};
