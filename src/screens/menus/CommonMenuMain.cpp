/*
 * Wires the panel's buttons to the scene's script and keeps their states, badges and pictures.
 * `OnOpen`, `OnOpened`, `OnClose` and `OnClosed` switch elements around the opening and closing
 * animations, while the public setters may be called whether the panel is open or not. The rod's
 * state waits in `newRodState` until `Update` finds the panel shown. `Update` also runs the
 * countdown of a limited gacha and keeps the shop's balloon in step with the current scene.
 * Pictures come later through `LoadButtonSprite`, which numbers the requests of each element so
 * that a late answer cannot replace a newer one.
 */
#include "screens/menus/CommonMenuMain.h"

#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "chat/SkyledgeChatController.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataGuild.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/draw/Pictures.h"
#include "net/GlobalData.h"
#include "scenes/CommonGlobalMenu.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "tables/Sound.h"
#include "tables/System.h"
#include "tables/UISprite.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::CommonGlobalMenu;
using Menu = CommonGlobalMenuSceneScript;

namespace {

// Feeds both the listeners and `SetButtonEnabled`, so a button added here gets both. Two ids may
// share a type: raid and ant each have a normal and a special button, of which their setters show
// one. The boost button is not listed, so it has its own listener and `SetButtonEnabled` leaves it
// alone.
constexpr std::pair<uint64_t, Menu::MenuType> Buttons[] = {
    {Btn_Quest_Button, Menu::QuestTop},
    {Btn_Team_Button, Menu::TeamTop},
    {Btn_Raid_Button, Menu::MorvaTop},
    {Btn_Raid_Special, Menu::MorvaTop},
    {Btn_Shop_Button, Menu::ShopTop},
    {Btn_Guild_Button, Menu::GuildTop},
    {Btn_Camp_Button, Menu::CampTop},
    {Btn_Gacha_Button, Menu::GachaTop},
    {Btn_GranWars_Button, Menu::GranWarsTop},
    {Btn_Home_Button, Menu::HomeTop},
    {Btn_Ant_Button, Menu::AntTop},
    {Btn_Ant_Special, Menu::AntTop},
    {Btn_Team_ZenbelRoom, Menu::ZenbelRoomTop},
    {Btn_Guild_Rod, Menu::RodTop},
    {Btn_BtnMenuMain_SpecialQuest, Menu::SpcialQuestLink},
    {Btn_BtnMenuMain_Wiki, Menu::WikiLink},
    {Btn_Recommendation_Recommended, Menu::ShopRecommendDialog},
};
// Lit from the first on; the length of this list is also the cap in `UpdateRaidStamina`.
constexpr uint64_t RaidStaminaBalls[] = {Img_Stamina_Ball1, Img_Stamina_Ball2, Img_Stamina_Ball3, Img_Stamina_Ball4};

bool IsAtHome() { return Global::sceneController().IsLoadComplete(SCENES::Home, true); }

// Pictures of the link to an event's quests, by the event's kind.
struct LinkPictures {
    // A row that names no shadow gets the default one, even row 0, so it is a `button` of 0 that
    // marks a kind without pictures of its own.
    uint32_t button, effect, shadow = TEXTURE::SpecialQuestShadowDefault;
};
// Indexed by `SPECIALQUEST::type`, so the order of the rows matters: type 5 takes the area map's
// pictures with their own shadow. A type past the end, 9 or more, falls back to row 0.
constexpr LinkPictures LinkPicturesOf[] = {
    {0, 0, 0},
    {TEXTURE::SpecialQuestButtonTraining, TEXTURE::SpecialQuestEffButtonTraining},
    {TEXTURE::SpecialQuestButtonTreasure, TEXTURE::SpecialQuestEffButtonTreasure},
    {TEXTURE::SpecialQuestButtonTrial, TEXTURE::SpecialQuestEffButtonTrial},
    {TEXTURE::SpecialQuestButtonBreakthrough, TEXTURE::SpecialQuestEffButtonBreakthrough},
    {TEXTURE::SpecialQuestButtonAreaMap, TEXTURE::SpecialQuestEffButtonAreaMap, TEXTURE::SpecialQuestShadowAreaMap},
    {TEXTURE::SpecialQuestButtonAdvent, TEXTURE::SpecialQuestEffButtonAdvent},
    {TEXTURE::SpecialQuestButtonTower, TEXTURE::SpecialQuestEffButtonTower},
    {TEXTURE::SpecialQuestButtonReward, TEXTURE::SpecialQuestEffButtonReward},
};

}  // namespace

