/*
 * Keeps the header above the screens that open it, and runs the profile page reached from it.
 * Opening the profile closes the running common scenes and covers the screens below; what was
 * covered, and whether the menu was there, is remembered so that OnPressReturnButton can put it
 * back. From the profile, ChooseCharacter opens an icon list for one place, kept in choosing,
 * which GetStatus and OnClickIcon then go by. Closing that list leads back to the profile through
 * OnIconListClosed.
 */
#include "screens/menus/CommonHeaderSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "engine/World.h"
#include "net/records/Player.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonMenuMain.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(CommonHeaderSceneScript);

// A scene has the header if at least one row of the settings table names it as visible.
bool CommonHeaderSceneScript::HasSceneId(uint32_t sceneId) {
    return std::ranges::count(Accessor::UICommonHeaderSettings, sceneId, &UICOMMONHEADERSETTINGS::visibleSceneId) > 0;
}

void CommonHeaderSceneScript::OnInitialize() {
    playerDetailView = std::make_shared<PlayerDetailView>(*this);
    commonHeader = std::make_shared<CommonHeader>(*this, [this] { OnOpenPlayerDetail(); });
    commonHeader->Open();
    // An answer about the profile redraws the whole header, a change of currency only the counts.
    OwnProfile::Instance().onAnswer.Add(this, [this] { RefleshUserData(); });
    Data::LocalData::Instance().onCurrencyChange = Owned(this, std::function<void()>([this] { RefleshItemCount(); }));
}

void CommonHeaderSceneScript::OnUpdate() {
    if (commonHeader) commonHeader->Update(GetWorld().deltaTime);
}

void CommonHeaderSceneScript::OnApplicationPauseCalled(bool pause) {
    if (commonHeader) commonHeader->OnAppPause(pause);
}

void CommonHeaderSceneScript::Open(uint32_t sceneId, Callback) {
    Ref<UISceneBase> screen = Global::sceneController().FindSceneBase<UISceneBase>(sceneId);
    // A screen that opens the header again is not listed twice. One that can't be found is not
    // listed, but the header opens all the same.
    if (screen && std::ranges::find(screens, screen) == screens.end()) screens.push_back(screen);
    OpenCommonHeader();
}

void CommonHeaderSceneScript::OpenCommonHeader() {
    SetActive(true);  // the first time, this makes the part
    // Checked only after SetActive, since the part may not exist before it.
    if (!commonHeader) return;
    commonHeader->RefleshUserData();
    commonHeader->Open();
}

void CommonHeaderSceneScript::Close(uint32_t, Callback onClosed) {
    if (!commonHeader) return;
    commonHeader->Close(this, [this, onClosed = std::move(onClosed)] {
        // Asked when the closing is done, not when it starts: if the header has been opened again
        // meanwhile, it is on show and the scene stays active. It may also have been destroyed by
        // then, hence the null check.
        SetActive(commonHeader && commonHeader->IsShow());
        if (onClosed) onClosed();
    });
}

void CommonHeaderSceneScript::Destroy() {
    // The member is emptied before the release, so whatever runs during it already finds no header
    // and leaves it alone.
    if (auto header = std::exchange(commonHeader, nullptr)) header->Release();
    playerDetailView = nullptr;
}

void CommonHeaderSceneScript::RefleshUserData() {
    if (commonHeader) commonHeader->RefleshUserData();
}
void CommonHeaderSceneScript::RefleshItemCount() {
    if (commonHeader) commonHeader->RefleshItemCount();
}

void CommonHeaderSceneScript::SetActiveGlobalMenu(bool active) {
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(active);
}

// The profile page.

void CommonHeaderSceneScript::OnOpenPlayerDetail() {
    // The icon lists last for one visit to the profile. They are made anew when a unit is next
    // chosen.
    lists.clear();
    playerDetailView->Open([this] {
        const auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>();
        // Has to be read before the common scenes are closed below, as closing can make the menu
        // inactive.
        hasTakenMenu = menu && menu->GetSceneObject()->IsActive();
        UICommonController::Instance().RunningAction([](UICommonSceneBase& common) {
            // Only the menu gets a callback: once closed, it stays active just if its own part is
            // on show. The other common scenes close without one.
            Callback hide;
            if (auto* menu = dynamic_cast<CommonGlobalMenuSceneScript*>(&common))
                hide = [menu] { menu->SetActive(menu->UIGlobalMenu && menu->UIGlobalMenu->IsShow()); };
            common.Close(SCENES::CommonHeader, std::move(hide));
        });
        Tell(&ICommonHeader::OnPressUserProfile);
        const SceneController& scenes = Global::sceneController();
        // Each cover adds an entry, so a scene found by two of the searches below is covered twice
        // and later uncovered twice. Null is passed over, so the searches need not check what they
        // find.
        auto cover = [this](UISceneBase* scene) {
            if (scene) covered.emplace_back(scene)->SetCovered(true);
        };
        // Screens that implement ICommonHeader are left out here, though the next loop can still
        // cover them.
        for (const Ref<UISceneBase>& screen : screens)
            if (!dynamic_cast<ICommonHeader*>(screen.Get())) cover(screen.Get());
        for (UISceneBase* page : scenes.GetSceneList<UISceneBase>()) {
            const auto* detail = dynamic_cast<const IDetailScene*>(page);
            // Detail pages count only while they are open. The scene controller's own scenes are
            // covered in any case.
            if (scenes.IsOwnScene(page->sceneId) || (detail && detail->IsOpened())) cover(page);
        }
        // They lie above the profile's "Back", or shine through it.
        for (uint32_t over : {SCENES::GachaMenu, SCENES::MorvaMemberSelect, SCENES::MorvaSituation, SCENES::QuestRuleHeader})
            cover(scenes.FindSceneBase<UISceneBase>(over));
    });
}

