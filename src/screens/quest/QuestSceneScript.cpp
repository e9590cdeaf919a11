/*
 * Runs the quest selection screen: it asks the server for the quest list, builds its parts and a
 * state controller from the answer, then picks a first state from what the player last did or
 * asked for. Later moves go through ChangeState, which also looks after the title, the bottom menu
 * and the character beside the lists. Temporary data carries wishes in from other scenes, and the
 * selected type, chapter and event are set before the state that reads them. Parts and controller
 * do not exist until the request has ended, so code that may run earlier checks stateController
 * first.
 */
#include "screens/quest/QuestSceneScript.h"

#include "assets/sound/Voices.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "scenes/Quest.h"
#include "screens/common/NoticeUtility.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonHeader.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestPartsAreaMap.h"
#include "screens/quest/QuestPartsBiographyBanner.h"
#include "screens/quest/QuestPartsCharacter.h"
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestPartsSpecialQuestSubParts.h"
#include "screens/quest/QuestPartsTopList.h"
#include "screens/quest/QuestPartsWorldMap.h"
#include "screens/quest/QuestStates.h"
#include "screens/quest/QuestSubScene.h"
#include "screens/quest/QuestUtility.h"
#include "story/ChapterTitleSceneScript.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioUtility.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/background/UIBackGroundSceneScript.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Quest;
using Data::LocalSave;
using Data::LocalSaveKey;

SCENE_SCRIPT(QuestSceneScript);

// Polling is switched off and on under this one key, so the chapter title and OnRelease act on the
// same hold.
static constexpr std::string_view HomePollingActiveKeyChapterTitle = "ShowChapterTitle";
static constexpr uint32_t FirstQuestOfRoad = 12010200;

namespace {

// May give null when that menu is not there, so callers test the result before using it.
template <class T>
T* Menu() {
    return UICommonController::Instance().GetAs<T>();
}

uint32_t TypeOf(uint32_t eventId) { return RowOrEmpty(Accessor::SpecialQuest, eventId).type; }
bool IsUnlocked(uint32_t releaseFlag) { return GlobalData::Instance().IsUnlockFlag(int32_t(releaseFlag)); }
// While this tutorial phase runs, tab touches, other touches and the back button are ignored; each
// of those handlers asks here.
bool IsTutorialInTheWay() { return DataUtility::MatchRunningTutorialMainPhaseId(TUTORIALPHASEID::SymbolStrengthenPhaseId); }

using TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase;

}  // namespace

QuestSceneScript::QuestSceneScript() = default;
QuestSceneScript::~QuestSceneScript() = default;

// --- What the server lists

void QuestSceneScript::OnPreAwake() {
    SceneController& scenes = Global::sceneController();
    // The menus must be requested before anything here looks for them, since IsInEventStart waits
    // for the bottom menu's scene.
    if (!scenes.IsLoadOutGameCommon()) scenes.LoadOutGameCommon();  // some ways lead here without its menus
    Needs({SCENES::IconSet});
    RequestQuestList();
}

// Success and failure both end in ServerListState::Clone, so a failed request still leads to a
// usable screen instead of an endless wait.
void QuestSceneScript::RequestQuestList() {
    ApiQuestGetlist api;
    api.request.is_tutorial = DataUtility::IsTutorial();
    Global::networkManager().Connect(
        api, this,
        [this](ApiQuestGetlist& reply) {
            // The reply is applied before the state moves on, because InitializeParts reads the
            // shortcut character that it brings.
            if (reply.Result() == ApiCore::SUCCESS) ApplyQuestList(reply);
            serverList = ServerListState::Clone;
        },
        [this] { serverList = ServerListState::Clone; });  // with what the login has brought
}

void QuestSceneScript::ApplyQuestList(const ApiQuestGetlist& reply) {
    const auto& replace = reply.response->replace;
    // Without this block the banners and biography lists stay as they were; the steps after it run
    // either way.
    if (replace.present) {
        specialQuestBannerList = replace.banner_list;
        // Only events being held have their button picture requested; IsSpriteCacheReady later
        // waits for these pictures.
        for (const NwoSpecialQuestInfo& event : replace.special_quest_list)
            if (event.is_held_event)
                spriteCache.LoadRequest(std::string(RowOrEmpty(Accessor::SpecialQuest, event.event_id).questButtonTextureName));
        biographyQuestShortcutCharacterBaseId = replace.biography_quest_shortcut_character_base_id;
        const auto& listed = replace.biography_quest_character_base_id_list;
        // The server's characters keep their order at the front, and bases from GlobalData that
        // are not among them follow. Listed 5, 3 with bases 3, 8 gives 5, 3, 8. When the reply has
        // no list, the result is empty and nothing is added.
        biographyQuestCharacterBaseIdList.assign(listed.begin(), listed.end());
        if (listed != nullptr)
            for (const NwoCharacterBase& base : GlobalData::Instance().character_base_list)
                if (std::ranges::count(biographyQuestCharacterBaseIdList, base.character_base_id) == 0)
                    biographyQuestCharacterBaseIdList.push_back(base.character_base_id);
    }
    if (QuestUtility::IsClearedQuest(FirstQuestOfRoad)) OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenQuestTopPhaseId);
    // The tabs were made from the flags known at OnInitialize, so a release arriving with this
    // very reply has to open its tab here. The index is the state's own value, which ties the
    // order of the tabs to the order of State.
    if (tabs && std::ranges::count(reply.response->insert.release_id_list, int32_t(SYSTEMRELEASEFLAG::ReleaseExplore)) > 0)
        (*tabs)[size_t(State::TopExplore)].isInteractable = true;
}

// Gives the first banner that names the event, or null. The pointer leads into
// specialQuestBannerList, so do not keep it across a new list, which replaces the elements.
const NwoBanner* QuestSceneScript::GetSpecialQuestBannerData(uint32_t eventId) const {
    auto found = std::ranges::find_if(
        specialQuestBannerList, [&](const NwoBanner& banner) { return std::ranges::count(banner.trans_special_quest_ids, eventId) > 0; });
    return found != specialQuestBannerList.end() ? &*found : nullptr;
}

