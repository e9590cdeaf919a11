// The map of a chapter: on the way there, while it shows what a quest has opened, and when the player chooses a point.
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestClearEvents.h"
#include "screens/quest/QuestPartsAreaMap.h"
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestPartsWorldMap.h"
#include "screens/quest/QuestStates.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/event/UIEvent.h"

namespace Orvane {
namespace {

using Data::LocalSave;
using Data::LocalSaveKey;

constexpr uint32_t SoundOfZoom = 1000042;

// Covers the zoom from the world map into a chapter. Header and global menu are hidden meanwhile
// and come back in OnEnd, and the end of the animation starts the next state.
class QuestStateMoveToAreaMap : public QuestState {
public:
    using QuestState::QuestState;

    void OnBegin() override {
        quest.worldMap->PlayZoomInAnimation(this, [this] { quest.ChangeState(State::AreaMapPointSelect, {Parts::AreaMap}); });
        SetMenus(false);
        SoundManager::Instance().PlaySound(SoundOfZoom);
    }
    void OnEnd() override { SetMenus(true); }
    // Touches are not acted on, so nothing can interrupt the zoom.
    bool OnUIEvent(UIEvent&) override { return true; }

private:
    void SetMenus(bool isActive) {
        quest.SetVisibleHeaderUI(isActive);
        Global::sceneController().SwitchSceneActive(SCENES::CommonGlobalMenu, isActive);
    }
};

// Plays what a newly cleared quest opens on the map, then hands over to the choice of a point.
// With nothing to play, it leaves on its first Update.
class QuestStateAreaMapUpdate : public QuestState {
public:
    using QuestState::QuestState;

    void OnBegin() override {
        const uint32_t cleared = Global::localData().temporary->lastClearQuestId;
        // The last battle must have been won, the quest must be newly cleared, and its row must
        // name a first event.
        const bool hasEvents = QuestUtility::IsLastQuestClear() && QuestUtility::IsNewlyClearedQuest(cleared) &&
                               RowOrEmpty(Accessor::Quest, cleared).clearEvent != 0;
        clearEvents = hasEvents ? std::make_shared<QuestClearEventManager>(cleared, *quest.areaMap) : nullptr;
        hasHiddenMenus = hasLeft = false;
        quest.areaMap->SetScrollMapEnable(false);
        const bool isForgotten = Global::localData().temporary->questMapLastPosition == Vector2();  // by a restart: the battle was resumed
        quest.areaMap->SetupViewStory(quest.GetSelectedChapterId(), hasEvents || isForgotten);
        quest.areaMap->ShowHereFlag(quest.GetSelectedChapterId(), true);
    }

    void Update(float) override {
        // The menus are hidden only after the transition between scenes has finished, and only if
        // there are events to watch.
        if (clearEvents && !hasHiddenMenus && !Global::transitionController().isTransitioning) {
            hasHiddenMenus = true;
            quest.SetActiveAllMenu(false);
        }
        // The order of the tests matters, as Execute advances the chain each time it is called. It
        // must not run before AfterInEvent is set or after this state has asked to leave.
        if (hasLeft || (clearEvents && (!quest.AfterInEvent || clearEvents->Execute()))) return;
        hasLeft = true;
        // Forgetting the quest keeps its events from being played again when the map is next
        // entered.
        if (std::exchange(clearEvents, nullptr)) Global::localData().temporary->lastClearQuestId = 0;
        quest.ChangeState(State::AreaMapPointSelect, {Parts::AreaMap});
    }

    void OnEnd() override {
        quest.areaMap->SetScrollMapEnable(true);
        if (Data::QuestList* quests = Global::questList()) quests->MargeQuestInfo();
        // Shows the menus again only if this state has hidden them.
        if (std::exchange(hasHiddenMenus, false)) quest.SetActiveAllMenu(true);
    }
    bool OnUIEvent(UIEvent&) override { return true; }

private:
    std::shared_ptr<QuestClearEventManager> clearEvents;
    bool hasHiddenMenus = false;
    bool hasLeft = false;  // it goes on until the next state begins
};

// Lets the player choose a point on the map, for story and explore quests alike; the selected
// quest type decides which map, list and way back are used.
class QuestStateAreaMapPointSelect : public QuestState {
public:
    using QuestState::QuestState;

    void OnBegin() override {
        quest.OpenBottomMenu();
        if (IsExplored()) quest.areaMap->SetupViewExplore(quest.GetSelectedChapterId(), false);
        else quest.areaMap->SetupViewStory(quest.GetSelectedChapterId(), false);
        quest.ShowGuideMessage(State::AreaMapPointSelect);
        Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::QuestMapEntered);
    }
    void OnStartRunning() override { quest.ShowSystemReleaseInfo(); }

    bool OnUIEvent(UIEvent& event) override {
        // A disabled point reports DisableOn and is handled like an enabled one, so the flag can
        // move there too.
        const bool isTouch = event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn;
        if (isTouch && event.uniqueId == UIElement::Quest::Btn_uiQuestMapView_QuestMapSpaceSet)
            Choose(quest.areaMap->PointIndexToPointTableId(event.index));
        return true;
    }
    void OnBackEvent() override { quest.ChangeState(IsExplored() ? State::TopExplore : State::TopMain, {Parts::AreaMap}); }

private:
    bool IsExplored() const { return quest.selectedQuestType == QuestType::Explore; }

    void Choose(uint32_t point) {
        // The point is written to the save only when it has changed, which spares a save for
        // repeated touches.
        if (LocalSave::GetUint(LocalSaveKey::QuestFlagPointUid) != point) {
            LocalSave::SetUint(LocalSaveKey::QuestFlagPointUid, point);
            LocalSave::Save();
        }
        quest.areaMap->SetFlag(point);
        // The flag has already been moved and saved by now, so a point whose count is 0 is still
        // remembered although no list opens.
        if (QuestUtility::GetQuestCountNotClearedStory(point) == 0) return;
        // The list has to be filled before the change of state, because the list states on the map
        // do not fill it themselves.
        quest.questList->Setup(IsExplored() ? QuestType::Explore : QuestType::Story, point);
        quest.ChangeState(IsExplored() ? State::ExploreQuestList : State::StoryQuestList, {Parts::AreaMap});
    }
};

}  // namespace

QuestStatePointer MakeQuestMapState(QuestSceneScript& quest, QuestSceneScript::State state) {
    switch (state) {
        case QuestSceneScript::State::MoveToAreaMap: return std::make_shared<QuestStateMoveToAreaMap>(quest);
        case QuestSceneScript::State::AreaMapUpdate: return std::make_shared<QuestStateAreaMapUpdate>(quest);
        case QuestSceneScript::State::AreaMapPointSelect: return std::make_shared<QuestStateAreaMapPointSelect>(quest);
        // States that do not belong to the map yield a null pointer, so the result has to be
        // tested.
        default: return nullptr;
    }
}

}  // namespace Orvane
