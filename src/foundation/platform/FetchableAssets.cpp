/*
 * Answers whether templates are on the device, and downloads the folders that are missing or
 * outdated. A request passes from Fetch to BeginDownload, which asks for the files; each answer
 * goes through TakeFile, and the last one calls Install and then the waiting callbacks. The
 * catalogue decides which folders can be downloaded and in which version, while version.txt in a
 * folder records what the device has. Requests for one folder share an entry in `downloads`, and
 * requests that need a catalogue still on its way are held in `waitingForCatalogue`.
 */
#include "foundation/platform/FetchableAssets.h"

#include <algorithm>
#include <cctype>
#include <fmt/format.h>
#include <fstream>
#include <utility>

#include "foundation/base/TimeScheduler.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/network/Web.h"
#include "runtime/scene/Runtime.h"
#include "runtime/storage/AssetFile.h"

namespace fs = std::filesystem;

namespace {

constexpr std::string_view VersionFile = "version.txt";  // lies beside a folder's files and says which version they are

void TellLater(Living& owner, Delegate<bool> onDone, bool answer) {
    // Even with a delay of 0 the answer goes through the scheduler, so a caller can finish its own
    // setup before onDone runs.
    ServiceLocator::Find<TimeScheduler>().Schedule(0,
                                                   {owner, [onDone = std::move(onDone), answer] { onDone(answer); }});
}

std::string ReadText(const fs::path& file) { return ReadFile(file).value_or(""); }

// Names become parts of paths and addresses, so they must not lead out of their folder.
bool IsPlain(std::string_view name) {
    // Two dots in a row are refused anywhere, so "a..b" fails as well as "../a", while
    // "karting/car.png" passes.
    if (name.empty() || name.starts_with('/') || name.find("..") != name.npos) return false;
    // The letter is taken as unsigned because std::isalnum is undefined for negative values, which
    // bytes outside ASCII can have as plain char.
    return std::ranges::all_of(name, [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_' || letter == '-' || letter == '.' || letter == '/';
    });
}

}  // namespace

std::string FetchableAssets::FolderOf(std::string_view assetRef) {
    // Without a slash, rfind gives npos and the minimum turns it into the whole length. So
    // "liveops/karting/State_KartingLobby" gives "liveops/karting", and "Lobby" gives "Lobby".
    return std::string(assetRef.substr(0, std::min(assetRef.rfind('/'), assetRef.size())));
}

bool FetchableAssets::IsThere(std::string_view assetRef) const {
    return fs::exists(AssetFile(Runtime::Get().Assets(), std::string(assetRef) + ".json"));
}

// Answers false, as a catalogue that does not exist cannot have changed.
void ShippedAssets::UpdateCatalogue(Delegate<bool> onDone) { TellLater(*this, std::move(onDone), false); }

void ShippedAssets::Fetch(std::string_view assetRef, Delegate<bool> onDone) {
    TellLater(*this, std::move(onDone), IsThere(assetRef));
}

WebAssets::WebAssets(Web& web, std::string url, fs::path keptIn)
    : web(web), url(std::move(url)), keptIn(std::move(keptIn)) {
    // The member must be named through `this`, since the parameter of the same name has been moved
    // from.
    catalogueText = ReadText(this->keptIn / "catalogue.json");
    if (!catalogueText.empty()) Read(catalogueText, catalogue);
    SetDownloadedAssets(this->keptIn);
}

// Takes back the folder that the constructor set, so that the setting does not outlast this
// object.
WebAssets::~WebAssets() { SetDownloadedAssets({}); }

void WebAssets::UpdateCatalogue(Delegate<bool> onDone) {
    constexpr float Patience = 10;  // seconds; the player may be waiting for a download that needs the catalogue
    isCatalogueAwaited = true;
    // The answer and this timer both call GoOnWithCatalogue. Whichever comes second normally finds
    // the list empty and does nothing.
    ServiceLocator::Find<TimeScheduler>().Schedule(Patience, {*this, &WebAssets::GoOnWithCatalogue});
    const auto take = [this, onDone = std::move(onDone)](const WebAnswer& answer) {
        // The new catalogue has to be in place before the waiting fetches run, as they look their
        // folders up in it.
        TakeCatalogue(answer, onDone);
        GoOnWithCatalogue();
    };
    web.Send({.url = url + "/catalogue.json"}, {*this, take});
}

// Runs the fetches that waited for the catalogue. If no new one has come, they use the former one.
void WebAssets::GoOnWithCatalogue() {
    // The flag must fall first, or Fetch would put the same requests back into the list. The list
    // is emptied before the loop, so a fetch may safely add to it.
    isCatalogueAwaited = false;
    for (const Delegate<>& fetch : std::exchange(waitingForCatalogue, {})) fetch();
}

void WebAssets::TakeCatalogue(const WebAnswer& answer, const Delegate<bool>& onDone) {
    Catalogue fresh;
    // The text is read into `fresh`, so a body that cannot be read leaves the current catalogue as
    // it was. An unchanged body also counts as no change.
    if (!answer.IsGood() || answer.body == catalogueText || !Read(answer.body, fresh)) return onDone(false);
    catalogue = std::move(fresh);
    catalogueText = answer.body;
    std::error_code error;
    fs::create_directories(keptIn, error);
    const fs::path beside = keptIn / "catalogue.part";
    // Writing beside the old file and renaming keeps a half-written text from taking the place of
    // catalogue.json. The temporary stream is closed at the end of this line, before the rename.
    std::ofstream(beside, std::ios::binary) << catalogueText;
    fs::rename(beside, keptIn / "catalogue.json", error);
    // A failure to store is only logged: the new catalogue is already in use for this run, so the
    // answer is still true.
    if (error) LogWarning(fmt::format("The catalogue of downloadable assets cannot be stored: {}", error.message()));
    onDone(true);
}

