// The tabs. A panel leads to a map, to a list, or says that there is nothing more yet.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestPartsAreaMap.h"
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestPartsSpecialQuestSubParts.h"
#include "screens/quest/QuestPartsTopList.h"
#include "screens/quest/QuestStates.h"
#include "screens/quest/QuestUtility.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Tutorial.h"
#include "ui/event/UIEvent.h"

namespace Orvane {
namespace {

constexpr uint32_t AboutTutorialQuests = TUTORIALPHASEID::Ep2_FirstScreenTrainingPavilionPhaseId;

// One object stands for one tab, fixed by its state. A press on a panel runs through Choose, which
// notes the selection and hands over to the method for that kind of quest; these prepare the map
// or the list first and change the state last, through Go.
class QuestStateTop : public QuestState {
public:
    QuestStateTop(QuestSceneScript& quest, State state) : QuestState(quest), state(state) {}

    void OnBegin() override {
        using enum QuestPartsTopList::Mode;
        quest.areaMap->Close();  // it has stayed until the world lies behind it
        if (Data::QuestList* quests = Global::questList()) quests->MargeQuestInfo();  // maps that open from here show all places at once
        // Whatever is neither TopMain nor TopEvent gets the places to explore. That holds because
        // MakeQuestTopState makes no such object for the biography tab.
        quest.topList->SetupListItems(state == State::TopMain ? MainTab : state == State::TopEvent ? EventTab : ExploreTab);
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(state);
    }

    void OnStartRunning() override {
        if (state != State::TopExplore) {
            quest.ShowSpecialQuestEventLinkError();
            quest.ShowSystemReleaseInfo();
        }
        // The exchange sets the flag and returns its old value, so the voice is asked for only the
        // first time this object runs. OnBegin does not reset it: coming back to the tab stays
        // silent.
        if (!std::exchange(isPlayedVoice, true)) quest.RequestPlayCharacterVoice();
    }

    bool OnUIEvent(UIEvent& event) override {
        // Masked, because a press may carry further bits besides On. Those very bits are what the
        // exact comparison below finds: plain On gives isOver false, On with another bit gives
        // true.
        const bool isPress = (event.eventType & UIEventType::On) == UIEventType::On;
        if (event.uniqueId == UIElement::Quest::Btn_QuestSet_PanelSet && isPress)
            Choose(QuestPartsTopList::DuplicateKeyToQuestType(event.index), QuestPartsTopList::DuplicateKeyToIndex(event.index),
                   event.eventType != UIEventType::On);
        return true;
    }

    void OnBackEvent() override { quest.GoHome(); }

private:
    void Choose(QuestType type, int index, bool isOver) {
        // The selection is written before the branches, since ChooseEvent may still turn the type
        // into Tower. The event type and its chapter are cleared so that those of an earlier event
        // don't cling to a story or a daily quest.
        quest.selectedQuestType = type;
        quest.selectedSpecialQuestType = quest.selectedSpecialQuestChapterId = 0;
        Global::localData().temporary->lastClearQuestId = 0;
        switch (type) {
            case QuestType::StoryEpTwo: return isOver ? TellMoreToCome() : GoToList(QuestUtility::GetCurrentChapterIdEpTwo());
            case QuestType::Story: return ChooseStory(isOver);
            // The index counts within the list that the top list has filled for this kind of
            // panel. An index outside it makes at() throw instead of reading foreign memory.
            case QuestType::Explore: return ChooseArea(quest.topList->exploreChapterIdList.at(size_t(index)));
            case QuestType::Special: return ChooseEvent(quest.topList->specialQuestEventIdList.at(size_t(index)));
            case QuestType::Tutorial:
                // While this tutorial is unfinished, its dialog comes first and the list opens
                // from its callback. Returning here keeps the state from changing under the
                // dialog; once finished, the break leads to the same list directly.
                if (!Global::localData().IsTutorialFinished(AboutTutorialQuests))
                    return TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(AboutTutorialQuests, this,
                                                                                    [this](bool) { Go(State::MainQuestList); });
                break;
            default: break;
        }
        Go(State::MainQuestList);
    }

