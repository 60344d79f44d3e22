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

// Provides templates that may not have come with the game. Callbacks are never called before the call has returned.
class FetchableAssets : public virtual Living {
  public:
    // The folder of a template. All templates in it are downloaded and removed together.
    static std::string FolderOf(std::string_view assetRef);

    // Brings the catalogue up to date, and tells whether it has changed.
    virtual void UpdateCatalogue(Delegate<bool> onDone) = 0;
    // Brings a template and all that belongs to it onto the device if needed, and tells whether it is there. If a newer
    // version cannot be fetched, the former one stays in use.
    virtual void Fetch(std::string_view assetRef, Delegate<bool> onDone) = 0;
    virtual bool IsThere(std::string_view assetRef) const;  // in any version
    virtual bool IsUpToDate(std::string_view assetRef) const { return true; }
    // Removes the template's folder from the device, if it was downloaded. It is fetched again when it is needed.
    virtual void Clear(std::string_view assetRef) {}
};

// Without a server: everything came with the game.
class ShippedAssets : public FetchableAssets {
  public:
    void UpdateCatalogue(Delegate<bool> onDone) override;
    void Fetch(std::string_view assetRef, Delegate<bool> onDone) override;
};

// Downloads whole folders from a web server, whose catalogue.json names them and their files:
//
//     {"folders": {"liveops/karting": {"version": "3", "files": ["Popup_Karting.json", "car.png"]}}}
//
// They are kept below a folder of the device, where they are found like assets that came with the game. A new version
// of a folder replaces the old one once all of it has arrived. If a template is neither in the catalogue nor on the
// device, and a new catalogue is on its way, the request waits for it for a while.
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
        int missing = 0;  // how many files are still awaited
        bool failed = false;
        std::vector<Delegate<>> waiting;
    };
    static bool Read(const std::string& text, Catalogue& catalogue);
    void TakeCatalogue(const WebAnswer& answer, const Delegate<bool>& onDone);
    void GoOnWithCatalogue();
    void BeginDownload(const std::string& name, const Folder& folder);
    void TakeFile(const std::string& name, bool hasArrived);
    void Install(const std::string& name) const;
    std::filesystem::path IncompleteFolder(const std::string& name) const;  // where its files arrive

    Web& web;
    std::string url;
    std::filesystem::path keptIn;
    std::string catalogueText;
    Catalogue catalogue;
    bool isCatalogueAwaited = false;
    std::vector<Delegate<>> waitingForCatalogue;
    std::map<std::string, Download, std::less<>> downloads;
};