CommonMenuMain::CommonMenuMain(CommonGlobalMenuSceneScript& scene)
    : UIPartsBase(scene, Node_uiMainmenu01_BtnMenuMain), menu(scene), banner(std::make_shared<CommonGlobalMenuBanner>(scene)) {
    animatedElementId = AnimGrp_uiMainmenu01;
    // Some are pressed while they cannot be used, to learn why.
    for (const auto& [id, type] : Buttons)
        scene.eventDistributor.AddListenerById(id, [this, type = type](UIEvent& event) {
            // The listener holds its own copy of `type`, since the loop's variable is gone by the
            // time of a press. Events of other types are dropped.
            if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn) menu.OnPressButton(type);
        });
    OnClick(Btn_BtnMenuMain_Boost, [] { BoostInfoDialog::OpenBoostInfoDialog(); });
    // Over another screen a touch beside it closes it, too, and so does the back key.
    for (uint64_t element : {Tog_uiMainmenu01_BtnMenu, Btn_uiMainmenu01_Behind})
        scene.eventDistributor.AddListenerById(element, [this](UIEvent&) {
            // A touch in the middle of an animation is dropped, so opening and closing cannot
            // overlap. The sound is chosen before the panel changes, while `IsShow` still tells
            // the old state.
            if (!IsAnimationEnd()) return;
            SoundManager::Instance().PlaySound(IsShow() ? SOUNDCUE::SE_closemenu : SOUNDCUE::SE_openmenu);
            if (IsShow()) Close();
            else Open();
        });
}

void CommonMenuMain::Initialize() {
    GetElement(Txt_Situation_Text).SetMessageId(MsgId::UICommonGlobalMenuAntNotice);
    GetElement(Btn_BtnMenuMain_Boost).SetActive(false);
    GetElement(CanvasGroup_uiMainmenu01_Ground).SetActive(false);
    // Going through the setter clears the badge and sets `shopDecorationIsRecommend` along with
    // it.
    UpdateShopButton(false, 0);
    banner->Initialize();
    GetElement(AnimGrp_uiMainmenu01_BtnMenu).PlayAnimation("Off");
    SetActive(false);
}

// Opening and closing.

void CommonMenuMain::OnOpen() {
    // Asked once, so that everything below agrees. At home the home button, the wiki link, the
    // banners, the back key and the touch area behind the panel are all left out.
    const bool isAtHome = IsAtHome();
    GetElement(Btn_Home_Button).SetActive(!isAtHome);
    GetElement(Node_Tiles_Home).SetActive(!isAtHome);
    GetElement(Btn_BtnMenuMain_Wiki).SetActive(!isAtHome && !GlobalData::Instance().storeReviewFlag);
    banner->Show(!isAtHome);
    // At home the panel claims no back key at all; elsewhere a new register replaces the one of an
    // earlier opening.
    backKey = isAtHome ? nullptr : std::make_unique<BackKeyElementRegister>();
    if (backKey) backKey->Add(GetElement(Btn_uiMainmenu01_Behind));
    GetElement(CanvasGroup_uiMainmenu01_Ground).SetActive(true);
    GetElement(Btn_uiMainmenu01_Behind).SetActive(!isAtHome);
    // Locked until `OnOpened` unlocks it.
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(false);
    GetElement(AnimGrp_uiMainmenu01_BtnMenu).PlayAnimation("On");
    GetElement(AnimGrp_Gacha_Button).PlayAnimation("Wait");
    Badge(Img_Quest_Notice, AnimGrp_Quest_Notice, !QuestUtility::IsLastChapterCleared());
    // This and the next two are read anew at each opening, because scene, quests and boost may
    // have changed while the panel was closed.
    UpdateShopRecommendInfo(CheckShopRecommendInfo());
    UpdateSpecialQuestLinkButton();
    UpdateBoostInfo();
}

