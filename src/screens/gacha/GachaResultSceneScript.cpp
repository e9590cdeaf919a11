/*
 * Shows what a draw brought and lets the player draw again. On entry the prizes are laid out and
 * the next draw is prepared; then Run plays the steps in order, for a chest the prizes, stories
 * and lucky chance, for other draws just the gains. Until Run has finished, isBusy blocks drawing,
 * leaving and details, while isHurried cuts waits short. The next offer is kept in `next`, which
 * the buttons, the menu and Draw share. A chest's progress is kept in the session, so it has to be
 * updated before it is shown.
 */
#include "screens/gacha/GachaResultSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/AchievementProgressManager.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "data/Zenbel.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "scenes/GachaResult.h"
#include "screens/gacha/FirstObtainScenario.h"
#include "screens/gacha/GachaChoiceListSceneScript.h"
#include "screens/gacha/GachaStepupInfoDialogSceneScript.h"
#include "screens/gacha/GachaUtility.h"
#include "screens/gacha/InterruptedDraw.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Tutorial.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaResult;

SCENE_SCRIPT(GachaResultSceneScript);

// --- Coming and going. The next draw from a chest comes to the same screen again.

void GachaResultSceneScript::OnPreAwake() {
    // The menu, the icons and the step dialogs are used further down, so their scenes are asked
    // for before this one starts.
    Needs({SCENES::IconSet, SCENES::GachaMenu, SCENES::GachaChoiceList, SCENES::GachaChoiceConfirmDialog, SCENES::GachaStepupInfoDialog});
}

void GachaResultSceneScript::OnInitialize() {
    buttons.emplace(*this, GachaButtonUI::Elements GACHA_BUTTON_ELEMENTS);
    OnClick(Btn_BtnGacha_Draw, [this](int button) { Draw(button); });
    OnClick(Btn_uiGachaResult_BtnChange, [this] { SwitchCounts(); });
    // Either of the two touch areas just sets the flag. The running step notices it and decides
    // what is cut short.
    for (uint64_t hurry : {Btn_uiGachaResult_Hurry, Btn_uiGachaMedalGet_BtnScreenTouch}) OnClick(hurry, [this] { isHurried = true; });
    eventDistributor.AddListenerById(Canvas_uiGachaResult, [this](UIEvent& event) {
        if (event.eventType == UIEventType::BackKey) OnPressReturnButton();
    });
}

void GachaResultSceneScript::OnInEventPreStart() {
    // Made once and kept, as the screen may be entered again for the next draw; the state below is
    // set back each time.
    if (!gachaRoot) gachaRoot = std::make_shared<GachaRoot>();
    const GachaData& drawn = GetDrawn();
    isBusy = true;
    isHurried = false;
    prizes.clear();
    // The prizes of all results become one list. Its index is the place on the screen and also the
    // key of the icon.
    for (const ResultData& result : drawn.gachaResults) prizes.insert(prizes.end(), result.prizes.begin(), result.prizes.end());
    // A chest's cells start hidden, and ShowPrizes reveals them one by one. Other draws show
    // theirs at once, without animation.
    FillList(Node_Content_Prize, prizes.size(), [this](int place) {
        GetElement(Node_Content_Prize, place).SetActive(!GetDrawn().isBoxGacha);
        if (!GetDrawn().isBoxGacha) ShowPrize(place, false);
    });
    // This has to come first: it lowers the number of prizes left, which ShowBoxInfo shows, and
    // fills the buttons that ShowButtons and the menu use.
    PrepareNextDraw();
    ShowPossessions();
    ShowBoxInfo();
    ShowButtons(!drawn.isBoxGacha);
    GetElement(Btn_uiGachaResult_Hurry).SetActive(true);
    GetElement(Canvas_uiGachaMedalGet).SetActive(false);
    GetElement(Canvas_LuckyChance).SetActive(false);

    // The menu finds its owner through this id: its return button and a purchase reach this
    // screen, and it shows the gems that the header would show elsewhere.
    SetOwnerSceneIdToChild(SCENES::GachaMenu);
    if (auto* menu = GachaMenuSceneScript::Find()) {
        menu->ApplyButtons(next.gachaButtons);
        menu->SetActiveUnderButton(false);
        // A chest's way back stays hidden until TellNextStep brings it out again.
        menu->SetActiveReturnButton(!drawn.isBoxGacha);
    }
}

