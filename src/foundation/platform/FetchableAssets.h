#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Describe.h"

class Web;
struct WebAnswer;

// Where templates come from that may not have come with the game. All answers come later than the call.
class FetchableAssets : public virtual Living {
  public:
    // Whose templates come and go as one.
    static std::string FolderOf(std::string_view assetRef);

    // Brings the catalogue up to date, and tells whether it has changed.
    virtual void UpdateCatalogue(Delegate<bool> onDone) = 0;
    // Has a template and all that belongs to it on the device, and tells whether it is there. Where a newer version
    // does not come, the former one serves on.
    virtual void Fetch(std::string_view assetRef, Delegate<bool> onDone) = 0;
    virtual bool IsThere(std::string_view assetRef) const;  // in whatever version
    virtual bool IsUpToDate(std::string_view assetRef) const { return true; }
    // Takes its folder off the device, if it was downloaded. It is fetched again when somebody needs it.
    virtual void Clear(std::string_view assetRef) {}
};

// Without a server: everything came with the game.
class ShippedAssets : public FetchableAssets {
  public:
    void UpdateCatalogue(Delegate<bool> onDone) override;
    void Fetch(std::string_view assetRef, Delegate<bool> onDone) override;
};

// Whole folders from a web server, which names them and their files in its catalogue.json:
//
//     {"folders": {"liveops/karting": {"version": "3", "files": ["Popup_Karting.json", "car.png"]}}}
//
// They are kept below a folder of the device, where they are found like assets that came with the game. A folder of a
// new version takes the old one's place once all of it has come. What nobody knows yet waits a while for a catalogue
// that is on its way.
class WebAssets : public FetchableAssets {
  public:
    WebAssets(Web& web, std::string url, std::filesystem::path keptIn);
    ~WebAssets() override;

    void UpdateCatalogue(Delegate<bool> onDone) override;
    void Fetch(std::string_view assetRef, Delegate<bool> onDone) override;
    bool IsUpToDate(std::string_view assetRef) const override;
    void Clear(std::string_view assetRef) override;

  private:
    struct Folder {
        std::string version;
        std::vector<std::string> files;
        void Describe(Fields& field);
    };
    struct Catalogue {
        std::map<std::string, Folder, std::less<>> folders;
        void Describe(Fields& field);
    };
    struct Download {
        int missing = 0;
        bool failed = false;
        std::vector<Delegate<>> waiting;
    };
    static bool Read(const std::string& text, Catalogue& catalogue);
    void TakeCatalogue(const WebAnswer& answer, const Delegate<bool>& onDone);
    void GoOnWithCatalogue();
    void Begin(const std::string& name, const Folder& folder);
    void TakeFile(const std::string& name, bool hasCome);
    void Install(const std::string& name) const;
    std::filesystem::path UnderWay(const std::string& name) const;

    Web& web;
    std::string url;
    std::filesystem::path keptIn;
    std::string catalogueText;
    Catalogue catalogue;
    bool isCatalogueAwaited = false;
    std::vector<Delegate<>> waitingForCatalogue;
    std::map<std::string, Download, std::less<>> downloads;
};