void CommonMenuMain::OnOpened() {
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(true);
    // `Badge` may have started these before the panel was open, so they are started again now that
    // it is in place.
    for (uint64_t waiting : {AnimGrp_Raid_Notice, AnimGrp_Quest_Notice, AnimGrp_Shop_Notice, AnimGrp_Ant_Notice})
        GetElement(waiting).PlayAnimation("Wait");
    // The effects node stands for an enabled button, as `SetAntButton` switches it by `isEnabled`.
    // A button whose node is missing or inactive is not animated.
    for (auto [button, effects] : {std::pair(AnimGrp_Ant_Button, Node_Button_Effects), {AnimGrp_Ant_Special, Node_Special_Effects}})
        if (const SceneObject* shown = GetElement(effects).GetSceneObject(); shown && shown->IsActive())
            GetElement(button).PlayAnimation("Wait");
    GetElement(AnimGrp_Button_Decoration).PlayAnimation("Loop");
    UpdateZenbelRoomButton();
}

void CommonMenuMain::OnClose() {
    // Given up as the closing starts, not when it ends, so the panel no longer takes the key
    // during its animation.
    backKey = nullptr;
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(false);
    GetElement(AnimGrp_uiMainmenu01_BtnMenu).PlayAnimation("Off");
}

void CommonMenuMain::OnClosed() {
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(true);
    // The ground and the touch area stay until now, so that the closing animation can still be
    // seen.
    GetElement(CanvasGroup_uiMainmenu01_Ground).SetActive(false);
    GetElement(Btn_uiMainmenu01_Behind).SetActive(false);
    banner->Close();
}

void CommonMenuMain::Update(float deltaTime) {
    if (IsShowAnimationEnd()) {
        banner->Update(deltaTime);
        // The balloon depends on the current scene and on open detail screens, which can change
        // while the panel is shown. Comparing with the last state keeps its animation from
        // starting over in each frame.
        if (const bool shows = CheckShopRecommendInfo(); shows != showRecommendBalloon) UpdateShopRecommendInfo(shows);
    }
    // Runs while the panel is closed, too, so an offer that ends then is still followed up.
    UpdateGachaButtonLimitedTime(deltaTime);
    if (!newRodState || !IsShow()) return;
    // Taking the state also clears it, so the animation plays once for a call of
    // `SetRodButtonState`. Of several calls before the panel is shown the last one counts:
    // Preparation and then Battle plays only "Battle".
    const auto [state, isSeasonBattleHeld] = *std::exchange(newRodState, {});
    const UIElementObject icon = GetElement(AnimGrp_Rod_Icon);
    // `Invisible` and `Unopen` both end up as "Unopened".
    icon.PlayAnimation(state == RodButtonState::Preparation ? "Preparation" : state == RodButtonState::Battle ? "Battle" : "Unopened");
    GetElement(Node_Rod_Season).SetActive(isSeasonBattleHeld);
    icon.PlayAnimation("Wait");
}

void CommonMenuMain::SetGlobalMenuBanner(const List<NwoBanner>& banners) {
    // The callback looks at the panel and the scene when it is called, not now, since the panel
    // may have closed or the scene changed by then.
    banner->Setup(banners, [this] { banner->Show(IsShow() && !IsAtHome()); });
}

// Buttons.

void CommonMenuMain::SetButtonEnabled(bool enabled) {
    // Includes the hidden button of a normal and special pair, so a later switch between the two
    // finds both alike.
    for (const auto& [id, type] : Buttons) GetElement(id).SetButtonEnabled(enabled);
}

// `element` is what gets shown, `animation` what moves in it; they may be the same id, as for the
// guild's badge. A hidden badge is not animated.
void CommonMenuMain::Badge(uint64_t element, uint64_t animation, bool isShown) {
    GetElement(element).SetActive(isShown);
    if (isShown) GetElement(animation).PlayAnimation("Wait");
}

void CommonMenuMain::SetRaidButtonState(RaidButtonState state, bool hasNotice) {
    const bool isSpecial = state == RaidButtonState::DisableSpecial || state == RaidButtonState::EnableSpecial;
    // Relies on the order of the enum, where both enabled states follow both disabled ones.
    // `EnableSpecial` gives the special button, pressable and with stamina; `DisableSpecial` gives
    // the same button without either.
    const bool isEnabled = state >= RaidButtonState::Enable;
    GetElement(Btn_Raid_Button).SetActive(!isSpecial);
    GetElement(Btn_Raid_Special).SetActive(isSpecial);
    GetElement(isSpecial ? Btn_Raid_Special : Btn_Raid_Button).SetButtonInteractableEx(isEnabled);
    GetElement(CanvasGroup_Raid_Stamina).SetActive(isEnabled);
    Badge(Img_Raid_Notice, AnimGrp_Raid_Notice, hasNotice);
}

