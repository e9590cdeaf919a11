/*
 * Shows up to three rankings of what players use, one at a time by tab, each split into a first
 * list and the list below it. The icons are made once, as numbered slots that run through both
 * lists, and a change of tab refills them from the modules handed to Open. When a detail view is
 * asked for, the page steps aside but still counts as open, and it comes back with the same
 * ranking at the same scroll position. The screen below is told of both steps, so that it can make
 * room too.
 */
#include "screens/ranking/UseRateRankingListSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "data/Temporary.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "scenes/UseRateRankingList.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/lists/RankingRow.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::UseRateRankingList;

SCENE_SCRIPT(UseRateRankingListSceneScript);

namespace {

// The order follows RankingType, as the index of a tab is cast to it in OnInitialize.
constexpr uint64_t Tabs[] = {Tog_TabSet_ToggleTab01, Tog_TabSet_ToggleTab02, Tog_TabSet_ToggleTab03};
// This table and those below, down to the headlines, go by list: 0 for the first ranks, 1 for the
// others.
constexpr uint64_t Grids[] = {GLayout_Content_Content01, GLayout_Content_Content02};
constexpr uint64_t Areas[] = {Node_Content_Content01, Node_Content_Content02};
constexpr uint64_t Aggregates[] = {Node_Content_aggregate01, Node_Content_aggregate02};
constexpr uint64_t HeadlinePanels[] = {Img_Content_Panel01, Img_Content_Panel02};
constexpr uint64_t Headlines[] = {TxtLabel_Panel01_Text, TxtLabel_Panel02_Text};
// HeadlineTexts goes by ranking, then by list: the second ranking's lower list takes [1][1], 8108.
// LeaderTexts replaces its first row when leaders are ranked.
constexpr int HeadlineTexts[][2] = {{8105, 8106}, {8107, 8108}, {8109, 8110}}, LeaderTexts[] = {8113, 8114};
constexpr int AntDescription = 8111, QuestDescription = 8112;

// Of those who lead a Morva only units are ranked.
bool IsMorvaLeaderRanking() {
    const auto shown = DataUtility::GetRankingIconDisplayType();
    return shown == DataUtility::RankingDisplayType::MorvaVsPartyQuest || shown == DataUtility::RankingDisplayType::MorvaVsMorvaQuest;
}

OutGameBottomMenuSceneScript* FindBottomMenu() {
    return Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu);
}

}  // namespace

void UseRateRankingListSceneScript::OnInitialize() {
    page = std::make_shared<DialogPartsBase>(*this, Canvas_uiComRanking01, 0, Btn_BtnFooter_BtnCloses);
    page->OnClick(Btn_BtnFooter_BtnCloses, [this] { OnPressReturnButton(); });
    // This one is the pattern that MakeSlots duplicates, so it stays hidden itself.
    GetElement(Node_uiComRanking01_RankIconset).SetActive(false);
    for (int i = 0; i < 3; ++i) OnClick(Tabs[i], [this, i] { ChangeRankingType(RankingType(i)); });
}

std::shared_ptr<IconListModule> UseRateRankingListSceneScript::GenerateRankingListModule(std::vector<IconData> elements,
                                                                                         IconListSettings settings,
                                                                                         bool isPossessionEffectEnabled) {
    settings.items = std::move(elements);
    // The order of the elements is the ranking, so nothing may sort them: item 0 belongs in the
    // list's first slot.
    settings.option |= IconListOption::DisableSort | IconListOption::IgnoreAutoNewIcon | IconListOption::IgnoreOrganizedFrame;
    auto module = std::make_shared<IconListModule>(IconListKind::Mix, AnyRef(), nullptr, std::move(settings));
    // Cleared on the finished module, so it holds whether the flag came in with the settings or
    // was added while the module was built.
    if (isPossessionEffectEnabled) module->option &= ~uint32_t(IconListOption::DisablePossession);
    module->getStatus = GetStatus;
    return module;
}

// One owned entry with the same uid is enough. Data that is neither a character nor a symbol keeps
// the default status.
IconStatus UseRateRankingListSceneScript::GetStatus(const IconData& data) {
    const auto& player = Data::LocalData::Instance();
    IconStatus status;
    if (const auto* unit = GetIf<Data::Character>(data))
        status.isPossessed = std::ranges::any_of(player.characters, [&](const auto& own) { return own.second->uid == unit->uid; });
    if (const auto* symbol = GetIf<Data::Symbol>(data))
        status.isPossessed = std::ranges::any_of(player.symbols, [&](const auto& own) { return own.second->uid == symbol->uid; });
    return status;
}

