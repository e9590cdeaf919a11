/*
 * Builds the panels of the quest top screen and keeps the remaining time of events current.
 * Initialize collects the active events; SetupListItems then goes through the kinds of quests in
 * display order, showing the panels of the chosen tab and hiding those of the others. Each panel
 * in the list is a copy of one template, addressed by a number made from its type and its place in
 * the event or chapter list, so drawing, hiding and the timed refresh reach the same copy.
 * FillPanel draws the picture and the texts, both for this list and for the banner beside the
 * quest list.
 */
#include "screens/quest/QuestPartsTopList.h"

#include "core/Format.h"
#include "core/Global.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "engine/ui/SpriteAtlas.h"
#include "net/GlobalData.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/System.h"
#include "tables/UISprite.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace QuestUtility;
using namespace UIElement::Quest;

namespace {

constexpr float LimitsEvery = 60;  // seconds
constexpr float BannerScale = 0.84f;
constexpr int BannerCopy = QuestPartsTopList::DuplicateIndexPerQuestType - 1;  // of no type: the next list takes it over

const QUESTCHAPTER& Chapter(uint32_t id) { return RowOrEmpty(Accessor::QuestChapter, id); }
const SPECIALQUEST& EventRow(uint32_t id) { return RowOrEmpty(Accessor::SpecialQuest, id); }
bool IsUnlocked(uint32_t releaseFlag) { return GlobalData::Instance().IsUnlockFlag(int32_t(releaseFlag)); }

// The message is a pattern with a variable `chapter`, which the number fills.
std::string ChapterName(uint32_t messageId, int32_t number) {
    return MessageManager::GetDownloadMessageWithVariables(int(messageId), {{"chapter", number}});
}

}  // namespace

// Shows either the days or the hours and minutes, never both. With 1 day and 5 hours left only the
// 1 is seen; with 5 hours and 7 minutes, 05 and 07. A date that has passed is raised to zero and
// reads 00 and 00 instead of going negative.
void QuestLimit::Show(UISceneBase& screen, int copy, int64_t endDate) const {
    const auto left = GeneralUtility::CalculateDayTime(std::max(GeneralUtility::CalculateTimeDifferenceRoundUpSecond(endDate, false), 0));
    auto write = [&](uint64_t text, std::string number) {
        screen.GetElement(text, copy).SetMessageId(MsgId::QuestEventLimited, {{"Num", std::move(number)}});
    };
    // The two conditions exclude each other, since the time left is not negative here. The texts
    // of the hidden group are written as well, so both are current when the display changes over.
    screen.GetElement(days, copy).SetActive(left.day > 0);
    screen.GetElement(hoursAndMinutes, copy).SetActive(left.day == 0);
    write(day, std::to_string(left.day));
    write(hour, Format("{0:00}", {left.hour}));
    write(minute, Format("{0:00}", {left.min}));
}

// Ties a kind of quest and its index to one copy of the template, so the drawing methods can ask
// for elements without repeating the copy number.
struct QuestPartsTopList::Panel {
    QuestSceneScript& quest;
    QuestType type;
    int index;
    // Follows from type and index unless given; SetupMainBanner passes its own number to keep the
    // banner apart from the list's panels.
    int copy = ToDuplicateKey(type, index);

    UIElementObject Get(uint64_t element) const { return quest.GetElement(element, copy); }
    // An empty text hides the element, so callers can pass "" instead of switching it off
    // themselves.
    void Show(uint64_t element, std::string_view text) const {
        Get(element).SetActive(!text.empty());
        Get(element).SetText(text);
    }
};

QuestPartsTopList::QuestPartsTopList(QuestSceneScript& scene) : UIPartsBase(scene, Canvas_uiQuestMain01), quest(scene) {}

void QuestPartsTopList::Initialize() {
    UIPartsBase::Initialize();
    GetElement(AnimGrp_Content_QuestSet).SetActive(false);
    const Data::QuestList* quests = Global::questList();
    if (!quests) return;
    for (const NwoSpecialQuestInfo& event : quests->specialQuestEventList) {  // in the order in which they are to be shown
        // An event may be listed more than once, and an id of 0 stands for none; either would
        // otherwise add a panel of its own.
        const bool isKnown = event.event_id == 0 || std::ranges::count(specialQuestEventIdList, event.event_id) > 0;
        // An event's place in this list becomes the index of its panel and so decides its copy.
        // Reordering the list while panels are shown would give them the pictures and times of
        // other events.
        if (!isKnown && quests->IsSpecialQuestEventActive(event.event_id)) specialQuestEventIdList.push_back(event.event_id);
    }
}