void CommonMenuMain::UpdateRaidStamina(int32_t stamina) {
    // Anything outside the balls is cut to their range: 6 becomes 4, and -1 becomes 0.
    stamina = std::clamp(stamina, 0, int32_t(std::size(RaidStaminaBalls)));
    // The field starts at -1, which the clamp cannot yield, so the first call sets every ball.
    // After that an unchanged value costs nothing. A stamina of 3 lights the first three and turns
    // the fourth off.
    if (std::exchange(currentRaidStamina, stamina) == stamina) return;
    for (int32_t i = 0; i < int32_t(std::size(RaidStaminaBalls)); ++i) GetElement(RaidStaminaBalls[i]).SetActive(i < stamina);
}

void CommonMenuMain::SetAntButton(bool isEnabled, int32_t rounds, bool isSituationVisible, bool hasNotice) {
    // Which of the two buttons is used comes from the local data and not from the caller, so it is
    // read at each call.
    const bool isSpecial = Global::localData().antData.isAntSP;
    GetElement(Btn_Ant_Button).SetActive(!isSpecial);
    GetElement(Btn_Ant_Special).SetActive(isSpecial);
    GetElement(isSpecial ? Btn_Ant_Special : Btn_Ant_Button).SetButtonInteractableEx(isEnabled);
    GetElement(isSpecial ? Node_Special_Effects : Node_Button_Effects).SetActive(isEnabled);
    GetElement(Img_Ant_Situation).SetActive(isSituationVisible);
    const UIElementObject situation = GetElement(Txt_Situation_Text);
    // 0 rounds means the general notice; any other number is put into the text. The text is set
    // even while the situation itself is hidden.
    if (rounds != 0) situation.SetMessageId(MsgId::UICommonGlobalMenuAntRoundNotice, {{"Round", rounds}});
    else situation.SetMessageId(MsgId::UICommonGlobalMenuAntNotice);
    Badge(Img_Ant_Notice, AnimGrp_Ant_Notice, hasNotice);
}

void CommonMenuMain::SetRodButtonState(RodButtonState state, bool isSeasonBattleHeld) { newRodState = {state, isSeasonBattleHeld}; }

void CommonMenuMain::UpdateGuildButton(bool isReleased, bool existGuildNotice) {
    for (uint64_t button : {Btn_Guild_Button, Btn_Guild_Rod}) GetElement(button).SetButtonInteractableEx(isReleased);
    GetElement(Btn_GranWars_Button).SetButtonInteractableEx(GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGranWars));
    auto mark = [this](bool isShown) { Badge(AnimGrp_Guild_Notice, AnimGrp_Guild_Notice, isShown); };
    const auto guilds = Global::localData().GetParticipatingGuilDataList();
    // A known notice settles the badge without asking the chat, and so does having no guild.
    // Otherwise unread messages decide: for guild 12 the request is for "G12", and a count of 3
    // lights the badge. Until the answer comes, the badge stays as it was.
    if (existGuildNotice || guilds.empty()) return mark(existGuildNotice);
    SkyledgeChatController::Instance().GetMessageOneTime(
        "G" + std::to_string(guilds.front()->guildID), this, [mark](const SkyledgeChatController::Preview& chat) { mark(chat.count > 0); },
        SkyledgeChatController::UnreadMessageOnly);
}

// Reads lock and notice by itself, so it can be repeated at will; `OnOpened` does so at each
// opening.
void CommonMenuMain::UpdateZenbelRoomButton() {
    GetElement(Btn_Team_ZenbelRoom).SetButtonInteractableEx(GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel));
    GetElement(AnimGrp_ZenbelRoom_Notice).SetActive(Global::localData().temporary->zenbelRoomButtonNotice);
    GetElement(AnimGrp_ZenbelRoom_Icon).PlayAnimation("Wait");
}

void CommonMenuMain::SetServices(bool isShopRunning, bool isGachaRunning) {
    GetElement(Btn_Shop_Button).SetButtonInteractableEx(isShopRunning);
    GetElement(Btn_Gacha_Button).SetButtonInteractableEx(isGachaRunning);
}