void GachaResultSceneScript::OnInEventPost() {
    InterruptedDraw::Forget();  // it has been seen
    runner.Add(Run(), true);
}

void GachaResultSceneScript::OnOutEventPre() {
    // Run registered the canvas for the back key, so leaving takes it out again. Clearing the
    // runner ends a sequence that is still under way.
    Global::inputBackKeyController().Remove(GetElement(Canvas_uiGachaResult));
    runner.Clear();
}

// Tutorials lead on by themselves.
void GachaResultSceneScript::OnPressReturnButton() {
    constexpr uint32_t Tutorials[] = {TUTORIALPHASEID::GachaPhaseId, TUTORIALPHASEID::Ep2_GachaPhaseId,
                                      TUTORIALPHASEID::Ep2_GachaPhaseId_2};
    if (isBusy || std::ranges::any_of(Tutorials, DataUtility::MatchRunningTutorialMainPhaseId)) return;
    // A chest that goes on to another set returns to the chest's own selection; everything else
    // returns to the gacha worked out for next time.
    if (GetDrawn().isBoxGacha && GetDrawn().boxResult.next_gacha_box_set_no >= 1) gachaRoot->ChangeSelectSceneBoxGacha();
    else gachaRoot->ChangeSelectScene(nextGachaId);
}

void GachaResultSceneScript::OnPurchasedCashPoint() {
    // The menu calls this after a purchase. Both the amounts there and the usable buttons here may
    // have changed.
    if (auto* menu = GachaMenuSceneScript::Find()) menu->UpdateCashCurrency();
    ShowButtons(true);
}

bool GachaResultSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // Details stay shut during the sequence. Otherwise the menu is closed first, and ClosedDetail
    // opens it again.
    if (isBusy) return false;
    if (auto* menu = GachaMenuSceneScript::Find()) menu->Close();
    return IUsingDetail::RequestOpenDetail(std::move(openDetail));
}

// What was shown closely may have been changed there.
void GachaResultSceneScript::ClosedDetail() {
    IUsingDetail::ClosedDetail();
    if (auto* menu = GachaMenuSceneScript::Find()) menu->Open();
    // Characters and symbols are looked up in the player's own data again; plain items cannot have
    // changed this way.
    for (size_t place = 0; place < prizes.size(); ++place)
        if (prizes[place].character || prizes[place].symbol) SetupIcon(int(place));
}

// --- What can be drawn next

void GachaResultSceneScript::PrepareNextDraw() {
    const GachaData& drawn = GetDrawn();
    // Starts as a copy of the draw that was made; each branch then replaces what differs next
    // time. Chests take new costs and counts from the reply, step-up offers take the following
    // step, and other draws keep at most the button that was pressed.
    next = drawn;
    nextGachaId = drawn.nextGachaId;
    const NwoGachaParam& following = drawn.nextGachaParam;
    if (drawn.isBoxGacha) {
        const auto& left = drawn.boxResult.next_gacha_button;
        // Only as many buttons stay as both lists have, so the loop can read from either by the
        // same index.
        next.gachaButtons.resize(std::min(next.gachaButtons.size(), left.size()));
        for (size_t i = 0; i < next.gachaButtons.size(); ++i) {
            next.gachaButtons[i].ticket_cost = left[i].ticket_cost;
            next.gachaButtons[i].cost = left[i].cost;
            next.gachaButtons[i].total_count = left[i].total_count;
        }
        // A reference into the session: with 25 left and ten results it becomes 15 for everyone.
        // Calling this method twice for one draw would take the results off twice.
        int32_t& remain = GlobalData::Instance().currentRemainPrize;
        remain -= int32_t(drawn.gachaResults.size());
        // After the subtraction, since the button for several draws is fitted to what is left now.
        for (NwoGachaButton& button : next.gachaButtons)
            if (GachaRoot::IsMultiple(button)) gachaRoot->UpdeteButtonSetting(button, remain);
    } else if (drawn.isStepupGacha) {
        // Replaced before the check, so the buttons of the step just drawn do not stay when no
        // step follows.
        next.gachaButtons = following.button_list;
        if (!drawn.nextGachaParam.present) return;
        next.scheduleId = following.schedule_id;
        next.gachaId = following.gacha_id;
        next.rankingIdList = GachaUtility::GetRanking(following);
    } else {
        next.gachaButtons = {};
        if (!drawn.isRetryable || !drawn.gachaButton.present) return;
        next.gachaButtons.push_back(drawn.gachaButton);
        // The pressed button is offered again as it was. Just its remaining bonus is taken from
        // the new offer, matched by button id; without a match the old value stays.
        const auto same = std::ranges::find(following.button_list, drawn.gachaButton.gacha_button_id, &NwoGachaButton::gacha_button_id);
        if (same != following.button_list.end()) next.gachaButtons[0].bonus_left = same->bonus_left;
    }
}

