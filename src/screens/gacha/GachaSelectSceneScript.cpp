/*
 * Lets the player leaf through the offers of the catalogue and start a draw. OnInEventPre asks for
 * the catalogue, IsInEventStart holds the entrance back until it and its pictures are there, and
 * OnInEventPreStart paints the first offer. From then on `offers` and `current` are the state that
 * the painting methods read: whoever changes them repaints afterwards, through ShowOffer or, for
 * the buttons alone, ShowButtons. OnUpdate adds what time brings, the end of a lucky chance and a
 * chest that has changed. Paying and drawing are left to gachaRoot, which gets a filled GachaPress
 * from Draw.
 */
#include "screens/gacha/GachaSelectSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "scenes/GachaSelect.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/gacha/GachaBoxView.h"
#include "screens/gacha/GachaChoiceListSceneScript.h"
#include "screens/gacha/GachaStepupView.h"
#include "screens/gacha/GachaUtility.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "screens/zenbel/ZenbelDetailSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaSelect;

SCENE_SCRIPT(GachaSelectSceneScript);

// --- Coming and going

void GachaSelectSceneScript::OnPreAwake() {
    Needs({SCENES::IconSet, SCENES::GachaMenu, SCENES::GachaChoiceList, SCENES::GachaChoiceConfirmDialog});
}

void GachaSelectSceneScript::OnInitialize() {
    buttons.emplace(*this, GachaButtonUI::Elements GACHA_BUTTON_ELEMENTS);
    box = std::make_shared<GachaBoxView>(*this);
    steps = std::make_shared<GachaStepupView>(*this, pictures);
    // The empty callback makes this a list to look at only. The offer is read at the time of the
    // press, so the ranking belongs to the offer then shown.
    steps->onLookAtChoice = [this](const NwoGachaButton& button) {
        GachaRoot::OpenGachaItemSelectDialog(button, {}, GachaUtility::GetRanking(*GetCurrent()));
    };
    OnClick(Btn_BtnGacha_Draw, [this](int button) { Draw(button); });
    OnClick(Btn_uiGacha01_BtnChange, [this] { SwitchCounts(); });
    OnClick(Btn_uiGacha01_icomArrowL, [this] { Page(-1); });
    OnClick(Btn_uiGacha01_icomArrowR, [this] { Page(1); });
    OnClick(Btn_uiGacha01_BtnIntroduction, [this] { Introduce(); });
    OnClick(Btn_uiGacha01_LuckyChanceSet, [this] {
        // The first marked offer in the sorted list is the target. When it is already the current
        // one, GoTo returns at once and nothing moves.
        const auto lucky = std::ranges::find_if(offers, &NwoGachaParam::is_onechance);
        if (lucky != offers.end()) GoTo(size_t(lucky - offers.begin()), "Move_L");
    });
    eventDistributor.AddListenerById(Sw_uiGacha01_Blackout, [this](UIEvent& event) {
        if (event.eventType == UIEventType::SwipeLeft) Page(1);
        if (event.eventType == UIEventType::SwipeRight) Page(-1);
    });
    // The back key reaches the screen as an event of this canvas, which is registered for it only
    // between OnInEventPost and OnOutEventPre.
    eventDistributor.AddListenerById(Canvas_uiGacha01, [this](UIEvent& event) {
        if (event.eventType == UIEventType::BackKey) OnPressReturnButton();
    });
}

// A visit that somebody else has begun, as the home screen's button does, has its own.
void GachaSelectSceneScript::OnInEventPre() {
    // This has to come before the request is filled in, which reads readDecoration. FindStart,
    // Draw and the way back also use gachaRoot without a check.
    if (!gachaRoot) gachaRoot = std::make_shared<GachaRoot>();
    // Both start afresh on each entry. A flag left true would let IsInEventStart pass before the
    // new catalogue has come, and seconds left over would shorten the wait for the pictures.
    isCatalogThere = false;
    waited = 0;
    ApiGachaCatalog api;
    api.request.is_ant_tutorial = DataUtility::IsAntTutorial(DataUtility::GetTutorialPhase());
    api.request.read_decoration = gachaRoot->readDecoration;
    // Both callbacks end the wait in IsInEventStart, but the second leaves `offers` as it is. The
    // screen must therefore also manage with an empty list.
    Global::networkManager().Connect(
        api, this, [this](ApiGachaCatalog& done) { OnReceivedCatalog(done); }, [this] { isCatalogThere = true; });
}

