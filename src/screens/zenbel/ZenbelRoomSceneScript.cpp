/*
 * Shows the feeding room, keeps it up to date in each frame and passes on what the player does
 * there. OnInitialize wires the buttons and enters the room model; OnUpdate moves the count-up,
 * updates the model and then draws slots and bowl, each only when its state differs from the one
 * last shown. Changes of guests go through Seat or OfferPass to the model, whose reply is seen in
 * a later frame. AskForNews has the server confirm what the model foresaw, and TellEndOfPass
 * watches for the moment the pass is gone.
 */
#include "screens/zenbel/ZenbelRoomSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/TutorialSystemManager.h"
#include "data/Zenbel.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Zenbel.h"
#include "scenes/ZenbelRoom.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/icons/ChooseIcon.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/shop/Shop.h"
#include "screens/zenbel/UIFoodGauge.h"
#include "screens/zenbel/ZenbelConfirmationPassDialogSceneScript.h"
#include "screens/zenbel/ZenbelDetailSceneScript.h"
#include "screens/zenbel/ZenbelFoodDialogSceneScript.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"
#include "ui/TextColors.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OrvaneTouch.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelRoom;
using Data::Zenbel;

SCENE_SCRIPT(ZenbelRoomSceneScript);

namespace {

constexpr int Slots = int(ZenbelRoom::VipSlot) + 1;
constexpr int NeedsPass = 7408, PassIsOver = 7409, InRoom = 7416, AbilityUp = 7431, Full = 7435, Hungry = 7436, LevelText = 7449,
              GainText = 7450, NextLevel = 7899, NextAbility = 7901, WhoComes = 8300, WithPass = 8301, Nobody = 8302, Eating = 8303,
              Perfect = 8304, LevelUp = 8305;
constexpr uint32_t MunchSound = 1007023;
// One for each place: OnInitialize reads as many of them as there are Slots.
constexpr Color Cushions[] = {{0.42f, 0.56f, 0.95f, 1}, {0.95f, 0.66f, 0.35f, 1}, {0.78f, 0.5f, 0.95f, 1}};

int32_t ValueOf(uint32_t constant) { return RowOrEmpty(Accessor::ZenbelConstant, constant).value; }

// Passes end at five in the morning, whatever the device's clock says.
bool IsPassOver() {
    // Days are counted from five o'clock by taking Morning off both times. A pass of 2 days
    // received at 100000 falls on day 0, as 82000 / 86400 is 0, so end is 172800 and the pass is
    // over after second 190800, which is five in the morning of day 2. Without a pass the answer
    // is false, so AskForNews stops asking on its account once the days are set to 0.
    constexpr int64_t Day = 86400, Morning = 18000;
    const GlobalData& session = GlobalData::Instance();
    const int64_t end = ((session.vip_received_server_time - Morning) / Day + session.vip_days) * Day;
    return session.vip_days > 0 && WebNetwork::Utility::NowServerDateTime().seconds - Morning > end;
}

}  // namespace

// --- Coming and going

void ZenbelRoomSceneScript::OnPreAwake() { Needs({SCENES::IconSet, SCENES::ZenbelSet}); }

void ZenbelRoomSceneScript::OnInitialize() {
    FillList(Node_Places_Place, Slots, [this](int i) { GetElement(Img_Place_Cushion, i).SetColor(Cushions[i]); });
    emotion.isBusy = [this](size_t slot) { return figures[slot] && figures[slot]->IsPlayingAnimation(); };
    emotion.play = [this](size_t slot, const ZenbelEmotion::Info& info) { Play(slot, info); };

    // These go through Touch with the whole event, because a tap and a long press do different
    // things there.
    for (int i = 0; i < Slots; ++i)
        eventDistributor.AddListenerByDuplicateIndex(Btn_Place_Sit, i, [this](UIEvent& event) { Touch(event); });
    OnClick(Btn_Free_BtnAdd, [this](int slot) { IsClosed(size_t(slot)) ? OfferPass(NeedsPass) : Choose(size_t(slot)); });
    OnClick(Btn_Status_BtnChange, [this](int slot) { IsClosed(size_t(slot)) ? OfferPass(PassIsOver) : Choose(size_t(slot)); });
    OnClick(Btn_Status_BtnRaise, [this](int slot) { Raise(size_t(slot)); });
    OnClick(Btn_Table_BtnFeed, [this] { Feed(); });
    OnClick(Btn_Ways_BtnCampaign, [] { BoostInfoDialog::OpenBoostInfoDialog(ENUMERATION::BoostCategoryZenbel); });
    OnClick(Btn_Ways_BtnParty, [] { Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty); });
    OnClick(Btn_Ways_BtnQuest, [] { Global::transitionController().ChangeScene(SCENES::Quest); });

    // Update has to run before anything is drawn, since it fills the slot states and the plan that
    // GetBowl reads. Enter calls back after a failure too, so the screen is then drawn with free
    // places. The captured entry lives as long as this callback does.
    room.Enter([this, entry = DelayEntry()] {
        room.Update();
        for (int i = 0; i < Slots; ++i) ShowSlot(size_t(i));
        ShowBowl();
        GetElement(Btn_Ways_BtnCampaign).SetActive(ZenbelRoom::HasCampaign());
        emotion.Greet();
    });
}

