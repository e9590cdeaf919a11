// Shows a film of the table `Movie`, on a screen of its own or over the present one.
#pragma once

#include "core/Singleton.h"

namespace Orvane {

class MoviePlayer : public Singleton<MoviePlayer> {
public:
    uint32_t movieId = 0;
    uint32_t nextSceneId = 0;  // 0: the screen beneath is seen again
    bool isMainScene = false;

    void PlayMainScene(uint32_t newMovieId, uint32_t newNextSceneId, uint32_t transitionType);
    void PlaySubScene(uint32_t newMovieId);  // one at a time
};

}  // namespace Orvane
