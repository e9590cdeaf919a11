/*
 * Loads banner pictures, tracks them by button and takes the player where a pressed banner leads.
 * RegisterBanner ties a Banner to its button; RequestLoad stores the record in it and fetches the
 * picture. A press hands that record to OnClickBanner, which picks a scene, dialog or page by its
 * destination, and the result goes to the callback given at registration. In the shop,
 * destinations inside it switch the view instead, and those it doesn't list go through Follow.
 */
#include "screens/menus/Banner.h"

#include "assets/BannerResourceManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestUtility.h"
#include "screens/shop/Shop.h"
#include "screens/shop/ShopView.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {

// Accepts a record just in state None, so a banner that is loading, loaded or failed needs a
// Release first. False means that it was refused or has failed already; a later result comes
// through onLoaded.
bool Banner::RequestLoad(const NwoBanner& record, Owner owner, std::function<void(bool)> onLoaded) {
    if (state != State::None) return false;
    request = record;
    state = State::Loading;
    const auto finish = [this, owner, number = ++load, onLoaded = std::move(onLoaded)](std::shared_ptr<const Sprite> sprite) {
        // Release raises the number, so an answer that arrives after it no longer matches and is
        // dropped, rather than put an old picture into a banner that has been reused.
        if (number != load) return;
        state = sprite && image ? State::Succeeded : State::Error;
        image.ChangeSprite(std::move(sprite));
        // The owner guards just its callback; state and picture are updated even when it is gone.
        if (onLoaded && owner.IsAlive()) onLoaded(IsLoadSucceed());
    };
    // The loader never answers for what is no address.
    if (std::string_view(record.image_name).find("://") == std::string_view::npos) finish(nullptr);
    else Global::bannerResourceManager().Request(std::string(record.image_name), weak_from_this().lock(), finish);
    return state != State::Error;
}

void Banner::Release() {
    ++load;
    state = State::None;
    request = {};
}

std::shared_ptr<Banner> BannerManager::RegisterBanner(uint64_t buttonId, uint64_t imageId, int duplicateIndex, OnSelected onSelected) {
    const UIElement::Key key{buttonId, duplicateIndex};
    auto banner = std::make_shared<Banner>(scene->GetElement(imageId, duplicateIndex));
    bannerContainer.push_back({key, banner});
    scene->eventDistributor.AddListenerByKey(key, [this, banner, onSelected = std::move(onSelected)](UIEvent& event) {
        if (event.eventType != UIEventType::On) return;
        // Passes a copy, because following the banner may release it and so clear request while it
        // is still being read.
        const BannerEvent done = OnClickBanner(NwoBanner(banner->request));
        if (onSelected) onSelected(done);
    });
    return banner;
}

int BannerManager::GetBannerNum(bool succeededOnly) const {
    return int(std::ranges::count_if(bannerContainer, [&](const Container& one) { return !succeededOnly || one.banner->IsLoadSucceed(); }));
}

void BannerManager::Release() {
    // The container is emptied before the loop, which then runs over a list that nothing else can
    // change.
    for (const Container& one : std::exchange(bannerContainer, {})) {
        one.banner->Release();
        if (scene) scene->eventDistributor.RemoveListener(one.button);
    }
}

// Where banners lead.

