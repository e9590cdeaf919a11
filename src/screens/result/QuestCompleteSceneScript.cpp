/*
 * Stages what a finished quest has brought, piece by piece, and then sends the player on.
 * ListProductions takes the result out of the temporary data and queues productions, each with the
 * scenes it needs and a function that plays it. Run, a coroutine that OnUpdate advances, hands
 * them to Play one at a time: load, fade in, play, wait for the end, fade out. When the queue is
 * empty, LeadOn chooses the next scene. Every production must call its `onEnd`, or the queue
 * stands still.
 */
#include "screens/result/QuestCompleteSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/FeatureReleaseNotificationSceneScript.h"
#include "screens/growth/DestinyBonusProduction.h"
#include "screens/growth/UpProduction.h"
#include "screens/quest/QuestUtility.h"
#include "screens/result/BondingEventBGSceneScript.h"
#include "screens/result/FirstClearQuestSceneScript.h"
#include "story/MoviePlayer.h"
#include "story/ScenarioPlayer.h"
#include "story/tutorial/EpisodeOneEndingSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/scenes/MultiSceneLoader.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(QuestCompleteSceneScript);

namespace {

using Transition = TransitionController;

uint32_t QuestId() { return Global::localData().temporary->currentSelectedQuestId(); }
const QUEST& Quest() { return RowOrEmpty(Accessor::Quest, QuestId()); }

void ShowLand(ArmyId army) {
    // Does nothing unless the BondingEventBG scene is loaded, so a production that calls this
    // lists that scene among its own.
    if (auto* land = Global::sceneController().FindSceneBase<BondingEventBGSceneScript>(SCENES::BondingEventBG)) land->SetupArmyBG(army);
}

}  // namespace

void QuestCompleteSceneScript::OnInEventPreStart() {
    UISceneBase::OnInEventPreStart();
    // ListProductions resets the result when it takes it, so the screen needs a fresh one each
    // time it is entered; without one it goes straight to the quest scene.
    if (Global::localData().temporary->questResult.IsEmpty()) return TransitionUtility::ChangeQuestScene(Transition::TipsFade);
    ListProductions();
    flow = Run();
}

void QuestCompleteSceneScript::OnUpdate() {
    // A copy, as a step may empty or replace `flow` while it runs. The comparison below clears
    // `flow` only if it is still the one that has just ended.
    const Steps running = flow;
    if (running && !running.Advance() && flow == running) flow = {};
}

void QuestCompleteSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    flow = {};  // and the scenes that it holds
}

// --- What there is to see

void QuestCompleteSceneScript::ListProductions() {
    Data::LocalData& player = Global::localData();
    auto [rewards, raisedId] = std::exchange(player.temporary->questResult, {});
    const List<NwoItem> newItems = std::exchange(player.temporary->questResultNewItemList, {});
    const List<NwoSymbol>& newSymbols = player.temporary->questResultNewSymbolList;

    // What strengthens units is not shown by itself.
    auto addReward = [&](bool isPartOne) {
        // Picks the first reward that is not strengthening material and later erases it, so a
        // second call gets the next. With strengthening, A, B in the list, addReward(false) shows
        // A and addReward(true) shows B.
        const auto reward =
            std::ranges::find_if(rewards, [](const NwoItem& item) { return item.category != ITEMCATEGORY::CharacterStrengthening; });
        if (reward == rewards.end()) return;
        const bool isNew =
            std::ranges::any_of(
                newItems, [&](const NwoItem& item) { return item.item_id == reward->item_id && item.category == reward->category; }) ||
            std::ranges::any_of(newSymbols, [&](const NwoSymbol& symbol) { return int64_t(symbol.symbol_id) == int64_t(reward->item_id); });
        AddReward(*reward, isNew, isPartOne);
        rewards.erase(reward);
    };

    addReward(false);
    if (auto raised = player.GetOwnCharacter(int32_t(raisedId)); raisedId != 0 && raised) AddGrowth(raised, true);
    if (auto* status = Global::playerStatus(); status && status->IsReriravMorvaTypeChangeReleased()) {
        const auto hero =
            std::ranges::find_if(player.characters, [](const auto& owned) { return DataUtility::IsRerirav(owned.second->uid); });
        if (hero != player.characters.end()) AddGrowth(hero->second, false);
        status->ForgetRelease(SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav);  // told here, not once more later
    }
    AddBondingStory();
    // The queue plays in the order of the pushes. After this quest the ending comes next, and the
    // reward after it is shown with the part-one headings.
    if (QuestId() != QUEST::EpisodeOneFinal) return;
    productions.push_back({{SCENES::EpisodeOneEnding}, [this](auto onEnd) { EpisodeOneEndingSceneScript::Play(this, onEnd); }});
    addReward(true);
}

