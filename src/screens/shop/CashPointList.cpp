/*
 * Shows products in a scrolling layout with ten panels, copied from the ChargePanel scene and
 * refilled with other products as the rows move. Show replaces the products, and `rows` asks
 * through its callback for a panel to be filled. Taps come to OnEvent, which finds the product
 * behind the panel and passes it to onBuy or to a dialog. Update renews the remaining times about
 * once a minute.
 */
#include "screens/shop/CashPointList.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/draw/Pictures.h"
#include "net/GlobalData.h"
#include "scenes/ChargePanel.h"
#include "screens/common/ChargePanelSceneScript.h"
#include "screens/menus/Banner.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Shop.h"

namespace Orvane {

using namespace UIElement::ChargePanel;

constexpr int MaxProductPanelNum = 10;

CashPointList::CashPointList(UISceneBase& screen, uint64_t layoutId, std::function<void(const StarGemData&)> onBuy)
    : scene(Global::sceneController().FindSceneBase<ChargePanelSceneScript>(SceneId)), onBuy(std::move(onBuy)) {
    rows.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) {
        // Copies are numbered without gaps, so the distance from the first one is the place in
        // `panels`: 4 past the first is panel 4.
        const int panel = row.duplicateIndex - panels.front().row.GetDuplicateIndex();
        // As size_t a negative index becomes huge, so this one comparison rejects it as well.
        if (size_t(row.index) < products.size()) Fill(panel, products[size_t(row.index)]);
    });
    if (scene) MakePanels(screen, layoutId);
}

CashPointList::~CashPointList() {
    // A panel that has never been filled has no icon yet.
    for (const Panel& panel : panels)
        if (panel.icon) panel.icon->Release();
}

void CashPointList::MakePanels(UISceneBase& screen, uint64_t layoutId) {
    // The copy numbers count up from a key of the calling scene; the callback of `rows` relies on
    // that unbroken run.
    const int first = UIElement::Utility::ConvertToKey(screen.sceneId, 0);
    std::vector<UIElementObject> targets;
    for (int i = 0; i < MaxProductPanelNum; ++i) {
        panels.push_back({scene->DuplicatePanel(layoutId, first + i, this, [this](UIEvent& event) { OnEvent(event); }), nullptr});
        targets.push_back(panels.back().row);
    }
    rows.Setup(screen.GetElement(layoutId), targets);
}

void CashPointList::Show(std::vector<StarGemData> shown, bool resetsPosition) {
    products = std::move(shown);
    // Only sold-out products marked as invisible go. Others stay in the list, and Fill writes that
    // they are sold out.
    std::erase_if(products, [](const StarGemData& one) {
        return one.IsSoldOut() && one.shortageViewType == SHOPENUMERATION::ShortageViewTypeInvisible;
    });
    // Read before the new length and the reset, which would otherwise lose the place to return to.
    const Vector2 position = rows.GetPosition();
    rows.SetLimited(int(products.size()));
    rows.ResetPosition();
    if (!resetsPosition) rows.SetPosition(position);
}

void CashPointList::OnEvent(const UIEvent& event) {
    const int index = rows.GetIndex(event.index);
    if (size_t(index) >= products.size()) return;
    const StarGemData product = products[size_t(index)];  // the list may change meanwhile
    // Tested before the rest, so that a tap on the info button never buys.
    if (event.uniqueId == Btn_ChargesPanelSet_BtnInfo) {
        if (event.eventType == UIEventType::On)
            CashPointUtility::OpenProductDescriptionDialog(product, GlobalData::Instance().itemset_list);
    } else if (event.eventType == UIEventType::On) {
        onBuy(product);
    } else if (event.eventType == UIEventType::DisableOn) {
        // A panel that is not for sale still reports taps, under this type, and the player learns
        // the reason.
        CashPointUtility::TellWhyNotForSale(product);
    }
}

