/*
 * Turns a picture's address into a sprite, trying the cheapest source first: one that is still in
 * use, then the stored file, then the network. `Request` hands a `Fetch` coroutine to the
 * controller, which `Update` drives, so waiting is spread over frames. The last part of the
 * address is the key both for `shown` and for the stored file. `shown` holds weak pointers, so a
 * sprite lives only as long as somebody outside keeps it.
 */
#include "assets/BannerResourceManager.h"

#include <future>

#include "assets/LocalFileManager.h"
#include "core/Global.h"
#include "core/Singleton.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Http.h"
#include "engine/draw/Painter.h"
#include "net/Utility.h"

namespace Orvane {
namespace {

using Resource::LocalFileManager;

std::shared_ptr<const Sprite> MakeSprite(const std::string& name, const std::shared_ptr<Texture>& texture) {
    // `Fetch` relies on this: an undecodable picture becomes an absent sprite.
    if (!texture) return nullptr;
    return std::make_shared<Sprite>(Sprite{name, texture, {0, 0, float(texture->width), float(texture->height)}, {}, {0.5f, 0.5f}});
}

}  // namespace

void BannerResourceManager::Request(const std::string& url, Owner owner, OnFinished onFinished) {
    const size_t lastSlash = url.rfind('/');
    // "a.png" and "/a.png" are both dropped here, without a call to `onFinished`. `Fetch` can
    // therefore count on a slash in the address.
    if (lastSlash == url.npos || lastSlash == 0) return;
    enumeratorController.Add(Fetch(url, std::move(owner), std::move(onFinished)), true);
}

// The arguments are taken by value because the coroutine runs on long after `Request` has
// returned.
Steps BannerResourceManager::Fetch(std::string url, Owner owner, OnFinished onFinished) {
    const std::string name = url.substr(url.rfind('/') + 1);
    LocalFileManager& store = Global::localFileManager();
    const std::string stored = store.GetFilePath(name, LocalFileManager::FileType::Texture);
    // It was a picture when it was stored: no frame waits until it has been read again. Menus and screens show the same one.
    std::shared_ptr<const Sprite> sprite = shown[name].lock();
    if (!sprite && !stored.empty()) sprite = MakeSprite(name, Texture::DecodeLater(ReadFile(stored).value_or("")));
    if (!sprite) store.Delete(name, LocalFileManager::FileType::Texture);  // a damaged one

    bool hasAnswer = sprite != nullptr;
    // The first try is not a retry: a count of 2 allows three transfers. A sprite found above
    // skips the loop altogether.
    for (int attempt = 0; !hasAnswer && attempt <= WebNetwork::Utility::AUTO_RETRY_COUNT_FOR_BANNER_TEXTURE; ++attempt) {
        // Decoding reads these bytes through a view on another thread, so `transfer` must outlive
        // `decoded`. If the coroutine is destroyed while it waits, `decoded` goes first, and its
        // destructor waits for the thread.
        auto transfer = Singleton<Http>::Instance().Send({url, "", ""});
        // Each attempt has its own limit, cut to whole seconds: 7.9 becomes 7.
        const double end = Clock::RealSeconds() + std::floor(double(WebNetwork::Utility::BannerTimeoutLimit().At(attempt)));
        while (!transfer->isDone && Clock::RealSeconds() < end) co_yield nextFrame;
        // An answer that is no picture still counts as one, so it is not asked for again and the
        // caller gets none.
        hasAnswer = transfer->isDone && transfer->error.empty() && transfer->status < 400;
        if (!hasAnswer) continue;
        // What is no picture, such as a network's login page, must not be kept. No frame waits until that is known.
        auto decoded = std::async(std::launch::async, &Texture::Decode, std::string_view(transfer->data));
        while (Texture::readsAhead && decoded.wait_for(std::chrono::seconds(0)) != std::future_status::ready) co_yield nextFrame;
        // `get` blocks here when `readsAhead` is off. Only names that end in .png or .jpg are
        // stored; others are shown but fetched anew once nobody holds them.
        if ((sprite = MakeSprite(name, decoded.get())) && (name.ends_with(".png") || name.ends_with(".jpg")))
            store.Write(transfer->data, name, LocalFileManager::FileType::Texture);
    }
    // After a failure this leaves an empty entry, and the next request starts over.
    shown[name] = sprite;
    // Frames may have passed since the request, so the owner is asked again before its function
    // runs.
    if (owner.IsAlive()) Guarded("The use of a banner", onFinished, sprite);
}

}  // namespace Orvane