// What cannot be paid with tickets is out of use; gems can be bought.
void GachaResultSceneScript::ShowButtons(bool isActive) {
    using Cost = GACHAENUMERATION;
    const bool isEmpty = !next.gachaButtons.empty() && next.gachaButtons[0].total_count == 0;  // the chest's next step is still to come
    buttons->SetButtonData(isEmpty ? std::span<const NwoGachaButton>() : next.gachaButtons);
    for (size_t i = 0; i < next.gachaButtons.size(); ++i) {
        const NwoGachaButton& button = next.gachaButtons[i];
        const bool isTicketOnly = button.cost_type == Cost::CostTypeTicketOnly || button.cost_type == Cost::CostTypeAntCoin;
        // A ticket button at a cost of 10 is out of use with 9 tickets and usable with 10. Other
        // buttons depend on isActive alone.
        buttons->SetInteractable(
            int(i), isActive && (!isTicketOnly || ItemUtility::GetItemCount(uint32_t(button.ticket_id)) >= button.ticket_cost));
    }
    GetElement(Btn_uiGachaResult_BtnChange)
        .SetActive(isActive && next.isBoxGacha &&
                   gachaRoot->IsSwitchableButton(next.gachaButtons, GlobalData::Instance().currentRemainPrize));
}

void GachaResultSceneScript::Draw(int button) {
    // Presses during the sequence are ignored, as are indices outside the current buttons, whose
    // number may have shrunk since the last draw.
    if (isBusy || button < 0 || size_t(button) >= next.gachaButtons.size()) return;
    // The press is a copy of the prepared draw plus the one button, so `next` itself stays
    // unchanged.
    GachaPress press = next;
    press.gachaButton = next.gachaButtons[size_t(button)];
    gachaRoot->GachaExecute(std::move(press));
}

void GachaResultSceneScript::SwitchCounts() {
    for (NwoGachaButton& button : next.gachaButtons)
        if (GachaRoot::IsMultiple(button)) gachaRoot->SwitchButtonSetting(button, GlobalData::Instance().currentRemainPrize);
    // The buttons in `next` were changed in place, so the menu needs the new copy and the buttons
    // here have to be set again.
    if (auto* menu = GachaMenuSceneScript::Find()) menu->ApplyButtons(next.gachaButtons);
    ShowButtons(true);
}

// --- What is shown

void GachaResultSceneScript::ShowPossessions() const {
    constexpr uint32_t FirstSummoning = 100;
    const Data::LocalData& local = Global::localData();
    const bool isFirst = DataUtility::MatchRunningTutorialMainPhaseId(FirstSummoning);  // there is nobody else yet
    auto show = [this](uint64_t element, int64_t owned, int32_t room) {
        // Exactly full still shows the plain number. One more than the room, such as 201 of 200,
        // switches to the other wording.
        const std::string number = owned <= room
                                       ? std::to_string(owned)
                                       : MessageManager::GetMessageWithVariables(MsgId::UIGachaResultPossessionMax, {{"Num", owned}});
        GetElement(element).SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", number}, {"MaxNum", room}});
    };
    // Takes a member of PrizeData, such as the character or the symbol, and counts the prizes in
    // which it is set.
    auto count = [this](auto PrizeData::* kind) {
        return std::ranges::count_if(prizes, [kind](const PrizeData& prize) { return bool(prize.*kind); });
    };
    show(TxtLabel_Characters_TextNun, isFirst ? count(&PrizeData::character) : local.characters.Count(),
         ItemUtility::GetCharacterBoxMax(true));
    show(TxtLabel_Symbols_TextNun02, isFirst ? count(&PrizeData::symbol) : local.symbols.Count(), ItemUtility::GetSymbolBoxMax(true));
}