// Needs the unlock flag and at least one quest that can still be selected, so the panel goes away
// when all are done. For the tutorial below, a list that is not empty is enough.
bool QuestPartsTopList::IsBeginnerQuestActive() {
    const Data::QuestList* quests = Global::questList();
    return IsUnlocked(SYSTEMRELEASEFLAG::ReleaseBeginnerQuest) && quests &&
           std::ranges::any_of(quests->beginnerQuestList, [](const auto& listed) { return IsSelectableStatus(listed->state); });
}
bool QuestPartsTopList::IsTutorialQuestActive() {
    const Data::QuestList* quests = Global::questList();
    return IsUnlocked(SYSTEMRELEASEFLAG::ReleaseIlvane) && quests && !quests->tutorialQuestList.empty();
}
// The first story keeps a panel of its own only until its last chapter is cleared.
bool QuestPartsTopList::IsEpisodeSelect() { return IsUnlocked(SYSTEMRELEASEFLAG::ReleaseEpisodeSelect) && !IsLastChapterCleared(); }

// --- The panels, from the first on. Events stand between the kinds of quests, by their rank.

void QuestPartsTopList::SetupListItems(Mode mode) {
    const bool isMain = mode == Mode::MainTab, isEvent = mode == Mode::EventTab, isExplore = mode == Mode::ExploreTab;
    const bool isSecondOver = IsLastChapterClearedEpTwo();
    auto order = [](uint32_t constant) { return Accessor::QuestConstant[constant].value; };
    // These ranks split the events into four ranges that do not overlap, as long as story is not
    // below daily, nor daily below material. With 300, 200 and 100, an event of rank 250 or 200
    // stands before Daily, one of 150 between Daily and Material, and one of 99 after Bond.
    const int story = order(QUESTCONSTANT::QuestSortOrderStory), daily = order(QUESTCONSTANT::QuestSortOrderDaily),
              material = order(QUESTCONSTANT::QuestSortOrderMaterial);
    // The place for the next visible panel. SetupPanel raises it only for panels it shows, so the
    // order of the calls below is the order on screen.
    int sibling = 0;
    SetupEvents(sibling, isEvent, story, INT_MAX);
    // While the second story goes on it leads the main tab; once it is over, the same panel is
    // placed at the end instead.
    if (!isSecondOver) SetupPanel(sibling, isMain, QuestType::StoryEpTwo);
    if (IsEpisodeSelect()) SetupPanel(sibling, isMain, QuestType::Story);
    if (IsBeginnerQuestActive()) SetupPanel(sibling, isMain, QuestType::Beginner);
    SetupEvents(sibling, isEvent, daily, story);
    SetupPanel(sibling, isEvent, QuestType::Daily);
    SetupEvents(sibling, isEvent, material, daily);
    SetupPanel(sibling, isEvent, QuestType::Material);
    SetupPanel(sibling, isEvent, QuestType::Bond);
    SetupEvents(sibling, isEvent, 0, material);
    if (IsTutorialQuestActive()) SetupPanel(sibling, isMain, QuestType::Tutorial);
    if (isSecondOver) SetupPanel(sibling, isMain, QuestType::StoryEpTwo);
    // Filled before the panels are set up, because drawing one looks up its chapter in this list
    // by index.
    exploreChapterIdList = GetClearedChapterIdList();
    std::erase(exploreChapterIdList, QUESTCHAPTER::Chapter0);
    for (size_t i = 0; i < exploreChapterIdList.size(); ++i) SetupPanel(sibling, isExplore, QuestType::Explore, int(i));
    GetElement(Txt_List_Empty).SetActive(isExplore && exploreChapterIdList.empty());
    // Starts a full interval, as event panels filled above have just had their times written.
    sinceLimits = 0;
}