void ZenbelRoomSceneScript::OnInEventPost() {
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideZenbelTop);
    // Whose first guest had come before the server heard of it goes on with the meal: the place is taken.
    uint32_t lesson = Global::localData().zenbelTutorialProgress;
    // Comes before the check for gummies, so a Start that has become Setting is tested there as
    // well.
    if (lesson == ZENBELTUTORIAL::Start && room.slots[0].zenbel) lesson = ZENBELTUTORIAL::Setting;
    // Each meal of which the server never heard has cost a gummy. Whoever has none left has had enough lessons.
    if (lesson == ZENBELTUTORIAL::Setting && ItemUtility::GetItemCount(ITEMSPECIAL::ZenbelGummy0) == 0) {
        ApiZenbelTutorialprogress api;
        api.request.zenbel_progress_id = ZENBELTUTORIAL::Finish;
        // Returns here, so that no phase of a finished lesson is started.
        return Global::networkManager().Connect(api, Owner::Nobody(), [](ApiZenbelTutorialprogress&) {});
    }
    Singleton<TutorialSystemManager>::Instance().StartPhaseByZenbelTutorial(lesson);
}

void ZenbelRoomSceneScript::OnOutEventPre() {
    SoundManager::Instance().Stop(counting);  // the next screen may be long in coming
    // This request belongs to nobody and outlives the screen; its answer is not applied to this
    // room.
    ZenbelRoom::CatchUp();
}

void ZenbelRoomSceneScript::OnBackEvent() {
    const uint32_t before = Global::localData().GetSceneBackTarget(sceneId);
    if (before) Global::transitionController().ChangeScene(before);
    else CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Zenbel);
}

void ZenbelRoomSceneScript::ClosedDetail() {
    IUsingDetail::ClosedDetail();
    // The name is no part of a slot's state, so a comparison would not notice the change. An empty
    // entry makes ShowSlot draw the place as if its guest were new.
    for (auto& state : shown) state.reset();  // it may have another name now
    emotion.Greet();
}

// --- From frame to frame

void ZenbelRoomSceneScript::OnUpdate() {
    if (!HasWhatItNeeds()) return;
    const float deltaTime = GetWorld().deltaTime;
    time += deltaTime;
    // The order matters: CountUp sets the share that Update turns into slot states, and ShowSlot
    // and ShowBowl draw what Update has just worked out. Live runs before ShowBowl and so goes by
    // the bowl that was last shown.
    if (room.counted < 1) CountUp(deltaTime);
    room.Update();
    for (size_t i = 0; i < room.slots.size(); ++i) {
        ShowSlot(i);
        Live(i);
    }
    ShowBowl();
    ShowThought(deltaTime);
    AskForNews(deltaTime);
    TellEndOfPass();
    emotion.Update(room, deltaTime);
}