void GachaResultSceneScript::ShowBoxInfo() const {
    // All numbers come from the session, so this has to run after PrepareNextDraw or
    // UpdateGachaInfo has changed them.
    const GlobalData& session = GlobalData::Instance();
    GetElement(Node_uiGachaResult_AntResultSet).SetActive(GetDrawn().isBoxGacha);
    GetElement(TxtLabel_AntResultSet_TextTile).SetActive(session.currentBoxNo > 0);
    GetElement(TxtLabel_AntResultSet_TextTile).SetMessageId(MsgId::UIBoxGachaSelectTitle, {{"Count", session.currentBoxNo}});
    GetElement(TxtLabel_AntResultSet_TextStepNum)
        .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", session.currentBoxStep}, {"MaxNum", session.currentBoxStepMax}});
    GetElement(TxtLabel_AntResultSet_TextbonuscountNum).SetNumberToText(session.currentRemainPrize);
}

// Used for the still layout on entry and for the animated reveal of a chest. The frame marks
// pick-ups as well as high rarities, while the livelier animation is kept for pick-ups.
void GachaResultSceneScript::ShowPrize(int place, bool isAnimated) {
    const PrizeData& prize = prizes[size_t(place)];
    const UIElementObject cell = GetElement(Node_Content_Prize, place);
    cell.SetActive(true);
    GetElement(Img_Prize_Rare, place).SetActive(prize.isPickUp || prize.IsHighRarity());
    GetElement(Img_Prize_PickUp, place).SetActive(prize.isPickUp);
    SetupIcon(place);
    if (isAnimated) cell.PlayAnimation(prize.isPickUp ? "Get_Rare" : "Get");
}

// The player's own record says more than the reply did.
static IconData ToIcon(const PrizeData& prize) {
    const Data::LocalData& local = Global::localData();
    // The first kind that is set decides, in the order character, symbol, Zenbel, item. Where the
    // player has no record of a character or symbol, one is built from the reply; a prize with
    // none of the four gives an empty icon.
    if (prize.character) {
        if (auto own = local.GetOwnCharacter(prize.character->id)) return own;
        auto unit = std::make_shared<Data::Character>();
        unit->ApplyNwoCharacter(*prize.character);
        return unit;
    }
    if (prize.symbol) {
        if (auto own = local.GetOwnSymbol(prize.symbol->user_symbol_id)) return own;
        auto symbol = std::make_shared<Data::Symbol>();
        symbol->ApplyNwoSymbol(*prize.symbol);
        return symbol;
    }
    if (prize.zenbel) {
        auto zenbel = std::make_shared<Data::Zenbel>();
        zenbel->ApplyNwoZenbel(*prize.zenbel);
        return zenbel;
    }
    return prize.item ? ToIconData(Data::DataItemAll(prize.item->item_id, prize.num, 1)) : IconData();
}

