// Where fragments become symbols (scene 42): a list of those that the player can make, and the chosen one closely.
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "data/SymbolUtility.h"
#include "net/Utility.h"
#include "net/api/Symbol.h"
#include "scenes/SymbolCreation.h"
#include "screens/common/CapacityOver.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/icons/IconListModule.h"
#include "screens/shop/Shop.h"
#include "screens/symbol/SymbolNetworkAccess.h"
#include "screens/symbol/SymbolSheet.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/event/OutOfUse.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/PagedScreen.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::SymbolCreation;
using Data::SymbolType;

namespace {

// List holds the offers of one type; Detail shows the offer whose uid is in the screen's chosen.
enum class CreationPage { List, Detail };

// What the player has had pieces of, or owns already, in the time in which it is made.
struct Offer {
    // Held by shared_ptr because each copied icon in the list is set up with the same object.
    std::shared_ptr<Data::Symbol> symbol;
    int64_t endTime = 0;  // 0: none
    // Worked out once in ListOffers; a later change in the player's items shows only when the list
    // is made anew.
    bool canCreate = false;

    // The tuple is compared from left to right, smaller first. canCreate is negated because false
    // sorts before true, and rarity because the higher one is to come first. An endTime of 0
    // becomes the largest int64_t, so an offer without an end stands behind one that ends at
    // 1700000000. The uid settles ties, which keeps the order the same from one opening to the
    // next.
    auto GetPlace() const {  // what can be made, what ends soon, what is rare
        return std::tuple(!canCreate, endTime ? endTime : std::numeric_limits<int64_t>::max(), -symbol->rarity(), symbol->uid);
    }
};

// Walks the whole symbol table and keeps the rows that pass each test, then sorts them. Nothing is
// cached, so every call sees the server time, the currency and the items of that moment.
std::vector<Offer> ListOffers(SymbolType type) {
    const int64_t now = WebNetwork::Utility::NowServerDateTime().seconds, sulmet = ItemUtility::GetGameCurrency();
    std::vector<Offer> offers;
    for (const SYMBOL& row : Accessor::Symbol) {
        const auto start = int64_t(row.creationStartUnixTime), end = int64_t(row.creationEndUnixTime);
        // Both times 0 means no period at all. Otherwise both bounds are exclusive: with start 100
        // and end 200, a now of 100 or 200 is outside and 101 is inside.
        const bool isInPeriod = (start == 0 && end == 0) || (start < now && now < end);
        if (row.uid == 0 || !isInPeriod || SymbolUtility::IsWildSymbolFragment(row.fragment)) continue;
        // A row is dropped only if the player has neither a piece nor the symbol itself, so an
        // owned symbol stays listed with no fragments left.
        if (!ItemUtility::HasItem(row.fragment) && !ItemUtility::IsSymbolHad(int32_t(row.uid))) continue;
        // The type is asked of a Data::Symbol, not of the row, so the object has to be made before
        // the filter by type.
        auto symbol = std::make_shared<Data::Symbol>(row.uid);
        if (symbol->symbolType() != type) continue;
        // Both costs must be covered, and having exactly the cost is enough: 30 held for a cost of
        // 30 passes.
        const bool canCreate = ItemUtility::GetItemCount(row.fragment) >= symbol->GetCostFragment(0) && sulmet >= symbol->GetCostSulmet(0);
        offers.push_back({std::move(symbol), end, canCreate});
    }
    std::ranges::sort(offers, {}, &Offer::GetPlace);
    return offers;
}

}  // namespace