void QuestCompleteSceneScript::AddReward(const NwoItem& reward, bool isNewItem, bool isPartOne) {
    using Screen = FirstClearQuestSceneScript;
    const auto type = isPartOne ? Screen::ShowType::PartOneFirstClear : Screen::ShowType::QuestFirstClear;
    productions.push_back(
        {{SCENES::FirstClearQuest}, [=, this](auto onEnd) { Screen::ShowAsSubScene(reward, isNewItem, type, this, onEnd); }});
}

// A word about it, then the staging itself.
void QuestCompleteSceneScript::AddGrowth(std::shared_ptr<Data::Character> unit, bool isPotential) {
    constexpr int PotentialHasRisen = 7160, MorvaTypeHasChanged = 7513;
    // A potential of 0 has no step behind it: the staging goes from one less to the present value,
    // such as 2 to 3.
    if (isPotential && unit->potential < 1) return;
    auto play = [=, this](std::function<void()> onEnd) {
        // Runs when its turn comes, not when queued: by then Play has loaded the scenes listed
        // below, so both lookups can find them.
        ShowLand(unit->armyId());
        using Notice = FeatureReleaseNotificationSceneScript;
        if (auto* notice = Global::sceneController().FindSceneBase<Notice>(SCENES::FeatureReleaseNotification))
            notice->SetActiveBackImage(false);
        const std::string text = isPotential ? MessageManager::GetMessageWithVariables(
                                                   PotentialHasRisen, {{"Name", StringSurrogateUtility::DeleteCrLf(unit->name())}})
                                             : MessageManager::GetMessage(MorvaTypeHasChanged);
        UpProduction growth{.viewType = UpProduction::MorvaTypeChange, .character = unit, .hasBackImage = false};
        if (isPotential) {
            growth.viewType = UpProduction::PotentialUp;
            growth.current = unit->potential - 1;
            growth.revised = unit->potential;
        }
        Notice::ShowMessage(this, [=, this] { PlayUpProduction(growth, this, onEnd); }, {text});
    };
    productions.push_back({{SCENES::BondingEventBG, SCENES::UpProductionTimeLine, SCENES::FeatureReleaseNotification}, play});
}

// Quests of a unit's own life end in a talk with it.
void QuestCompleteSceneScript::AddBondingStory() {
    const uint32_t baseId = Global::localData().temporary->currentSelectedBiographyCharacterId;
    const uint32_t story = baseId ? QuestUtility::GetBondingScenarioId(baseId, QuestId()) : 0;
    if (story == 0) return;
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, baseId);
    const uint8_t bonus = Quest().biographyBonusIndex;
    // The form serves to find the army whose land is shown: fate branch 2 or 1 takes that
    // evolution, any other bonus the root character.
    const uint32_t form = bonus == QUESTENUMERATION::BiographyBonusFateBranch2   ? base.evolutionToCharacterId2
                          : bonus == QUESTENUMERATION::BiographyBonusFateBranch1 ? base.evolutionToCharacterId1
                                                                                 : base.evoRootCharacterID;
    const auto army = ArmyId(RowOrEmpty(Accessor::Character, form).army);
    productions.push_back({{SCENES::BondingEventBG, SCENES::Event}, [=, this](std::function<void()> onEnd) {
                               ShowLand(army);
                               const bool plays = Global::scenarioPlayer().PlayOnCurrentScene(
                                   story, PlayTiming::Bonding, true, {.owner = this, .end = [=, this] { PlayDestinyBonus(onEnd); }});
                               // If the story does not start, its `end` is not waited for; without
                               // this call Play would wait forever.
                               if (!plays) onEnd();
                           }});
}

