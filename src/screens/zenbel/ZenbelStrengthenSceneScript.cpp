/*
 * Keeps the chosen Zenbel, leads from page to page and sends what the pages have decided to the
 * server. Choosing one fires onChange so that the pages begin again, then gives the lesson of the
 * page and after it the news of abilities. Orders go through Send, which fires onChange on success
 * and only then runs the ending of that order, where gains are celebrated or played. The member
 * zenbel is shared by all of this and may change while a reply or a lesson is pending, so late
 * callbacks compare it with the one they began with.
 */
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"

#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/TutorialSystemManager.h"
#include "net/NetworkManager.h"
#include "net/api/Zenbel.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/icons/ChooseIcon.h"
#include "screens/zenbel/ZenbelAbilityUpProduction.h"
#include "screens/zenbel/ZenbelRoom.h"
#include "screens/zenbel/ZenbelSetAbilityPage.h"
#include "screens/zenbel/ZenbelStrengthenCommonView.h"
#include "screens/zenbel/ZenbelStrengthenPages.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace ZenbelStrengthenUtility;
using Page = ZenbelStrengthenPage;

SCENE_SCRIPT(ZenbelStrengthenSceneScript);

// --- Coming and going

// What it has eaten until now is asked for first.
void ZenbelStrengthenSceneScript::OnPreAwake() {
    Needs({SCENES::ZenbelAbilitySet, SCENES::ZenbelSet, SCENES::IconSet, SCENES::IconList});
    // The callback is empty but holds the object from DelayEntry, which thus lives for as long as
    // CatchUp keeps the callback.
    ZenbelRoom::CatchUp([entry = DelayEntry()] {});
}

void ZenbelStrengthenSceneScript::OnInitialize() {
    AddPage<ZenbelStrengthenCommonView>(Page::Common, {.staysBelow = true});
    AddPage<ZenbelSkillSettingPage>(Page::SkillSetting, {.isRoot = true});
    AddPage<ZenbelLevelLimitPage>(Page::LevelLimitRelease, {.isRoot = true});
    AddPage<ZenbelSetAbilityPage>(Page::SetAbility, {.scene = SCENES::ZenbelSetAbility, .isSkippedByBack = true});
    // The common view comes first and stays below the others. The first real page follows in
    // OnInEventPost.
    ChangeState(Page::Common);
}

void ZenbelStrengthenSceneScript::OnInEventPost() {
    // Whoever led here may have set zenbel already. It is taken out before the page changes, so
    // that OnPageChanged finds none and gives no lesson; Choose then gives it once. The player's
    // own record is looked up by serverId and takes the place of the object that was handed in.
    const auto named = std::exchange(zenbel, nullptr);
    ChangeState(Page::SkillSetting);
    if (named) Choose(Data::LocalData::Instance().GetOwnZenbel(named->serverId));
}

void ZenbelStrengthenSceneScript::ShowTitle() {
    constexpr int AbilitiesTitle = 7278;
    using Title = UICOMMONTITLEGUIDESETTINGS;
    if (GetCurrentPage() == Page::SetAbility) OpenTitleMessage(MessageManager::GetMessage(AbilitiesTitle));
    else
        OpenTitleAndGuide(GetCurrentPage() == Page::LevelLimitRelease ? Title::TitleGuideZenbelStrengthenLevelLimit
                                                                      : Title::TitleGuideZenbelStrengthenStatus);
}

void ZenbelStrengthenSceneScript::OnPageChanged() {
    if (GetCurrentPage() == Page::Common) return;  // it is still coming
    // Pages 0 and 1 are also the numbers of their tabs. SetAbility has no tab, so the one that led
    // to it stays marked.
    if (GetCurrentPage() != Page::SetAbility) shownTab = int(GetCurrentPage());
    ShowTitle();
    if (zenbel) Teach([] {});
}

// The page may have changed under the list of Zenbel.
void ZenbelStrengthenSceneScript::ClosedDetail() {
    PagedScreen::ClosedDetail();
    ShowTitle();
}

// The lessons stand in the order of the enum, and Common has none: calling this while Common is
// the current page would read past the array. What follows runs whatever the dialog reports.
void ZenbelStrengthenSceneScript::Teach(std::function<void()> then) {
    constexpr uint32_t Lessons[] = {TUTORIALPHASEID::FirstScreenZenbelAllocateSkillPhaseId,
                                    TUTORIALPHASEID::FirstScreenZenbelPotentialUpPhaseId,
                                    TUTORIALPHASEID::FirstScreenZenbelSetAbilityPhaseId};
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(Lessons[int(GetCurrentPage())], this,
                                                             [then = std::move(then)](bool) { then(); });
}

