/*
 * Keeps each stored file under an enciphered name in a folder for its type, with a map from full
 * path to entry that says what is stored. LoadVersion fills the map from the list on disk, Write
 * adds to it once a file is written, and Update saves the list later if Write has set RequestSave.
 * The mutex guards map and flag, because finished deletions remove entries from the file worker's
 * thread. The sound and movie functions at the end reduce an asset's path to its plain name before
 * they ask the manager.
 */
#include "assets/LocalFileManager.h"

#include "assets/Cryption.h"
#include "assets/DataPathUtility.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/FileUtility.h"
#include "assets/MD5Creater.h"
#include "assets/bundles/BundleNames.h"
#include "core/Global.h"
#include "core/StorageError.h"
#include "data/ErrorReport.h"
#include "engine/Files.h"
#include "engine/ParseNumber.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"
#include "tables/System.h"

namespace Orvane::Resource {
namespace {

constexpr const char* FolderName = "localFile";
constexpr size_t LongestName = 64;

struct Kind {
    const char* folder;
    const char* extension;
};
// The position is the number of the FileType, so the order must follow that enum. GetPath indexes
// this table without a check.
constexpr Kind Kinds[] = {{"unknown", ""}, {"streamingsound", ".awb"}, {"streamingmovie", ".usm"}, {"texture", ""}};

// Cut to 64 characters, so a long store name cannot be turned back into the asset's name. Look-ups
// work by enciphering the name again.
std::string GetStoreName(const std::string& name) { return BundleNames::ToEncryptString(name).substr(0, LongestName); }
std::string GetListPath(const std::string& root) { return JoinPath(root, BundleNames::ToEncryptString("localFile.version")); }

std::string ToLine(const LocalFileManager::Entry& entry) {
    return entry.encryptFileName + '\t' + std::to_string(int(entry.fileType)) + '\t' + entry.binaryHash + '\t' +
           std::to_string(entry.size) + '\n';
}

// Reads what ToLine writes: name, type, hash and size between tabs. A line with another number of
// fields or an unreadable size is dropped whole.
std::optional<LocalFileManager::Entry> FromLine(std::string_view line) {
    std::vector<std::string_view> fields;
    for (auto field : std::views::split(line, '\t')) fields.emplace_back(field.begin(), field.end());
    if (fields.size() != 4 || !IsPlainFileName(fields[0])) return {};
    const auto size = ParseNumber<int64_t>(fields[3]);
    if (!size) return {};
    int type = ParseNumber<int>(fields[1]).value_or(0);
    // A type outside the table becomes Unknown, since GetPath will use it as an index: a stored 7
    // turns into 0.
    if (type < 0 || size_t(type) >= std::size(Kinds)) type = 0;
    return LocalFileManager::Entry{std::string(fields[0]), LocalFileManager::FileType(type), std::string(fields[2]), *size};
}

}  // namespace

// A folder that cannot be made is reported but not thrown, so the manager exists either way.
LocalFileManager::LocalFileManager() : rootPath(JoinPath(FileUtility::assetSavePath(), FolderName)) {
    std::error_code failure;
    std::filesystem::create_directories(rootPath, failure);
    if (!failure) return;
    ErrorReport::Log(std::string("isNullAndroidExternalPath: ") + (DataPathUtility::IsNullAndroidExternalPath() ? "True" : "False"));
    ErrorReport::ReportException(std::system_error(failure, rootPath));
}

// A sound stored as "AB12" lies at streamingsound/AB12.awb under the root. The same string is the
// key in `entries`, so files of different types may share a store name.
std::string LocalFileManager::GetPath(const std::string& storeName, FileType fileType) const {
    const Kind& kind = Kinds[size_t(fileType)];
    return JoinPath(JoinPath(rootPath, kind.folder), storeName + kind.extension);
}

bool LocalFileManager::LoadVersion() {
    std::lock_guard lock(mutex);
    entries.Clear();
    std::string text = FileUtility::LoadByteArrayFile(GetListPath(rootPath)).value_or("");
    Cryption::DecryptBytesWithCalcHash(text);
    for (auto line : std::views::split(text, '\n')) {
        // The piece after the last newline is empty and has one field, so FromLine turns it away
        // like a damaged line.
        const auto entry = FromLine(std::string_view(line.begin(), line.end()));
        const std::string path = entry ? GetPath(entry->encryptFileName, entry->fileType) : "";
        // Entries whose file has gone are left out here, which is why removing an entry need not
        // save the list.
        if (entry && std::filesystem::is_regular_file(path)) entries[path] = *entry;
    }
    // Tells whether there was a list with any text, not whether an entry of it was accepted.
    return !text.empty();
}

void LocalFileManager::Update() {
    std::string text;
    {
        // The lock covers just the copying into text. Enciphering and writing come after it, so
        // other threads need not wait for the disk.
        std::lock_guard lock(mutex);
        // The flag is cleared together with taking the snapshot, so a Write that finishes later
        // sets it again and gets a save of its own.
        if (!std::exchange(RequestSave, false)) return;
        for (const auto& [path, entry] : entries) text += ToLine(entry);
    }
    if (text.empty()) return;
    Cryption::EncryptBytesWithOutHash(text);
    FileUtility::SaveByteArrayFile(text, GetListPath(rootPath));
}

void LocalFileManager::Write(const std::string& bytes, const std::string& fileName, FileType fileType) {
    if (bytes.empty() || fileName.empty() || fileType == FileType::Unknown) return;
    const Entry entry{GetStoreName(fileName), fileType, MD5Creater::GetMd5(bytes), int64_t(bytes.size())};
    const std::string path = GetPath(entry.encryptFileName, fileType);
    {
        std::lock_guard lock(mutex);
        // Name, type, hash and size must all agree, and the file must still be there. A listed
        // file that has vanished is therefore written anew.
        if (const Entry* known = entries.Find(path); known && *known == entry && std::filesystem::is_regular_file(path)) return;
    }
    if (!WriteFile(path, bytes, false)) {
        // The closure holds its own copies of the bytes and the name, because the caller's may be
        // gone when the player chooses to try again.
        OpenErrorDialogAtStorage(this, [=, this] { Write(bytes, fileName, fileType); });
        return;
    }
    // The entry follows the successful write, so a failed one leaves the map as it was. The lock
    // is taken afresh because the write ran without it.
    std::lock_guard lock(mutex);
    entries[path] = entry;
    RequestSave = true;
}

bool LocalFileManager::Delete(const std::string& fileName, FileType fileType) {
    // The path must be asked for before the entry goes, as GetFilePath answers "" for what is not
    // in the map. Both calls lock for themselves, so this method must not hold the mutex around
    // them.
    const std::string path = GetFilePath(fileName, fileType);
    RemoveEntry(fileName, fileType, false);
    return !path.empty() && DeleteFile(path);
}

bool LocalFileManager::DeleteAll() {
    std::lock_guard lock(mutex);
    entries.Clear();
    std::error_code ignored;
    if (!std::filesystem::exists(rootPath, ignored)) return false;
    std::filesystem::remove_all(rootPath, ignored);
    std::filesystem::remove_all(JoinPath(DataPathUtility::ApplicationTemporaryCachePath(), FolderName), ignored);  // of older versions
    return true;
}

std::string LocalFileManager::GetFilePath(const std::string& fileName, FileType fileType, bool encrypted) const {
    // A name given as already enciphered goes into the path unchanged, so it has to pass as a
    // plain file name first.
    if (encrypted && !IsPlainFileName(fileName)) return "";
    const std::string path = GetPath(encrypted ? fileName : GetStoreName(fileName), fileType);
    std::lock_guard lock(mutex);
    return entries.Contains(path) && std::filesystem::is_regular_file(path) ? path : "";
}

void LocalFileManager::RemoveEntry(const std::string& fileName, FileType fileType, bool encrypted) {
    std::lock_guard lock(mutex);
    entries.Remove(GetPath(encrypted ? fileName : GetStoreName(fileName), fileType));
}

std::vector<LocalFileManager::Entry> LocalFileManager::GetAvailableStreamingFileEntries(FileType fileType) const {
    std::lock_guard lock(mutex);
    std::vector<Entry> found;
    for (const auto& [path, entry] : entries)
        if (entry.fileType == fileType) found.push_back(entry);
    return found;
}

std::vector<LocalFileManager::Entry> LocalFileManager::GetAvailableStreamingFileEntries(FileType fileType,
                                                                                        const std::vector<std::string>& fileNames) const {
    std::lock_guard lock(mutex);
    std::vector<Entry> found;
    // The result follows the order of the names. Those without an entry are skipped, and a name
    // given twice yields its entry twice.
    for (const std::string& name : fileNames)
        if (const Entry* entry = entries.Find(GetPath(GetStoreName(name), fileType))) found.push_back(*entry);
    return found;
}

void LocalFileManager::DeleteFileAsync(const std::string& encryptFileName, FileType fileType) {
    using enum FileDeleteQueue::FileType;
    if (fileType == FileType::Unknown) return;
    const auto queued = fileType == FileType::StreamingSound   ? Sound
                        : fileType == FileType::StreamingMovie ? Movie
                                                               : FileDeleteQueue::FileType::Texture;
    // The action runs on the worker thread, where RemoveEntry takes the mutex. It passes true
    // because the name is already a store name and must not be enciphered a second time. If the
    // file stays, the action does not run and the entry stays too.
    Global::fileStreamQueueManager().Add(encryptFileName, std::make_shared<FileDeleteQueue>(encryptFileName, queued, [=, this] {
                                             RemoveEntry(encryptFileName, fileType, true);
                                         }));
}

}  // namespace Orvane::Resource

