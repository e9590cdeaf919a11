// Films that are downloaded: each is played from a file of its own.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Movie;

namespace ExternalMovie {

// Points the film at the stored file of that name, or of its own, and fetches the file first where it is missing.
void ChangeMoviePath(Movie* movie, const std::string& moviePath = "");
bool IsMovieResourceRequesting();

// For a film whose bytes are at hand, as those of stories are.
void ChangeScenarioMoviePath(Movie* movie, const std::string& assetName, const std::string& bytes);

}  // namespace ExternalMovie
}  // namespace Orvane