void GachaResultSceneScript::SetupIcon(int place) {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons) return;
    const PrizeData& prize = prizes[size_t(place)];
    // This item gets the lucky mark in place of the "new" one, and its number is hidden.
    const bool isKnot = prize.item && prize.item->item_id == ITEMCONSUMABLE::GachaOnechance;
    constexpr float Size = 1.55f;  // ten of them fill the window
    // The scene and the place together name the icon, so setting up the same place again after a
    // detail view concerns the same one.
    IconSet& set = icons->Duplicate(GetElement(Node_Prize_Place, place).GetSceneObject(), SceneId, place);
    set.node.SetLocalScale({Size, Size, 1});
    IconBase& icon = set.Setup(ToIcon(prize));
    icon.SetMark(IconMark::New, prize.isNew && !isKnot);
    icon.SetMark(IconMark::LuckyChance, isKnot);
    if (auto* item = dynamic_cast<ItemIcon*>(&icon); item && prize.item) item->SetHasNumActive(!isKnot, prize.num);
    if (auto* unit = dynamic_cast<UnitIcon*>(&icon)) unit->SetSpecialIcon();
    if (!prize.symbol) return;
    const auto uid = uint32_t(prize.symbol->symbol_id);
    // The three gain marks depend on the limited ability being active at this moment; the two
    // bonus marks below come from the symbol's status and do not.
    const bool isActive = SymbolUtility::IsActiveLimitedAbility(uid);
    icon.SetMark(IconMark::EventGainEffect, isActive && SymbolUtility::IsEventGainRateBoost(uid));
    icon.SetMark(IconMark::ExperienceEffect, isActive && SymbolUtility::IsExpGainRateBoost(uid));
    icon.SetMark(IconMark::RaidScoreGainEffect, isActive && SymbolUtility::IsRaidScoreGainRateBoost(uid));
    const Data::SymbolStatus status = Data::Symbol(uid).status;
    icon.SetMark(IconMark::AntBonusEffect, status.hasAntBonus);
    icon.SetMark(IconMark::MorvaBonusEffect, status.hasMorvaBonus);
}

// --- One after another

Steps GachaResultSceneScript::Wait(float seconds) {
    // Counts down by the time of each frame, so 0.2 seconds take about 12 frames at 60 a second. A
    // hurry ends it at once but is not cleared here; the callers decide how far it reaches.
    for (; !isHurried && seconds > 0; seconds -= GetWorld().deltaTime) co_yield nextFrame;
}

Steps GachaResultSceneScript::Run() {
    // Only a chest reveals its prizes here. For other draws they have been in place since the
    // screen came in, and the gains follow directly.
    if (GetDrawn().isBoxGacha) {
        auto show = ShowPrizes();
        co_yield show;
        auto stories = ShowStories();
        co_yield stories;
        if (GetDrawn().chanceResult.present && GetDrawn().chanceResult.parameter) {
            auto chance = ShowLuckyChance();
            co_yield chance;
        }
    }
    auto gains = ShowGains();
    co_yield gains;
    GetElement(Btn_uiGachaResult_Hurry).SetActive(false);
    // From here on the player may draw, leave and open details. The back key is added at the same
    // point, so it cannot break into the sequence.
    isBusy = false;
    Global::inputBackKeyController().Add(GetElement(Canvas_uiGachaResult));
    // Taken out of the session while being read, so the same achievements are not shown again
    // after the next draw.
    if (auto news = std::exchange(GlobalData::Instance().cacheAchievementList, {}); !news.empty())
        Global::achievementProgressManager().ShowAchievementProgress(std::move(news));
    if (GetDrawn().isBoxGacha) TellNextStep();
    const NwoGachaParam& following = GetDrawn().nextGachaParam;
    if (!GetDrawn().isStepupGacha || !GetDrawn().nextGachaParam.present) co_return;
    const auto* steps = following.step_info.step_dict.Find(std::to_string(following.schedule_id));
    // Steps count from 1, so step 3 is entry 2 of the list. A step outside it, or an unknown
    // schedule, opens the dialog with an empty picture name.
    const bool isListed = steps && following.step > 0 && size_t(following.step) <= steps->size();
    GachaStepupInfoDialogSceneScript::OpenDialog(SceneId, isListed ? std::string((*steps)[size_t(following.step) - 1].resource_name) : "",
                                                 following.step, following.round_count);
}

// The best ones take their time. Once they fill the window, the list follows.
Steps GachaResultSceneScript::ShowPrizes() {
    constexpr float Usual = 0.2f, Rare = 0.8f, AtTheEnd = 0.5f;
    auto* list = GetElement(ScrRect_uiGachaResult_ScrollView).GetComponent<ScrollRect>();
    for (size_t place = 0; place < prizes.size(); ++place) {
        const bool isRare = prizes[place].isPickUp;
        ShowPrize(int(place), true);
        if (list && list->content) {
            // The layout is rebuilt before the position is read, so that it already includes the
            // cell just revealed.
            RebuildLayout(*list->content);
            if (list->GetNormalizedPosition().y > 0) list->SetNormalizedPosition({0, 0});
        }
        // A hurry skips the sound and the wait of the remaining prizes, but each of them is still
        // revealed. Unhurried, ten prizes with one pick-up take 9 x 0.2 + 0.8 + 0.5 = 3.1 seconds.
        if (isHurried) continue;
        SoundManager::Instance().PlaySound(isRare ? SOUNDCUE::SE_GachaGoodResult : SOUNDCUE::SE_GachaNormalResult);
        auto wait = Wait(isRare ? Rare : Usual);
        co_yield wait;
    }
    auto wait = Wait(AtTheEnd);
    co_yield wait;
    // The hurry has done its work for the prizes; left set, it would also cut off the lucky
    // chance's announcement.
    isHurried = false;
}