// Pictures that do not come keep nobody waiting.
bool GachaSelectSceneScript::IsInEventStart() {
    if (!isCatalogThere) return false;
    // The time counts only from the arrival of the catalogue, because the line above returns
    // before that. Unscaled time keeps the limit the same when the game runs slower or faster.
    if ((waited += GetWorld().unscaledDeltaTime) > ResourceCacheSubdivisional::LongestWait) pictures.GiveUp();
    return pictures.IsLoaded();
}

void GachaSelectSceneScript::OnInEventPreStart() {
    SetOwnerSceneIdToChild(SCENES::GachaMenu);
    if (auto* menu = GachaMenuSceneScript::Find()) menu->SetActiveUnderButton(true);
    // With a single offer there is nowhere to page to, so the arrows and the page marks are left
    // out.
    const bool areSeveral = offers.size() > 1;
    for (uint64_t arrow : {Btn_uiGacha01_icomArrowL, Btn_uiGacha01_icomArrowR}) GetElement(arrow).SetActive(areSeveral);
    FillList(Tog_Pagepos_Page01, areSeveral ? offers.size() : 0, [](int) {});
    // This comes after the page marks have been filled in, because ShowOffer sets the mark of each
    // offer by its index.
    ShowOffer();
}

void GachaSelectSceneScript::OnInEventPost() {
    Global::inputBackKeyController().Add(GetElement(Canvas_uiGacha01));
    // The number is taken out and set to 0 in one step, so the message about the new chest appears
    // once for each catalogue that reports one.
    if (const int32_t chest = std::exchange(nextBoxSetNum, 0); chest > 0)
        Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose,
                                          MessageManager::GetMessage(MsgId::UICOmmonToTitleConfirmationHeader),
                                          MessageManager::GetMessageWithVariables(MsgId::UIBoxGachaBoxResultAutoNextBox, {{"Num", chest}}));
}

void GachaSelectSceneScript::OnOutEventPre() { Global::inputBackKeyController().Remove(GetElement(Canvas_uiGacha01)); }

void GachaSelectSceneScript::OnPressReturnButton() {
    Global::transitionController().ChangeScene(gachaRoot->backTargetSceneId ? gachaRoot->backTargetSceneId : SCENES::HomeNavi);
}

// A purchase changes what the player can pay with, not the offer, so the amounts in the menu and
// the buttons are enough to repaint.
void GachaSelectSceneScript::OnPurchasedCashPoint() {
    if (auto* menu = GachaMenuSceneScript::Find()) menu->UpdateCashCurrency();
    ShowButtons();
}

// The menu closes before the detail opens and comes back in ClosedDetail. Whatever is opened
// through here must call that when it closes, or the menu stays away.
bool GachaSelectSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (auto* menu = GachaMenuSceneScript::Find()) menu->Close();
    return IUsingDetail::RequestOpenDetail(std::move(openDetail));
}
void GachaSelectSceneScript::ClosedDetail() {
    IUsingDetail::ClosedDetail();
    if (auto* menu = GachaMenuSceneScript::Find()) menu->Open();
}

// What is pressed while the offers change, or below the list of prizes, was meant for something else.
void GachaSelectSceneScript::DeliverUIEvents(UIEventManagement events) {
    // This holds back swipes and the back key as well, since the handlers set up in OnInitialize
    // are fed from here. GoTo raises isPaging and the end of its background animation lowers it,
    // so input cannot start a second move during the first.
    if (isPaging || GachaChoiceListSceneScript::FindOpen())
        for ([[maybe_unused]] UIEvent& event : events) {
        }
    else UISceneBase::DeliverUIEvents(events);
}

// --- The catalogue