// A lesson that runs wants to be heard.
void ZenbelStrengthenSceneScript::OnBackEvent() {
    const bool isLesson =
        DataUtility::IsTutorial() && !DataUtility::IsFirstTutorial(Singleton<TutorialSystemManager>::Instance().nowPhaseId);
    if (!isLesson) PagedScreen::OnBackEvent();
}

void ZenbelStrengthenSceneScript::LeaveScreen() {
    const uint32_t target = Data::LocalData::Instance().GetSceneBackTarget(sceneId);
    // The customize screen has to be told its page before the change of scene begins. Without a
    // target to go back to, the way leads Home.
    if (target == SCENES::CharacterCustomize) CharacterCustomizeSceneScript::SetStartPageType(CustomizePage::Zenbel);
    Global::transitionController().ChangeScene(target ? target : uint32_t(SCENES::Home));
}

BottomMenuTabs ZenbelStrengthenSceneScript::CreateBottomMenuTabSetting() {
    constexpr int Names[] = {7317, 7318};
    // The index is cast straight to a page, so the names must keep the order of the enum: 0 for
    // SkillSetting, 1 for LevelLimitRelease.
    return MakeBottomMenuTabs(Names, std::identity(), [this](int index) { ChangeState(Page(index)); });
}

ZenbelStrengthenCommonView* ZenbelStrengthenSceneScript::GetCommon() const { return GetPage<ZenbelStrengthenCommonView>(Page::Common); }

// --- Who

void ZenbelStrengthenSceneScript::ChooseZenbel() {
    constexpr int Selected = 7417;
    ChooseIcon({.kind = IconListKind::Zenbel,
                .list = {.settingId = ICONLISTSETTING::ZenbelStrengthenZenbel, .option = IconListOption::DisablePossession},
                .getStatus =
                    [this](const IconData& data) {
                        const auto* one = GetIf<Zenbel>(data);
                        return IconStatus{.isNew = one && one->isNew,
                                          .isUsing = one && one == zenbel.get(),
                                          .usingText = MessageManager::GetMessage(Selected)};
                    },
                .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideZenbelSelectStrengthen,
                .canRemove = zenbel != nullptr},
               this, [this](const IconData& chosen) {
                   // Removing the choice brings no Zenbel here, and Choose accepts null for that.
                   const auto* one = GetIf<Zenbel>(chosen);
                   Choose(one ? Data::LocalData::Instance().GetOwnZenbel(one->serverId) : nullptr);
               });
}

// Null is allowed and means that nobody is chosen. onChange fires even then, because the pages
// hide their panels on it.
void ZenbelStrengthenSceneScript::Choose(std::shared_ptr<Zenbel> chosen) {
    zenbel = std::move(chosen);
    // The news belonged to the Zenbel before.
    news.clear();
    if (GetCurrentPage() == Page::SetAbility) Back();
    onChange();
    if (zenbel)
        Teach([this, target = zenbel] {
            // Another one may have been chosen while the lesson was open. Its own call to Choose
            // brings its news, so this one stays silent.
            if (zenbel == target) TellNews(GetNewAbility(*zenbel), GetUpdateAbility(*zenbel));
        });
}

void ZenbelStrengthenSceneScript::OpenAbilities(std::optional<int> place) {
    if (!zenbel) return;
    AbilityPlan worn;
    worn.Begin(*zenbel);
    // The place is set before the page opens, so that the page can start from it. Without a given
    // place, the first that FindFree reports among the worn abilities is used.
    if (auto* page = GetPage<ZenbelSetAbilityPage>(Page::SetAbility)) page->ChoosePlace(place.value_or(worn.FindFree()));
    ChangeState(Page::SetAbility);
}

// --- Orders

template <class Api>
void ZenbelStrengthenSceneScript::Send(const Api& api, std::function<void()> onDone) {
    // While an order of the same kind is on its way, a second one is dropped, so a quick double
    // press sends one request.
    if (Global::networkManager().HasRequestApi<Api>()) return;
    Global::networkManager().Connect(api, this, [this, target = zenbel, onDone = std::move(onDone)](Api& done) {
        if (done.Result() != ApiCore::SUCCESS) return false;
        // The order has succeeded, but the player now looks at another Zenbel. The reply counts as
        // handled, and nothing is redrawn or celebrated for the wrong one.
        if (zenbel != target) return true;
        // The pages must begin again from the renewed record before the ending runs, since that
        // may open something on top of them.
        onChange();
        onDone();
        return true;
    });
}