// Growth that nobody has seen. A touch hurries it.
void ZenbelRoomSceneScript::CountUp(float deltaTime) {
    constexpr float Seconds = 1.2f;
    if (!Global::transitionController().IsTransitionFadeInFinished()) return;
    // 0 marks the start of the count-up, set by the room when something was gained. Sound and
    // texts start here, and the step below moves the value on.
    if (room.counted == 0) {
        counting = SoundManager::Instance().PlaySound(SOUNDCUE::SE_count);
        for (int i = 0; i < Slots; ++i) {
            const ZenbelSlot& slot = room.slots[size_t(i)];
            const int32_t gain = slot.gainedExp + slot.gainedAbilityExp;
            if (!slot.zenbel || gain <= 0) continue;
            const UIElementObject text = GetElement(TxtLabel_Place_Gain, i);
            text.SetActive(true);
            text.SetMessageId(GainText, {{"exp", StringUtility::NumberToCommaSeparateString(gain)}});
            // Level experience decides which animation plays, also when abilities have gained as
            // well; the text shows the sum of both.
            text.PlayAnimation(slot.gainedExp > 0 ? "In_Lv" : "In_Skill", this, [text] { text.PlayAnimation("Gone"); });
        }
    }
    // A frame of 0.06 seconds adds 0.05, so the whole takes 1.2 seconds. The cap makes the end
    // exactly 1, on which the comparison below relies and from which the room goes by the real
    // time again.
    room.counted = OrvaneTouch::IsTouch() ? 1 : std::min(room.counted + deltaTime / Seconds, 1.0f);
    if (room.counted == 1) SoundManager::Instance().Stop(counting);
}

// One request at a time, and some seconds between them.
void ZenbelRoomSceneScript::AskForNews(float deltaTime) {
    constexpr float Gathering = 1, Rest = 3;
    // The rest is not counted down while an answer is awaited, so its 3 seconds begin after the
    // answer.
    if (isAsking) return;
    // News is taken only when no wait is running; what comes up meanwhile stays in the room until
    // then. News at second 0 is asked for at about 1; if the answer comes at 2, the next news is
    // taken at about 5 and asked for at about 6.
    if (toNextNews <= 0 && (IsPassOver() || room.TakeNews())) {
        wantsNews = true;
        toNextNews = Gathering;
    }
    if (toNextNews > 0) toNextNews -= deltaTime;
    // wantsNews can also be set by Choose. With no wait running, that request goes out at once,
    // without the second of gathering.
    if (!wantsNews || toNextNews > 0) return;
    wantsNews = false;
    isAsking = true;
    toNextNews = Rest;
    // Refresh calls back after a failure too; otherwise isAsking would stay set and nothing would
    // be asked again.
    room.Refresh([this] { isAsking = false; });
}