bool WebAssets::Read(const std::string& text, Catalogue& catalogue) {
    if (const JsonResult result = FromJson(text, catalogue); !result) {
        LogWarning("The catalogue of downloadable assets cannot be read: " + result.Text());
        return false;
    }
    // One bad file name drops its whole folder, since a folder is only installed complete. The
    // other folders stay usable.
    std::erase_if(catalogue.folders, [](const auto& entry) {
        const auto& [name, folder] = entry;
        const bool isPlain = IsPlain(name) && std::ranges::all_of(folder.files, IsPlain);
        if (!isPlain)
            LogWarning(
                fmt::format("The catalogue of downloadable assets has unsafe paths in {}, which is ignored", name));
        return !isPlain;
    });
    return true;
}

bool WebAssets::IsUpToDate(std::string_view assetRef) const {
    const std::string name = FolderOf(assetRef);
    const auto folder = catalogue.folders.find(name);
    // A folder that the catalogue does not name counts as up to date, because there is nothing
    // newer to get. If version.txt is missing, its text is empty and differs from a version such
    // as "3", which leads to a download.
    return folder == catalogue.folders.end() || ReadText(keptIn / name / VersionFile) == folder->second.version;
}

void WebAssets::Fetch(std::string_view assetRef, Delegate<bool> onDone) {
    // Only a template that is neither listed nor on the device waits here. The path is copied into
    // the callback because the view may not outlive this call.
    if (isCatalogueAwaited && !catalogue.folders.contains(FolderOf(assetRef)) && !IsThere(assetRef))
        return waitingForCatalogue.push_back(
            {*this, [this, path = std::string(assetRef), onDone = std::move(onDone)] { Fetch(path, onDone); }});
    if (IsUpToDate(assetRef)) return TellLater(*this, std::move(onDone), IsThere(assetRef));
    const std::string name = FolderOf(assetRef);
    // If the folder is already being downloaded, the request joins that entry and no second
    // download begins. Two templates of "liveops/karting" thus cause one download.
    const auto [download, isNew] = downloads.try_emplace(name);
    // Each request looks for its own template at the end instead of taking over the download's
    // result, so after a failure it still gets true if a former version is there.
    download->second.waiting.push_back(
        {*this, [this, path = std::string(assetRef), onDone = std::move(onDone)] { onDone(IsThere(path)); }});
    if (isNew) BeginDownload(name, catalogue.folders.at(name));
}

void WebAssets::Clear(std::string_view assetRef) {
    std::error_code error;
    // Folders outside the catalogue are left alone, as they could not be fetched again.
    if (const std::string name = FolderOf(assetRef); catalogue.folders.contains(name))
        fs::remove_all(keptIn / name, error);
}

fs::path WebAssets::IncompleteFolder(const std::string& name) const { return keptIn / "under-way" / name; }

void WebAssets::BeginDownload(const std::string& name, const Folder& folder) {
    const fs::path target = IncompleteFolder(name);
    std::error_code error;
    // The version file tells which version the files of an interrupted try belong to. Files of the
    // same version are kept and others removed, so two versions never mix. Install later moves
    // this file along with the rest, and IsUpToDate then reads it.
    if (ReadText(target / VersionFile) != folder.version) {
        fs::remove_all(target, error);
        fs::create_directories(target, error);
        std::ofstream(target / VersionFile, std::ios::binary) << folder.version;
    }
    Download& download = downloads.at(name);
    // With two files of which one is already there, the count becomes 2: one for the file to come
    // and one for the closing call. It cannot reach 0 while this loop is still sending requests.
    download.missing = 1;  // stands for the last line, which ends the download even if no file has to come
    for (const std::string& file : folder.files) {
        if (fs::exists(target / file)) continue;  // it came with an earlier try
        fs::create_directories((target / file).parent_path(), error);
        ++download.missing;
        web.Send({.url = fmt::format("{}/{}/{}", url, name, file), .timeout = 0, .saveTo = target / file},
                 {*this, [this, name](const WebAnswer& answer) { TakeFile(name, answer.IsGood()); }});
    }
    TellLater(*this, {*this, [this, name](bool) { TakeFile(name, true); }}, true);
}

void WebAssets::TakeFile(const std::string& name, bool hasArrived) {
    Download& download = downloads.at(name);
    // One failure marks the whole download, but the remaining answers are still awaited, and files
    // that arrived can serve the next try.
    download.failed |= !hasArrived;
    if (--download.missing > 0) return;
    if (!download.failed) Install(name);
    // The callbacks are moved out and the entry is erased before they run, so one that calls Fetch
    // again starts a new download instead of joining the finished one.
    const std::vector<Delegate<>> waiting = std::move(download.waiting);
    downloads.erase(name);
    for (const Delegate<>& onDone : waiting) onDone();
}

void WebAssets::Install(const std::string& name) const {
    std::error_code error;
    // A folder cannot be renamed onto one that has files in it, so the former version has to go
    // first.
    fs::remove_all(keptIn / name, error);
    // A name such as "liveops/karting" needs "liveops" to exist before the rename.
    fs::create_directories((keptIn / name).parent_path(), error);
    fs::rename(IncompleteFolder(name), keptIn / name, error);
    if (error) LogWarning(fmt::format("The downloaded folder {} cannot be stored: {}", name, error.message()));
}

void WebAssets::Folder::Describe(Fields& field) {
    field("version", version);
    field("files", files);
}

// The names given to the fields here and in Folder are the keys of catalogue.json, so both sides
// have to agree on them.
void WebAssets::Catalogue::Describe(Fields& field) { field("folders", folders); }