// Owns the choice that the two pages share. OfferList writes chosen and switches to Detail;
// OfferDetail reads it when it opens and again when it sends the request and reports the end.
class SymbolCreationSceneScript : public PagedScreen<CreationPage> {
public:
    // A symbol uid, 0 until the first choice. It has to be set before the change to Detail, since
    // that page and the title both read it.
    uint32_t chosen = 0;

protected:
    void OnPreAwake() override {
        Needs({SCENES::IconSet, SCENES::SymbolCard});
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenSymbolCreationPhaseId);
    }
    void OnInitialize() override;
    // The title depends on the page, so the entry into the scene goes through the same code as a
    // change of page.
    void OnInEventPost() override { OnPageChanged(); }
    void OnPageChanged() override {
        using Title = UICOMMONTITLEGUIDESETTINGS;
        // On the list chosen may still be 0 or left from an earlier visit; the result is then not
        // used, because the List title is picked first.
        const bool isWeapon = Data::Symbol(chosen).symbolType() == SymbolType::Weapon;
        OpenTitleAndGuide(GetCurrentPage() == CreationPage::List ? Title::TitleGuideSymbolCreate
                          : isWeapon                             ? Title::TitleGuideWeaponSymbolCreate
                                                                 : Title::TitleGuideSoulSymbolCreate);
    }
    void LeaveScreen() override { CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Symbol); }
};
SCENE_SCRIPT(SymbolCreationSceneScript);

namespace {

// The list page. A UIListView repeats one button, and each handler gets the number of the copy,
// not a position in offers; GetListIndex turns the one into the other.
class OfferList : public UIPartsBase {
public:
    explicit OfferList(SymbolCreationSceneScript& screen)
        : UIPartsBase(screen, Canvas_uiSymbolCreation01),
          screen(&screen),
          view(screen, {ScrRect_ListArea_List, GLayout_Window_Content, Btn_Content_SymbolPanelSet},
               [this](int index, int copy) { Fill(index, copy); }) {
        OnClick(Tog_TabSet_ToggleTab01, [this] { ShowSymbolList(SymbolType::Weapon); });
        OnClick(Tog_TabSet_ToggleTab02, [this] { ShowSymbolList(SymbolType::Soul); });
        OnClick(Btn_Content_SymbolPanelSet, [this](int copy) { Select(copy); });
        OnClick(OutOfUse(Btn_Content_SymbolPanelSet), [this](int copy) { Select(copy); });  // which says why not
    }

protected:
    void OnOpen() override {
        // The tab is set to the remembered type, so a player who comes back from a soul finds the
        // soul tab again. The list is then made anew, which takes in what a creation has used up.
        GetElement(type == SymbolType::Weapon ? Tog_TabSet_ToggleTab01 : Tog_TabSet_ToggleTab02).ToggleSilently(true);
        ShowSymbolList(type);
    }

private:
    void ShowSymbolList(SymbolType shown) {
        // Replaced before the view hears of the new count, because Fill reads offers by index.
        offers = ListOffers(shown);
        // exchange stores the new type and returns the old one, so isSame is true only when the
        // same tab is shown again, as on a return from the detail page.
        const bool isSame = std::exchange(type, shown) == shown;
        view.SetItemNum(int(offers.size()), isSame);
        GetElement(TxtLabel_ListArea_Title)
            .SetMessageId(shown == SymbolType::Soul ? MsgId::UISymbolSoulCreateListTitle : MsgId::UISymbolWeaponCreateListTitle);
        GetElement(TxtLabel_ListArea_Count).SetNumberToText(int64_t(offers.size()));
        GetElement(Node_ListArea_Empty).SetActive(offers.empty());
    }

