// Pictures of banners, notices and shops, by the addresses that the server gives. Each is fetched once and then
// kept on the device.
#pragma once

#include "core/Steps.h"
#include "engine/Object.h"

namespace Orvane {

struct Sprite;

class BannerResourceManager : public Object {
public:
    using OnFinished = std::function<void(std::shared_ptr<const Sprite>)>;  // none: it could not be fetched
    // An address without a host gets no answer.
    void Request(const std::string& url, Owner owner, OnFinished onFinished);

    void Update() { enumeratorController.Update(); }
    void Reset() { enumeratorController.Clear(); }  // what is on its way is forgotten, and nobody called

private:
    Steps Fetch(std::string url, Owner owner, OnFinished onFinished);
    std::map<std::string, std::weak_ptr<const Sprite>> shown;
    EnumeratorController enumeratorController;
};

}  // namespace Orvane