// --- Its parts and states

void QuestSceneScript::OnInitialize() {
    bannerManager = std::make_shared<BannerManager>(*this);
    tabs = std::make_shared<std::vector<BottomMenuTabSetting>>();
    // The order must match the values of the four top states: a clicked index is cast straight to
    // State, and the marks are set by int(State).
    constexpr struct {
        int32_t name;
        uint32_t releaseFlag;  // 0: it is always open
    } Tabs[] = {{7795, 0}, {7796, 0}, {3233, SYSTEMRELEASEFLAG::ReleaseExplore}, {3234, SYSTEMRELEASEFLAG::ReleaseFateQuest}};
    for (const auto& tab : Tabs)
        tabs->push_back({.message = tab.name,
                         .onClick = [this](int index) { OnClickBottomMenuTab(index); },
                         .onDisableClick =
                             [this, tab](int) {
                                 // Reached on a tab that is still locked. It explains what is
                                 // missing, but not during a state change or the blocking tutorial
                                 // phase, as with an ordinary tab click. The tab entry is captured
                                 // by value because the callback outlives the loop.
                                 if (stateController && stateController->IsStateRunning() && !IsTutorialInTheWay())
                                     QuestUtility::ShowNotSystemReleasedDialog(tab.releaseFlag);
                             },
                         .onInitialize = {},
                         .isInteractable = tab.releaseFlag == 0 || IsUnlocked(tab.releaseFlag)});
    // Hung on the last tab alone, since one call of MarkTabs sets the marks of the whole row.
    tabs->back().onInitialize = [this](int, UIElementObject) { MarkTabs(); };
}

void QuestSceneScript::InitializeParts() {
    // The type to build is taken from the shared pointer handed in, so a new part needs just its
    // member and one line below. Each part gets this scene first, then any further arguments.
    auto make = [this](auto& part, auto... arguments) {
        part = std::make_shared<typename std::remove_reference_t<decltype(part)>::element_type>(*this, arguments...);
        part->Initialize();
    };
    make(topList);
    make(questList);
    make(specialQuestSubParts);
    make(worldMap);
    make(areaMap);
    make(character, 3);
    make(biographyBanner);
    // Needs the base id from the quest list reply, one reason why the parts are not built before
    // the request has ended.
    biographyBanner->Setup(biographyQuestShortcutCharacterBaseId);
    // The one call that asks for the party to be loaded; later changes of side in ChangeState pass
    // false.
    AttachCharacter(false, true);
}

// One character part serves both sides: it hangs on the right-hand node for the tower and on the
// left-hand node elsewhere.
void QuestSceneScript::AttachCharacter(bool isTower, bool loadsParty) {
    if (isTower)
        character->RegisterAttachElementId(Node_characterRSet_PositioncharacterR, AnimGrp_uiQuest01_characterRSet, true, loadsParty);
    else character->RegisterAttachElementId(Node_characterLSet_PositioncharacterL, AnimGrp_uiQuestMain01_characterLSet, false, loadsParty);
}

// Call it after InitializeParts, because the part pointers are dereferenced here.
void QuestSceneScript::InitializeStateController() {
    stateController = std::make_unique<UIMultiPartsController<State, Parts>>();
    UIMultiPartsController<State, Parts>& controller = *stateController;
    using enum Parts;
    controller.AddParts(TopList, *topList);
    controller.AddParts(QuestList, *questList);
    controller.AddParts(SpecialQuestSubParts, *specialQuestSubParts);
    controller.AddParts(WorldMap, *worldMap);
    controller.AddParts(AreaMap, *areaMap);
    controller.AddParts(Character, *character);
    // These parts belong to sub scenes that may not be loaded yet, so a lookup is registered
    // instead of an object. It gives null as long as the scene is not found.
    auto lend = [&](uint32_t sceneId, std::initializer_list<Parts> parts) {
        for (Parts part : parts)
            controller.AddParts(part, [sceneId, part]() -> UIPartsBase* {
                const auto* scene = Global::sceneController().FindSceneBase<QuestSubScene>(sceneId);
                return scene ? scene->GetParts(part) : nullptr;
            });
    };
    lend(SCENES::QuestBiography, {BiographyQuestList, BiographyCharacterList, BiographySubParts, BiographyCharacter});
    lend(SCENES::QuestTower, {TowerSubParts, TowerBackground});

    // What each state shows, and what stays when a screen lies over this one.
    const struct {
        State state;
        UIMultiPartsController<State, Parts>::PartsList parts, stay;
    } Shown[] = {
        {State::TopMain, {WorldMap, TopList, Character}, {WorldMap}},
        {State::TopEvent, {WorldMap, TopList, Character}, {WorldMap}},
        {State::TopExplore, {WorldMap, TopList, Character}, {WorldMap}},
        {State::TopBiography, {WorldMap, BiographyCharacterList}, {WorldMap}},
        {State::MoveToAreaMap, {WorldMap, AreaMap}, {}},
        {State::AreaMapUpdate, {AreaMap}, {}},
        {State::AreaMapPointSelect, {AreaMap}, {AreaMap}},
        {State::MoveToTowerQuestList, {WorldMap, TowerBackground}, {}},
        {State::StoryQuestList, {AreaMap, QuestList}, {AreaMap}},
        {State::StoryQuestListWithoutMap, {WorldMap, QuestList}, {WorldMap}},
        {State::SpecialQuestList, {WorldMap, QuestList, SpecialQuestSubParts}, {WorldMap}},
        {State::MainQuestList, {WorldMap, QuestList}, {WorldMap}},
        {State::ExploreQuestList, {AreaMap, QuestList}, {AreaMap}},
        {State::BiographyQuestList, {BiographyQuestList, BiographySubParts, BiographyCharacter}, {WorldMap}},
        {State::TowerQuestList, {WorldMap, TowerBackground, QuestList, TowerSubParts, Character}, {TowerBackground}},
    };
    for (const auto& shown : Shown) {
        // Each factory is asked for each state and returns nothing for those it does not handle,
        // so a new state needs a factory that knows it as well as a row above. The states list
        // holds on to what is made, while the controller is handed the object itself.
        for (auto make : {MakeQuestTopState, MakeQuestMapState, MakeQuestListState, MakeQuestBiographyState, MakeQuestTowerState})
            if (auto state = make(*this, shown.state)) states.push_back(state), controller.AddState(shown.state, *state);
        controller.LinkPartsToState(shown.state, shown.parts);
        controller.SetStayPartsOnEvacuate(shown.state, shown.stay);
    }

    // Looks at the next state, not the current one, because the checks below are asked while one
    // state gives way to another. The biography tab is left out, so moving there closes the
    // banner.
    auto hasBanner = [this] { return IsTop(stateController->GetNextState()) && stateController->GetNextState() != State::TopBiography; };
    // A menu that does not exist counts as still; otherwise a missing bottom menu would hold up
    // the screen for good.
    auto areMenusStill = [this] {
        const auto* menu = Menu<OutGameBottomMenuSceneScript>();
        return (!menu || !menu->bottomMenu || menu->bottomMenu->IsAnimationEnd()) && IsTitleAndGuideAnimationEnd();
    };
    // Answers false until the background has been exchanged, and the banner is not closed before
    // that. It may be asked many times, which UpdateBackGround allows for.
    controller.enablePartsOutCheckFunction = [this, hasBanner] {
        if (!UpdateBackGround()) return false;
        if (!hasBanner()) biographyBanner->Close();
        return true;
    };
    // The new parts wait for the map picture, the event buttons and the menus together. The banner
    // opens only once all three are ready.
    controller.enablePartsInCheckFunction = [this, hasBanner, areMenusStill] {
        if (!areaMap->UpdateMapSprite() || !IsSpriteCacheReady() || !areMenusStill()) return false;
        if (hasBanner()) biographyBanner->Open();
        return true;
    };
    // Touches and tab clicks require a running state, so they also have to wait until menus and
    // title have stopped moving.
    controller.enableRunningCheckFunction = areMenusStill;
}