void GachaSelectSceneScript::OnReceivedCatalog(const ApiGachaCatalog& done) {
    isCatalogThere = true;
    offers = done.response->replace.gacha_list;
    nextBoxSetNum = done.response->replace.new_open_box_set_no;
    // The start is chosen before the sorting, so where FindStart falls back on offers[0] it means
    // the first offer as the server sent them, not the one with the best priority.
    const int32_t start = FindStart(nextBoxSetNum);
    std::ranges::stable_sort(offers, {}, &NwoGachaParam::priority);
    auto isStart = [start](int32_t NwoGachaParam::* id) { return [=](const NwoGachaParam& gacha) { return gacha.*id == start; }; };
    auto first = std::ranges::find_if(offers, isStart(&NwoGachaParam::gacha_id));
    // The number may be that of an offer or of a schedule. With start 7, an offer whose gacha_id
    // is 7 wins at any place but the first; otherwise an offer with schedule_id 7 is looked for.
    // If there is none, `current` becomes 0, which is also right when the match by gacha_id stood
    // first.
    if (first == offers.end() || first == offers.begin()) first = std::ranges::find_if(offers, isStart(&NwoGachaParam::schedule_id));
    current = first == offers.end() ? 0 : size_t(first - offers.begin());

    const auto& lucky = done.response->replace.gacha_onechance;
    // From here on luckyEnd serves as the sign that a chance is running: 0 means none, and
    // OnUpdate and ShowLuckyChance both test it.
    luckyEnd = lucky.num > 0 ? lucky.ended_at : 0;
    luckyChances = lucky.num;
    GlobalData::Instance().luckyChanceRemain = int32_t(luckyChances);
    // The pictures of all offers are asked for now, not only those of the first one, so that the
    // wait before the entrance covers them and paging has no wait of its own.
    for (NwoGachaParam& gacha : offers) {
        const GACHASCHEDULE& schedule = RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha.schedule_id));
        pictures.LoadRequest(std::string(schedule.bgResourceName.View()));
        pictures.LoadRequest(std::string(schedule.bgSymbolResourceName.View()));
        for (const NwoGachaButton& button : gacha.button_list) pictures.LoadRequest(button.bonus_resource_name);
        for (const auto& [id, list] : gacha.step_info.step_dict)
            for (const NwoGachaStepBase& step : list) pictures.LoadRequest(step.resource_name);
        if (!GachaUtility::IsBoxGacha(gacha)) continue;
        // The setting is written into the button inside `offers`, where ShowButtons and Draw read
        // it later. It therefore has to be done before the first ShowOffer.
        for (NwoGachaButton& button : gacha.button_list)
            if (GachaRoot::IsMultiple(button)) gachaRoot->FirstButtonSetting(button, GachaRoot::CalucGachaRemainPrizeCount(gacha));
    }
}

// A chest that has just been opened comes first, whatever was asked for. Whoever comes from an empty one finds the newest.
int32_t GachaSelectSceneScript::FindStart(int32_t newBoxSet) const {
    // The test for an empty list comes first, because the lines below dereference the greatest
    // element or take offers[0].
    if (offers.empty() || (newBoxSet <= 0 && !gachaRoot->startsAtNewestBox)) return gachaRoot->startGachaId;
    if (newBoxSet <= 0) return std::ranges::max_element(offers, {}, &NwoGachaParam::box_set_no)->gacha_id;
    const auto opened = std::ranges::find(offers, newBoxSet, &NwoGachaParam::box_set_no);
    return opened == offers.end() ? offers[0].gacha_id : opened->gacha_id;
}

// --- From offer to offer

void GachaSelectSceneScript::Page(int step) {
    // Adding the size before the step keeps the sum from falling below zero. With 3 offers, a step
    // of -1 from offer 0 gives (0 + 3 - 1) % 3 = 2, the last one, and a step of 1 from offer 2
    // gives 6 % 3 = 0.
    if (offers.size() > 1) GoTo((current + offers.size() + size_t(step)) % offers.size(), step > 0 ? "Move_L" : "Move_R");
}

void GachaSelectSceneScript::GoTo(size_t offer, std::string_view move) {
    if (offer == current) return;
    // The second background takes over the old offer's picture while `current` still points to it.
    // ShowOffer then paints the new one on the first background, and the two move past each other.
    const UIElementObject before = GetElement(Img_PositionBgC_BgBefore);
    before.SetActive(true);
    if (const auto* gacha = GetCurrent())
        before.ChangeSprite(
            pictures.GetResource(std::string(RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha->schedule_id)).bgResourceName.View())));
    current = offer;
    ShowOffer();
    isPaging = true;
    GetElement(AnimGrp_uiGacha01).PlayAnimation(move);
    // Only the end of this animation releases the input and hides the old picture again; the one
    // started above it has no callback.
    GetElement(AnimGrp_PositionBgC_Bg).PlayAnimation(move, this, [this, before] {
        isPaging = false;
        before.SetActive(false);
    });
}

