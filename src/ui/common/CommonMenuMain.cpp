/*
 * Runs the main menu, which opens and closes by animation, and keeps its buttons, badges and
 * pictures up to date. menuState goes from Closed through Open, while the animation runs, to
 * Opend, and back through Close. OnOpen and OnClose start the animations; the two
 * AnimationFinished methods complete the change and run the waiting callbacks. Update turns the
 * banners, counts down the limited gacha and applies a noted rod state. Pictures arrive after they
 * are asked for, so imageRequests numbers the requests of an element and LoadButtonSprite drops an
 * outdated answer.
 */
#include "ui/common/CommonMenuMain.h"

#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/Format.h"
#include "core/GeneralUtility.h"
#include "core/Global.h"
#include "core/MessageManager.h"
#include "core/SceneController.h"
#include "core/SceneObjectSingleton.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/Log.h"
#include "net/GlobalData.h"
#include "scenes/CommonGlobalMenu.h"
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
#include "ui/common/CommonGlobalMenuSceneScript.h"

namespace Orvane {

using namespace UIElement::CommonGlobalMenu;
using Menu = CommonGlobalMenuSceneScript;

namespace {

// The constructor gives each of these a listener and SetButtonEnabled switches them together. Raid
// and Ant stand here twice with the same target, because the plain and the special button take
// turns on screen.
constexpr std::pair<uint64_t, Menu::MenuType> Buttons[] = {
    {Btn_BtnMenuMain_BtnQUEST, Menu::QuestTop},
    {Btn_BtnMenuMain_BtnTEAM, Menu::TeamTop},
    {Btn_BtnMenuMain_Raid, Menu::MorvaTop},
    {Btn_BtnMenuMain_RaidSpecial, Menu::MorvaTop},
    {Btn_BtnMenuMain_Shop, Menu::ShopTop},
    {Btn_BtnMenuMain_Guild, Menu::GuildTop},
    {Btn_BtnMenuMain_Camp, Menu::CampTop},
    {Btn_BtnMenuMain_Gacha, Menu::GachaTop},
    {Btn_GranWars_Battle, Menu::GranWarsTop},
    {Btn_HomeGround_Home, Menu::HomeTop},
    {Btn_BtnMenuMain_Ant, Menu::AntTop},
    {Btn_BtnMenuMain_AntSpecial, Menu::AntTop},
    {Btn_BtnMenuMain_ZenbelRoom, Menu::ZenbelRoomTop},
    {Btn_Guild_Rod, Menu::RodTop},
    {Btn_BtnMenuMain_SpecialQuest, Menu::SpcialQuestLink},
    {Btn_BtnMenuMain_Wiki, Menu::WikiLink},
    {Btn_Recommendation_Recommended, Menu::ShopRecommendDialog},
};
constexpr uint64_t RaidStaminaBalls[] = {Img_RaidStamina_Ball1, Img_RaidStamina_Ball2, Img_RaidStamina_Ball3, Img_RaidStamina_Ball4};

bool IsAtHome() { return Global::sceneController().IsLoadComplete(SCENES::Home, true); }

// Pictures of the link to an event's quests, by the event's kind.
struct LinkPictures {
    uint32_t button, effect, shadow = TEXTURE::SpecialQuestShadowDefault;
};
// The event's type is the index, so the order must match: type 5 takes the area map row, the one
// that names a shadow of its own. Row 0 has no pictures and also serves a type past the end.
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

// The list is emptied before the first callback runs. A callback may open or close the menu and
// add to the same list; what it adds waits for the next run and does not disturb this loop.
void RunAll(std::vector<std::function<void()>>& callbacks) {
    for (const auto& callback : std::exchange(callbacks, {}))
        if (callback) callback();
}

}  // namespace

CommonMenuMain::CommonMenuMain(CommonGlobalMenuSceneScript& scene)
    : UIPartsBase(scene), menu(scene), banner(std::make_shared<CommonGlobalMenuBanner>(scene)) {
    // Some are pressed while they cannot be used, to learn why.
    for (const auto& [id, type] : Buttons)
        scene.eventDistributor.AddListenerById(id, [this, type = type](UIEvent& event) {
            if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn) menu.OnPressButton(type);
        });
    OnClick(Btn_BtnMenuMain_Boost, [] { BoostInfoDialog::OpenBoostInfoDialog(); });
    scene.eventDistributor.AddListenerById(Tog_uiMainmenu01_BtnMenu, [this](UIEvent&) {
        // A press while the menu is still opening or closing matches neither state and does
        // nothing.
        if (menuState == MenuState::Closed) OnOpen(true);
        else if (menuState == MenuState::Opend) OnClose(true);
    });
}