// A picture that does not arrive holds the screen for LongestWait at most; after that it opens
// without it. The time is summed up in OnUpdate from the scene's first update.
bool QuestSceneScript::IsSpriteCacheReady() const { return spriteCache.IsLoaded() || waited > ResourceCacheSubdivisional::LongestWait; }

void QuestSceneScript::OnUpdate() {
    const float deltaTime = GetWorld().deltaTime;
    waited += deltaTime;
    if (serverList == ServerListState::Clone) {
        // Moved on before building, so that parts and controller are made once. The order below is
        // fixed: the controller needs the parts, and the first state needs both.
        serverList = ServerListState::Finished;
        InitializeParts();
        InitializeStateController();
        ChangeToFirstState();
    }
    // Before the list request has ended there is no controller, and nothing below can run.
    if (!stateController) return;
    stateController->Update(deltaTime);
    // The requested voice waits until the character is loaded and the scene has finished coming
    // in.
    if (requestPlayVoiceCharacterUId != 0 && character->IsLoadedCurrentCharacter() && AfterInEvent) {
        // The request is cleared before the notice is checked, so a voice held back by a notice is
        // dropped, not played later.
        const uint32_t speaker = std::exchange(requestPlayVoiceCharacterUId, 0);
        const Data::PlayerStatus* status = Global::playerStatus();
        if (!status || !status->IsQuestNoticeExist()) CharacterVoiceUtility::PlayVoice(speaker, &CHARACTERVOICE::enterQuestSelect);
    }
}

// --- Coming and going

bool QuestSceneScript::IsInEventStart() {
    // The scene comes in only when all of this holds: the request has ended, pictures are there or
    // given up, the bottom menu can be used and the first state is running. GoHome and the voice
    // in turn wait for AfterInEvent, which follows.
    return serverList != ServerListState::Connecting && IsSpriteCacheReady() && IsSceneScriptAvailable(SCENES::OutGameBottomMenu) &&
           stateController && stateController->IsStateRunning();
}

void QuestSceneScript::OnInEventPost() { AfterInEvent = true; }

void QuestSceneScript::OnOutEventPost() {
    if (stateController) stateController->Release();
    bannerManager->Release();
    // Leaving for a quest or the fate branch sets isQuestStart, and the temporary quest data then
    // stays for the scene that follows. On other ways out it is refreshed.
    if (!isQuestStart) QuestUtility::RefleshTemporaryQuestData(skipCashClear);
}

// Gives polling back even if the scene goes while a chapter title is still up and its closing
// callback has not run.
void QuestSceneScript::OnRelease() { SetApiHomePollingActive(true, HomePollingActiveKeyChapterTitle); }

void QuestSceneScript::GoHome() {
    const auto* header = Menu<CommonHeaderSceneScript>();
    // A press is ignored while the header is still moving in or the scene has not fully arrived,
    // so two scene changes do not overlap.
    if (header && header->commonHeader && header->commonHeader->IsShowAnimationEnd() && AfterInEvent)
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
}

// --- Where the player is