// Whichever answer has brought the news.
void ZenbelRoomSceneScript::TellEndOfPass() {
    constexpr int Header = 7428, Text = 7429;
    // Goes on only in the one frame in which the pass changes from there to gone: the exchange
    // yields the old value, and hadPass already holds the new one.
    if (!std::exchange(hadPass, ZenbelRoom::IsVip()) || hadPass) return;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, Header, Text, this, {},
                                                 [](DialogButton) { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
}

// --- What is seen

void ZenbelRoomSceneScript::ShowSlot(size_t slot) {
    const ZenbelSlot::State& now = room.slots[slot].now;
    if (shown[slot] == now) return;
    // Also true when a guest has left, as the id is then 0; the place changes over to its free
    // look.
    const bool isNewcomer = !shown[slot] || shown[slot]->zenbelId != now.zenbelId;
    shown[slot] = now;
    if (isNewcomer) {
        const int place = int(slot);
        GetElement(Node_Place_Free, place).SetActive(now.zenbelId == 0);
        GetElement(Btn_Place_Sit, place).SetActive(now.zenbelId != 0);
        GetElement(Node_Place_Status, place).SetActive(now.zenbelId != 0);
        GetElement(TxtLabel_Free_Prompt, place).SetMessageId(IsClosed(slot) ? WithPass : WhoComes);
        // A figure is made once for each place and then only given another id. If the set of
        // figures is not found, the place stays without one and it is tried again at the next
        // change of guest, so the other methods check for null.
        if (!figures[slot])
            if (auto* zenbels = Global::sceneController().FindSceneBase<ZenbelSetSceneScript>(SCENES::ZenbelSet))
                figures[slot] = &zenbels->Duplicate(GetObject(Node_Sit_Body, place), sceneId, place);
        if (figures[slot]) figures[slot]->SetZenbelId(now.zenbelId);
    }
    if (now.zenbelId) ShowStatus(slot);
}

// Only for a taken place: the record is read without a check. A zenbelId other than 0 comes from a
// slot with a record, and a slot that is cleared loses both together.
void ZenbelRoomSceneScript::ShowStatus(size_t slot) {
    const int place = int(slot);
    const ZenbelSlot::State& now = room.slots[slot].now;
    GetElement(TxtLabel_Status_Level, place).SetMessageId(LevelText, {{"Level", now.level}});
    GetElement(TxtLabel_Status_Name, place).SetText(StringSurrogateUtility::BreakTags(room.slots[slot].zenbel->name()));
    GetElement(Node_BtnRaise_Points, place).SetActive(now.freePoints > 0);
    GetElement(TxtLabel_Points_Number, place).SetNumberToText(now.freePoints);
    const UIElementObject gauge = GetElement(Img_Gauge_Fill, place), left = GetElement(TxtLabel_Time_TimeLeft, place);
    // One gauge serves both: up to the last level it shows the way to the next level, from then on
    // the way to the next ability, in another colour.
    gauge.SetGauge(now.isAtLastLevel ? now.abilityGauge : now.levelGauge);
    gauge.SetColor(now.isAtLastLevel ? Color{0.78f, 0.5f, 1, 1} : Color{0.388f, 0.847f, 0.518f, 1});
    GetElement(TxtLabel_Time_TimeName, place).SetMessageId(now.isPerfect ? Perfect : now.isAtLastLevel ? NextAbility : NextLevel);
    left.SetText(now.isPerfect ? "" : UIFoodGauge::WriteTime(now.nextTime));
    left.SetColor(now.pace == ZenbelSlot::Pace::Hungry    ? TextColor::Warning
                  : now.pace == ZenbelSlot::Pace::Boosted ? TextColor::Gain
                                                          : TextColor::Usual);
}

void ZenbelRoomSceneScript::ShowBowl() {
    const ZenbelRoom::Bowl bowl = room.GetBowl();
    if (shownBowl == bowl) return;
    shownBowl = bowl;
    // In the order of EatingState, whose value is the index.
    constexpr int Texts[] = {Nobody, Hungry, Eating, Full};
    constexpr float Depth = 44;  // of the bowl, in which the heap sinks
    // 30 of 120 make 0.25, so the heap sinks by 44 * 0.75 = 33. A max of 0, as before the first
    // reply, is taken as 1, and more food than max does not lift the heap above its place.
    const float fullness = std::min(bowl.food / float(std::max(bowl.max, 1)), 1.0f);
    GetElement(TxtLabel_Table_State).SetMessageId(Texts[int(bowl.state)]);
    GetElement(TxtLabel_Table_State).SetColor(bowl.state == ZenbelRoom::EatingState::Hungry ? TextColor::Warning : TextColor::Headline);
    GetElement(Node_Heap_Meal).SetLocalPos({0, -Depth * (1 - fullness), 0});
    UIFoodGauge(*this, {.now = Img_FoodGauge_FoodFill,
                        .rate = TxtLabel_Table_Rate,
                        .seconds = TxtLabel_Time_Seconds,
                        .growth = Node_Time_Growth,
                        .percent = TxtLabel_Growth_Percent,
                        .boost = TxtLabel_Growth_Boost})
        .Show(bowl);
}

// Whoever has enough sleeps, whoever is hungry begs, and nobody does the same all the time.
void ZenbelRoomSceneScript::Live(size_t slot) const {
    if (!figures[slot] || !room.slots[slot].zenbel || !shownBowl) return;
    constexpr float Round = 9;
    // The shift by slot keeps the three out of step. At time 10 they stand at 1, 4.7 and 8.4 of
    // the round, so when hungry the first begs, the second is Abnormal and the third stays.
    const float at = std::fmod(time + float(slot) * 3.7f, Round);
    const bool isEating = room.slots[slot].now.isEating && !IsClosed(slot), isHungry = shownBowl->state == ZenbelRoom::EatingState::Hungry;
    const bool isNew = figures[slot]->SetHabit(!isEating ? "Sleep" : at >= 5 ? "Stay" : !isHungry ? "Eat" : at < 2 ? "Beg" : "Abnormal");
    // Munching is heard when the habit changes to Eat, not in each frame of it; from 5 on the
    // habit is Stay, which makes no sound.
    if (isNew && isEating && !isHungry && at < 5) SoundManager::Instance().PlaySound(MunchSound);
}

void ZenbelRoomSceneScript::Play(size_t slot, const ZenbelEmotion::Info& info) {
    if (!figures[slot]) return;
    figures[slot]->PlayEmotionalAnimation(info.type);
    if (!info.showsLevelUp && !info.showsAbilityUp) return;
    const UIElementObject news = GetElement(AnimGrp_Place_News, int(slot));
    news.SetActive(true);
    news.GetAnimationController().Stop("Gone", false);  // what it told before has made room
    GetElement(TxtLabel_News_Word, int(slot)).SetMessageId(info.showsLevelUp ? LevelUp : AbilityUp);
    // When both are to be told, the level goes first and the ability is not mentioned, just as in
    // the word above.
    news.PlayAnimation(info.showsLevelUp ? "In_Lv" : "In_Abi", this, [news] { news.PlayAnimation("Gone"); });
}

// --- What the player does

void ZenbelRoomSceneScript::Touch(UIEvent& event) {
    const auto slot = size_t(event.index);
    if (event.eventType == UIEventType::On) {
        if (IsClosed(slot)) return OfferPass(PassIsOver);
        emotion.ForceRegularEmotion(slot);
    }
    if (event.eventType != UIEventType::PressLong || !room.slots[slot].zenbel) return;
    if (IsClosed(slot)) return OfferPass(PassIsOver);
    // The record is captured itself, not the slot, so the detail opens for the Zenbel that was
    // pressed even if the place changes hands before.
    RequestOpenDetail(
        [this, zenbel = room.slots[slot].zenbel] { ZenbelDetailSceneScript::Open(zenbel, this, [this] { ClosedDetail(); }); });
}

// A lesson invites these two. Whoever has neither may invite anybody.
static std::optional<std::vector<IconData>> ListGuestsOfLesson() {
    if (!DataUtility::IsTutorial()) return std::nullopt;
    std::vector<IconData> guests;
    for (const uint32_t uid : {ZENBEL::BOW, ZENBEL::CAT})
        for (const auto& [id, zenbel] : Global::localData().zenbels)
            if (zenbel->uid == uid) {
                // Leaves the inner loop only: the list gets at most one of each kind, however many
                // the player has.
                guests.push_back(zenbel);
                break;
            }
    return guests.empty() ? std::nullopt : std::optional(guests);
}

void ZenbelRoomSceneScript::Choose(size_t slot) {
    if (!room.IsKnown()) {  // whoever came now would send the others away
        // The tap only has AskForNews send a request. Its reply, if it brings the guests, makes
        // the room known, and the player can then tap again.
        wantsNews = true;
        return;
    }
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    // A copy for the marks in the list, as things stand when it opens. Seat asks for the guests
    // again when the choice is made.
    const auto guests = room.GetGuests();
    IconChoice choice{
        .kind = IconListKind::Zenbel,
        .list = {.settingId = ICONLISTSETTING::EditPartyZenbel, .items = ListGuestsOfLesson(), .option = IconListOption::DisablePossession},
        .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideZenbelSelectRoom,
        .canRemove = guests[slot] != 0};
    choice.getStatus = [guests](const IconData& data) {
        const auto* zenbel = GetIf<Zenbel>(data);
        IconStatus status;
        status.isUsing = zenbel && std::ranges::count(guests, uint32_t(zenbel->serverId)) > 0;
        if (status.isUsing) status.usingText = MessageManager::GetMessage(InRoom);
        return status;
    };
    ChooseIcon(std::move(choice), this, [this, slot](const IconData& chosen) {
        // Whatever is not a Zenbel, such as the choice to remove the guest, becomes 0 and frees
        // the place.
        const auto* zenbel = GetIf<Zenbel>(chosen);
        Seat(slot, zenbel ? uint32_t(zenbel->serverId) : 0);
    });
    tutorial.TutorialTriggerFinished(TutorialSystemManager::ZenbelSelectionBegun);
}

// Whoever sits elsewhere already changes places.
void ZenbelRoomSceneScript::Seat(size_t slot, uint32_t zenbelId) {
    auto ids = room.GetGuests();
    const uint32_t before = std::exchange(ids[slot], zenbelId);
    // With guests 7, 9, 0, putting 9 in the first place gives 9, 7, 0. A closed place gets nobody
    // in exchange. The check for 0 is needed when a guest is removed: otherwise a free place
    // elsewhere would match and receive the one who was just sent away.
    for (size_t i = 0; i < ids.size(); ++i)
        if (i != slot && zenbelId && ids[i] == zenbelId) ids[i] = IsClosed(i) ? 0 : before;
    emotion.Reset(slot);
    // The lesson goes on whether the server has accepted the guests or not.
    room.SetGuests(
        ids, [](bool) { Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::ZenbelSelected); });
}