// Both lists need one to three modules, none of them null. Otherwise the call returns before it
// changes anything, and onReturn is not called.
void UseRateRankingListSceneScript::Open(uint32_t owner, std::function<void()> onReturn, IconListModules top, IconListModules others) {
    auto isValid = [](const IconListModules& modules) {
        return !modules.empty() && modules.size() <= 3 && !ListUtility::Contains(modules, nullptr);
    };
    if (!isValid(top) || !isValid(others)) return;
    ownerSceneId = owner;
    onReturnCallback = std::move(onReturn);
    lists = {std::move(top), std::move(others)};
    isOpen = true;

    const auto shown = DataUtility::GetRankingIconDisplayType();
    if (shown == DataUtility::RankingDisplayType::Ant) GetElement(Txt_Content_Text).SetMessageId(AntDescription);
    else if (shown != DataUtility::RankingDisplayType::None) {
        const QUEST quest = Accessor::Quest[Data::LocalData::Instance().temporary->currentSelectedQuestId()];
        GetElement(Txt_Content_Text)
            .SetMessageId(QuestDescription, {{"QuestName", MessageManager::GetMessage(int(quest.nameId), MessageType::Download)}});
    }
    GetElement(Node_PanelT2_TabSet).SetActive(!IsMorvaLeaderRanking());
    // Set before ShowAgain, so that ChangeRankingType sees no change of type and does not store
    // the old scroll position over the fresh ones set next.
    type = RankingType::Character;
    scrolledTo.fill({0, 1});
    ShowAgain();
}

void UseRateRankingListSceneScript::ShowAgain() {
    MakeSlots();
    page->Open();
    ChangeRankingType(type);
}

// Each rank has its place, which all three rankings use.
void UseRateRankingListSceneScript::MakeSlots() {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    // The order of the two tests matters: without the icon scene hasSlots stays false, and the
    // next ShowAgain tries again. Once set, later openings use the same slots.
    if (!icons || std::exchange(hasSlots, true)) return;
    slotCounts = {int(Accessor::Constant[CONSTANT::PartyUseRateRankingTopElementsCount].value),
                  int(Accessor::Constant[CONSTANT::PartyUseRateRankingOtherElementsCount].value)};
    // Does not start again for the second list. With 3 first ranks and 7 others, the others begin
    // at slot 3, which shows rank 4.
    int slot = 0;
    for (size_t list = 0; list < lists.size(); ++list)
        for (int i = 0; i < slotCounts[list]; ++i, ++slot) {
            const UIElementObject place = DuplicateObject(Node_uiComRanking01_RankIconset, slot);
            place.SetParent(Grids[list], false);
            place.SetActive(true);
            ShowRankPanel(*this, SAtlas_RankIconset_Ranking, TxtLabel_Ranking_TextRank, slot, slot + 1);
            IconSet& icon = icons->Duplicate(GetObject(Node_RankIconset_IconSetPosition, slot), SceneId, slot);
            icon.GetItemIcon().detailStatusButtonActive = true;
            // A tap shows what a long press shows elsewhere.
            icon.SetEventAllIcon(UIEventType::On, this, [this](UIEvent& event) {
                // Rewritten just while the page is shown; at other times the event passes
                // unchanged.
                if (page->IsShow()) event.eventType = UIEventType::PressLong;
            });
        }
}

