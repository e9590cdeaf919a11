// Lets the game fetch what it needs, as after a real login: models, stages, stories.
#pragma once

namespace Orvane {

class Play;

void StartDownloads(Play& play);

}  // namespace Orvane