void ZenbelRoomSceneScript::Raise(size_t slot) {
    // The callback holds the record, so the other screen gets this Zenbel even if the slot has
    // changed by then.
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::ZenbelStrengthen, [zenbel = room.slots[slot].zenbel] {
        if (auto* screen = Global::sceneController().FindSceneBase<ZenbelStrengthenSceneScript>(SCENES::ZenbelStrengthen))
            screen->zenbel = zenbel;
    });
}

void ZenbelRoomSceneScript::Feed() {
    // A guest in the closed place blocks feeding for all. Declining the pass in OfferPass clears
    // that place, and the next tap gets through to the food.
    if (IsClosed(ZenbelRoom::VipSlot) && room.slots[ZenbelRoom::VipSlot].zenbel) return OfferPass(PassIsOver);
    ZenbelFoodDialogSceneScript::Open(sceneId);
}

void ZenbelRoomSceneScript::OnFed(bool hasGummies) {
    ZenbelEmotion::Slots all;
    for (size_t i = 0; i < room.slots.size(); ++i)
        if (room.slots[i].zenbel) all.push_back(i);
    emotion.UpdateEmotion(hasGummies ? ZENBELEMOTIONCONDITION::FeedSpecial : ZENBELEMOTIONCONDITION::FeedNormal, all);
    // The thought appears only when the bowl holds at least the amount from the table; otherwise
    // one already on screen just runs out its time.
    if (room.GetBowl().food < float(ValueOf(ZENBELCONSTANT::QuestBalloonMeterValue))) return;
    thoughtLeft = float(ValueOf(ZENBELCONSTANT::QuestBalloonShowTime));
    GetElement(Node_uiZenbelRoom01_Thought).SetActive(true);
    GetElement(Node_uiZenbelRoom01_Thought).PlayAnimation("In");
}

