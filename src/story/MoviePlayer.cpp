/*
 * Notes which film is wanted and what follows it, then has the screen PreviewMovie loaded, which
 * reads these fields from the singleton. They are therefore set before the scene is asked for.
 */
#include "story/MoviePlayer.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "tables/Scenes.h"

namespace Orvane {

void MoviePlayer::PlayMainScene(uint32_t newMovieId, uint32_t newNextSceneId, uint32_t transitionType) {
    movieId = newMovieId;
    nextSceneId = newNextSceneId;
    isMainScene = true;
    Global::transitionController().ChangeScene(SCENES::PreviewMovie, {}, transitionType);
}

void MoviePlayer::PlaySubScene(uint32_t newMovieId) {
    SceneController& scenes = Global::sceneController();
    // Returning before the fields change keeps the `nextSceneId` of the film already there.
    if (scenes.IsLoading(SCENES::PreviewMovie) || scenes.IsLoadComplete(SCENES::PreviewMovie, false)) return;
    movieId = newMovieId;
    nextSceneId = 0;
    isMainScene = false;
    scenes.LoadSceneAdditive(SCENES::PreviewMovie);
}

}  // namespace Orvane