    // Writes one offer into one copy of the button. A copy may have shown another offer before, so
    // each text and state is set again, whatever its value.
    void Fill(int index, int copy) {
        using enum StringUtility::MaxDigit;
        if (!ListUtility::IsInRange(offers, index)) return;
        const Offer& offer = offers[size_t(index)];
        const Data::Symbol& symbol = *offer.symbol;
        GetElement(Txt_SymbolPanelSet_TextNameWeapon, copy).SetText(symbol.name());
        GetElement(Txt_SymbolPanelSet_Needed, copy).SetNumberToText(symbol.GetCostFragment(0), Digit6);
        GetElement(Txt_SymbolPanelSet_Held, copy).SetNumberToText(ItemUtility::GetItemCount(symbol.Row().fragment), Digit6);
        GetElement(Txt_SymbolPanelSet_Cost, copy).SetNumberToText(symbol.GetCostSulmet(0), Digit9);
        // endTime 0 means that the offer has no end, so the limit is hidden.
        GetElement(Node_SymbolPanelSet_Limit, copy).SetActive(offer.endTime != 0);
        GetElement(TxtLabel_Limit_TextDate, copy)
            .SetText(StringUtility::UnixTimeToDateString(offer.endTime, TimeToStringFormat::yyyyMMddHHmm));
        GetElement(Btn_Content_SymbolPanelSet, copy).SetButtonInteractableEx(offer.canCreate);
        GetElement(Btn_Content_SymbolPanelSet, copy).PlayAnimation(offer.canCreate ? "Wait" : "Disabled");
        IconSetSceneScript* icons = IconSetSceneScript::Find();
        if (!icons) return;
        // Asked before DuplicateItem, which provides the icon; afterwards the answer would no
        // longer tell whether this copy had one.
        const bool isNew = !icons->FindIcon(SceneId, copy);
        ItemIcon& icon = icons->DuplicateItem(GetParent()->GetObject(Node_SymbolPanelSet_ItemWeaponSet01, copy), SceneId, copy);
        icon.Setup(offer.symbol);
        icon.SetDisplayType(ItemIcon::DisplayType::Symbol);
        icon.ClearEventMarks();
        ShowSymbolMarks(symbol, icon);
        // Set once for each copy. The handler keeps the copy's number and no offer, so it stays
        // right when the copy is filled with something else: Select looks up the index at the time
        // of the touch.
        if (isNew) icon.SetEvent(UIEventType::On, this, [this, copy](UIEvent&) { Select(copy); });
    }

    void Select(int copy) {
        const int index = view.GetListIndex(copy);
        // The order matters: the index is checked before offers is read with it, and
        // ExplainShortage comes last because it may tell the player something. If it returns true,
        // the page stays as it is.
        if (!IsShow() || !screen || !ListUtility::IsInRange(offers, index) || ExplainShortage(*offers[size_t(index)].symbol, 0)) return;
        screen->chosen = offers[size_t(index)].symbol->uid;
        screen->ChangeState(CreationPage::Detail);
    }

    Ref<SymbolCreationSceneScript> screen;
    std::vector<Offer> offers;
    SymbolType type = SymbolType::Weapon;
    // Declared after the other members, so offers and type exist before the view whose callback
    // uses them, and outlive it.
    UIListView view;
};

// The page of the chosen offer. isCreating carries it through one creation: Create sets it, it
// blocks both a second touch and the way back, and Report clears it, at once or when the closing
// dialog is done.
class OfferDetail : public DialogPartsBase, public IBackButton {
public:
    explicit OfferDetail(SymbolCreationSceneScript& screen)
        : DialogPartsBase(screen, Canvas_uiSymbolCreation02), screen(&screen), sheet(screen, SYMBOL_SHEET_ELEMENTS) {
        OnClick(Canvas_uiSymbolCreation02, [this] { OnBackEvent(); });
        OnClick(Btn_Footer_BtnDECIDE, [this] { Create(); });
    }