void QuestSceneScript::ChangeState(State state, std::initializer_list<Parts> stayParts) {
    // Before the controller exists nothing is recorded either: requestedState and the saved tab
    // stay as they are.
    if (!stateController) return;
    const State before = stateController->GetCurrentState();
    // Kept apart from the controller's current state, because the bottom menu asks for its tabs by
    // the state being headed for.
    requestedState = state;
    stateController->ChangeState(state, stayParts);
    // Relies on the order of State: whatever lies between StoryQuestList and BiographyQuestList
    // counts as a list, except StoryQuestListWithoutMap. Insert new states with care.
    auto isList = [](State one) {
        return one >= State::StoryQuestList && one <= State::BiographyQuestList && one != State::StoryQuestListWithoutMap;
    };
    // The title stays if either end is such a list. From AreaMapPointSelect to StoryQuestList it
    // remains; from TopMain to StoryQuestListWithoutMap it closes.
    if (before != state && !isList(before) && !isList(state)) CloseTitleAndGuide();

    // Only these two tabs are remembered between visits; going to the explore or biography tab
    // leaves the saved value alone.
    if (state == State::TopMain || state == State::TopEvent) {
        LocalSave::SetInt(LocalSaveKey::QuestTopTabIndex, int32_t(state));
        LocalSave::Save();
    }
    // For the tabs that show the character, the state's value doubles as the character's index.
    if (IsTop(state) && state != State::TopBiography) character->SetIndex(int(state));
    // The side is changed before the index is set. Leaving the tower moves the character back to
    // the left, while its index stays until a tab sets one.
    if (state == State::TowerQuestList) {
        AttachCharacter(true, false);
        character->SetIndex(character->LoadTowerCharacter());
    } else if (before == State::TowerQuestList) {
        AttachCharacter(false, false);
    }
    // The menu survives a change between tabs and the step from AreaMapUpdate to
    // AreaMapPointSelect; other moves close it.
    const bool keepsMenu = (IsTop(before) && IsTop(state)) || (before == State::AreaMapUpdate && state == State::AreaMapPointSelect);
    if (!keepsMenu) CloseBottomMenu();
}

// Each type keeps its chapter in a different place. 0 means the type has none, and
// ShowGuideMessage then opens no area title.
uint32_t QuestSceneScript::GetSelectedChapterId() const {
    switch (selectedQuestType) {
        case QuestType::Story: return QuestUtility::GetCurrentChapterId();
        case QuestType::StoryEpTwo: return QuestUtility::GetCurrentChapterIdEpTwo();
        case QuestType::Explore: return selectedExploreChapterId;
        case QuestType::Special: return selectedSpecialQuestChapterId;
        default: return 0;
    }
}

void QuestSceneScript::ShowGuideMessage(State state) {
    using Guide = UICOMMONTITLEGUIDESETTINGS;
    auto guideOfEvent = [](uint32_t eventType) -> uint32_t {
        if (eventType == QUESTENUMERATION::SpecialQuestTypeAdvent) return Guide::TitleGuideQuestAdvent;
        if (eventType == QUESTENUMERATION::SpecialQuestTypeReward) return Guide::TitleGuideQuestReward;
        // Compares by range, so the event types from Training to AreaMap must stay next to each
        // other. A type outside it gives 0, which means no guide.
        return eventType >= QUESTENUMERATION::SpecialQuestTypeTraining && eventType <= QUESTENUMERATION::SpecialQuestTypeAreaMap
                   ? Guide::TitleGuideQuestSpecial
                   : 0;
    };
    auto guideOfType = [](QuestType type) -> uint32_t {
        switch (type) {
            case QuestType::Daily: return Guide::TitleGuideQuestDaily;
            case QuestType::Tutorial: return Guide::TitleGuideQuestTutorial;
            case QuestType::Material: return Guide::TitleGuideQuestMaterial;
            case QuestType::Beginner: return Guide::TitleGuideQuestBeginner;
            case QuestType::Bond: return Guide::TitleGuideQuestBond;
            default: return 0;
        }
    };
    uint32_t guide = 0;
    switch (state) {
        case State::TopMain:
        case State::TopEvent:
        case State::TopExplore:
        case State::TopBiography: guide = Guide::TitleGuideQuest; break;
        case State::AreaMapPointSelect:
            // The map's title is the area name of the chosen chapter, not a fixed guide, so this
            // case ends here without reaching the common call below.
            if (const uint32_t chapter = GetSelectedChapterId())
                OpenTitleMessage(
                    MessageManager::GetMessage(int(RowOrEmpty(Accessor::QuestChapter, chapter).areaName), MessageType::Download));
            return;
        case State::StoryQuestListWithoutMap: guide = Guide::TitleGuideQuestStory; break;
        case State::SpecialQuestList: guide = guideOfEvent(selectedSpecialQuestType); break;
        case State::MainQuestList: guide = guideOfType(selectedQuestType); break;
        case State::BiographyQuestList: return OpenTitle(Guide::TitleGuideQuestBiographySelect);
        case State::TowerQuestList: guide = Guide::TitleGuideQuestTowerTop; break;
        // Passing states end here, and so do StoryQuestList and ExploreQuestList, which lie over
        // the map and leave its title in place.
        default: return;
    }
    if (guide) OpenTitleAndGuide(guide);
}

// --- The first state: where the player was, or where they want to go

void QuestSceneScript::ChangeToFirstState() {
    using Phase = TUTORIALPHASEID;
    constexpr std::pair<uint32_t, uint32_t> FirstSteps[] = {{QUEST::BegginerExpTicket, Phase::Ep2_FirstScreenExpTicketPhaseId},
                                                            {QUEST::BegginerStarScroll, Phase::Ep2_FirstScreenStarScrollPhaseId},
                                                            {QUEST::BegginerStackEnemy, Phase::Ep2_FirstScreenStackEnemyPhaseId},
                                                            {QUEST::BegginerSymbolFragment, Phase::Ep2_FirstScreenSymbolFragmentPhaseId}};
    // Having just cleared one of these quests opens its tutorial phase. ChangeSceneToQuestStart
    // resets lastClearQuestId, so an older clear does not count again.
    for (const auto& [quest, phase] : FirstSteps)
        if (Global::localData().temporary->lastClearQuestId == quest) OpenFirstScreenPhase(phase);
    localError = LocalError::None;
    // Where something else has led the player counts for this visit alone, also where another wish comes first.
    Data::Temporary& left = *Global::localData().temporary;
    const uint32_t eventId = std::exchange(left.selectedEventId, 0);
    const int32_t type = std::exchange(left.selectedQuestType, 0), tab = std::exchange(left.selectedQuestTabIndex, Data::Temporary::NoTab);
    // A return to a biography comes before all other wishes and has changed the state itself, so
    // nothing more may be chosen here.
    if (ReturnToBiography()) return;
    const uint32_t last = left.currentSelectedQuestId();
    // Set before a state is chosen, and also when an event, a type or a tab wins over the last
    // quest.
    questList->SetSelectedQuestId(last);
    // The first wish that is set wins: event, then type, then tab, then the last quest. Of the
    // tabs only TopEvent is honoured; another stored tab, such as TopExplore, leads to TopMain.
    if (eventId != 0) ChangeState(OpenEvent(eventId, LocalError::SpecialQuestEventEndLink));
    else if (type != 0) ChangeState(OpenQuestType(QuestType(type)));
    else if (tab != Data::Temporary::NoTab) ChangeState(tab == int32_t(State::TopEvent) ? State::TopEvent : State::TopMain);
    else ChangeState(OpenLastQuest(last));
}