void QuestCompleteSceneScript::PlayDestinyBonus(std::function<void()> onEnd) {
    Data::Temporary& temporary = *Global::localData().temporary;
    if (temporary.destinyBonusProductionTiming != Data::DestinyBonusProductionTiming::BiographyQuestCleared) return onEnd();
    // The id is read before the reset that follows, and the reset comes before the staging, so the
    // same bonus is not picked up twice.
    const uint32_t baseId = temporary.destinyBonusProductionCharacterBaseId;
    temporary.ResetDestinyBonusProductionData();
    DestinyBonusProductionSceneScript::OpenDestinyBonusProduction(baseId, 0, 0, this, std::move(onEnd));
}

// --- One after another

Steps QuestCompleteSceneScript::Run() {
    for (; !productions.empty(); productions.pop_front()) {
        auto play = Play(productions.front());
        co_yield play;
    }
    // Reached with the screen dark from the last fade-out, or at once if nothing was queued.
    LeadOn();
}

// Takes the production by value, since the coroutine's frame outlives the call that made it and
// must own what it uses across the waits. The loader lives in that frame too, so it is kept until
// the fade-out is over.
Steps QuestCompleteSceneScript::Play(Production production) {
    MultiSceneLoader scenes;
    for (uint32_t sceneId : production.sceneIds) scenes.LoadSceneAdditive(sceneId);
    while (scenes.isLoading()) co_yield nextFrame;

    // Shared, not a plain local: if the screen is unloaded while a production plays, the coroutine
    // goes, and a late callback still has a flag to write to.
    auto isOver = std::make_shared<bool>(false);
    Global::transitionController().FadeIn({}, true);  // first: what comes behind the dark does not move
    production.play([isOver] { *isOver = true; });
    while (!*isOver) co_yield nextFrame;

    auto isDark = std::make_shared<bool>(false);
    Global::transitionController().FadeOut([isDark] { *isDark = true; });
    while (!*isDark) co_yield nextFrame;
}

// --- And on

void QuestCompleteSceneScript::LeadOn() {
    Data::LocalData& player = Global::localData();
    const bool isHeroChoice = QuestId() == QUEST::EP2First7;
    if (isHeroChoice) {
        // The owned characters decide: with EP2_Hero among them that base is selected, otherwise
        // EP2_Heroine. The id is set before the change of scene below.
        const bool isHero = std::ranges::count(GlobalData::Instance().char_list, int32_t(CHARACTER::EP2_Hero), &NwoCharacter::char_id) > 0;
        player.temporary->currentSelectedBiographyCharacterId = isHero ? CHARACTERBASE::EP2_Hero : CHARACTERBASE::EP2_Heroine;
    }
    const bool changesFate = isHeroChoice || Quest().biographyBonusIndex == QUESTENUMERATION::BiographyBonusUnlockTypeChange;
    if (changesFate) return Global::transitionController().ChangeScene(SCENES::FateBranchPerformance);
    // The final quest with part one not yet clear falls through to the movie or the quest scene
    // like any other.
    if (QuestId() == QUEST::EpisodeOneFinal && QuestUtility::IsClearPartOne()) {
        SceneController& scenes = Global::sceneController();
        if (!scenes.IsLoadOutGameCommon()) scenes.LoadOutGameCommon();
        return Global::transitionController().ChangeScene(SCENES::Home);
    }
    if (const uint32_t movie = Quest().movieId) return MoviePlayer::Instance().PlayMainScene(movie, SCENES::Quest, Transition::Fade);
    TransitionUtility::ChangeQuestScene(Transition::TipsFade);
}

}  // namespace Orvane
