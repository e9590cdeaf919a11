/*
 * Makes a film play from a stored file, and downloads that file when it is missing or cannot be
 * read. Both ways of changing a film stop it first, and end by setting its path and preparing it.
 * A shared counter and flag tell whether the latest request still waits.
 */
#include "ui/widgets/ExternalMovie.h"

#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/Singleton.h"
#include "ui/widgets/Movie.h"

namespace Orvane::ExternalMovie {
namespace {

struct Requests {
    int latest = 0;
    bool isRunning = false;
};
Requests& TheRequests() { return Singleton<Requests>::Instance(); }

void SwitchMoviePath(Movie& movie, const std::string& file) {
    if (file.empty()) return;
    movie.path = file;
    movie.Prepare();
}

}  // namespace

bool IsMovieResourceRequesting() { return TheRequests().isRunning; }

void ChangeMoviePath(Movie* movie, const std::string& moviePath) {
    // Counted before the null check, so a call without a film also ends the waiting for earlier
    // requests.
    const int number = ++TheRequests().latest;
    TheRequests().isRunning = false;
    if (!movie) return;
    movie->Stop();
    const std::string name = LocalFileUtility::GetMovieAssetName(moviePath.empty() ? movie->path : moviePath);
    if (const std::string file = LocalFileUtility::GetMoviePath(name); !file.empty()) {
        SwitchMoviePath(*movie, file);
        // Preparing has just tried the file. One that failed is deleted and fetched anew below.
        if (movie->GetStatus() != Movie::Status::Error) return;
        Global::localFileManager().Delete(LocalFileUtility::GetFileNameInternal(name),
                                          Resource::LocalFileManager::FileType::StreamingMovie);
    }
    TheRequests().isRunning = true;
    Global::resourceSystem().RequestAsset(Owner::Nobody(), name,
                                          [movie = Ref(movie), name, number](std::shared_ptr<Asset> asset, const std::string&) {
                                              // An older answer must not end the waiting for a
                                              // newer request. This comes before the type check,
                                              // so a failed download ends it too.
                                              if (number == TheRequests().latest) TheRequests().isRunning = false;
                                              const auto film = std::dynamic_pointer_cast<TextAsset>(asset);
                                              if (!film) return;
                                              LocalFileUtility::WriteMovie(film->bytes, name);
                                              // The film may be gone by now; its file has been
                                              // written all the same.
                                              if (movie) SwitchMoviePath(*movie, LocalFileUtility::GetMoviePath(name));
                                          });
}

void ChangeScenarioMoviePath(Movie* movie, const std::string& assetName, const std::string& bytes) {
    if (!movie) return;
    movie->Stop();
    if (bytes.empty()) return;
    // Written first, because the path is looked up from the stored file in the next step.
    LocalFileUtility::WriteMovie(bytes, assetName);
    SwitchMoviePath(*movie, LocalFileUtility::GetMoviePath(assetName));
}

}  // namespace Orvane::ExternalMovie