bool QuestSceneScript::ReturnToBiography() {
    Data::LocalData& player = Global::localData();
    // A reference into the temporary data, so the assignments below change what later visits will
    // find.
    uint32_t& baseId = player.temporary->currentSelectedBiographyCharacterId;
    if (baseId == 0) return false;
    if (DataUtility::IsHeroOfEpisode2(baseId)) {
        baseId = 0;  // the hero has no list to return to
        player.temporary->isOpenFateBranch = false;
        ChangeState(State::TopMain);
        Singleton<TutorialSystemManager>::Instance().StartPhase(TUTORIALPHASEID::Ep2_FirstHeroFateBranchPhaseId);
        return true;
    }
    // Written back as well as used, so that the temporary data and the list shown agree on the
    // same base.
    baseId = Data::Character::GetCharacterRelatedBaseIdFromBaseId(baseId);
    SetupBiography(baseId);
    // The flag is consumed here, so the offer to open the fate branch appears once and not on
    // every return to the list.
    if (!std::exchange(player.temporary->isOpenFateBranch, false)) return true;
    const std::string name = MessageUtility::GetCharacterAnotherFullName(RowOrEmpty(Accessor::CharacterBase, baseId).evoRootCharacterID);
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonOpenFateBranch, MessageManager::GetMessage(7629),
                                      MessageManager::GetMessageWithVariables(7630, {{"Character", name}}), this,
                                      [this](DialogButton button) {
                                          if (button != DialogButton::Positive) return;
                                          // Set just before leaving, and only on consent; with any
                                          // other button the player stays on the biography list.
                                          Global::localData().temporary->isBiographyCharacterSelected = true;
                                          ChangeSceneToFateBranch();
                                      });
    return true;
}

// Prepares the selection and the lists but changes no state itself; the caller must pass the
// result to ChangeState. whenOver tells a followed link from a return to the last quest, which
// have different messages.
QuestSceneScript::State QuestSceneScript::OpenEvent(uint32_t eventId, LocalError whenOver) {
    selectedEventId = eventId;
    const Data::QuestList* quests = Global::questList();
    // A missing quest list is treated like an event that has ended: the player lands on the event
    // tab and the noted error can be told there.
    if (!quests || !quests->IsSpecialQuestEventActive(eventId)) {
        localError = whenOver;
        return State::TopEvent;
    }
    // Events with a story of their own are not opened as a list, so the type and list selection
    // stay untouched.
    if (QuestUtility::IsSpecialStoryEventId(eventId)) return State::TopEvent;
    selectedSpecialQuestType = TypeOf(eventId);
    const bool isTower = selectedSpecialQuestType == QUESTENUMERATION::SpecialQuestTypeTower;
    selectedQuestType = isTower ? QuestType::Tower : QuestType::Special;
    // Type and event must be handed over before the list state begins. The tower returns earlier
    // than the others because it does not show SpecialQuestSubParts.
    questList->Setup(selectedQuestType, eventId);
    if (isTower) return State::TowerQuestList;
    specialQuestSubParts->Setup(eventId);
    return State::SpecialQuestList;
}

QuestSceneScript::State QuestSceneScript::OpenQuestType(QuestType type) {
    auto openTab = [&](uint32_t releaseFlag, State tab) {
        // A locked tab is explained and replaced by TopMain, and the selected type keeps its old
        // value.
        if (!IsUnlocked(releaseFlag)) {
            QuestUtility::ShowNotSystemReleasedDialog(releaseFlag);
            return State::TopMain;
        }
        selectedQuestType = type;
        return tab;
    };
    switch (type) {
        case QuestType::Daily:
        case QuestType::Tutorial:
        case QuestType::Material:
        case QuestType::Beginner: selectedQuestType = type; return State::MainQuestList;
        case QuestType::Biography: return openTab(SYSTEMRELEASEFLAG::ReleaseFateQuest, State::TopBiography);
        case QuestType::Explore: return openTab(SYSTEMRELEASEFLAG::ReleaseExplore, State::TopExplore);
        // Types without a case, such as Story or Bond, cannot be opened this way and end on the
        // main tab.
        default: return State::TopMain;
    }
}