void CommonMenuMain::UpdateShopButton(bool notice, uint32_t shopDecorationId) {
    Badge(Img_Shop_Notice, AnimGrp_Shop_Notice, notice);
    // This decoration has no picture on the button. It only permits the balloon, and
    // `CheckShopRecommendInfo` decides when that appears.
    shopDecorationIsRecommend = shopDecorationId == SHOPUIDECORATION::Recommend;
    const bool hasSale = shopDecorationId != SHOPUIDECORATION::NONE && !shopDecorationIsRecommend;
    GetElement(Node_Button_Sale).SetActive(hasSale);
    // Leaves before the table is read, so neither `NONE` nor `Recommend` is looked up for a
    // picture.
    if (!hasSale) return;
    const SHOPUIDECORATION row = Accessor::ShopUIDecoration[shopDecorationId];
    LoadButtonSprite(Img_Sale_Picture, row.image);
    // The row's offset counts from the point (-116.7, 39.8): an offset of (10, -5) puts the badge
    // at (-106.7, 34.8).
    if (notice) GetElement(AnimGrp_Shop_Notice).SetLocalPos({float(row.newMarkOffset[0]) - 116.7f, float(row.newMarkOffset[1]) + 39.8f, 0});
}

bool CommonMenuMain::CheckShopRecommendInfo() const {
    const SceneController& scenes = Global::sceneController();
    if (!shopDecorationIsRecommend || (scenes.currentSceneId != SCENES::Home && scenes.currentSceneId != SCENES::GachaSelect)) return false;
    // One opened detail screen is enough to hide the balloon; an empty list hides nothing.
    return std::ranges::none_of(scenes.GetSceneList<IDetailScene>(), &IDetailScene::IsOpened);
}

void CommonMenuMain::UpdateShopRecommendInfo(bool isShow) {
    showRecommendBalloon = isShow;
    Badge(CanvasGroup_Shop_Recommendation, AnimGrp_Shop_Recommendation, isShow);
}

// A limited gacha goes before the decoration, unless the decoration's row has `isMaximumPriority`.
// With one limited gacha and an ordinary row, the countdown shows, the decoration is hidden and
// that gacha's id is returned. With a row of maximum priority, the decoration shows and the result
// is 0. Only the first entry of the list is used.
uint32_t CommonMenuMain::UpdateGachaButtonInfo(uint32_t gachaDecorationId, bool visibleNewMark,
                                               const List<NwoGachaParam>& limitedGachaList) {
    const GACHAUIDECORATION row = gachaDecorationId ? Accessor::GachaUIDecoration[gachaDecorationId] : GACHAUIDECORATION();
    const bool isLimited = !limitedGachaList.empty() && !row.isMaximumPriority;
    const bool isDecorated = !isLimited && gachaDecorationId != 0;

    GetElement(AnimGrp_Gacha_Limited).SetActive(isLimited);
    limitedGachaEnd = isLimited ? limitedGachaList.front().end_date : 0;
    // Fills in the time at once instead of a second later: 1 + 1 is above the limit of 1 that
    // `UpdateGachaButtonLimitedTime` waits for.
    currentSecond = 1;
    UpdateGachaButtonLimitedTime(1);

    const std::string_view image = isDecorated ? std::string_view(row.image) : "";
    if (image.empty()) {
        // Makes a request still under way outdated, so its answer cannot bring the icon back after
        // it is hidden here.
        ++imageRequests[Img_Decoration_Icon];
        GetElement(Img_Decoration_Icon).SetActive(false);
    } else {
        // The flag shows the icon only when its picture has arrived.
        LoadButtonSprite(Img_Decoration_Icon, image, true);
    }
    const UIElementObject mark = GetElement(TxtLabel_Decoration_New);
    mark.SetActive(isDecorated && visibleNewMark);
    if (isDecorated && visibleNewMark) mark.SetLocalPos({float(row.newMarkOffset[0]), float(row.newMarkOffset[1]), 0});
    if (isDecorated) GetElement(AnimGrp_Button_Decoration).PlayAnimation("Loop");
    return isLimited ? uint32_t(limitedGachaList.front().gacha_id) : 0;
}