void GachaSelectSceneScript::ShowOffer() {
    const NwoGachaParam* gacha = GetCurrent();
    for (size_t i = 0; i < offers.size(); ++i) GetElement(Tog_Pagepos_Page01, int(i)).ToggleSilently(i == current);
    GetElement(Node_uiGacha01_LimitedSet).SetActive(gacha && gacha->is_limited_gacha);
    GetElement(Btn_uiGacha01_BtnIntroduction).SetActive(gacha && !gacha->introduction_list.empty());
    // Both views are put away first, so nothing of the last offer stays when the next is of
    // another kind or there is none. At most one comes back, and a chest is never treated as an
    // offer in steps.
    steps->SetActive(false);
    box->SetActive(false);
    // Without an offer only the buttons are emptied; the texts and pictures below need a row to
    // read from.
    if (!gacha) return buttons->SetButtonData({});
    const bool isBox = GachaUtility::IsBoxGacha(*gacha), isStepup = !isBox && GachaUtility::IsStepupGacha(*gacha);
    if (isBox) box->Show(*gacha);
    if (isStepup) steps->Show(*gacha);

    constexpr int Hours = 7876;
    GetElement(TxtLabel_TitleSet_TextName).SetText(gacha->name);
    // The row holds seconds and the division drops what is left over, so 7200 shows 2 hours and
    // 9000 shows 2 as well.
    GetElement(TxtLabel_LimitedSet_TextHours)
        .SetMessageId(Hours, {{"hour", RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha->schedule_id)).limited_time / 3600}});
    const UIElementObject term = GetElement(Txt_uiGacha01_TextTerm);
    // The period is hidden when the offer has no end date, and also for schedules of the normal
    // kind even if they have one.
    term.SetActive(gacha->end_date > 0 && GachaUtility::GetScheduleKind(gacha->schedule_id) != GachaUtility::ScheduleKind::Normal);
    term.SetMessageId(MsgId::AntScoreUiANTRecordPeriod,
                      {{"period", StringUtility::UnixTimeToDateString(gacha->end_date, TimeToStringFormat::yyyyMMddHHmmss)}});

    ShowPicture(*gacha);
    // This must run before the next two. It decides whether the lucky chance or the symbol takes
    // the right-hand place, which ShowBonuses looks up, and it sets isOneChance, which ShowButtons
    // reads.
    ShowLuckyChance();
    ShowBonuses(*gacha);
    ShowButtons();
    if (auto* menu = GachaMenuSceneScript::Find()) {
        menu->ApplyButtons(gacha->button_list);
        menu->UpdateGachaSelectParam(*gacha);
    }
}

void GachaSelectSceneScript::ShowPicture(const NwoGachaParam& gacha) {
    const GACHASCHEDULE& schedule = RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha.schedule_id));
    const auto ground = pictures.GetResource(std::string(schedule.bgResourceName.View()));
    // A picture that was given up on or is missing leaves the night background in place of an
    // empty one.
    GetElement(Img_PositionBgC_Bg).ChangeSprite(ground ? ground : GetPicture("background/night"));
    GetElement(Img_GachaSymbol_SymbolImg).ChangeSprite(pictures.GetResource(std::string(schedule.bgSymbolResourceName.View())));

    // The first prize introduced goes to Figure02, the next to Figure01, the third to Figure03.
    // `figures` is indexed alongside, so it must not hold more entries than there are places here.
    constexpr uint64_t Places[] = {Node_Figures_Figure02, Node_Figures_Figure01, Node_Figures_Figure03};
    for (size_t i = 0; i < figures.size(); ++i) {
        const NwoGachaIntroduction* who = i < gacha.introduction_list.size() ? &gacha.introduction_list[i] : nullptr;
        if (who && ItemCategory(who->category) == ItemCategory::Character)
            figures[i].Show(GetObject(Places[i]), who->id, PictureSlot::Whole);
        else figures[i].Clear();
        GetElement(Places[i]).SetActive(who != nullptr);
    }
}