QuestSceneScript::State QuestSceneScript::OpenLastQuest(uint32_t questId) {
    if (questId == 0) return State::TopMain;
    const QUEST& quest = RowOrEmpty(Accessor::Quest, questId);
    // Has to come before the switch: special stories also contain story and free quests, which
    // would otherwise be taken for those of the main story.
    if (QuestUtility::IsSpecialStoryChapterId(quest.chapter)) return OpenLastSpecialStory(questId);
    auto openList = [this](QuestType type) {
        selectedQuestType = type;
        return State::MainQuestList;
    };
    // A quest without a map but with an event condition belongs to that event, whatever its own
    // type says.
    const bool isOfEvent = quest.mapData == 0 && quest.specialQuestCondition != 0;
    if (isOfEvent || quest.questType == QUESTENUMERATION::TypeTower || quest.questType == QUESTENUMERATION::TypePeriodLimit)
        return OpenEvent(quest.specialQuestCondition, LocalError::SpecialQuestEventEnd);
    switch (quest.questType) {
        case QUESTENUMERATION::TypeFree: {
            // A free quest of the current chapter goes back to the story map, centred on the
            // latest story quest and not on the one just played. One from another chapter gives 0
            // and opens that chapter's explore map instead.
            const uint32_t latest = quest.chapter == QuestUtility::GetCurrentChapterId() ? QuestUtility::GetLatestStoryQuestId() : 0;
            selectedQuestType = latest ? QuestType::Story : QuestType::Explore;
            if (latest) {
                areaMap->SetQuestMap(latest);
            } else {
                // GetSelectedChapterId reads this for explore quests, so it must be set before the
                // map asks for its title.
                selectedExploreChapterId = quest.chapter;
                areaMap->SetMapSpriteByChapter(quest.chapter);
            }
            return State::AreaMapUpdate;
        }
        case QUESTENUMERATION::TypeStory: return OpenLastStory(quest.chapter);
        case QUESTENUMERATION::TypeDaily: return openList(QuestType::Daily);
        case QUESTENUMERATION::TypeLearning: return openList(QuestType::Tutorial);
        case QUESTENUMERATION::TypeMaterial: return openList(QuestType::Material);
        case QUESTENUMERATION::TypeBond: return openList(QuestType::Bond);
        // The beginner quests can have ended since this one was played; then there is no list to
        // return to.
        case QUESTENUMERATION::TypeBeginner: return topList->IsBeginnerQuestActive() ? openList(QuestType::Beginner) : State::TopMain;
        case QUESTENUMERATION::TypeExplore: selectedQuestType = QuestType::Explore; return State::TopExplore;
        default: return State::TopMain;
    }
}

// A finished chapter, or new kinds of quests, are seen on the tab.
QuestSceneScript::State QuestSceneScript::OpenLastStory(uint32_t chapterId) {
    const Data::PlayerStatus* status = Global::playerStatus();
    const bool isSecond = QuestUtility::IsEpisodeTwoChapter(chapterId);
    // News of tutorial or beginner quests matters only after a first episode chapter; for the
    // second episode it is ignored.
    const bool hasNews = !isSecond && status && (status->IsTutorialQuestNewlyReleased() || status->IsBeginnerQuestNewlyReleased());
    if (QuestUtility::IsStartNewChapter() || hasNews) return State::TopMain;
    selectedQuestType = isSecond ? QuestType::StoryEpTwo : QuestType::Story;
    const uint32_t latest = QuestUtility::GetLatestStoryQuestId();
    // Chapters of the second episode, and quests without map data, are shown as a plain list over
    // the world map.
    if (isSecond || RowOrEmpty(Accessor::Quest, latest).mapData == 0) return State::StoryQuestListWithoutMap;
    areaMap->SetQuestMap(latest);
    return State::AreaMapUpdate;
}

QuestSceneScript::State QuestSceneScript::OpenLastSpecialStory(uint32_t questId) {
    const QUEST& quest = RowOrEmpty(Accessor::Quest, questId);
    const Data::QuestList* quests = Global::questList();
    // The event may have ended while the quest was being played, so it is checked again before its
    // map is opened.
    if (!quests || !quests->IsSpecialQuestEventActive(quest.specialQuestCondition)) {
        localError = LocalError::SpecialQuestEventEnd;
        return State::TopEvent;
    }
    const bool isStory = quest.questType == QUESTENUMERATION::TypeStory;
    if (!isStory && quest.questType != QUESTENUMERATION::TypeFree) return State::TopMain;
    // Coming from the chapter's closing quest leads to the main tab, but only if it was cleared.
    // After a defeat the map opens again, so that it can be tried once more.
    if (isStory && RowOrEmpty(Accessor::QuestChapter, quest.chapter).clearQuestId == questId && QuestUtility::IsClearedQuest(questId))
        return State::TopMain;
    selectedSpecialQuestChapterId = quest.chapter;
    selectedQuestType = QuestType::Special;
    // Shows the chapter's latest quest, which need not be the one last played.
    areaMap->SetQuestMap(QuestUtility::GetLatestSpecialStoryQuestId(quest.chapter));
    return State::AreaMapUpdate;
}

// --- Chapters

bool QuestSceneScript::CheckStoryQuestChapterTitleShown(uint32_t chapterId, bool noMap) {
    const Data::QuestList* quests = Global::questList();
    // True means the caller may go on by itself. False means the title scene has taken over and
    // will change the state from its start callback, so the caller must not do so too. The first
    // chapter, or a missing quest list, counts as shown.
    if (chapterId == QUESTCHAPTER::Chapter1 || !quests || quests->IsChapterTitleShown(chapterId)) return true;
    // Polling rests while the title is up; the closing callback below starts it again.
    SetApiHomePollingActive(false, HomePollingActiveKeyChapterTitle);
    const auto show = QuestUtility::IsEpisodeTwoChapter(chapterId) ? ChapterTitleEpisodeTwoSceneScript::ShowChapterTitleScene
                                                                   : ChapterTitleSceneScript::ShowChapterTitleScene;
    auto onStart = [this, chapterId, noMap] {
        CallApiQuestReadChapter(chapterId);  // now, while nothing can be touched anyway
        // The state changes under the title, so the map or list is already on its way when the
        // title goes.
        ChangeState(noMap ? State::StoryQuestListWithoutMap : State::AreaMapPointSelect);
    };
    show(chapterId, this, onStart, [this, noMap] {
        SetApiHomePollingActive(true, HomePollingActiveKeyChapterTitle);
        if (!noMap) areaMap->MapScrollLock();
    });
    return false;
}

void QuestSceneScript::CallApiQuestReadChapter(uint32_t chapterId) {
    ApiQuestCheckchapter api;
    api.request.chapter_id = chapterId;
    // Owned by nobody and capturing just the id, so the answer is still handled if this scene has
    // gone by then.
    Global::networkManager().Connect(api, Owner::Nobody(), [chapterId](ApiQuestCheckchapter& done) {
        Data::QuestList* quests = Global::questList();
        // Marked as shown only after the server has agreed; when the call fails, the title appears
        // again next time.
        if (done.Result() == ApiCore::SUCCESS && quests) quests->SetChapterTitleShown(chapterId);
    });
}

