/*
 * Lets the player choose several characters in the icon list, trades them for items through a
 * server request and shows what came in. The selection lives in the icon module, and the counters,
 * the confirmation and the request all read it through one method. Control goes from the list's
 * button to a confirm dialog, then to the request, and on success to a report that rebuilds the
 * list. A flag stays set while a request is out, so that no second one starts.
 */
#include "screens/character/CharacterGoodByeSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StrengthenUtility.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "scenes/IconList.h"
#include "screens/common/ItemConfirmDialogSceneScript.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/icons/IconListSceneScript.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(CharacterGoodByeSceneScript);

// Who may leave gives these, in the order of the list's counters.
static constexpr uint32_t Gifts[] = {600000102, 600000101, 600000100};

// --- Coming and going

void CharacterGoodByeSceneScript::OnPreAwake() {
    Needs({SCENES::IconSet, SCENES::IconList, SCENES::ItemConfirmDialog});
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenCharacterSalePhaseId);
}

void CharacterGoodByeSceneScript::OnInEventPreStart() {
    // The module must exist before the list opens, because the callback below hands it over and
    // the counters read its selection.
    units = std::make_shared<IconListModule>(IconListKind::GoodbyeCharacter, this,
                                             IconListSettings{.settingId = ICONLISTSETTING::CharacterGoodBye,
                                                              .option = IconListOption::MultiSelectMode | IconListOption::IgnoreAutoNewIcon,
                                                              .allowSpecialEffect = true,
                                                              .iconListType = DataUtility::IconListType::Other});
    IconListSceneScript::Load(this, [this](IconListSceneScript& list) {
        list.Open(sceneId, [] { CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Party); }, {units},
                  {.button = UIElement::IconList::Btn_uiIconList_Departure,
                   .onButton = [this] { Confirm(); },
                   .hasExchange = true,
                   .onShown = [this] { ShowGifts(); }});
    });
}

void CharacterGoodByeSceneScript::OnInEventPost() { OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideCharacterSecede); }

void CharacterGoodByeSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    // The scene may be unloaded before its list was ever built, and then there is no module to
    // ask.
    if (units) units->RequestUnsetNewFlagAPI();
}

// --- Who leaves

IconStatus CharacterGoodByeSceneScript::GetStatus(const IconData& data) {
    // Anything that is not a character gives null here, so it can be neither chosen nor marked as
    // new.
    const auto* unit = GetIf<Data::Character>(data);
    return {.activate = unit && StrengthenUtility::CanRelease(*unit), .isNew = unit && unit->isNew};
}

CharacterGoodByeSceneScript::Units CharacterGoodByeSceneScript::GetChosen() const {
    Units chosen;
    for (const auto& entry : units->selectList)
        if (const auto* unit = std::get_if<std::shared_ptr<Data::Character>>(&entry->data)) chosen.push_back(*unit);
    return chosen;
}

// Runs when the list appears, after each touch of an icon and after a release, so the counters and
// the button follow the selection.
void CharacterGoodByeSceneScript::ShowGifts() {
    auto* list = Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList);
    if (!list) return;
    const Units leaving = GetChosen();
    // With nobody chosen the button is dead; Confirm checks the same again for itself.
    list->GetElement(UIElement::IconList::Btn_uiIconList_Departure).SetButtonInteractable(!leaving.empty());
    const std::vector<Data::DataItem> items = StrengthenUtility::GetReleaseItems(leaving);
    // Counter i belongs to Gifts[i], whatever order the items come in. If only 30 of 600000101 are
    // due, the counters read 0, 30, 0.
    for (int i = 0; i < int(std::size(Gifts)); ++i) {
        const auto found = std::ranges::find(items, Gifts[i], &Data::DataItem::itemId);
        list->SetExchangeText(i, found == items.end() ? 0 : found->num, StringUtility::MaxDigit::Digit6);
    }
}

// --- Goodbye

void CharacterGoodByeSceneScript::Confirm() {
    // The dialog's callback keeps its own copy of this selection, so exactly those whose gifts
    // were shown are released.
    const Units leaving = GetChosen();
    if (leaving.empty() || isReleasing) return;
    ItemConfirmDialogSceneScript::OpenDialog(ItemConfirmDialogSceneScript::DialogType::CharacterGoodbye,
                                             StrengthenUtility::GetReleaseItems(leaving), this, [this, leaving] { Release(leaving); });
}

void CharacterGoodByeSceneScript::Release(const Units& leaving) {
    // Sets the flag and tests its old value in one step: a second call returns here until the
    // answer or the failure callback clears it.
    if (std::exchange(isReleasing, true)) return;
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_Leave);
    ApiCharacterGoodbye api;
    for (const auto& unit : leaving) api.request.target_user_character_id_list.push_back(unit->serverId);
    std::map<uint32_t, int64_t> before;
    // The counts are taken before the request goes out, since the gain is worked out as the
    // difference from the count after it.
    for (uint32_t gift : Gifts) before[gift] = ItemUtility::GetItemCount(gift);
    Global::networkManager().Connect(
        api, this,
        [this, before](ApiCharacterGoodbye& done) mutable {
            // Cleared before the result is looked at, so that a refused release can be tried
            // again.
            isReleasing = false;
            if (done.Result() != ApiCore::SUCCESS) return false;
            std::vector<Data::DataItem> received;  // first what the player had none of
            for (const List<NwoItem>* gifts : {&done.response->insert.item_list, &done.response->update.item_list})
                for (const NwoItem& gift : *gifts) {
                    // Taking the entry out makes each gift count once, even if the answer lists it
                    // twice; items outside Gifts have no entry and gain 0. With 120 before and 150
                    // now, 30 is reported.
                    const auto had = before.extract(gift.item_id);
                    const int64_t gained = had ? ItemUtility::GetItemCount(gift.item_id) - had.mapped() : 0;
                    if (gained > 0) received.emplace_back(gift.item_id, gained);
                }
            Report(received);
            return true;
        },
        [this] { isReleasing = false; });
}

// Rebuilds the list from the local data, without those who left. The selection is cleared first,
// so ShowGifts finds nobody chosen, sets the counters to 0 and disables the button.
void CharacterGoodByeSceneScript::Report(const std::vector<Data::DataItem>& gifts) {
    std::vector<IconData> left;
    for (const auto& [id, unit] : Data::LocalData::Instance().characters) left.emplace_back(unit);
    units->ClearMultiSelect();
    units->UpdateItems(std::move(left));
    if (auto* list = Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList)) list->Reset();
    ShowGifts();
    // Without any gain there is nothing to show, and the result dialog stays away.
    if (!gifts.empty())
        ItemConfirmDialogSceneScript::OpenResultDialog(ItemConfirmDialogSceneScript::DialogType::CharacterGoodbye, gifts, Owner::Nobody(),
                                                       {});
}

}  // namespace Orvane