// What a draw brings besides, the first times or always.
void GachaSelectSceneScript::ShowBonuses(const NwoGachaParam& gacha) {
    constexpr int Left = 7256;
    std::vector<const NwoGachaButton*> bonuses;
    if (GachaUtility::IsBonus(gacha) && !GachaUtility::IsStepupGacha(gacha))
        for (const NwoGachaButton& button : gacha.button_list)
            if (!button.bonus_resource_name.empty() && button.bonus_left != 0) bonuses.push_back(&button);
    constexpr struct {
        uint64_t root, picture, count;
    } Places[] = {{Node_GachaBonus_BonusL, Img_BonusL_Picture, TxtLabel_BonusL_BonusCount},
                  {Node_GachaBonus_BonusR, Img_BonusR_Picture, TxtLabel_BonusR_BonusCount}};
    // On the right may stand a symbol or the lucky chance.
    std::set<int32_t> taken;
    // These states are the ones ShowLuckyChance has just set. The 1 is the index of the right-hand
    // entry in Places.
    if (GetElement(Btn_uiGacha01_LuckyChanceSet).GetSceneObject()->IsActive() ||
        GetElement(Node_uiGacha01_GachaSymbol).GetSceneObject()->IsActive())
        taken.insert(1);
    for (const auto& place : Places) GetElement(place.root).SetActive(false);
    for (const NwoGachaButton* button : bonuses) {
        // A bonus meant for a place already taken moves to the left. With the lucky chance on the
        // right, a bonus for position 1 lands at 0.
        const int32_t where = taken.contains(button->bonus_disp_position) ? 0 : button->bonus_disp_position;
        taken.insert(where);
        // The cast turns a negative position into a huge number, so this one test refuses
        // positions on both sides of the table.
        if (size_t(where) >= std::size(Places)) continue;
        const auto& place = Places[where];
        GetElement(place.root).SetActive(true);
        const auto picture = pictures.GetResource(button->bonus_resource_name);
        GetElement(place.picture).SetActive(picture != nullptr);
        GetElement(place.picture).ChangeSprite(picture);
        // Buttons with 0 left were sorted out above. What remains is a number worth showing or a
        // negative one, for a bonus that comes without a count.
        GetElement(place.count).SetActive(button->bonus_left > 0);
        GetElement(place.count).SetMessageId(Left, {{"Count", StringUtility::NumberToCommaSeparateString(button->bonus_left)}});
    }
}

// The buttons are painted from the list in `offers` as it stands, so a changed count has to be
// written there before this is called.
void GachaSelectSceneScript::ShowButtons() {
    const NwoGachaParam* gacha = GetCurrent();
    if (!gacha) return;
    buttons->SetButtonData(gacha->button_list);
    for (size_t button = 0; button < gacha->button_list.size(); ++button)
        GetElement(Img_Draw_EfGachaChance, int(button)).SetActive(GlobalData::Instance().isOneChance);
    GetElement(Btn_uiGacha01_BtnChange)
        .SetActive(GachaUtility::IsBoxGacha(*gacha) &&
                   gachaRoot->IsSwitchableButton(gacha->button_list, GachaRoot::CalucGachaRemainPrizeCount(*gacha)));
}

// --- What the clock changes

void GachaSelectSceneScript::OnUpdate() {
    if (!IsInitialized() || !isCatalogThere) return;
    if (const NwoGachaParam* gacha = GetCurrent(); gacha && gacha->is_limited_gacha)
        countdown.Show(TxtLabel_LimitedSet_TextRemaining, gacha->end_date);
    // For an offer that is not a chest the request returns without setting isBoxUpdated. The
    // question is thus asked again each frame until the player comes to a chest.
    if (GlobalData::Instance().isUpdateOpenBoxGachaSet && !isBoxUpdated) RequestApiGachaBoxUpdate();
    const int32_t second = GeneralUtility::CalculateTimeDifference(0, true);
    // The exchange runs first and stores the new value even without a lucky chance. Below this
    // line the work is done only when the value has changed, not in each frame.
    if (std::exchange(shownSecond, second) == second || luckyEnd == 0) return;
    ShowLuckyChance();
    // ShowLuckyChance sets luckyEnd to 0 when the time is up. The rest therefore runs once, at the
    // end of the chance, because the test above returns from then on.
    if (luckyEnd) return;
    ShowButtons();
    if (const NwoGachaParam* gacha = GetCurrent()) ShowBonuses(*gacha);  // the place is free
}

