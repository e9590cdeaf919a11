// The pictures at the heads of mission boards, which are downloaded: one bundle for each.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Handle;
struct Sprite;

class HomeMissionBanner {
public:
    static constexpr float LongestWait = 5;  // seconds: a board opens without a picture that does not come

    HomeMissionBanner() = default;
    HomeMissionBanner(const HomeMissionBanner&) = delete;
    ~HomeMissionBanner() { Release(); }

    void Load(const std::string& resourceName);  // once, if the content server has it
    bool IsLoadedBanner() const;                 // all of them
    std::shared_ptr<const Sprite> GetSprite(const std::string& resourceName);
    void Release();

private:
    struct BannerSprite {
        std::shared_ptr<Handle> handle;
        std::shared_ptr<const Sprite> sprite;
    };
    std::map<std::string, BannerSprite> bannerDict;
};

}  // namespace Orvane
