/*
 * Builds the icon lists of the use rate ranking and opens them over a screen, for a quest or for
 * the courses. Both ways send a request, store the answer in the player's `useRateRanking` and end
 * in `OpenRanking`, which has `MakeRankingLists` read it back from there. A `Wait` travels with
 * the request and tells whether the player has gone on to something else in the meantime.
 * `onChange` tells the calling screen when the ranking opens and closes.
 */
#include "screens/ranking/RankingLists.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUseRateRanking.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Party.h"
#include "net/api/Quest.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/ranking/UseRateRankingListSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {
namespace {

// A hero looks as the player's own.
IconData MakeUnit(uint32_t uid) {
    // The ranking gives only a uid, so the character is shown with its lowest rarity.
    Data::CharacterState state{.uid = uid, .rarity = RowOrEmpty(Accessor::Character, uid).minRarelity};
    const bool isHero = DataUtility::IsHeroOfEpisode2(DataUtility::CharacterUidToBaseId(uid)) || DataUtility::IsRerirav(uid);
    if (isHero) state.overwriteElement = Element(GlobalData::Instance().user_profile.element);
    auto unit = std::make_shared<Data::Character>();
    unit->Renew(state);
    return unit;
}
IconData MakeSymbol(uint32_t uid) { return std::make_shared<Data::Symbol>(uid); }

}  // namespace

// Makes one pair of lists for each kind, so `top` and `others` match by index. With a top count of
// 3 and five units, the indexes 0 to 2 go to the top and 3 and 4 to the others. The order of the
// ranking is kept.
RankingLists MakeRankingLists(bool withSymbols) {
    const Data::DataUseRateRanking& ranking = *Data::LocalData::Instance().useRateRanking;
    // Held at 0 or more before the cast, because a negative number would turn into a huge one and
    // put all units at the top.
    const auto topCount = size_t(std::max<int64_t>(Accessor::Constant[CONSTANT::PartyUseRateRankingTopElementsCount].value, 0));
    RankingLists lists;
    auto add = [&](const std::vector<UseRateRankingUnit>& units, uint32_t settingId, IconData (*make)(uint32_t)) {
        std::vector<IconData> top, others;
        for (size_t i = 0; i < units.size(); ++i) (i < topCount ? top : others).push_back(make(units[i].uid));
        const IconListSettings settings{.settingId = settingId, .allowSpecialEffect = true};
        lists.top.push_back(UseRateRankingListSceneScript::GenerateRankingListModule(std::move(top), settings, true));
        lists.others.push_back(UseRateRankingListSceneScript::GenerateRankingListModule(std::move(others), settings, true));
    };
    add(ranking.characterRanking, ICONLISTSETTING::UseRateRankingListCharacter, MakeUnit);
    if (!withSymbols) return lists;
    add(ranking.weaponSymbolRanking, ICONLISTSETTING::UseRateRankingListWeapon, MakeSymbol);
    add(ranking.soulSymbolRanking, ICONLISTSETTING::UseRateRankingListSoul, MakeSymbol);
    return lists;
}

namespace {

// While it is on its way. `place` tells whether the player has opened something else meanwhile.
struct Wait {
    // The shared pointer keeps the hold on the back key until the last copy of this `Wait` is
    // gone, which also covers a request that fails.
    std::shared_ptr<void> backKey = Global::inputBackKeyController().Hold();
    int place = Global::inputBackKeyController().TakePlace();
};

void OpenRanking(UseRateRankingListSceneScript& ranking, const Wait& wait, uint32_t screenId, bool withSymbols,
                 std::function<void(bool isOpen)> onChange) {
    // If something was opened over the screen meanwhile, the ranking stays away, and `onChange` is
    // not called at all.
    if (Global::inputBackKeyController().IsCovered(wait.place)) return;
    // The callback below runs when the ranking closes, and by then the screen or the menu may be
    // gone. Hence the `Ref`s, which are checked there.
    const Ref screen(Global::sceneController().FindSceneBase<SceneBase>(screenId));
    const Ref menu(Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu));
    // Paired with the `onChange(false)` on closing, which is left out if the screen no longer
    // exists.
    onChange(true);
    if (menu) menu->Close(screenId);
    RankingLists lists = MakeRankingLists(withSymbols);
    ranking.Open(
        screenId,
        [=] {
            if (!screen) return;
            onChange(false);
            if (menu) menu->Open(screenId);
        },
        std::move(lists.top), std::move(lists.others));
}

void GoHome(ApiCore& refused) {
    Global::dialogManger().OpenApiErrorDialog(refused, ErrorDialogType::ButtonOk, Owner::Nobody(), {},
                                              [](DialogButton) { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
}

}  // namespace

void OpenQuestRanking(uint32_t screenId, Owner page, std::function<void(bool isOpen)> onChange) {
    // Read once before sending, so that the answer is judged by the quest it was asked for, even
    // if the selection has changed since.
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    ApiQuestUsedranking api;
    api.request.quest_id = int32_t(questId);
    // `Wait` is made along with the callback, so the hold and the place date from the moment of
    // asking and not from the answer.
    Global::networkManager().Connect(api, std::move(page), [=, wait = Wait()](ApiQuestUsedranking& done) {
        if (done.Result() != ApiCore::SUCCESS) return GoHome(done);
        // A successful answer without content leaves the stored ranking as it was, and that is
        // what is then shown.
        if (const auto& reply = done.response->replace; reply.present)
            Global::localData().useRateRanking->ApplyNwoDataWithoutRank(reply.character_id_list, reply.weapon_symbol_id_list,
                                                                        reply.soul_symbol_id_list);
        auto* ranking = Global::sceneController().FindSceneBase<UseRateRankingListSceneScript>(SCENES::UseRateRankingList);
        // Quests against a Morva get the characters alone, without the two symbol lists.
        if (ranking && ranking->IsInitialized()) OpenRanking(*ranking, wait, screenId, !DataUtility::IsMorvaBattleQuest(questId), onChange);
    });
}

void OpenCourseRanking(uint32_t screenId, Owner page, std::function<void(bool isOpen)> onChange) {
    constexpr uint32_t Courses = 4;
    ApiPartyUserateranking api;
    api.request.ranking_type = Courses;
    // `page` is copied here and not moved, because `Borrow` needs it again once the answer is
    // there.
    Global::networkManager().Connect(api, page, [=, wait = Wait()](ApiPartyUserateranking& done) {
        if (done.Result() != ApiCore::SUCCESS) return GoHome(done);
        if (const auto& reply = done.response->replace; reply.present)
            Global::localData().useRateRanking->ApplyNwoData(reply.use_rate_ranking_set);
        // The inner callback copies `wait` too, so the back key stays held until the borrowed
        // scene is ready, and `OpenRanking` still checks the place taken at the start.
        Borrow<UseRateRankingListSceneScript>(SCENES::UseRateRankingList, page, [=](UseRateRankingListSceneScript& ranking) {
            OpenRanking(ranking, wait, screenId, true, onChange);
        });
    });
}

}  // namespace Orvane