void QuestPartsTopList::SetupEvents(int& sibling, bool isShown, int from, int to) {
    for (size_t i = 0; i < specialQuestEventIdList.size(); ++i) {
        const int order = int(EventRow(specialQuestEventIdList[i]).sortId);
        // The lower bound belongs to the range and the upper does not, so an event whose rank
        // equals a border appears once. Within a range events keep the order of the list; their
        // ranks are not compared with each other.
        if (order >= from && order < to) SetupPanel(sibling, isShown, QuestType::Special, int(i));
    }
}

void QuestPartsTopList::SetupPanel(int& sibling, bool isShown, QuestType type, int index) {
    const Panel panel{quest, type, index};
    // A panel of another tab is hidden without making a copy for it, and takes no place in the
    // order.
    if (!isShown) return panel.Get(AnimGrp_Content_QuestSet).SetActive(false);
    const UIElementObject node = quest.DuplicateObject(AnimGrp_Content_QuestSet, panel.copy);
    node.SetActive(true);
    if (SceneObject* object = node.GetSceneObject()) object->SetSiblingIndex(sibling++);
    FillPanel(panel);
}

void QuestPartsTopList::SetupMainBanner(QuestType type) {
    // Meant for kinds that need no list of their own: Explore and Special would look up entry 0 of
    // theirs. The quest list does not ask for a banner for those two.
    const Panel panel{quest, type, 0, BannerCopy};
    const UIElementObject node = quest.DuplicateObject(AnimGrp_Content_QuestSet, panel.copy);
    node.SetActive(true);
    FillPanel(panel);
    // Takes the copy out of the top list and puts it into the quest list's canvas.
    node.SetParentCopy(AnimGrp_uiQuest01_MainQuestBunPos, UISceneBase::OriginalObject);
    node.SetLocalScale({BannerScale, BannerScale, 1});
    panel.Get(Btn_QuestSet_PanelSet).SetButtonEnabled(false);
    // Has to follow FillPanel, which switches this mark on for a story that is not finished. Here
    // the panel only tells where the player is, so it neither calls for attention nor reacts to a
    // press.
    panel.Get(Img_QuestSet_Iconexclamation).SetActive(false);
}

void QuestPartsTopList::FillPanel(const Panel& panel) const {
    ShowPicture(panel);
    ShowMessages(panel);
    const QuestType type = panel.type;
    // Only the second story has this state; its panel then stays visible with the text for it, but
    // cannot be pressed.
    const bool isOver = type == QuestType::StoryEpTwo && IsLastChapterClearedEpTwo();
    panel.Show(Txt_PanelSet_Continuedtext, isOver ? MessageManager::GetMessage(MsgId::UIQuestPanelToBeContinued) : "");
    panel.Get(Btn_QuestSet_PanelSet).SetButtonInteractableEx(!isOver);

    const Data::QuestList* quests = Global::questList();
    const bool isNew =
        (type == QuestType::Beginner || type == QuestType::Tutorial) && quests &&
        std::ranges::any_of(quests->tutorialQuestList, [](const auto& listed) { return IsNewQuest(uint32_t(listed->quest_id)); });
    panel.Get(AnimGrp_PanelSet_TextNEW).SetActive(isNew);
    panel.Get(AnimGrp_PanelSet_TextNEW).PlayAnimation("In");
    // Marks a story with chapters left to clear; each part is judged by its own last chapter.
    const bool goesOn = (type == QuestType::Story && !IsLastChapterCleared()) || (type == QuestType::StoryEpTwo && !isOver);
    panel.Get(Img_QuestSet_Iconexclamation).SetActive(goesOn);
    if (goesOn) panel.Get(AnimGrp_QuestSet_Iconexclamation).PlayAnimation("Wait");
}