// --- Biographies, whose characters have backgrounds of their own

void QuestSceneScript::SetupBiography(uint32_t characterBaseId) {
    selectedQuestType = QuestType::Biography;
    // Only notes which background is wanted; the exchange happens in UpdateBackGround during the
    // state change. It therefore has to come before ChangeState.
    SetBackGroundByCharacterBaseId(characterBaseId);
    ChangeState(State::BiographyQuestList);
}

void QuestSceneScript::SetBackGroundByCharacterBaseId(uint32_t characterBaseId) {
    // The army is read from the root of the character's evolution line, so all stages of one
    // character share a background. Armies other than Law and Chaos get the neutral one.
    const uint32_t root = RowOrEmpty(Accessor::CharacterBase, characterBaseId).evoRootCharacterID;
    const ArmyId army = ArmyId(RowOrEmpty(Accessor::Character, root).army);
    nextBackGroundSceneId = army == ArmyId::Law     ? SCENES::BackGroundLaw
                            : army == ArmyId::Chaos ? SCENES::BackGroundChaos
                                                    : SCENES::BackGroundNeutral;
}

// False: the next one is still on its way.
bool QuestSceneScript::UpdateBackGround() {
    // Asked repeatedly during a change, so the usual case of nothing to exchange ends at once.
    if (nextBackGroundSceneId == currentBackGroundSceneId) return true;
    SceneController& scenes = Global::sceneController();
    auto find = [&](uint32_t sceneId) { return sceneId ? scenes.FindSceneBase<UIBackGroundSceneScript>(sceneId) : nullptr; };
    UIBackGroundSceneScript* next = find(nextBackGroundSceneId);
    // 0 stands for no special background: there is nothing to wait for, and the old one is simply
    // closed below.
    if (nextBackGroundSceneId != 0 && !next) {
        // Loading is started only if it is neither done nor under way; otherwise each further
        // check would request the scene again.
        if (!scenes.IsLoadComplete(nextBackGroundSceneId, false) && !scenes.IsLoading(nextBackGroundSceneId))
            scenes.LoadSceneAdditiveAutoUnload(nextBackGroundSceneId);
        return false;
    }
    // The new one opens before the old one closes, so there is no moment without either. The
    // current id is changed last, because the search for the old one needs it.
    if (next) next->Open();
    if (UIBackGroundSceneScript* before = find(currentBackGroundSceneId)) before->Close();
    currentBackGroundSceneId = nextBackGroundSceneId;
    return true;
}

// --- The menus over it

void QuestSceneScript::OpenBottomMenu() {
    if (auto* menu = Menu<OutGameBottomMenuSceneScript>()) menu->Open(SceneId);
}

void QuestSceneScript::MarkTabs() const {
    auto* menu = Menu<OutGameBottomMenuSceneScript>();
    if (!menu) return;
    menu->SetTabNumberIcon(int(State::TopBiography), QuestUtility::GetPlayableBiographyQuestCount(biographyQuestCharacterBaseIdList));
    // The story tab keeps its mark until the last chapters of both episodes are cleared.
    menu->SetTabPossibleIcon(int(State::TopMain), !QuestUtility::IsLastChapterCleared() || !QuestUtility::IsLastChapterClearedEpTwo());
}

void QuestSceneScript::CloseBottomMenu() {
    if (auto* menu = Menu<OutGameBottomMenuSceneScript>()) menu->Close(SceneId);
}

int QuestSceneScript::GetFirstActiveTabIndex() { return IsTop(requestedState) ? int(requestedState) : 0; }
// Null away from the four top states, which leaves the bottom menu without tabs there. Like the
// index above, it goes by the requested state, since the menu may ask before the change is
// complete.
BottomMenuTabs QuestSceneScript::CreateBottomMenuTabSetting() { return IsTop(requestedState) ? tabs : nullptr; }

void QuestSceneScript::OnClickBottomMenuTab(int index) {
    // The current state must itself be a tab, so a late click cannot pull the player out of a list
    // or map. The world map is named as staying because all four tabs show it.
    if (stateController && stateController->IsStateRunning() && IsTop(GetCurrentState()) && !IsTutorialInTheWay())
        ChangeState(State(index), {Parts::WorldMap});
}

void QuestSceneScript::SetVisibleHeaderUI(bool isVisible) {
    auto* header = Menu<CommonHeaderSceneScript>();
    if (!header) return;
    header->SetActive(true);
    if (isVisible) header->Open(SceneId);
    else header->Close(SceneId);
}

void QuestSceneScript::SetActiveAllMenu(bool isActive) {
    SetVisibleHeaderUI(isActive);
    if (isActive) OpenBottomMenu();
    else CloseBottomMenu();
    if (auto* menu = Menu<CommonGlobalMenuSceneScript>()) menu->SetActive(isActive);
}

void QuestSceneScript::EvacuateUIParts(bool isHide) {
    // True moves the parts away for a screen lying over this one, false brings them back. The
    // parts named in the stay column of the state table remain in place.
    if (stateController) stateController->EvacuateParts(isHide);
}

void QuestSceneScript::OnPressUserProfile() {
    CloseTitleAndGuide();
    EvacuateUIParts(true);
}

void QuestSceneScript::OnPressReturnButton() {
    if (auto* menu = Menu<CommonGlobalMenuSceneScript>()) menu->SetActive(true);
    EvacuateUIParts(false);
    const State state = GetCurrentState();
    // ShowGuideMessage has nothing for these two lists, so the title of the map beneath them is
    // asked for instead.
    const bool isOverMap = state == State::StoryQuestList || state == State::ExploreQuestList;  // whose title stays
    ShowGuideMessage(isOverMap ? State::AreaMapPointSelect : state);
}

bool QuestSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // The parts and the header make way before the detail opens. ClosedDetail is the counterpart
    // and must follow, or both stay hidden.
    EvacuateUIParts(true);
    SetVisibleHeaderUI(false);
    openDetail();
    return true;
}

