// The store of what cannot stay inside bundles: long sounds, movies and downloaded pictures, one file each,
// with a list of them. The file worker deletes from it as well.
#pragma once

#include "core/Ordered.h"
#include "engine/Object.h"

namespace Orvane::Resource {

class LocalFileManager : public Object {
public:
    enum class FileType { Unknown = 0, StreamingSound = 1, StreamingMovie = 2, Texture = 3 };
    struct Entry {
        std::string encryptFileName;
        FileType fileType = FileType::Unknown;
        std::string binaryHash;
        int64_t size = 0;
        bool operator==(const Entry&) const = default;
    };

    LocalFileManager();
    bool LoadVersion();
    void Update();  // writes the list when it has changed

    // The same bytes are written once. When they cannot be written, the player may make room and try again.
    void Write(const std::string& bytes, const std::string& fileName, FileType fileType);
    bool Delete(const std::string& fileName, FileType fileType);
    bool DeleteAll();
    std::string GetFilePath(const std::string& fileName, FileType fileType, bool encrypted = false) const;  // "": it is not stored
    void RemoveEntry(const std::string& fileName, FileType fileType, bool encrypted);
    std::vector<Entry> GetAvailableStreamingFileEntries(FileType fileType) const;
    std::vector<Entry> GetAvailableStreamingFileEntries(FileType fileType, const std::vector<std::string>& fileNames) const;
    void DeleteFileAsync(const std::string& encryptFileName, FileType fileType);

private:
    std::string GetPath(const std::string& storeName, FileType fileType) const;
    std::string rootPath;
    mutable std::mutex mutex;
    OrderedMap<std::string, Entry> entries;  // by path
    bool RequestSave = false;
};

}  // namespace Orvane::Resource

// By the plain names of assets: folders and extensions do not matter for sounds and movies.
namespace Orvane::LocalFileUtility {

std::string GetFileNameInternal(std::string_view fileName);
void WriteSound(const std::string& bytes, std::string_view fileName);
void WriteMovie(const std::string& bytes, std::string_view fileName);
std::string GetSoundPath(std::string_view fileName);  // "": it is not stored
std::string GetMoviePath(std::string_view fileName);
std::string GetMovieAssetName(std::string_view fileName);

// What may be deleted to make room: sounds and movies that the tables name, and these pictures.
using Resource::LocalFileManager;
std::vector<LocalFileManager::Entry> PickupDeleteSoundFileEntries();
std::vector<LocalFileManager::Entry> PickupDeleteMovieFileEntries();
std::vector<LocalFileManager::Entry> PickupDeleteTextureFileEntries(const std::vector<std::string>& targetFileNameList);
void DeleteFileListAsync(const std::vector<LocalFileManager::Entry>& entries);

}  // namespace Orvane::LocalFileUtility
