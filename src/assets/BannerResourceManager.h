// Banner pictures from the content server.
#pragma once

#include "engine/Object.h"

namespace Orvane {

struct Sprite;

class BannerResourceManager {
public:
    virtual ~BannerResourceManager() = default;
    // Calls back once, now or later; with none when there is no such picture.
    virtual void Request(Owner owner, std::string_view url, std::function<void(std::shared_ptr<const Sprite>)> onFinished);

    void Update();
    void Reset();
};

}  // namespace Orvane