// Once a second.
void CommonMenuMain::UpdateGachaButtonLimitedTime(float deltaTime) {
    // With no end set, the time is not even added up.
    if (limitedGachaEnd == 0 || (currentSecond += deltaTime) <= 1) return;
    currentSecond = 0;
    const int32_t remaining = GeneralUtility::CalculateTimeDifferenceRoundUpSecond(limitedGachaEnd, false);
    // A remaining time of exactly 0 is still displayed; the offer ends below that.
    if (remaining < 0) {
        // Asked about once: the server may still list it.
        const int64_t end = std::exchange(limitedGachaEnd, 0);
        GetElement(AnimGrp_Gacha_Limited).SetActive(false);
        // `expiredGachaEnd` holds the end last asked about. Say 500 has passed: it is noted and
        // the next gacha is requested. If the answer brings 500 again, it matches and no second
        // request follows. If the call returns false, both fields are put back, and the next
        // second tries again.
        if (std::exchange(expiredGachaEnd, end) != end && !menu.ViewNextGachaButtonInfo()) {
            limitedGachaEnd = end;
            expiredGachaEnd = 0;
        }
        return;
    }
    const GeneralUtility::DayTime left = GeneralUtility::CalculateDayTime(remaining);
    const UIElementObject hours = GetElement(TxtLabel_Limited_Hours), days = GetElement(TxtLabel_Limited_Days);
    // Under a day the clock is shown, from one day on only the days. Both texts are filled in
    // either way. 5 hours and 7 minutes give "05" and "07" around the colon's message.
    hours.SetActive(left.day < 1);
    days.SetActive(left.day >= 1);
    auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    hours.SetText(twoDigits(left.hour) + MessageManager::GetMessage(MsgId::UICommonColonEx) + twoDigits(left.min));
    days.SetMessageId(MsgId::UILimitedGachaDay, {{"day", left.day}});
}

void CommonMenuMain::UpdateBoostInfo() {
    // Without a player status there is no boost.
    GetElement(Btn_BtnMenuMain_Boost).SetActive(Global::playerStatus() && Global::playerStatus()->IsBoostActive());
}

void CommonMenuMain::UpdateSpecialQuestLinkButton() {
    const uint32_t eventId = Global::questList() ? Global::questList()->GetLinkButtonQuestEventId() : 0;
    const SPECIALQUEST row = eventId ? Accessor::SpecialQuest[eventId] : SPECIALQUEST();
    const LinkPictures defaults = row.type < std::size(LinkPicturesOf) ? LinkPicturesOf[row.type] : LinkPicturesOf[0];
    // Passed on even when it is 0, so the link does not keep an earlier event.
    menu.SetSpcialQuestLinkEventId(eventId);
    // Either source is enough: a kind without default pictures still gets its button when the
    // event names an icon of its own.
    const bool isShown = defaults.button != 0 || !std::string_view(row.homeIconName).empty();
    GetElement(Btn_BtnMenuMain_SpecialQuest).SetActive(isShown);
    if (!isShown) return;
    // The event's own picture wins over the one of its kind; with neither, nothing is requested.
    auto load = [&](uint64_t element, std::string_view own, uint32_t texture) {
        if (!own.empty()) LoadButtonSprite(element, own);
        else if (texture) LoadButtonSprite(element, Accessor::Texture[texture].spriteName);
    };
    load(Img_SpecialQuest_Icon, row.homeIconName, defaults.button);
    load(Img_SpecialQuest_Glow, row.homeIconName, defaults.button);
    load(Img_SpecialQuest_Effect, row.homeIconEffName, defaults.effect);
    load(Img_SpecialQuest_Shadow, row.homeIconShadowName, defaults.shadow);
}

void CommonMenuMain::LoadButtonSprite(uint64_t elementId, std::string_view resourceName, bool showsThen) {
    if (resourceName.empty()) return;
    // The callback keeps a copy of the name, because the text behind the `string_view` may be gone
    // when the answer comes. Creating it also raises the element's number.
    Global::resourceSystem().RequestAsset(
        this, resourceName,
        [this, elementId, showsThen, name = std::string(resourceName), number = ++imageRequests[elementId]](std::shared_ptr<Asset> asset,
                                                                                                            const std::string&) {
            const auto* picture = dynamic_cast<const SpriteAsset*>(asset.get());
            // Only the latest request of an element may change it: if 1 and 2 are under way and 1
            // answers last, it is dropped. The element also stays as it is when there is neither a
            // loaded sprite nor a built-in picture of that name.
            if ((!picture && !HasPicture(name)) || number != imageRequests[elementId]) return;
            GetElement(elementId).ChangeSprite(picture ? picture->sprite : GetPicture(name));  // else the client's own
            if (showsThen) GetElement(elementId).SetActive(true);
        });
}

}  // namespace Orvane