void CommonMenuMain::Initialize() {
    GetElement(Node_BtnMenuMain_GranWars).SetActive(false);
    GetElement(Txt_AntSituation_Situation).SetMessageId(MsgId::UICommonGlobalMenuAntNotice);
    GetElement(Btn_BtnMenuMain_Boost).SetActive(false);
    GetElement(CanvasGroup_uiMainmenu01_Ground).SetActive(false);
    UpdateShopButton(false, 0);
    banner->Initialize();
    GetElement(AnimGrp_uiMainmenu01_BtnMenu).PlayAnimation("Off");
    GetElement(Node_uiMainmenu01_BtnMenuMain).SetActive(false);
}

// Opening and closing. The end of one counts for nothing once the other has begun.

void CommonMenuMain::Open(std::function<void()> onFinished) {
    // Queued first, which serves all cases: an open menu answers at once, one that is opening
    // answers when its animation ends, and otherwise OnOpen starts the animation.
    onOpenFinished.push_back(std::move(onFinished));
    if (menuState == MenuState::Opend) return RunAll(onOpenFinished);
    OnOpen(false);
    UpdateSpecialQuestLinkButton();
    UpdateBoostInfo();
    GetElement(AnimGrp_BtnMenuMain_Gacha).PlayAnimation("Wait");
}

void CommonMenuMain::Close(std::function<void()> onFinished) {
    onCloseFinished.push_back(std::move(onFinished));
    OnClose(false);
}

void CommonMenuMain::OnOpen(bool playSE) {
    if (menuState == MenuState::Open || menuState == MenuState::Opend) return;
    // Set before the Out animation is stopped: should its end callback still run, it finds a state
    // other than Close and does nothing. OnClose does the same for In.
    menuState = MenuState::Open;
    onCloseFinished.clear();  // it has not closed after all
    GetElement(Node_uiMainmenu01_BtnMenuMain).SetActive(true);
    const bool isAtHome = IsAtHome(), isReview = GlobalData::Instance().storeReviewFlag;
    GetElement(Btn_HomeGround_Home).SetActive(!isAtHome);
    GetElement(Node_BtnMenuMain_HomeGround).SetActive(!isAtHome);
    GetElement(Btn_BtnMenuMain_Wiki).SetActive(!isAtHome && !isReview);
    if (isAtHome || isReview) banner->SetBaseObjectActive(false);
    if (!isAtHome) banner->Open();
    if (playSE) SceneObjectSingleton<SoundManager>::Instance().PlaySound(SOUNDCUE::SE_openmenu);
    GetElement(CanvasGroup_uiMainmenu01_Ground).SetActive(true);

    const UIElementObject whole = GetElement(AnimGrp_uiMainmenu01);
    whole.GetAnimationController().Stop("Out", true, true);
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(false);
    GetElement(AnimGrp_uiMainmenu01_BtnMenu).PlayAnimation("On");
    whole.PlayAnimation("In", this, [this] {
        if (menuState == MenuState::Open) OpenAnimationFinished();
    });
    Badge(Img_BtnMenuMain_QUESTIconexclamationm, AnimGrp_BtnMenuMain_QUESTIconexclamationm, !QuestUtility::IsLastChapterCleared());
    UpdateShopRecommendInfo(CheckShopRecommendInfo());
}