// A lucky chance counts for one offer. Chests that hold another one tell of it, too, and lead there.
void GachaSelectSceneScript::ShowLuckyChance() {
    constexpr int Count = 7113;
    const int32_t left = luckyEnd ? GeneralUtility::CalculateTimeDifference(luckyEnd, false) : 0;
    // Time run out and no chances left end it alike. All three values are cleared together, and
    // the lines below ask only for luckyEnd.
    if (left <= 0 || luckyChances <= 0) luckyEnd = luckyChances = GlobalData::Instance().luckyChanceRemain = 0;
    const NwoGachaParam* gacha = GetCurrent();
    const bool isBox = gacha && GachaUtility::IsBoxGacha(*gacha);
    const bool isActive = luckyEnd && gacha && gacha->is_onechance && !isBox && !GachaUtility::IsStepupGacha(*gacha);
    // Only a chance that counts for this very offer is announced here. A chest that merely tells
    // of one shows the sign, but its buttons get no effect.
    GlobalData::Instance().isOneChance = isActive;
    const bool isTold = isActive || (luckyEnd && isBox && GachaBoxView::HoldsLuckyChance(*gacha));
    GetElement(Btn_uiGacha01_LuckyChanceSet).SetActive(isTold);
    const std::string symbol(gacha ? RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha->schedule_id)).bgSymbolResourceName.View() : "");
    GetElement(Node_uiGacha01_GachaSymbol).SetActive(!isTold && pictures.GetResource(symbol));  // in the same place
    GetElement(TxtLabel_LuckyChanceSet_TextCount).SetMessageId(Count, {{"Count", GachaUtility::GetLuckyChanceText(luckyChances)}});
    // At the moment of expiry the difference can already be negative, and the clock should stop at
    // zero.
    GetElement(TxtLabel_LuckyChanceSet_TextTime).SetText(StringUtility::SecondsToString(std::max(left, 0), TimeToStringFormat::HHmmss));
    if (auto* menu = GachaMenuSceneScript::Find()) menu->isExistLuckyChance = luckyEnd != 0;
}

// --- A chest that has changed while the player looks at it

void GachaSelectSceneScript::RequestApiGachaBoxUpdate() {
    const NwoGachaParam* gacha = GetCurrent();
    if (!gacha || !GachaUtility::IsBoxGacha(*gacha)) return;
    // The flag is set before the answer comes, otherwise OnUpdate would send the same request
    // again in the next frame.
    isBoxUpdated = true;
    ApiGachaBoxupdate api;
    api.request.schedule_id = gacha->schedule_id;
    api.request.gacha_id = gacha->gacha_id;
    Global::networkManager().Connect(api, this, [this](ApiGachaBoxupdate& done) {
        if (done.Result() != ApiCore::SUCCESS) return false;
        // The id comes from the request and not from the current offer, which may have changed
        // while the answer was on its way.
        if (done.response->replace.gacha_list.present) SwapBoxGachaParam(done.request.gacha_id, done.response->replace.gacha_list);
        return true;
    });
}

void GachaSelectSceneScript::SwapBoxGachaParam(int32_t before, const NwoGachaParam& chest) {
    const auto known = std::ranges::find(offers, before, &NwoGachaParam::gacha_id);  // the player may have gone on to another one
    if (known == offers.end()) return;
    *known = chest;
    // The new chest brings its buttons as the server sent them, so the count the player had chosen
    // is applied again, now measured against the prizes left in the new chest.
    for (NwoGachaButton& button : known->button_list)
        if (GachaRoot::IsMultiple(button)) gachaRoot->UpdeteButtonSetting(button, GachaRoot::CalucGachaRemainPrizeCount(*known));
    // A chest out of sight needs no painting now, since paging to it does that. It keeps its index
    // in the list, so `current` stays valid.
    if (size_t(known - offers.begin()) == current) ShowOffer();
}

// --- What the player does