// Chapters and events have wide pictures; the kinds of quests have small ones, beside their names.
void QuestPartsTopList::ShowPicture(const Panel& panel) const {
    // A cleared last chapter shows the picture that announces what follows, instead of its own.
    auto banner = [](uint32_t chapterId, bool isCleared) {
        return isCleared ? Chapter(chapterId).storyBannerNextTextureName : Chapter(chapterId).storyBannerTextureName;
    };
    const UIElementObject wide = panel.Get(SAtlas_PanelSet_Panel), small = panel.Get(SAtlas_PanelSet_Tile);
    // Stays 0 for the kinds with a wide picture. The code after the switch uses it both to choose
    // which of the two elements is visible and to find the small picture.
    uint32_t tile = 0;
    switch (panel.type) {
        case QuestType::Story: wide.ChangeAtlasSprite(banner(GetCurrentChapterId(), IsLastChapterCleared())); break;
        case QuestType::StoryEpTwo: wide.ChangeAtlasSprite(banner(GetCurrentChapterIdEpTwo(), IsLastChapterClearedEpTwo())); break;
        // `at` throws if the index does not fit the list, so the list must be current when a panel
        // is drawn.
        case QuestType::Explore: wide.ChangeAtlasSprite(Chapter(exploreChapterIdList.at(size_t(panel.index))).areaBannerTextureName); break;
        case QuestType::Special:
            // Event pictures are single textures taken from the cache, not sprites of an atlas
            // like the others.
            wide.ChangeSprite(quest.spriteCache.GetResource(
                std::string(EventRow(specialQuestEventIdList.at(size_t(panel.index))).questButtonTextureName)));
            break;
        case QuestType::Daily: tile = TEXTURE::QuestTopListButtonDaily; break;
        case QuestType::Tutorial: tile = TEXTURE::QuestTopListButtonTutorial; break;
        case QuestType::Material: tile = TEXTURE::QuestTopListButtonMaterial; break;
        case QuestType::Beginner: tile = TEXTURE::QuestTopListButtonBeginner; break;
        case QuestType::Bond: tile = TEXTURE::QuestTopListButtonBond; break;
        default: break;
    }
    wide.SetActive(tile == 0);
    small.SetActive(tile != 0);
    if (tile) small.ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(tile));
}

// Draws one of three states: a chapter in progress with its number and title, a finished part with
// only a general heading, or a cleared chapter whose successor is announced. Expects ShowMessages
// to have hidden all the elements before, since it switches on only what its state needs.
void QuestPartsTopList::ShowStory(const Panel& panel, uint32_t chapterId, bool isCleared) const {
    const QUESTCHAPTER& chapter = Chapter(chapterId);
    const bool isSecond = panel.type == QuestType::StoryEpTwo;
    const uint64_t number = isSecond ? Txt_MainChapterEp2_ChapterText : Txt_MainChapter_ChapterText;
    const uint64_t genre = isSecond ? Txt_MainGenreEp2_MainText : Txt_MainGenre_MainText;
    // The two stories have separate elements for the same purposes; only those of the panel's own
    // story are touched.
    panel.Get(isSecond ? Img_PanelSet_IconEpisode2 : Img_PanelSet_IconEpisode1).SetActive(!isCleared);
    panel.Get(isSecond ? Img_PanelSet_MainChapterEp2 : Img_PanelSet_MainChapter).SetActive(!isCleared);
    panel.Get(isSecond ? Img_PanelSet_MainGenreEp2 : Img_PanelSet_MainGenre).SetActive(isCleared);
    if (!isCleared) {
        panel.Get(number).SetText(ChapterName(chapter.chapterBannerNameId, chapter.chapter));
        panel.Show(Txt_PanelSet_MainQuesttext, ChapterName(chapter.chapterTitleId, chapter.chapter));
    } else if (isSecond || IsClearPartOne()) {
        // No title is written here, so the title element stays hidden as ShowMessages left it.
        panel.Get(genre).SetMessageId(isSecond ? MsgId::UIQuestPanelNextRecord : MsgId::UIQuestPanelNextEpisode);
    } else {
        // Borrows the first chapter's message as the pattern for a number and fills in the next
        // one: after chapter 5 it names chapter 6. The title below comes from the cleared
        // chapter's own row and is given 5, not 6.
        panel.Get(genre).SetText(ChapterName(Chapter(QUESTCHAPTER::Chapter1).chapterBannerNameId, chapter.chapter + 1));
        panel.Show(Txt_PanelSet_MainQuesttext, ChapterName(chapter.nextChapterTitleId, chapter.chapter));
    }
}