    void ChooseStory(bool isOver) {
        const uint32_t latest = QuestUtility::GetLatestStoryQuestId(), chapterId = QuestUtility::GetCurrentChapterId();
        // Asked before isOver: if the latest quest has no map, the panel opens the list even when
        // it is marked as over.
        if (RowOrEmpty(Accessor::Quest, latest).mapData == 0) return GoToList(chapterId);
        if (isOver) return TellMoreToCome();
        quest.areaMap->SetQuestMap(latest);
        GoToStoryMap(chapterId);
    }

    void ChooseArea(uint32_t chapterId) {
        // The map gets its picture, its points and its flag before the state changes, because
        // MoveToAreaMap is entered right after.
        quest.selectedExploreChapterId = chapterId;
        quest.areaMap->SetMapSpriteByChapter(chapterId);
        quest.areaMap->SetupViewExplore(chapterId, true);
        quest.areaMap->ShowHereFlag(chapterId, false);
        Go(State::MoveToAreaMap);
    }

    void ChooseEvent(uint32_t eventId) {
        quest.selectedEventId = eventId;
        if (!QuestUtility::ConfirmOverSpecialQuestEventPeriod(eventId)) return;
        const SPECIALQUEST& event = RowOrEmpty(Accessor::SpecialQuest, eventId);
        // From here the event decides the way: a tower goes to its own list, an event with a
        // chapter to that chapter's map, and the rest to the list of special quests. The tower is
        // tested first, so its chapter is not looked at.
        quest.selectedSpecialQuestType = event.type;
        if (event.type == QUESTENUMERATION::SpecialQuestTypeTower) {
            // The panel was of type Special; the states that follow have to see Tower instead.
            quest.selectedQuestType = QuestType::Tower;
            quest.questList->Setup(QuestType::Tower, eventId);
            return Go(State::MoveToTowerQuestList);
        }
        if (event.chapter != 0) {
            quest.selectedSpecialQuestChapterId = event.chapter;
            quest.areaMap->SetMapSpriteByChapter(event.chapter);
            return GoToStoryMap(event.chapter);
        }
        // The list is set up only when MoveToSpecialQuestList calls back. The event id is copied
        // into the callback, so a later change of the selection does not alter which list is
        // filled.
        QuestUtility::MoveToSpecialQuestList(eventId, this, [this, eventId] {
            quest.questList->Setup(QuestType::Special, eventId);
            quest.specialQuestSubParts->Setup(eventId);
            Go(State::SpecialQuestList);
        });
    }

    void GoToStoryMap(uint32_t chapterId) {
        quest.areaMap->SetupViewStory(chapterId, true);
        quest.areaMap->ShowHereFlag(chapterId, false);
        // On false nothing more may be done here: the chapter's title is on its way and moves on
        // by itself, so a change of state now would collide with it.
        if (quest.CheckStoryQuestChapterTitleShown(chapterId, false)) Go(State::MoveToAreaMap);
    }

    void GoToList(uint32_t chapterId) {
        if (quest.CheckStoryQuestChapterTitleShown(chapterId, true)) Go(State::StoryQuestListWithoutMap);
    }

    // The world map is named as staying, so it remains behind the panels while the next state
    // takes over.
    void Go(State next) { quest.ChangeState(next, {Parts::WorldMap}); }

    static void TellMoreToCome() {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::QuestStoryAllClearedHeader,
                                                     MsgId::QuestStoryAllClearedMessage);
    }

    const State state;
    bool isPlayedVoice = false;  // whoever stands there welcomes the player once
};

}  // namespace

// Null means that the state belongs to another group. TopBiography counts as a top state for IsTop
// but is made elsewhere, hence the extra test.
QuestStatePointer MakeQuestTopState(QuestSceneScript& quest, QuestSceneScript::State state) {
    const bool isMine = QuestSceneScript::IsTop(state) && state != QuestSceneScript::State::TopBiography;
    return isMine ? std::make_shared<QuestStateTop>(quest, state) : nullptr;
}

}  // namespace Orvane
