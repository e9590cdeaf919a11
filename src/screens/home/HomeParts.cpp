/*
 * Drives three parts of the home screen: a banner strip that opens as its banners arrive, a
 * background that changes between day and night, and side buttons that hand their clicks to
 * HomeSceneScript. The scene updates the strip and the background once the server's first reply is
 * in. The side buttons start without badges, and the scene lights them from that reply.
 */
#include "screens/home/HomeParts.h"

#include "data/GeneralUtility.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "scenes/Home.h"
#include "screens/home/HomeSceneScript.h"
#include "tables/Accessor.h"
#include "tables/System.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::Home;

// Banners.

HomeBanner::HomeBanner(UISceneBase& scene)
    : BannerStrip(scene, Node_uiHome01_BnrScrollViewset,
                  {.banner = Btn_Content_BannerSet,
                   .image = Img_Content_BannerSet,
                   .ball = Tog_Ballset_Ball,
                   .arrowLeft = Btn_BtnArrowSetL_BtnArrow,
                   .arrowRight = Btn_BtnArrowSetR_BtnArrow,
                   .arrowLeftPicture = Btn_BtnArrowSetL_BtnArrow,
                   .arrowRightPicture = Btn_BtnArrowSetR_BtnArrow}) {
    Initialize();
    GetElement(HLayout_BnrScrollViewset_Ballset).SetActive(false);
    ShowArrows(false);
}

// The callback runs per banner loaded. If index 2 arrives first, count is 1 and it is shown; index
// 1 then adds the balls and arrows but leaves the picture; index 0 takes over when it comes.
void HomeBanner::Setup(List<NwoBanner> banners) {
    if (GlobalData::Instance().storeReviewFlag) return;
    LoadBanners(std::move(banners), [this](int index) {
        const int count = numOfBanners();
        if (count == 0) return;
        Open();
        if (count == 1 || index == 0) ShowBanner(index);  // the first to arrive, until the first in the list has come
        if (count < 2) return;
        GetElement(HLayout_BnrScrollViewset_Ballset).SetActive(true);
        ShowArrows(true);
        GetRoot().PlayAnimation("Play");
    });
}

void HomeBanner::Update(float deltaTime) {
    const SceneObject* home = GetElement(Canvas_uiHome01).GetSceneObject();
    // Time spent while the home canvas is hidden does not count towards the next banner.
    if (home && home->IsActive()) UpdateTimer(deltaTime);
    else autoTimer = 0;
}

// The background.

HomeBg::BgState HomeBg::GetState(int hour) {
    // The first bound belongs to the day, the second to the night: with 6 and 18, hours 6 to 17
    // give Noon, and 18 or 5 gives Night.
    const bool isDay =
        Accessor::Constant[CONSTANT::BGChangeTimeNoon].value <= hour && hour < Accessor::Constant[CONSTANT::BGChangeTimeNight].value;
    return isDay ? BgState::Noon : BgState::Night;
}

void HomeBg::Update(float) {
    const BgState state = GetState(GeneralUtility::UnixTimeToDateTime(Clock::UnixSeconds()).Hour());
    // The new state is stored before the comparison, so an animation starts at a change and not in
    // each frame.
    const BgState before = std::exchange(currentBgState, state);
    if (before == state) return;
    const std::string& group = state == BgState::Noon ? inAnimationKey : outAnimationKey;
    UIAnimationController& night = GetElement(AnimGrp_uicomBgSet0102_HomeBg).GetAnimationController();
    night.Play(group);
    if (before == BgState::None) night.Skip(group);  // the player never sees the other
}

// The buttons at the side.

HomeStateSubMenu::HomeStateSubMenu(HomeSceneScript& home) : UIPartsBase(home, AnimGrp_uiHome01) {
    OnClick(Btn_BtnMenuSub_MenuSub01, [&home] { home.OnPressNoticeButton(); });
    OnClick(Btn_BtnMenuSub_MenuSub02, [&home] { home.OnPressFriendButton(); });
    OnClick(Btn_BtnMenuSub_MenuSub03, [&home] { home.OnPressAchievementButton(); });
    OnClick(Btn_IconDaily_BtnDaily, [&home] { home.OnPressAchievementButton(); });
    OnClick(Btn_BtnMenuSub_MenuSub04, [&home] { home.OnPressPresentBoxButton(); });
}

void HomeStateSubMenu::Initialize() {
    if (GlobalData::Instance().storeReviewFlag) GetElement(Btn_BtnMenuSub_MenuSub01).SetActive(false);
    // Badges stay dark until HomeSceneScript::ApplyNotice finds a reason to show them.
    for (uint64_t badge : {Img_MenuSub01_Iconexclamation, Img_MenuSub02_Iconexclamation, Img_MenuSub03_Iconexclamation,
                           Img_MenuSub04_Iconexclamation, Img_MenuSub03_IconDaily})
        GetElement(badge).SetActive(false);
    Open();
}

}  // namespace Orvane
