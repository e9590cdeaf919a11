// Pictures that the server wants to be shown, and where a press on one leads:
//
//     banners = std::make_shared<BannerManager>(*this);
//     banners->RegisterBanner(Btn_View_Banner, Btn_View_Banner, copy)->RequestLoad(record, this, [this](bool loaded) { … });
#pragma once

#include "net/records/Notice.h"
#include "ui/element/UIElementObject.h"

namespace Orvane {

class ShopView;
class UISceneBase;

enum class BannerEvent { None, WebView, Browser, TransScene };  // what a press did

class Banner : public Object, public std::enable_shared_from_this<Banner> {
public:
    explicit Banner(UIElementObject image) : image(image) {}

    // Not while it shows or loads another record. `onLoaded` always runs, but for one that was released.
    bool RequestLoad(const NwoBanner& record, Owner owner = Owner::Nobody(), std::function<void(bool isLoaded)> onLoaded = {});
    bool IsLoadSucceed() const { return state == State::Succeeded; }
    void Release();

    NwoBanner request;

private:
    enum class State { None, Loading, Succeeded, Error } state = State::None;
    int load = 0;  // the answer to an older one counts no more
    UIElementObject image;
};

class BannerManager : public Object {
public:
    using OnSelected = std::function<void(BannerEvent)>;

    explicit BannerManager(UISceneBase& scene) : scene(&scene) {}
    ~BannerManager() override { Release(); }

    std::shared_ptr<Banner> RegisterBanner(uint64_t buttonId, uint64_t imageId, int duplicateIndex, OnSelected onSelected = {});
    int GetBannerNum(bool succeededOnly) const;
    void Release();  // it may be filled again

    static BannerEvent Follow(const NwoBanner& record);

protected:
    virtual BannerEvent OnClickBanner(const NwoBanner& record) { return Follow(record); }

private:
    struct Container {
        UIElement::Key button;
        std::shared_ptr<Banner> banner;
    };
    Ref<UISceneBase> scene;
    std::vector<Container> bannerContainer;
};

// Banners inside the shop: what leads to its lists changes the view in place of the screen.
class ShopBannerManager : public BannerManager {
public:
    ShopBannerManager(UISceneBase& scene, ShopView& view) : BannerManager(scene), view(view) {}

protected:
    BannerEvent OnClickBanner(const NwoBanner& record) override;

private:
    ShopView& view;
};

}  // namespace Orvane