namespace {

namespace To {
enum { None, WebView, Gacha, ItemExchange, GemShop, Quest, Raid, Granwars, SpecialQuest, Browser, StepupGacha, PackageDialog, Rod };
}

bool Leave(uint32_t sceneId, std::function<void()> change = {}) {
    if (!change) change = [sceneId] { Global::transitionController().ChangeScene(sceneId); };
    return UICommonController::Instance().LeaveScreen(sceneId, std::move(change));
}

bool LeaveForQuests(const NwoBanner& record) {
    Data::Temporary& temporary = *Global::localData().temporary;
    const int32_t eventId = record.trans_special_quest_trans_ids;
    // Written before Leave starts the change: tab 1 for a record with special quests or an event,
    // otherwise tab 0. Without an event the earlier selectedEventId stays.
    temporary.selectedQuestTabIndex = !record.trans_special_quest_ids.empty() || eventId != 0 ? 1 : 0;
    if (eventId != 0) temporary.selectedEventId = uint32_t(eventId);
    return Leave(SCENES::Quest, [] { TransitionUtility::ChangeQuestScene(); });
}

bool LeaveForRaid() {
    if (GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseRaid)) return Leave(SCENES::RaidTop);
    QuestUtility::ShowNotSystemReleasedDialog(SYSTEMRELEASEFLAG::ReleaseRaid);
    return false;
}

bool PressMenu(CommonGlobalMenuSceneScript::MenuType button) {
    auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>();
    if (menu) menu->OnPressButton(button);
    // Tells whether the menu was there to take the press, not whether the scene changed.
    return menu != nullptr;
}

}  // namespace

BannerEvent BannerManager::Follow(const NwoBanner& record) {
    auto changed = [](bool isLeaving) { return isLeaving ? BannerEvent::TransScene : BannerEvent::None; };
    switch (record.trans_destination) {
        case To::WebView: WebViewDialogSceneScript::Show(std::string(record.trans_url)); return BannerEvent::WebView;
        case To::Browser: GeneralUtility::OpenBrowser(std::string(record.trans_url)); return BannerEvent::Browser;
        case To::Gacha: {
            // The blank scene comes first where the player is there already: nothing has changed yet then.
            auto isChanged = std::make_shared<bool>(false);
            // The flag is shared because the lambda may run after this method has returned. If it
            // runs within Leave the result is TransScene, if later None.
            Leave(SCENES::GachaSelect, [isChanged, id = uint32_t(record.trans_gacha_id)] {
                *isChanged = true;
                GachaRoot::ChangeGachaScene(id, 0, false);
            });
            return changed(*isChanged);
        }
        case To::ItemExchange:
            Leave(SCENES::Shop, [id = record.trans_shop_id] { ShopScene::ChangeScene(ShopProductType::ExchangeEvent, id, false); });
            return BannerEvent::None;
        case To::GemShop: return changed(Leave(SCENES::Shop, [] { ShopScene::ChangeScene(ShopProductType::CashPoint, -1, false); }));
        case To::Quest: return changed(LeaveForQuests(record));
        case To::Raid: return changed(LeaveForRaid());
        case To::PackageDialog: ShopRecommendDialog::OnClickBanner(); return BannerEvent::None;
        case To::Granwars: return changed(PressMenu(CommonGlobalMenuSceneScript::GranWarsTop));
        case To::Rod: return changed(PressMenu(CommonGlobalMenuSceneScript::RodTop));
        default: return BannerEvent::None;
    }
}

// The shop is open already, so its own destinations change the view and not the scene, Granwars
// and Rod do nothing, and what isn't listed goes to Follow.
BannerEvent ShopBannerManager::OnClickBanner(const NwoBanner& record) {
    switch (record.trans_destination) {
        case To::Gacha: GachaRoot::ChangeGachaScene(uint32_t(record.trans_gacha_id), 0, false); return BannerEvent::TransScene;
        case To::ItemExchange:
            // If the view can't switch to that one shop, it goes to the exchange shops in general.
            if (!view.ChangeCurrentState(ShopProductType::ExchangeEvent, record.trans_shop_id, true))
                view.ChangeCurrentState(ShopView::ExchangeShops, true);
            return BannerEvent::None;
        case To::GemShop: view.ChangeCurrentState(ShopProductType::CashPoint, -1, true); return BannerEvent::None;
        case To::Quest: TransitionUtility::ChangeQuestScene(); return BannerEvent::TransScene;
        case To::Granwars:
        case To::Rod: return BannerEvent::None;
        default: return Follow(record);
    }
}

}  // namespace Orvane