Steps GachaResultSceneScript::ShowStories() {
    auto stories = PlayFirstObtainScenarios(GetDrawn().gachaResults);
    // The first step is run to learn whether there is a story at all. Without one the method ends
    // here, before anything is hidden.
    if (!stories.Advance()) co_return;
    auto showRest = [this](bool isShown) {  // the hall stays behind them
        GetElement(Canvas_uiGachaResult).SetActive(isShown);
        auto* menu = GachaMenuSceneScript::Find();
        if (menu) isShown ? menu->Open() : menu->Close();
    };
    showRest(false);
    co_yield stories;
    // Reached once the stories are through; it brings back both the canvas and the menu that were
    // hidden for them.
    showRest(true);
}

Steps GachaResultSceneScript::ShowLuckyChance() {
    constexpr int32_t Minute = 60;
    const UIElementObject announcement = GetElement(Canvas_LuckyChance);
    auto isOver = std::make_shared<bool>(false);
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_GachaLuckyChance);
    announcement.SetActive(true);
    GetElement(AnimGrp_LuckyChance).PlayAnimation("Chance", this, [isOver] { *isOver = true; });
    while (!*isOver && !isHurried) co_yield nextFrame;
    // The touch ended the animation and is used up with it. The dialog below waits for its button
    // and pays no heed to a hurry.
    isHurried = false;
    isOver = std::make_shared<bool>(false);  // the one before still hears of an announcement that was hurried
    announcement.SetActive(false);
    const auto& chance = GetDrawn().chanceResult;
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UICOmmonToTitleConfirmationHeader),
                                      MessageManager::GetMessageWithVariables(
                                          MsgId::UIBoxGachaSelectOneChanceDialog,
                                          {{"Num", GachaUtility::GetLuckyChanceText(chance.num)}, {"Minutes", chance.parameter / Minute}}),
                                      this, {}, [isOver](DialogButton) { *isOver = true; });
    while (!*isOver) co_yield nextFrame;
}

Steps GachaResultSceneScript::ShowGains() {
    const GachaData& drawn = GetDrawn();
    if (!drawn.ExistGachaBonus()) co_return;
    GetElement(Canvas_uiGachaMedalGet).SetActive(true);
    GetElement(Canvas_uiGachaMedalGet).PlayAnimation("In");
    std::vector<NwoItem> gains = drawn.bonusList;
    // Medals are kept as a plain number, so they are made into an item and put in front. They are
    // then shown like the other gains.
    if (drawn.gachaMedalNum > 0) {
        NwoItem medals;
        medals.item_id = ITEMSTACKEXCHANGE::GachaMedal;
        medals.num = drawn.gachaMedalNum;
        gains.insert(gains.begin(), medals);
    }
    for (const NwoItem& gain : gains) {
        const bool isItem = ItemUtility::IsItem(gain.item_id);
        const std::string name = ItemUtility::GetItemName(gain.item_id);
        auto show =
            ShowGain(ToIconData(ItemUtility::ConvertToItemOrZenbedOrCharacter(gain.item_id, gain.num, 1, 1)),
                     isItem ? MessageManager::GetMessageWithVariables(MsgId::UIGachaResultEarnItems, {{"Item", name}, {"Num", gain.num}})
                            : MessageManager::GetMessageWithVariables(MsgId::UIGachaResultEarnItem, {{"Item", name}}));
        co_yield show;
    }
    GetElement(Canvas_uiGachaMedalGet).SetActive(false);
}