void ZenbelRoomSceneScript::ShowThought(float deltaTime) {
    // The time is taken off within the condition, so the rest runs once, in the frame that crosses
    // 0: 0.01 left less a frame of 0.016. After that the first test returns.
    if (thoughtLeft <= 0 || (thoughtLeft -= deltaTime) > 0) return;
    const UIElementObject thought = GetElement(Node_uiZenbelRoom01_Thought);
    thought.PlayAnimation("Out", this, [thought] { thought.SetActive(false); });
}

// Whoever sat there without a pass gives up the place.
void ZenbelRoomSceneScript::OfferPass(int message) {
    ZenbelConfirmationPassDialogSceneScript::Open(MessageManager::GetMessage(message), this, [this](DialogButton answer) {
        // Runs after the guest has been taken off the place, and its bool is ignored, so the shop
        // opens and the place is cleared also when the request failed.
        auto go = [this, answer](bool) {
            if (answer == DialogButton::Negative)
                room.slots[ZenbelRoom::VipSlot] = {};  // whatever the server has heard: the others can be fed
            if (answer != DialogButton::Positive) return;
            if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
                menu->OnPressButton(menu->ShopTop, uint32_t(ShopProductType::CashPoint));
        };
        auto ids = room.GetGuests();
        // The place is given up whichever button was pressed. If somebody sat there, the answer of
        // the server is awaited first; if it was free already, nothing is sent and go runs at
        // once.
        if (std::exchange(ids[ZenbelRoom::VipSlot], 0)) room.SetGuests(ids, go);
        else go(true);
    });
}

}  // namespace Orvane