void QuestSceneScript::ClosedDetail() {
    EvacuateUIParts(false);
    SetVisibleHeaderUI(true);
}

// --- Touches

bool QuestSceneScript::DeliverUIEvent(UIEvent& event) {
    // False tells DeliverUIEvents that the touch was refused, and it is then not passed on to the
    // distributor either.
    if (!stateController || !stateController->IsStateRunning() || IsTutorialInTheWay()) return false;
    stateController->OnUIEvent(event);
    return true;
}

void QuestSceneScript::DeliverUIEvents(UIEventManagement events) {
    for (UIEvent& event : events)
        if (DeliverUIEvent(event)) eventDistributor.Distribute(event);
}

void QuestSceneScript::OnBackEvent() {
    // Unlike a touch, going back does not ask for a running state here; the controller receives it
    // during a change too.
    if (stateController && !IsTutorialInTheWay()) stateController->OnBackEvent();
}

// --- Whoever stands beside the lists

void QuestSceneScript::RequestPlayCharacterVoice() { requestPlayVoiceCharacterUId = character->GetCurrentCharacterUId(); }
void QuestSceneScript::ChangePlayerCharacter(uint32_t characterId) { character->ChangePlayerCharacter(characterId); }

// --- What it tells

void QuestSceneScript::ShowSystemReleaseInfo() {
    const Data::PlayerStatus* status = Global::playerStatus();
    // Read before the notice opens and kept for its callback, which runs later.
    const bool isRaidReleased = status && status->IsRaidReleased();
    NoticeUtility::ShowSystemReleaseInfo(true, this, [isRaidReleased] {
        if (isRaidReleased) OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenMorvaBattleNoticePhaseId);
    });
}

void QuestSceneScript::ShowPartyChangedByFateBranchInfo() {
    // Reading clears the flag, so the change of party is told once.
    if (std::exchange(Global::localData().temporary->isPartyChangedByFateBranch, false))
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::PartyChangedByFateBranchHeader,
                                                     MsgId::PartyChangedByFateBranch);
}

void QuestSceneScript::ShowSpecialQuestEventLinkError() {
    // Cleared on reading, so the message does not come back with the next state. The first pair of
    // texts is for a followed link, the second for a last quest whose event has ended.
    const LocalError error = std::exchange(localError, LocalError::None);
    if (error == LocalError::None) return;
    const bool isLink = error == LocalError::SpecialQuestEventEndLink;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, isLink ? 6850 : 7028, isLink ? 6851 : 7029);
}

// --- Away

void QuestSceneScript::ChangeSceneToQuestStart() {
    using Phase = TUTORIALPHASEID;
    constexpr std::pair<uint32_t, uint32_t> Prologue[] = {{QUEST::PrologueQuest01, Phase::Ep1_Scenario1PhaseId},
                                                          {QUEST::PrologueQuest02, Phase::Ep1_Scenario2PhaseId},
                                                          {QUEST::PrologueQuest03, Phase::Ep1_Scenario3PhaseId},
                                                          {QUEST::PrologueQuest04, Phase::Ep1_Scenario4PhaseId}};
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    // Set before any scene change, because OnOutEventPost would otherwise refresh the temporary
    // data that holds the chosen quest.
    isQuestStart = true;
    // Forgets the previous clear, so that coming back without a new one does not open a first-step
    // tutorial again.
    Global::localData().temporary->lastClearQuestId = 0;
    // The order matters: a quest with a battle goes to party preparation, the prologue quests
    // start their tutorial phase, and what is left is played as a mere story.
    if (RowOrEmpty(Accessor::Quest, questId).battleType != QUESTENUMERATION::BattleTypeNone) return ChangeSceneReadyToBattle();
    for (const auto& [quest, phase] : Prologue)
        if (quest == questId) return Singleton<TutorialSystemManager>::Instance().StartPhase(phase);
    ChangeSceneEventScenario();
}

void QuestSceneScript::ChangeSceneReadyToBattle() {
    const bool isMorva = DataUtility::IsMorvaBattleQuest(Global::localData().temporary->currentSelectedQuestId());
    Global::transitionController().ChangeScene(isMorva ? SCENES::QuestMorvaMemberSelect : SCENES::FriendSelect);
}

void QuestSceneScript::ChangeSceneToFateBranch() {
    // No quest starts here, but the flag also keeps the temporary data, including the selected
    // biography character, for the next scene.
    isQuestStart = true;
    Global::transitionController().ChangeScene(SCENES::FateBranch);
}

// A quest that is only a story. Without one, the player is back where they were.
void QuestSceneScript::ChangeSceneEventScenario() {
    // Switches the scenes themselves on and off, not their animations, so the same call with true
    // undoes it when no story can be played.
    auto setMenusActive = [](bool isActive) {
        for (uint32_t sceneId : {SCENES::CommonHeader, SCENES::OutGameBottomMenu, SCENES::CommonGlobalMenu, SCENES::CommonTitleGuide})
            Global::sceneController().SwitchSceneActive(sceneId, isActive);
    };
    setMenusActive(false);
    // The scene may be gone by the time the fade ends; the reference is then empty and nothing is
    // done.
    Global::transitionController().FadeOut([self = Ref(this), setMenusActive] {
        if (!self) return;
        const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
        const uint32_t story = ScenarioUtility::GetPlayableScenarioIdInQuest(questId, PlayTiming::ScenarioOnly);
        // Reached with a story id of 0, or when the player refuses to start it, the code goes on
        // to the way back below.
        if (story != 0 && Global::scenarioPlayer().PlayWithChangeScene(story, PlayTiming::ScenarioOnly)) {
            // A quest without a battle counts as last cleared as soon as its story has started.
            Global::localData().temporary->lastClearQuestId = questId;
            return;
        }
        // Undoes the preparations while the screen is still dark: menus first, then the flag, so
        // that leaving later refreshes the quest data as usual, and the fade in last.
        setMenusActive(true);
        self->isQuestStart = false;
        Global::transitionController().FadeIn();
    });
}

}  // namespace Orvane