void ZenbelStrengthenSceneScript::AllocateSkillPoints(const SkillPointPlan& plan) {
    constexpr int SkillPoints = 7406;
    ApiZenbelAllocateskillpoint api;
    api.request = {uint32_t(zenbel->serverId), uint32_t(plan[ZenbelPath::Attack].Sum()), uint32_t(plan[ZenbelPath::Defense].Sum()),
                   uint32_t(plan[ZenbelPath::Agility].Sum()), uint32_t(plan[ZenbelPath::Special].Sum())};
    // The list from before is taken now, while the record is still old, because the ending sees it
    // renewed. With abilities 1 and 2 before and 1, 2 and 5 after, only 5 counts as gained. The
    // celebration for points is kept for when nothing was gained.
    Send(api, [this, before = GetEnableAbilityList(*zenbel)] {
        Abilities gained = GetEnableAbilityList(*zenbel);
        std::erase_if(gained, [&](const ZenbelAbility& one) { return std::ranges::count(before, one.uid, &ZenbelAbility::uid) > 0; });
        if (gained.empty()) GetCommon()->Celebrate(SkillPoints);
        else TellNews(std::move(gained), {});
    });
}

void ZenbelStrengthenSceneScript::ResetSkillPoints() {
    ApiZenbelResetskillpoint api;
    api.request.target_zenbel_id = uint32_t(zenbel->serverId);
    // There is nothing to celebrate; the onChange in Send is what redraws the page.
    Send(api, [] {});
}

void ZenbelStrengthenSceneScript::RaiseLevelLimit(const List<NwoItem>& items) {
    constexpr int Level = 7405;
    ApiZenbelLevellimitup api;
    api.request = {uint32_t(zenbel->serverId), items};
    Send(api, [this] { GetCommon()->Celebrate(Level); });
}

void ZenbelStrengthenSceneScript::SetAbilities(const AbilityPlan& plan) {
    constexpr int AbilitiesSet = 7407;
    ApiZenbelSetability api;
    api.request.target_zenbel_id = uint32_t(zenbel->serverId);
    for (int place = 0; place < AbilityPlan::Places; ++place) {
        const ZenbelAbility& ability = plan[place];
        // Special places name their slot. The others send only the kit, one entry for each place
        // in rising order and with none left out.
        if (AbilityPlan::IsSpecial(place))
            api.request.ability_list.push_back(
                {.ability_id = ability.uid, .value = ability.value, .slot = place, .is_default = ability.isDefault});
        else api.request.set_item_list.push_back(ability.abilityKitId);
    }
    // Both lists are marked as present even if one of them stayed empty.
    api.request.ability_list.present = api.request.set_item_list.present = true;
    // The plan is only borrowed, and Send fires onChange before the ending runs, so the answer is
    // read beforehand.
    Send(api, [this, bringsNew = plan.BringsNew()] {
        if (GetCurrentPage() == Page::SetAbility) Back();
        if (bringsNew) GetCommon()->Celebrate(AbilitiesSet);
    });
}

// --- News: first what it has learnt, then what it does better. The server hears of it once.

void ZenbelStrengthenSceneScript::TellNews(Abilities gained, Abilities raised) {
    // With nothing to tell, the server is not told either. Otherwise a Zenbel must be chosen, as
    // its ids are read below.
    if (gained.empty() && raised.empty()) return;
    for (const auto* abilities : {&gained, &raised})
        for (const ZenbelAbility& ability : *abilities) news.push_back(ability.uid);
    ApiZenbelAlreadyreadability api;
    api.request.target_zenbel_id = uint32_t(zenbel->serverId);
    // Nobody owns this request, as nothing on the screen depends on its reply.
    Global::networkManager().Connect(api, Owner::Nobody(), [](ApiZenbelAlreadyreadability&) {});

    auto finish = [this](bool wantsToSet) {
        if (wantsToSet) OpenAbilities();
    };
    // This may run only after the first production has ended, so it keeps its own copies of the id
    // and the abilities.
    auto tellRaised = [this, id = zenbel->uid, raised, finish] {
        PlayAbilityUp({.zenbelId = id, .abilities = raised, .isRaise = true}, this, finish);
    };
    if (gained.empty()) return tellRaised();
    // With both kinds of news, the first production does not offer to set abilities, and its
    // answer is passed over; the answer of the second decides. With only gained ones, the offer
    // comes at once.
    PlayAbilityUp({.zenbelId = zenbel->uid, .abilities = std::move(gained), .offersSetting = raised.empty()}, this,
                  [hasMore = !raised.empty(), tellRaised, finish](bool wantsToSet) {
                      if (hasMore) tellRaised();
                      else finish(wantsToSet);
                  });
}

}  // namespace Orvane