void CommonMenuMain::OpenAnimationFinished() {
    menuState = MenuState::Opend;
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(true);
    for (uint64_t waiting : {AnimGrp_BtnMenuMain_RaidNotice, AnimGrp_BtnMenuMain_QUESTIconexclamationm, AnimGrp_Shop_Notice, AnimGrp_BtnMenuMain_AntNotice})
        GetElement(waiting).PlayAnimation("Wait");
    // SetAntButton shows the effects while the button can be used, so a button that cannot be used
    // does not start its animation here.
    for (auto [button, effects] : {std::pair(AnimGrp_BtnMenuMain_Ant, Node_Ant_Effects), {AnimGrp_BtnMenuMain_AntSpecial, Node_AntSpecial_Effects}})
        if (const SceneObject* shown = GetElement(effects).GetSceneObject(); shown && shown->IsActive()) GetElement(button).PlayAnimation("Wait");
    GetElement(AnimGrp_Gacha_Decoration).PlayAnimation("Loop");
    UpdateZenbelRoomButton();
    // Last, since a callback may close the menu and should find it fully open.
    RunAll(onOpenFinished);
}

void CommonMenuMain::OnClose(bool playSE) {
    // Without this, the callback of a Close on a closed menu would wait for an animation that does
    // not start.
    if (menuState == MenuState::Closed) return RunAll(onCloseFinished);
    if (menuState == MenuState::Close) return;
    menuState = MenuState::Close;
    if (playSE) SceneObjectSingleton<SoundManager>::Instance().PlaySound(SOUNDCUE::SE_closemenu);
    const UIElementObject whole = GetElement(AnimGrp_uiMainmenu01);
    whole.GetAnimationController().Stop("In", true, true);
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(false);
    GetElement(AnimGrp_uiMainmenu01_BtnMenu).PlayAnimation("Off");
    whole.PlayAnimation("Out", this, [this] {
        if (menuState == MenuState::Close) CloseAnimationFinished();
    });
}

void CommonMenuMain::CloseAnimationFinished() {
    menuState = MenuState::Closed;
    GetElement(Tog_uiMainmenu01_BtnMenu).SetToggleInteractable(true);
    banner->SetBaseObjectActive(false);
    GetElement(Node_uiMainmenu01_BtnMenuMain).SetActive(false);
    GetElement(CanvasGroup_uiMainmenu01_Ground).SetActive(false);
    // Run after everything is hidden, so a callback that opens the menu again is not undone by the
    // lines above.
    RunAll(onCloseFinished);
}

void CommonMenuMain::Update(float deltaTime) {
    if (menuState == MenuState::Opend) {
        banner->Update(deltaTime);
        // Called on a change alone, because Badge would otherwise start the Wait animation anew on
        // every update.
        if (const bool shows = CheckShopRecommendInfo(); shows != showRecommendBalloon) UpdateShopRecommendInfo(shows);
    }
    // Runs in every menu state, so a gacha that ends while the menu is closed is noticed too.
    UpdateGachaButtonLimitedTime(deltaTime);
    // A state that comes while the menu is closed or closing is kept until it opens. A later one
    // replaces it, so the icon goes straight to the newest.
    if (!newRodState || menuState == MenuState::Close || menuState == MenuState::Closed) return;
    const auto [state, isSeasonBattleHeld] = *std::exchange(newRodState, {});
    const UIElementObject icon = GetElement(AnimGrp_Rod_Icon);
    icon.PlayAnimation(state == RodButtonState::Preparation ? "Preparation" : state == RodButtonState::Battle ? "Battle" : "Unopened");
    GetElement(Node_Rod_Season).SetActive(isSeasonBattleHeld);
    icon.PlayAnimation("Wait");
}

void CommonMenuMain::SetGlobalMenuBanner(const List<NwoBanner>& banners) {
    banner->Setup(banners, [this] {
        // The pictures may come after the menu was closed. Nothing is opened then; OnOpen shows
        // the banners the next time the menu opens away from home.
        if (banner->numOfBanners() == 0 || menuState != MenuState::Opend) {
            if (banner->numOfBanners() == 0) banner->SetBaseObjectActive(false);
        } else if (!IsAtHome()) {
            banner->Open();
        }
    });
}

// Buttons.

void CommonMenuMain::SetButtonEnabled(bool enabled) {
    for (const auto& [id, type] : Buttons) GetElement(id).SetButtonEnabled(enabled);
}

void CommonMenuMain::Badge(uint64_t element, uint64_t animation, bool isShown) {
    GetElement(element).SetActive(isShown);
    if (isShown) GetElement(animation).PlayAnimation("Wait");
}