Steps GachaResultSceneScript::ShowGain(IconData gain, std::string text) {
    constexpr float Shown = 1.1f;
    constexpr int Gain = 10000;  // beyond all prizes
    if (IconSetSceneScript* icons = IconSetSceneScript::Find())
        icons->Duplicate(GetElement(Node_MedalSet_Iconset).GetSceneObject(), SceneId, Gain).Setup(gain);
    GetElement(Txt_MedalSet_Text).SetText(text);
    GetElement(AnimGrp_uiGachaMedalGet_MedalSet).PlayAnimation("In");
    // Cleared before and after the wait, so one touch passes over one gain. Three gains left alone
    // take 3.3 seconds.
    isHurried = false;
    auto wait = Wait(Shown);
    co_yield wait;
    isHurried = false;
}

// --- A chest's next step

void GachaResultSceneScript::TellNextStep() {
    const NwoGachaBoxResult& box = GetDrawn().boxResult;
    // First of all, so the player can leave whichever way the rest goes, even when a request
    // fails.
    if (auto* menu = GachaMenuSceneScript::Find()) menu->SetActiveReturnButton(true);
    if (!GetDrawn().boxResult.present) return;
    // Three cases: no buttons means the next offer has to be fetched right away, a first button
    // with a count means drawing can go on, and a count of zero means the step is finished, which
    // is told before the next one is fetched.
    if (box.next_gacha_button.empty()) return RequestNextBox();
    if (box.next_gacha_button[0].total_count != 0) return ShowButtons(true);
    auto say = [](int message, int32_t number) { return MessageManager::GetMessageWithVariables(message, {{"Num", number}}); };
    // A new chest goes before a new step. If the next step equals the current one, the text
    // without a number is used.
    const std::string text = box.next_gacha_box_set_no >= 1 ? say(MsgId::UIBoxGachaBoxResultAutoNextBox, box.next_gacha_box_set_no)
                             : box.next_gacha_step == GlobalData::Instance().currentBoxStep
                                 ? MessageManager::GetMessage(MsgId::UIBoxGachaBoxResultAutoNextStep)
                                 : say(MsgId::UIBoxGachaBoxResultNextStep, box.next_gacha_step);
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UICOmmonToTitleConfirmationHeader),
                                      text, this, {}, [this](DialogButton) { RequestNextBox(); });
}

void GachaResultSceneScript::RequestNextBox() {
    Global::networkManager().Connect(ApiGachaCatalog(), this, [this](ApiGachaCatalog& done) {
        const auto& offers = done.response->replace.gacha_list;
        // The same chest is found again by its schedule. If the request fails or the chest is no
        // longer offered, the screen stays as it is, with the return button usable.
        const auto chest = std::ranges::find(offers, GetDrawn().boxResult.gacha_schedule_id, &NwoGachaParam::schedule_id);
        if (done.Result() == ApiCore::SUCCESS && chest != offers.end()) UpdateGachaInfo(*chest);
    });
}

void GachaResultSceneScript::UpdateGachaInfo(const NwoGachaParam& gacha) {
    // Brings the chest's new state to everything that shows it. The session goes first, because
    // fitting the buttons needs the new number of prizes left and ShowBoxInfo reads its numbers
    // there.
    GlobalData& session = GlobalData::Instance();
    session.currentBoxStep = gacha.step;
    session.currentBoxStepMax = int32_t(gacha.box_prize_list.size());
    session.currentBoxNo = gacha.box_set_no;
    session.currentRemainPrize = GachaRoot::CalucGachaRemainPrizeCount(gacha);
    next.scheduleId = gacha.schedule_id;
    // The return button uses nextGachaId, so it has to move on together with the offer.
    next.gachaId = nextGachaId = gacha.gacha_id;
    next.boxGachaSetNo = gacha.box_set_no;
    next.gachaButtons = gacha.button_list;
    for (NwoGachaButton& button : next.gachaButtons)
        if (GachaRoot::IsMultiple(button)) gachaRoot->UpdeteButtonSetting(button, session.currentRemainPrize);
    if (auto* menu = GachaMenuSceneScript::Find()) menu->ApplyButtons(next.gachaButtons);
    ShowBoxInfo();
    ShowButtons(true);
}

}  // namespace Orvane