// The panel may have shown another product before, so each element is set either way: one left out
// would keep the former product's state.
void CashPointList::Fill(int panel, const StarGemData& product) {
    constexpr int Currency = 6852, SoldOut = 7615, Active = 7031;
    const int copy = panels[size_t(panel)].row.GetDuplicateIndex();
    auto element = [&](uint64_t id) { return scene->GetElement(id, copy); };
    const bool isForSale = !product.flg_prohibits_purchase && !product.IsSoldOut();
    element(Txt_ChargesPanelSet_TextName).SetText(product.name);
    element(Txt_ChargesPanelSet_TextNameFragment01).SetText(product.description);
    // The active pass is tested first, so it says so even if it also counts as sold out.
    element(Txt_priceSet_Numprice)
        .SetText(product.IsActivePass() ? MessageManager::GetMessage(Active)
                 : product.IsSoldOut()  ? MessageManager::GetMessage(SoldOut)
                                        : StringUtility::NumberToCommaSeparateStringMax(product.price, StringUtility::MaxDigit::Digit9) +
                                             MessageManager::GetMessage(Currency));
    const bool isSpecial = product.band_type == SHOPENUMERATION::BandTypeVip || product.band_type == SHOPENUMERATION::BandTypeItemSet;
    element(AnimGrp_uiChargesPanelSet01_ChargesPanelSet).PlayAnimation(isSpecial ? "Change_M" : "Change_D");
    element(Img_ChargesPanelSet_IconFirst).SetActive(product.isFirstPressLimited && isForSale);

    std::shared_ptr<Banner>& icon = panels[size_t(panel)].icon;
    // Gives up the former product's picture before the panel gets a new Banner.
    if (icon) icon->Release();
    icon = std::make_shared<Banner>(element(Img_ItemAccountingSet01_IconItemAccounting));
    // Without a download path the picture comes from the game itself, with a general one if the
    // name is unknown there.
    if (product.icon_download_path.empty()) {
        element(Img_ItemAccountingSet01_IconItemAccounting)
            .ChangeSprite(GetPicture(HasPicture(product.icon_name) ? std::string_view(product.icon_name) : "shop/gemsSmall"));
    } else {
        NwoBanner picture;
        picture.image_name = product.icon_download_path;
        icon->RequestLoad(picture);
    }

    element(Btn_uiChargesPanelSet01_ChargesPanelSet).SetButtonInteractableEx(isForSale);
    element(Btn_uiChargesPanelSet01_ChargesPanelSet).PlayAnimation(isForSale ? "Wait" : "Disabled");
    element(Btn_ChargesPanelSet_BtnInfo).SetActive(product.enableInfoButton());
    // A limit of 0 shows no count. With a limit of 3 and 1 bought, 2 is shown.
    element(Img_ChargesPanelSet_TimesSet).SetActive(product.limit > 0 && isForSale);
    element(Txt_TimesSet_Numprice02).SetNumberToText(product.limit - product.purchase_count);
    ShowTime(panel, product);
}

// Apart from Fill, so that Update can renew the time without reloading the picture or restarting
// the animations.
void CashPointList::ShowTime(int panel, const StarGemData& product) const {
    const int copy = panels[size_t(panel)].row.GetDuplicateIndex();
    scene->GetElement(Img_ChargesPanelSet_TermSet, copy).SetActive(product.isLimited());
    if (!product.isLimited()) return;
    scene->GetElement(Txt_TermSet_NumTerm, copy).SetText(ShopUtility::GetRemainText(product.timeLimit));
    scene->GetElement(Txt_TermSet_NumTerm, copy).SetColor(ShopUtility::GetTimeColor(product.timeLimit));
}

void CashPointList::Update(float deltaTime) {
    constexpr float Minute = 60;
    // Adds up frame times until they pass 60 seconds, so the texts are not rebuilt in each frame.
    if ((secondsShown += deltaTime) <= Minute) return;
    secondsShown = 0;
    // Goes through the panels, not the products: only what has a panel needs a new text, and
    // panels without a product are passed over.
    for (size_t i = 0; i < panels.size(); ++i) {
        const int index = rows.GetIndex(panels[i].row.GetDuplicateIndex());
        if (size_t(index) < products.size()) ShowTime(int(i), products[size_t(index)]);
    }
}

}  // namespace Orvane