// Also serves to refill the page with the same type, as ShowAgain does. Then no scroll position is
// saved, and the one stored by Open or RequestOpenDetail is put back.
void UseRateRankingListSceneScript::ChangeRankingType(RankingType newType) {
    auto* scroll = GetElement(ScrRect_Ranking_ScrollView).GetComponent<ScrollRect>();
    if (type != newType) scrolledTo[size_t(type)] = scroll->GetNormalizedPosition();
    type = newType;
    const auto number = size_t(type);
    for (size_t i = 0; i < std::size(Tabs); ++i) GetElement(Tabs[i]).ToggleSilently(i == number);
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    // A list may hold fewer modules than there are tabs; such a ranking comes out as null and is
    // shown as having no entries.
    auto getModule = [&](size_t list) { return number < lists[list].size() ? lists[list][number].get() : nullptr; };
    // The first list alone decides for both: if it has no items, both lists give way to their
    // aggregate panels.
    const bool isCounting = !getModule(0) || getModule(0)->items.empty();
    int slot = 0;
    for (size_t list = 0; list < lists.size(); ++list) {
        IconListModule* module = getModule(list);
        const int count = module ? module->itemNum() : 0;
        GetElement(Aggregates[list]).SetActive(isCounting);
        GetElement(Areas[list]).SetActive(!isCounting);
        GetElement(HeadlinePanels[list]).SetActive(isCounting || count > 0);
        GetElement(Headlines[list]).SetMessageId(number == 0 && IsMorvaLeaderRanking() ? LeaderTexts[list] : HeadlineTexts[number][list]);
        for (int i = 0; i < slotCounts[list]; ++i, ++slot) {
            // Slots beyond the items are hidden: with 10 slots and 6 items, the last 4 go off.
            GetElement(Node_uiComRanking01_RankIconset, slot).SetActive(i < count);
            IconSet* icon = icons ? icons->FindIcon(SceneId, slot) : nullptr;
            if (!icon || i >= count) continue;
            // The item is counted within its list but the icon across both: item 0 of the second
            // list goes to slot 3 if the first has 3 slots.
            module->UpdateIcon(i, *icon, false);
            if (icon->currentViewType == IconType::Unit) icon->GetUnitIcon().SetSpecialIcon();
        }
    }
    // A normalised position is relative to the height of the content, which has just changed with
    // the visible slots. The layout therefore has to be rebuilt before the position is set.
    RebuildLayout(*GetObject(VLayout_Viewport_Content));
    scroll->SetNormalizedPosition(scrolledTo[number]);
}

UseRateRankingListSceneScript* UseRateRankingListSceneScript::FindOpen() {
    auto* ranking = Global::sceneController().FindSceneBase<UseRateRankingListSceneScript>(SceneId);
    return ranking && ranking->isOpen ? ranking : nullptr;
}

void UseRateRankingListSceneScript::OnPressReturnButton() {
    // The callback is taken out as it is passed on, so a second press cannot run it again.
    if (page->IsShow()) Close(std::exchange(onReturnCallback, nullptr), true, true, true);
}

void UseRateRankingListSceneScript::Close(std::function<void()> onClosed, bool isRestoreScene, bool closeBottomMenu, bool resetIconStatus) {
    // Counts the closings still awaited, shared by the copies of finish. With page and menu both
    // closing it is 2: the first to end leaves 1 and returns, the second reaches 0 and runs
    // onClosed.
    auto left = std::make_shared<int>(1);
    auto finish = [this, self = AnyRef(this), left, resetIconStatus, onClosed = std::move(onClosed)] {
        if (--*left > 0) return;
        // The scene may have gone by now; then its flag is left alone, but onClosed still runs.
        if (self && resetIconStatus) isOpen = false;
        if (onClosed) onClosed();
    };
    if (auto* menu = FindBottomMenu(); menu && closeBottomMenu) {
        if (isRestoreScene) menu->RestoreBeforeScene(SceneId);
        else ++*left, menu->Close(SceneId, finish);
    }
    page->Close(Owner::Nobody(), finish);
}

IUsingDetail* UseRateRankingListSceneScript::GetHost() const {
    // A list that is its own owner has no host; otherwise the calls passed on below would come
    // straight back here without end.
    return ownerSceneId == SceneId ? nullptr : Global::sceneController().FindSceneBase<IUsingDetail>(ownerSceneId);
}

bool UseRateRankingListSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (!page->IsShow()) return false;
    scrolledTo[size_t(type)] = GetElement(ScrRect_Ranking_ScrollView).GetComponent<ScrollRect>()->GetNormalizedPosition();
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
        menu->Close(Global::sceneController().currentSceneId);
    // The detail opens once the page has closed. The flag isOpen stays set, so FindOpen still
    // finds this screen underneath, and the callback for the return is kept.
    Close(std::move(openDetail), false, false, false);
    IUsingDetail* host = GetHost();
    return host ? host->RequestOpenDetail([] {}) : true;  // the list itself opens it
}

void UseRateRankingListSceneScript::ClosedDetail() {
    // The reverse of RequestOpenDetail: the list returns first, then the host hears of it.
    ShowAgain();
    if (IUsingDetail* host = GetHost()) host->ClosedDetail();
}

}  // namespace Orvane