    void OnBackEvent() override {
        // Ignored while a creation is under way, so that chosen and the page stay as they are
        // until the answer has been reported.
        if (!isCreating && IsShow() && screen) screen->Back();
    }

protected:
    void OnOpen() override {
        // The page object is used again for later offers, so each opening starts with the button
        // free.
        isCreating = false;
        sheet.ShowToMake(screen->chosen);
    }

private:
    // One touch makes one, until the player is back at the list.
    void Create() {
        if (isCreating) return;
        // Checked before anything is sent. A full box counts as over: with room for 200, the 200th
        // symbol already blocks the next. isCreating is not yet set here, so the button still
        // works once the dialog is gone.
        if (int64_t(Data::LocalData::Instance().symbols.Count()) >= ItemUtility::GetSymbolBoxMax(true)) {
            ItemUtility::OpenCapacityOverDialog(
                ItemUtility::CapacityOverType::Symbol, [] { Global::transitionController().ChangeScene(SCENES::CharacterCustomize); },
                [] { ShopScene::ChangeScene(ShopProductType::Expansion, -1, false); });
            return;
        }
        // Must come before the request. If one of this kind is already pending, the callback runs
        // before ExecSymbolCreation returns and clears the flag; set afterwards, it would stay
        // true and block the page.
        isCreating = true;
        SymbolNetworkAccess::ExecSymbolCreation(screen->chosen, this, [this](int32_t result) { Report(result); });
    }

    // Three ends: given up, which keeps the player on this page; done; and refused. The last two
    // open a dialog, and its closing leads back to the list.
    void Report(int32_t result) {
        auto leave = [this](DialogButton) {
            // Cleared first, because OnBackEvent does nothing while it is true.
            isCreating = false;
            OnBackEvent();
        };
        // Nothing is said here, and the page stays open so that the player can touch the button
        // again.
        if (result == SymbolNetworkAccess::GivenUp) {
            isCreating = false;
            return;
        }
        if (result == ApiCore::SUCCESS) {
            SoundManager::Instance().PlaySound(SOUNDCUE::SE_SymbolMake);
            Global::dialogManger().OpenDialog(
                CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::SymbolDialogCreationDoneTitle),
                MessageManager::GetMessageWithVariables(MsgId::SymbolDialogCreationDoneText,
                                                        {{"SymbolName", MessageUtility::GetSymbolName(screen->chosen)}}),
                this, {}, leave, {.ignoreRichText = true});
            return;
        }
        struct Refusal {
            int32_t result;
            int header, text;
        };
        // Unknown stands apart from the table, so its result of 0 is never matched; it serves each
        // code that the table lacks.
        constexpr Refusal Unknown{0, MsgId::CommonErrorHeader, MsgId::CommonError},
            Refusals[] = {{ApiSymbolCreate::ERROR_OUTSIDE_CREATION_PERIOD, MsgId::SymbolErrorHeader, MsgId::SymbolErrorOutsidePeriodMake},
                          {ApiSymbolCreate::ERROR_SHORTAGE_OF_SULMET, MsgId::SymbolErrorHeader, MsgId::SymbolErrorShortageSulmet},
                          {ApiSymbolCreate::ERROR_SHORTAGE_OF_FRAGMENT, MsgId::SymbolErrorHeader, MsgId::SymbolErrorShortageMaterial},
                          {ApiSymbolCreate::ERROR_STORAGE_EXCESS, MsgId::OverflowHeader, MsgId::OverflowSymbol},
                          {ApiSymbolCreate::ERROR_SYMBOL_POSSESSION_LIMIT, MsgId::OverflowHeader, MsgId::OverlimitSymbol}};
        // Searches by the result field and gives the end of the array when there is no match,
        // which must not be dereferenced.
        const auto* known = std::ranges::find(Refusals, result, &Refusal::result);
        const Refusal& refusal = known == std::end(Refusals) ? Unknown : *known;
        Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ButtonClose, refusal.header, refusal.text, this, {}, leave);
    }

    Ref<SymbolCreationSceneScript> screen;
    SymbolSheet sheet;
    bool isCreating = false;
};

}  // namespace

// Defined down here because AddPage needs the full types of both pages, and they in turn need the
// screen's class. The pages are added before ChangeState asks for one of them.
void SymbolCreationSceneScript::OnInitialize() {
    AddPage<OfferList>(CreationPage::List, {.isRoot = true});
    AddPage<OfferDetail>(CreationPage::Detail);
    ChangeState(CreationPage::List);
}

}  // namespace Orvane
