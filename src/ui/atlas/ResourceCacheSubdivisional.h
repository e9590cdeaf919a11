// Pictures that the server's data names, for one screen: it asks for them while it opens, waits for
// `IsLoaded`, and takes them by name.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Texture;
struct Sprite;

class ResourceCacheSubdivisional {
public:
    static constexpr float LongestWait = 5;  // seconds; a dialog then opens without its pictures

    void LoadRequest(const std::string& resourceName);
    bool IsLoaded() const;  // every request was answered
    std::shared_ptr<const Sprite> GetResource(const std::string& resourceName) const;  // none when it could not be loaded
    void GiveUp();  // on what has not come by now
    void Release() { entries.clear(); }

private:
    struct Entry {
        bool isAnswered = false;
        std::shared_ptr<const Sprite> sprite;
    };
    std::map<std::string, std::shared_ptr<Entry>> entries;
};

}  // namespace Orvane