void CommonMenuMain::SetRaidButtonState(RaidButtonState state, bool hasNotice) {
    const bool isSpecial = state == RaidButtonState::DisableSpecial || state == RaidButtonState::EnableSpecial;
    // Relies on the order of the enum: the states that allow use must stand at Enable or after it.
    const bool isEnabled = state >= RaidButtonState::Enable;
    GetElement(Btn_BtnMenuMain_Raid).SetActive(!isSpecial);
    GetElement(Btn_BtnMenuMain_RaidSpecial).SetActive(isSpecial);
    // Just the visible one of the pair is set; the other gets its setting from the call that
    // brings it up.
    GetElement(isSpecial ? Btn_BtnMenuMain_RaidSpecial : Btn_BtnMenuMain_Raid).SetButtonInteractableEx(isEnabled);
    GetElement(CanvasGroup_BtnMenuMain_RaidStamina).SetActive(isEnabled);
    Badge(Img_BtnMenuMain_RaidNotice, AnimGrp_BtnMenuMain_RaidNotice, hasNotice);
}

void CommonMenuMain::UpdateRaidStamina(int32_t stamina) {
    // There are four balls, so 6 counts as 4 and a negative number as 0. The clamped number is
    // what gets stored, so going from 5 to 6 changes nothing.
    stamina = std::clamp(stamina, 0, int32_t(std::size(RaidStaminaBalls)));
    if (std::exchange(currentRaidStamina, stamina) == stamina) return;
    for (int32_t i = 0; i < int32_t(std::size(RaidStaminaBalls)); ++i) GetElement(RaidStaminaBalls[i]).SetActive(i < stamina);
}

void CommonMenuMain::SetAntButton(bool isEnabled, int32_t rounds, bool isSituationVisible, bool hasNotice) {
    const bool isSpecial = Global::localData().antData.isAntSP;
    GetElement(Btn_BtnMenuMain_Ant).SetActive(!isSpecial);
    GetElement(Btn_BtnMenuMain_AntSpecial).SetActive(isSpecial);
    GetElement(isSpecial ? Btn_BtnMenuMain_AntSpecial : Btn_BtnMenuMain_Ant).SetButtonInteractableEx(isEnabled);
    GetElement(isSpecial ? Node_AntSpecial_Effects : Node_Ant_Effects).SetActive(isEnabled);
    GetElement(Img_BtnMenuMain_AntSituation).SetActive(isSituationVisible);
    const UIElementObject situation = GetElement(Txt_AntSituation_Situation);
    if (rounds != 0) situation.SetMessageId(MsgId::UICommonGlobalMenuAntRoundNotice, {{"Round", rounds}});
    else situation.SetMessageId(MsgId::UICommonGlobalMenuAntNotice);
    Badge(Img_BtnMenuMain_AntNotice, AnimGrp_BtnMenuMain_AntNotice, hasNotice);
}

// Noted here and played by Update once the menu is opening or open.
void CommonMenuMain::SetRodButtonState(RodButtonState state, bool isSeasonBattleHeld) { newRodState = {state, isSeasonBattleHeld}; }

void CommonMenuMain::UpdateGuildButton(bool isReleased, bool existGuildNotice) {
    GetElement(Btn_BtnMenuMain_Guild).SetButtonInteractableEx(isReleased);
    Badge(AnimGrp_Guild_Notice, AnimGrp_Guild_Notice, existGuildNotice);
    if (!existGuildNotice && !Global::localData().GetParticipatingGuilDataList().empty())
        Pending("marks the guild button while its chat has unread messages");
}

void CommonMenuMain::UpdateZenbelRoomButton() {
    GetElement(Btn_BtnMenuMain_ZenbelRoom).SetButtonInteractableEx(GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel));
    GetElement(AnimGrp_ZenbelRoom_Notice).SetActive(Global::localData().temporary->zenbelRoomButtonNotice);
    GetElement(AnimGrp_ZenbelRoom_Icon).PlayAnimation("Wait");
}

void CommonMenuMain::SetServices(bool isShopRunning, bool isGachaRunning) {
    GetElement(Btn_BtnMenuMain_Shop).SetButtonInteractableEx(isShopRunning);
    GetElement(Btn_BtnMenuMain_Gacha).SetButtonInteractableEx(isGachaRunning);
}