void CommonHeaderSceneScript::OnPressReturnButton() {
    // The list is emptied as it is taken, so the next visit starts with none. Screens that have
    // gone in the meantime are skipped.
    for (const Ref<UISceneBase>& screen : std::exchange(covered, {}))
        if (screen) screen->SetCovered(false);
    // A menu that was not active before the profile opened is not brought up by leaving it.
    if (hasTakenMenu) SetActiveGlobalMenu(true);
    Tell(&IPlayerDetail::OnPressReturnButton);
    OpenCommonHeader();
}

// Choosing a unit for it.

void CommonHeaderSceneScript::ChooseCharacter(InputCharacterState place, std::function<void()> onOpened) {
    // Set before the list is loaded, since the callback picks the list and its title by it, and
    // the icons' status depends on it too.
    choosing = place;
    IconListSceneScript::Load(this, [this, onOpened = std::move(onOpened)](IconListSceneScript& list) {
        const bool isAvatar = choosing == InputCharacterState::AvatorCharacter;
        const uint32_t settingId = isAvatar ? ICONLISTSETTING::CommonHeaderAvatar : ICONLISTSETTING::CommonHeaderFavorite;
        const IconListSettings settings{.settingId = settingId, .iconListType = DataUtility::IconListType::PlayerInfo};
        // Both favorite places share one list, and the avatar has its own. A list once made is
        // used again until the profile is next opened.
        auto& units = lists[settingId];
        if (!units) units = std::make_shared<IconListModule>(IconListKind::Character, this, settings);
        list.Open(sceneId, [this] { OnIconListClosed(); }, {units});
        OpenTitleAndGuide(isAvatar ? UICOMMONTITLEGUIDESETTINGS::TitleGuidePlayerDetailFavorite
                                   : UICOMMONTITLEGUIDESETTINGS::TitleGuidePlayerDetailDisplayToHome,
                          0, true);
        // Marks that a list is open, so that its closing is handled once.
        isChoosing = true;
        if (onOpened) onOpened();
    });
}

// Nobody stands on the home screen twice, nor with their other self.
static bool IsFavoliteCharacterSelectable(const Data::Character& target, const Data::Character* other) {
    return !other || !DestinyBonusUtility::AreOfOneLine(target, *other);
}

IconStatus CommonHeaderSceneScript::GetStatus(const IconData& data) {
    IconStatus status;
    const auto* unit = GetIf<Data::Character>(data);
    // An avatar can be any unit, so the default status stands. Only the two favorites exclude each
    // other.
    if (!unit || choosing == InputCharacterState::AvatorCharacter) return status;
    const NwoUserProfile profile = OwnProfile::Instance().Get();
    // The unit is compared with the one in the opposite place: when choosing the first favorite,
    // with the second. If that place yields no unit, nothing is ruled out.
    const uint32_t other = choosing == InputCharacterState::FirstFavoriteCharacter ? profile.second_favorite_user_character_id
                                                                                   : profile.first_favorite_user_character_id;
    status.activate = IsFavoliteCharacterSelectable(*unit, Data::LocalData::Instance().GetOwnCharacter(int32_t(other)).get());
    return status;
}

// Whom the screen below shows, it shows anew.
struct Attendant {
    uint32_t sceneId;
    InputCharacterState place;
    CharacterSide side;
};
// Each place appears in one row, so a choice reloads one figure at most. A second favorite chosen
// over the home screen reloads the right side; an avatar chosen there reloads nothing, as its row
// belongs to the camp.
constexpr Attendant Attendants[] = {{SCENES::Home, InputCharacterState::FirstFavoriteCharacter, CharacterSide::Left},
                                    {SCENES::Home, InputCharacterState::SecondFavoriteCharacter, CharacterSide::Right},
                                    {SCENES::Camp, InputCharacterState::AvatorCharacter, CharacterSide::Left}};

void CommonHeaderSceneScript::OnClickIcon(int, const IconData& data) {
    const auto* unit = GetIf<Data::Character>(data);
    // Icons that hold no character are ignored, and the list stays open.
    if (!unit) return;
    auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
    for (const auto& [screen, place, side] : Attendants)
        if (figures && screen == Global::sceneController().currentSceneId && place == choosing) figures->Reload(side, unit->uid);
    if (playerDetailView) playerDetailView->SetSelectedCharacter(choosing, *unit);
    if (auto* list = Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList))
        list->Close([this] { OnIconListClosed(); });
}

void CommonHeaderSceneScript::OnIconListClosed() {
    // The list was given this callback both on opening and on closing, so it may come twice.
    // Taking the flag lets only the first call restore the title and play the profile's animation.
    if (!std::exchange(isChoosing, false)) return;
    RestoreTitleAndGuide();  // that of the screen below the profile
    if (playerDetailView) playerDetailView->PlayInAnimation();
}

}  // namespace Orvane
