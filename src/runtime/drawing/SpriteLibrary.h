#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/drawing/Picture.h"
#include "runtime/drawing/Sprite.h"

class Renderer;

// The game's pictures by path without extension: "ui/panel" is ui/panel.png in the folder that it was given. They share
// large textures, so that most of a screen is drawn at once. Beside a picture may stand a JSON file of the same name:
//
//     {"border": {"left": 24, "bottom": 24, "right": 24, "top": 24}, "pixelsPerUnit": 2}
class SpriteLibrary {
  public:
    static constexpr float usualPixelsPerUnit = 2;

    SpriteLibrary(Renderer& renderer, std::filesystem::path folder);
    ~SpriteLibrary();

    // nullptr, and a line in the log, when there is no such picture.
    const Sprite* Find(std::string_view path);
    // Finds a whole folder's ("board"), so that they lie together and nothing is read while playing.
    void Load(std::string_view folder);
    // Reads the pixels of all that was found since the last time, on all cores. Comes before they are drawn.
    void Unpack();
    // From now on the folder's pictures share textures only with one another, so that their memory can be given back.
    void KeepApart(std::string_view subfolder) { apart = subfolder; }
    // Gives it back. They are loaded anew when they are next asked for; until then nobody may draw them.
    void ForgetApart();
    // A picture that came from elsewhere (a download, a drawing made at run time), under a name of its own. One with
    // the same name is replaced, and whoever holds the sprite sees the new picture.
    const Sprite* Add(std::string_view name, Picture picture, float pixelsPerUnit = usualPixelsPerUnit,
                      const Border& border = {});

  private:
    struct Page;
    struct Entry;
    void Place(std::string_view path, Entry& entry, int width, int height, float pixelsPerUnit, const Border& border);
    Texture& FindRoom(Entry& entry, bool isApart);
    bool IsApart(std::string_view path) const { return !apart.empty() && path.starts_with(apart); }
    void Refill(Texture& texture);

    Renderer& renderer;
    std::filesystem::path folder;
    std::map<std::string, Entry, std::less<>> entries;
    std::vector<std::unique_ptr<Page>> pages;
    std::vector<Entry*> packed;  // have their place, but no pixels there
    std::string apart;           // a folder
};