void CommonMenuMain::UpdateShopButton(bool notice, uint32_t shopDecorationId) {
    Badge(Img_Shop_Notice, AnimGrp_Shop_Notice, notice);
    // A decoration is either the recommendation or a sale, not both. This sets just the flag; the
    // balloon follows in Update while the menu is open, once CheckShopRecommendInfo agrees.
    shopDecorationIsRecommend = shopDecorationId == SHOPUIDECORATION::Recommend;
    const bool hasSale = shopDecorationId != SHOPUIDECORATION::NONE && !shopDecorationIsRecommend;
    GetElement(Node_Shop_Sale).SetActive(hasSale);
    if (!hasSale) return;
    const SHOPUIDECORATION row = Accessor::ShopUIDecoration[shopDecorationId];
    LoadButtonSprite(Img_Sale_Picture, row.image);
    // The table's offset is moved by a fixed amount: 100 and 0 put the mark at -16.7 and 39.8.
    // Without a sale the mark stays where it was last put.
    if (notice) GetElement(AnimGrp_Shop_Notice).SetLocalPos({float(row.newMarkOffset[0]) - 116.7f, float(row.newMarkOffset[1]) + 39.8f, 0});
}

// The balloon needs the recommending decoration, the home or gacha selection scene, and no opened
// detail scene. These can change while the menu is open, so Update keeps asking.
bool CommonMenuMain::CheckShopRecommendInfo() const {
    const SceneController& scenes = Global::sceneController();
    if (!shopDecorationIsRecommend || (scenes.currentSceneId != SCENES::Home && scenes.currentSceneId != SCENES::GachaSelect)) return false;
    return std::ranges::none_of(scenes.GetSceneList<IDetailScene>(), &IDetailScene::IsOpened);
}

void CommonMenuMain::UpdateShopRecommendInfo(bool isShow) {
    showRecommendBalloon = isShow;
    Badge(CanvasGroup_Shop_Recommendation, AnimGrp_Shop_Recommendation, isShow);
}

// Chooses between two looks of the button: limited, with a countdown, or decorated. A limited
// gacha wins unless the decoration has isMaximumPriority. The first in the list is the one used;
// its id is returned, or 0 when the limited look is not chosen.
uint32_t CommonMenuMain::UpdateGachaButtonInfo(uint32_t gachaDecorationId, bool visibleNewMark, const List<NwoGachaParam>& limitedGachaList) {
    const GACHAUIDECORATION row = gachaDecorationId ? Accessor::GachaUIDecoration[gachaDecorationId] : GACHAUIDECORATION();
    const bool isLimited = !limitedGachaList.empty() && !row.isMaximumPriority;
    const bool isDecorated = !isLimited && gachaDecorationId != 0;

    GetElement(AnimGrp_Gacha_Limited).SetActive(isLimited);
    limitedGachaEnd = isLimited ? limitedGachaList.front().end_date : 0;
    // With 1 noted here and 1 more passed in, the sum of 2 is over the limit of 1, so the
    // countdown is written at once and not a second later.
    currentSecond = 1;
    UpdateGachaButtonLimitedTime(1);

    const std::string_view image = isDecorated ? std::string_view(row.image) : "";
    if (image.empty()) {
        // Outdates a picture still on its way, which would otherwise switch the icon on again when
        // it comes.
        ++imageRequests[Img_Decoration_Icon];
        GetElement(Img_Decoration_Icon).SetActive(false);
    } else {
        // A hidden icon is switched on when its new picture is there, so the former one does not
        // flash up.
        LoadButtonSprite(Img_Decoration_Icon, image, true);
    }
    const UIElementObject mark = GetElement(TxtLabel_Decoration_New);
    mark.SetActive(isDecorated && visibleNewMark);
    if (isDecorated && visibleNewMark) mark.SetLocalPos({float(row.newMarkOffset[0]), float(row.newMarkOffset[1]), 0});
    if (isDecorated) GetElement(AnimGrp_Gacha_Decoration).PlayAnimation("Loop");
    return isLimited ? uint32_t(limitedGachaList.front().gacha_id) : 0;
}