void QuestPartsTopList::ShowMessages(const Panel& panel) const {
    // Everything is switched off first because a copy is drawn again and again; each case then
    // turns on its own elements, and nothing is left over from the last drawing.
    for (uint64_t element : {Txt_PanelSet_MainQuesttext, Txt_PanelSet_AreaText, Img_PanelSet_MainChapter, Img_PanelSet_MainChapterEp2,
                             Img_PanelSet_IconEpisode1, Img_PanelSet_IconEpisode2, Img_PanelSet_MainGenre, Img_PanelSet_MainGenreEp2,
                             Node_PanelSet_LimitedSet})
        panel.Get(element).SetActive(false);
    auto title = [&](int messageId) { panel.Show(Txt_PanelSet_MainQuesttext, MessageManager::GetMessage(messageId)); };
    auto header = [&](int messageId) {
        // The first story's heading element also serves the tutorial and beginner panels.
        panel.Get(Img_PanelSet_MainGenre).SetActive(true);
        panel.Get(Txt_MainGenre_MainText).SetMessageId(messageId);
    };
    switch (panel.type) {
        case QuestType::Story: return ShowStory(panel, GetCurrentChapterId(), IsLastChapterCleared());
        case QuestType::StoryEpTwo: return ShowStory(panel, GetCurrentChapterIdEpTwo(), IsLastChapterClearedEpTwo());
        case QuestType::Explore: {
            const uint32_t chapterId = exploreChapterIdList.at(size_t(panel.index));
            return panel.Show(Txt_PanelSet_AreaText, ChapterName(Chapter(chapterId).areaName, Chapter(chapterId).chapter));
        }
        case QuestType::Special: {
            const uint32_t eventId = specialQuestEventIdList.at(size_t(panel.index));
            const bool isStory = IsSpecialStoryEventId(eventId);
            // Events that belong to the story show a chapter and the episode icon, and the others
            // show the time left in their place. The chapter's text is written in both cases but
            // is seen only in the first.
            for (uint64_t element : {Img_PanelSet_MainChapter, Img_PanelSet_IconEpisode1}) panel.Get(element).SetActive(isStory);
            panel.Get(Node_PanelSet_LimitedSet).SetActive(!isStory);
            const QUESTCHAPTER& chapter = Chapter(EventRow(eventId).chapter);
            panel.Get(Txt_MainChapter_ChapterText).SetText(ChapterName(chapter.chapterBannerNameId, chapter.chapter));
            // Writes the times of all listed events, this one among them, so the text is right as
            // soon as the panel appears.
            return ShowLimits();
        }
        case QuestType::Tutorial: header(MsgId::QuestTopHeaderTutorial); return title(MsgId::QuestTopCategoryTutorial);
        case QuestType::Beginner: header(MsgId::QuestTopHeaderBeginner); return title(MsgId::QuestTopCategoryBeginner);
        case QuestType::Daily: return title(MsgId::QuestTopCategoryDaily);
        case QuestType::Material: return title(MsgId::QuestTopCategoryMaterial);
        case QuestType::Bond: return title(MsgId::QuestTopHeaderBond);
        default: return;
    }
}

// --- The time that events have left

void QuestPartsTopList::ShowLimits() const {
    constexpr QuestLimit Limit{CanvasGroup_LimitedSet_LimitedScheduleSet, CanvasGroup_LimitedSet_LimitedTimeSet,
                               TxtLabel_LimitedScheduleSet_ScheduleNum, TxtLabel_LimitedTimeSet_TimeNumH, TxtLabel_LimitedTimeSet_TimeNumM};
    // Uses the same key from type and index as SetupPanel, which is how the times reach the right
    // copies. Story events are included, although their time display is switched off.
    for (size_t i = 0; i < specialQuestEventIdList.size(); ++i)
        Limit.Show(quest, ToDuplicateKey(QuestType::Special, int(i)), GetSpecialQuestEventEndTime(specialQuestEventIdList[i]));
}

void QuestPartsTopList::Update(float deltaTime) {
    // Adds up the frame times until a minute is full. What exceeds it is dropped, which shifts the
    // next redraw slightly but adds no error to the times, as they are worked out anew from the
    // end dates.
    if ((sinceLimits += deltaTime) < LimitsEvery) return;
    sinceLimits = 0;
    ShowLimits();
}

}  // namespace Orvane