namespace Orvane::LocalFileUtility {

using enum Resource::LocalFileManager::FileType;

std::string GetFileNameInternal(std::string_view fileName) {
    // With no separator find_last_of gives npos, and adding 1 wraps to 0, so the whole name is
    // kept. Only the last extension goes: "bgm/title.v2.awb" becomes "title.v2".
    const std::string_view name = fileName.substr(fileName.find_last_of("/\\") + 1);
    return std::string(name.substr(0, name.rfind('.')));
}

void WriteSound(const std::string& bytes, std::string_view fileName) {
    Global::localFileManager().Write(bytes, GetFileNameInternal(fileName), StreamingSound);
}
void WriteMovie(const std::string& bytes, std::string_view fileName) {
    Global::localFileManager().Write(bytes, GetFileNameInternal(fileName), StreamingMovie);
}
std::string GetSoundPath(std::string_view fileName) {
    return Global::localFileManager().GetFilePath(GetFileNameInternal(fileName), StreamingSound);
}
std::string GetMoviePath(std::string_view fileName) {
    return Global::localFileManager().GetFilePath(GetFileNameInternal(fileName), StreamingMovie);
}

std::string GetMovieAssetName(std::string_view fileName) {
    const std::string name = GetFileNameInternal(fileName);
    // "movie/op.usm" becomes "op_usm", while a name that already ends that way is not extended
    // again.
    return name.ends_with("_usm") ? name : name + "_usm";
}

std::vector<LocalFileManager::Entry> PickupDeleteSoundFileEntries() {
    std::vector<std::string> names;
    for (const SOUNDAUTODELETELIST& row : Accessor::SoundAutoDeleteList) names.emplace_back(row.fileName);
    return Global::localFileManager().GetAvailableStreamingFileEntries(StreamingSound, names);
}

std::vector<LocalFileManager::Entry> PickupDeleteMovieFileEntries() {
    std::vector<std::string> names;
    for (const MOVIE& row : Accessor::Movie) names.push_back(GetMovieAssetName(row.resourceName));
    return Global::localFileManager().GetAvailableStreamingFileEntries(StreamingMovie, names);
}

std::vector<LocalFileManager::Entry> PickupDeleteTextureFileEntries(const std::vector<std::string>& targetFileNameList) {
    // Picture names are passed on as they are, so folders and extensions do count here, unlike for
    // sounds and movies.
    return Global::localFileManager().GetAvailableStreamingFileEntries(Texture, targetFileNameList);
}

void DeleteFileListAsync(const std::vector<LocalFileManager::Entry>& entries) {
    for (const auto& entry : entries) Global::localFileManager().DeleteFileAsync(entry.encryptFileName, entry.fileType);
}

}  // namespace Orvane::LocalFileUtility
