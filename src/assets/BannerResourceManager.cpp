#include "assets/BannerResourceManager.h"

#include "engine/Log.h"

namespace Orvane {

void BannerResourceManager::Request(Owner, std::string_view, std::function<void(std::shared_ptr<const Sprite>)> onFinished) {
    Pending("fetches a banner's picture");
    onFinished(nullptr);
}
void BannerResourceManager::Update() { Pending("brings banner downloads forward"); }
void BannerResourceManager::Reset() { Pending("drops every banner"); }

}  // namespace Orvane