// Once a second.
void CommonMenuMain::UpdateGachaButtonLimitedTime(float deltaTime) {
    if (limitedGachaEnd == 0 || (currentSecond += deltaTime) <= 1) return;
    currentSecond = 0;
    const int32_t remaining = GeneralUtility::CalculateTimeDifferenceRoundUpSecond(limitedGachaEnd, false);
    if (remaining < 0) {
        // Asked about once: the server may still list it.
        const int64_t end = std::exchange(limitedGachaEnd, 0);
        GetElement(AnimGrp_Gacha_Limited).SetActive(false);
        // The end is stored before the menu is asked, so if UpdateGachaButtonInfo brings the same
        // end back, it is hidden without a second question. If the menu answers false,
        // limitedGachaEnd is put back and expiredGachaEnd cleared, and the question is repeated
        // about a second later.
        if (std::exchange(expiredGachaEnd, end) != end && !menu.ViewNextGachaButtonInfo()) {
            limitedGachaEnd = end;
            expiredGachaEnd = 0;
        }
        return;
    }
    const GeneralUtility::DayTime left = GeneralUtility::CalculateDayTime(remaining);
    const UIElementObject hours = GetElement(TxtLabel_Limited_Hours), days = GetElement(TxtLabel_Limited_Days);
    // From one full day on the days are shown, below that hours and minutes: 3 hours and 5 minutes
    // give 03 and 05 with the colon message between them.
    hours.SetActive(left.day < 1);
    days.SetActive(left.day >= 1);
    auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    hours.SetText(twoDigits(left.hour) + MessageManager::GetMessage(MsgId::UICommonColonEx) + twoDigits(left.min));
    days.SetMessageId(MsgId::UILimitedGachaDay, {{"day", left.day}});
}

void CommonMenuMain::UpdateBoostInfo() {
    GetElement(Btn_BtnMenuMain_Boost).SetActive(Global::playerStatus() && Global::playerStatus()->IsBoostActive());
}

void CommonMenuMain::UpdateSpecialQuestLinkButton() {
    const uint32_t eventId = Global::questList() ? Global::questList()->GetLinkButtonQuestEventId() : 0;
    const SPECIALQUEST row = eventId ? Accessor::SpecialQuest[eventId] : SPECIALQUEST();
    const LinkPictures defaults = row.type < std::size(LinkPicturesOf) ? LinkPicturesOf[row.type] : LinkPicturesOf[0];
    // Handed over before the return below, so that without an event the menu does not keep the
    // former id.
    menu.SetSpcialQuestLinkEventId(eventId);
    const bool isShown = defaults.button != 0 || !std::string_view(row.homeIconName).empty();
    GetElement(Btn_BtnMenuMain_SpecialQuest).SetActive(isShown);
    if (!isShown) return;
    // The event's own picture goes before the default of its kind. With neither, the element keeps
    // the picture it had.
    auto load = [&](uint64_t element, std::string_view own, uint32_t texture) {
        if (!own.empty()) LoadButtonSprite(element, own);
        else if (texture) LoadButtonSprite(element, Accessor::Texture[texture].spriteName);
    };
    load(Img_SpecialQuest_Icon, row.homeIconName, defaults.button);
    load(Img_SpecialQuest_Glow, row.homeIconName, defaults.button);
    load(Img_SpecialQuest_Effect, row.homeIconEffName, defaults.effect);
    load(Img_SpecialQuest_Shadow, row.homeIconShadowName, defaults.shadow);
}

// An element may be given a new picture while an earlier one is still loading, and the answers may
// come in another order. Each request takes the element's next number: with requests 1 and 2 out,
// the answer to 1 is dropped. Elements are counted apart, so icon and glow do not cancel each
// other.
void CommonMenuMain::LoadButtonSprite(uint64_t elementId, std::string_view resourceName, bool showsThen) {
    if (resourceName.empty()) return;
    Global::resourceSystem().RequestAsset(
        this, resourceName, [this, elementId, showsThen, number = ++imageRequests[elementId]](std::shared_ptr<Asset> asset, const std::string&) {
            const auto* picture = dynamic_cast<const SpriteAsset*>(asset.get());
            // A failed load, or an asset that is not a sprite, leaves the element as it was.
            if (!picture || number != imageRequests[elementId]) return;
            GetElement(elementId).ChangeSprite(picture->sprite);
            if (showsThen) GetElement(elementId).SetActive(true);
        });
}

}  // namespace Orvane