void GachaSelectSceneScript::Draw(int button) {
    const NwoGachaParam* gacha = GetCurrent();
    // The index comes from the pressed element and must fit the current list, which can be shorter
    // than that of another offer.
    if (!gacha || button < 0 || size_t(button) >= gacha->button_list.size()) return;
    GachaPress press;
    press.scheduleId = gacha->schedule_id;
    press.gachaId = gacha->gacha_id;
    // This is the button with the count last set by SwitchCounts, so the draw asks for as many as
    // the player sees.
    press.gachaButton = gacha->button_list[size_t(button)];
    press.gachaButtons = gacha->button_list;
    press.isBoxGacha = GachaUtility::IsBoxGacha(*gacha);
    press.isStepupGacha = GachaUtility::IsStepupGacha(*gacha);
    press.boxGachaSetNo = gacha->box_set_no;
    // Only offers in steps pass on a ranking; for the others the list stays empty.
    if (press.isStepupGacha) press.rankingIdList = GachaUtility::GetRanking(*gacha);
    gachaRoot->GachaExecute(std::move(press));
}

// All buttons with a changeable count switch together, and in place, so that Draw finds the new
// numbers.
void GachaSelectSceneScript::SwitchCounts() {
    NwoGachaParam* gacha = GetCurrent();
    if (!gacha) return;
    for (NwoGachaButton& button : gacha->button_list)
        if (GachaRoot::IsMultiple(button)) gachaRoot->SwitchButtonSetting(button, GachaRoot::CalucGachaRemainPrizeCount(*gacha));
    ShowButtons();
}

// A category without a case gives an empty IconData, whose index is 0. Introduce uses that to
// leave such a prize out.
static IconData ToIcon(const NwoGachaIntroduction& prize) {
    switch (ItemCategory(prize.category)) {
        case ItemCategory::Character: {
            auto unit = std::make_shared<Data::Character>(prize.id, 1, 1, 0);
            unit->UpdateSpecifiedParameter(prize.level, prize.potential, -1, 1);
            unit->UpdateLevelExpPercent();
            return unit;
        }
        case ItemCategory::Zenbel: return std::make_shared<Data::Zenbel>(prize.id, prize.level);
        case ItemCategory::WeaponSymbol:
        case ItemCategory::SoulSymbol: return std::make_shared<Data::Symbol>(prize.id, prize.level);
        default: return {};
    }
}

// One is shown closely, several in a list.
void GachaSelectSceneScript::Introduce() {
    // The current offer is used without a check, because ShowOffer shows this button only for an
    // offer that introduces something.
    constexpr int Header = 7495, Attention = 7496;
    std::vector<IconData> prizes;
    for (const NwoGachaIntroduction& prize : GetCurrent()->introduction_list)
        if (IconData icon = ToIcon(prize); icon.index()) prizes.push_back(std::move(icon));
    // This can happen although the offer has a list, when none of its prizes has a category that
    // ToIcon knows.
    if (prizes.empty()) return;
    if (prizes.size() > 1)
        return GachaChoiceListSceneScript::Show(SceneId, {.prizes = std::move(prizes),
                                                          .header = MessageManager::GetMessage(Header),
                                                          .attention = MessageManager::GetMessage(Attention),
                                                          .showsHighest = true});
    // The prize is captured by value, since `prizes` ends with this method while the function may
    // be kept longer. It holds one kind at a time, so exactly one of the three details opens, and
    // each gets `closed` to bring the menu back.
    RequestOpenDetail([this, prize = prizes[0]] {
        auto closed = [this] { ClosedDetail(); };
        if (const auto* unit = std::get_if<std::shared_ptr<Data::Character>>(&prize))
            CharacterDetailSceneScript::Open(
                *unit, this, {.ownerSceneId = SceneId, .maxStatusButtonActive = true, .defaultMaxParameter = true, .onClosed = closed});
        if (const auto* zenbel = std::get_if<std::shared_ptr<Data::Zenbel>>(&prize)) ZenbelDetailSceneScript::Open(*zenbel, this, closed);
        if (const auto* symbol = std::get_if<std::shared_ptr<Data::Symbol>>(&prize))
            SymbolPossessionDetailSceneScript::Open(*symbol, this, {.maxStatusButtonActive = true, .isMaxOn = true, .onReturn = closed});
    });
}

}  // namespace Orvane
