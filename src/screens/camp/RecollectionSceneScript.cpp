/*
 * Collects what the player has already seen and plays it again on request. Two server answers come
 * first: both name banners to load, and the second also fills `events`, from which
 * `Recollections::Gather` makes the lists. The tab pages narrow these lists and pass one to
 * `ShowList`, directly or by way of the chapters; a click on a row of the list page then ends in
 * `Replay`. Pages and screen share the public fields `chapters` and `shown`, which must be set
 * before `ChangeState`, since the next page reads them as it opens. `isPlaying` holds off the back
 * button and a second replay while a story or the ending runs.
 */
#include "screens/camp/RecollectionSceneScript.h"

#include "assets/sound/ExternalSound.h"
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/Enumerations.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "scenes/Recollection.h"
#include "screens/camp/CampSceneScript.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestUtility.h"
#include "story/MoviePlayer.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioUtility.h"
#include "story/tutorial/EpisodeOneEndingSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tables/UISprite.h"
#include "ui/background/UIBackGroundSceneScript.h"
#include "ui/lists/ReusingLayoutController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::Recollection;
using Data::LocalSave, Data::LocalSaveKey;

SCENE_SCRIPT(RecollectionSceneScript);

namespace {

// Keeps the screen under its own type, so that the pages can reach its lists, its cache and
// `ShowList`.
class Page : public UIPartsBase {
public:
    Page(RecollectionSceneScript& screen, uint64_t root) : UIPartsBase(screen, root), screen(screen) { isModal = true; }

protected:
    RecollectionSceneScript& screen;
};

// --- The story, by episodes and chapters

class EpisodesPage : public Page {
public:
    explicit EpisodesPage(RecollectionSceneScript& screen) : Page(screen, AnimGrp_uiRecollection01_Episodes) {
        OnClick(Btn_Episodes_First, [this] { Choose(false); });
        OnClick(Btn_Episodes_Second, [this] { Choose(true); });
    }

private:
    // Works on a copy, so that `recollections.story` stays whole for the next choice. An entry
    // goes when its side differs from the chosen one. The final quest of episode one still belongs
    // to the first: its id is not greater than itself, which gives false, and false matches
    // `isSecond` = false.
    void Choose(bool isSecond) {
        screen.chapters = screen.recollections.story;
        std::erase_if(screen.chapters, [&](const RecollectionData& one) { return (one.questId > QUEST::EpisodeOneFinal) != isSecond; });
        screen.ChangeState(RecollectionPage::Chapters);
    }
};

// Shows one row for each chapter in `screen.chapters`. `ids` holds the keys of `groups` in the
// same order, so a row's number leads to its chapter and from there to its entries.
class ChaptersPage : public Page {
public:
    explicit ChaptersPage(RecollectionSceneScript& screen) : Page(screen, AnimGrp_uiRecollection01_Chapters) {
        OnClick(Btn_Content_Chapter, [this](int copy) {
            if (!ListUtility::IsInRange(ids, copy)) return;
            const uint32_t id = ids[size_t(copy)];
            // `this->screen` is meant: inside the constructor a plain `screen` names the
            // parameter, which the lambda does not capture.
            this->screen.ShowList(
                {.list = groups[id], .atlasSprite = std::string(RowOrEmpty(Accessor::QuestChapter, id).campAreaTextureName)});
        });
    }

protected:
    // Groups anew at each opening, because `chapters` changes with the chosen episode. Without the
    // two clears, the chapters of the episode seen before would stay and entries would be doubled.
    void OnOpen() override {
        groups.clear();
        ids.clear();
        for (const RecollectionData& one : screen.chapters) groups[RowOrEmpty(Accessor::Quest, one.questId).chapter].push_back(one);
        // The map runs by rising chapter id, and so do the rows; only the entries within a chapter
        // are put in order by `SortRecollections`.
        for (auto& [id, list] : groups) {
            SortRecollections(list);
            ids.push_back(id);
        }
        GetElement(Txt_Chapters_Nothing).SetActive(ids.empty());
        screen.FillList(Btn_Content_Chapter, ids.size(), [this](int copy) {
            const QUESTCHAPTER& chapter = RowOrEmpty(Accessor::QuestChapter, ids[size_t(copy)]);
            GetElement(TxtLabel_Chapter_Title, copy).SetDownloadMessageId(int(chapter.chapterTitleId));
            GetElement(TxtLabel_Chapter_Name, copy).SetDownloadMessageId(int(chapter.chapterNameId), {{"chapter", chapter.chapter}});
            GetElement(SAtlas_Chapter_Banner, copy).ChangeAtlasSprite(chapter.campBannerTextureName);
        });
    }

private:
    std::map<uint32_t, RecollectionList> groups;  // by chapter
    std::vector<uint32_t> ids;
};

// --- Biographies, by characters

class CharactersPage : public Page {
public:
    // The groups are made once, here, so `recollections` must be filled before this page is built.
    // Biographies of the heroes of episode 2 get no group and therefore no row under any filter.
    explicit CharactersPage(RecollectionSceneScript& screen) : Page(screen, AnimGrp_uiRecollection01_Characters) {
        for (const RecollectionData& one : screen.recollections.biography) {
            const uint32_t base = RowOrEmpty(Accessor::Quest, one.questId).targetCharacterBaseId;
            if (!DataUtility::IsHeroOfEpisode2(base)) groups[base].push_back(one);
        }
        OnClick(Btn_Content_Character, [this](int copy) {
            if (!ListUtility::IsInRange(shown, copy)) return;
            const uint32_t base = shown[size_t(copy)];
            // `Find` cannot miss, since `shown` takes its ids from the keys of `groups`.
            this->screen.ShowList({.list = *groups.Find(base), .characterId = GetCharacter(base)});
        });
        OnClick(Btn_Characters_BtnFilter, [this] {
            // Steps through the filters in a ring: 0, 1, 2 and back to 0. The choice goes into the
            // local save, so it outlives the page, and `Fill` reads it back from there.
            LocalSave::SetInt(LocalSaveKey::RecollectionFilter, (GetFilter() + 1) % FilterCount);
            LocalSave::Save();
            Fill();
        });
    }

protected:
    void OnOpen() override { Fill(); }

private:
    // The order is shared with `Names` in `Fill` and with the saved number, so a new filter must
    // go before `FilterCount` and get its name at the same place.
    enum Filter { All, SecondEpisode, FirstEpisode, FilterCount };

    // The saved number is used as an index into `Names`, so one outside the range is pulled to the
    // nearest filter: 7 becomes 2, and -1 becomes 0.
    static int GetFilter() { return std::clamp(LocalSave::GetInt(LocalSaveKey::RecollectionFilter), 0, int(FilterCount) - 1); }
    static uint32_t GetCharacter(uint32_t base) { return RowOrEmpty(Accessor::CharacterBase, base).evoRootCharacterID; }

    void Fill() {
        constexpr int Names[] = {MsgId::FateBranchFilterAll, MsgId::FateBranchFilterEP2, MsgId::FateBranchFilterEP1};
        const int filter = GetFilter();
        shown.clear();
        // For a filter other than `All`, both sides must agree: with `SecondEpisode` the right
        // side is true and keeps the EP2 characters, with `FirstEpisode` it is false and keeps the
        // rest.
        for (const auto& [base, list] : groups)
            if (filter == All || DataUtility::IsEP2CharacterBase(base) == (filter == SecondEpisode)) shown.push_back(base);
        GetElement(TxtLabel_BtnFilter_Name).SetMessageId(Names[filter]);
        GetElement(Txt_Characters_Nothing).SetActive(shown.empty());
        screen.FillList(Btn_Content_Character, shown.size(), [this](int copy) {
            const uint32_t character = GetCharacter(shown[size_t(copy)]);
            IconSetSceneScript::Show(GetElement(Img_Character_Icon, copy), copy, std::make_shared<Data::Character>(character, 1, 0, 0));
            GetElement(Txt_Character_Name, copy).SetText(MessageUtility::GetCharacterName(character));
        });
    }

    OrderedMap<uint32_t, RecollectionList> groups;  // by whose they are
    std::vector<uint32_t> shown;
};

// --- Events

class EventsPage : public Page {
public:
    // Builds `ids` in two parts, first the events with entries, then the ended ones. Events whose
    // row sets `ignoreRecollect` are left out of the first part. As this happens only once, the
    // screen's lists must be ready before.
    explicit EventsPage(RecollectionSceneScript& screen) : Page(screen, AnimGrp_uiRecollection01_Events) {
        for (const RecollectionData& one : screen.recollections.limited)
            if (!RowOrEmpty(Accessor::SpecialQuest, one.specialQuestId).ignoreRecollect) groups[one.specialQuestId].push_back(one);
        for (auto& [id, list] : groups) {
            SortRecollections(list);
            ids.push_back(id);
        }
        // The highest sort id comes first, and equal ones keep the rising event id that the map
        // gave them. Events 1, 2 and 3 with sort ids 5, 9 and 5 end up as 2, 1, 3.
        std::ranges::stable_sort(ids, std::greater(),
                                 [](uint32_t id) { return RowOrEmpty(Accessor::SpecialQuest, id).recollectionSortId; });
        const std::vector<uint32_t>& ended = screen.recollections.endedEvents;
        // Must follow the sort; mixed in before it, ended events could land among the open ones
        // and `IsOpen` would judge them wrongly.
        ids.insert(ids.end(), ended.begin(), ended.end());
        OnClick(Btn_Content_Event, [this](int copy) { Choose(copy); });
    }

protected:
    void OnOpen() override {
        GetElement(Txt_Events_Nothing).SetActive(ids.empty());
        screen.FillList(Btn_Content_Event, ids.size(), [this](int copy) {
            GetElement(Img_Event_Banner, copy).SetColor(IsOpen(copy) ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.6f, 1});
            GetElement(TxtLabel_Event_End, copy).SetActive(!IsOpen(copy));
        });
        ShowBanners();
    }
    // The screen may open before every banner is there, so the pictures are set again on each
    // update until the cache has finished loading.
    void Update(float) override {
        if (!hasBanners) ShowBanners();
    }

private:
    void ShowBanners() {
        hasBanners = screen.spriteCache.IsLoaded();
        for (size_t i = 0; i < ids.size(); ++i)
            GetElement(Img_Event_Banner, int(i)).ChangeSprite(screen.spriteCache.GetResource(GetBanner(ids[i])));
    }
    // The same name under which `LoadBanners` requests the picture; the two must stay alike or the
    // cache is asked for something it was never told to load.
    static std::string GetBanner(uint32_t id) { return std::string(RowOrEmpty(Accessor::SpecialQuest, id).questButtonTextureName); }
    // Rests on the order of `ids`: with three groups and two ended events, rows 0 to 2 are open,
    // and 3 and 4 are not.
    bool IsOpen(int copy) const { return size_t(copy) < groups.size(); }

    void Choose(int copy) {
        constexpr int Header = 3941, Ended = 3942;
        if (!ListUtility::IsInRange(ids, copy)) return;
        if (!IsOpen(copy)) return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Ended);
        // From here on the id is known to be a key of `groups`. Reached with an ended event,
        // `groups[id]` would add an empty group, and `IsOpen` would count one row too many from
        // then on.
        const uint32_t id = ids[size_t(copy)];
        // A story event brings the picture of its chapter's area. For others the name stays empty,
        // and the list page hides that element.
        const bool isStory = QuestUtility::IsSpecialStoryEventId(id);
        const QUESTCHAPTER& chapter = RowOrEmpty(Accessor::QuestChapter, RowOrEmpty(Accessor::SpecialQuest, id).chapter);
        screen.ShowList(
            {.list = groups[id], .atlasSprite = isStory ? std::string(chapter.campAreaTextureName) : "", .banner = GetBanner(id)});
    }

    std::map<uint32_t, RecollectionList> groups;
    std::vector<uint32_t> ids;  // those that can be seen come first
    bool hasBanners = false;    // else some are late
};

// --- Films

class FilmsPage : public Page {
public:
    explicit FilmsPage(RecollectionSceneScript& screen) : Page(screen, AnimGrp_uiRecollection01_Films) {
        OnClick(Btn_Kinds_Movies, [this] { Choose(this->screen.recollections.movies, TEXTURE::RecollectionMovieBG); });
        OnClick(Btn_Kinds_Ending, [this] { Choose(this->screen.recollections.ending, TEXTURE::RecollectionEndingBG); });
    }

protected:
    // Checked at each opening; the ending is offered only once part one is cleared.
    void OnOpen() override { GetElement(Btn_Kinds_Ending).SetActive(QuestUtility::IsClearPartOne()); }

private:
    void Choose(const RecollectionList& list, uint32_t texture) {
        screen.ShowList({.list = list, .atlasSprite = UI::Utility::GetTextureSpriteName(texture)});
    }
};

// --- What can be seen

class ListPage : public Page {
public:
    explicit ListPage(RecollectionSceneScript& screen) : Page(screen, AnimGrp_uiRecollection01_List) {
        // Few row elements serve a list of any length: `row.index` is the place in the list,
        // `row.duplicateIndex` the element that shows it now. The list is read from the screen at
        // each call, so one registration does for every list, and the range check covers a row
        // left from a longer one.
        rows.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) {
            const RecollectionList& list = this->screen.shown.list;
            if (!ListUtility::IsInRange(list, row.index)) return;
            const RecollectionData& entry = list[size_t(row.index)];
            GetElement(Img_Entry_Icon, row.duplicateIndex).ChangeSprite(GetPicture(Icons[int(entry.type)]));
            GetElement(TxtLabel_Entry_Label, row.duplicateIndex).SetText(entry.GetLabelName());
            GetElement(Txt_Entry_Title, row.duplicateIndex).SetText(entry.GetTitleName());
        });
        OnClick(Btn_Content_Entry, [this](int copy) {
            const RecollectionList& list = this->screen.shown.list;
            // The click tells which element was hit, not which entry; `rows` knows what that
            // element shows at the moment.
            const int index = rows.GetIndex(copy);
            if (ListUtility::IsInRange(list, index)) this->screen.Replay(list[size_t(index)]);
        });
    }

protected:
    void OnOpen() override {
        const auto& shown = screen.shown;
        GetElement(SAtlas_About_Land).SetActive(!shown.atlasSprite.empty());
        GetElement(SAtlas_About_Land).ChangeAtlasSprite(shown.atlasSprite);
        const auto banner = screen.spriteCache.GetResource(shown.banner);
        GetElement(Img_About_Banner).SetActive(banner != nullptr);  // else another event's stays
        GetElement(Img_About_Banner).ChangeSprite(banner);
        auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
        // `characterId` is set only by the characters page, so no figure is called up for other
        // lists.
        if (figures && shown.characterId) figures->OnCutInCharacter(CharacterSide::Left, shown.characterId, false);
        // The first opening sets up the rows. Later ones only change their number and go back to
        // the start, so that a list does not open where the last one was left.
        if (!std::exchange(isMade, true)) rows.Setup(screen, VLayout_Viewport_Content, Btn_Content_Entry);
        rows.SetLimited(int(shown.list.size()));
        rows.ResetPosition();
    }
    // The figure stands in a scene of its own and would not vanish with this page, so it is sent
    // away here.
    void OnClose() override {
        if (auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter))
            figures->OnClose();
    }

private:
    // Follows the order of `RecollectionType`, whose value is the index: `LimitedQuest` is 2 and
    // takes "icon/star". A new type needs an icon here and a title in `OnPageChanged`.
    static constexpr const char* Icons[] = {"icon/story", "icon/character", "icon/star", "icon/sun", "icon/moon"};  // by the kind of entry

    ReusingLayoutController rows;
    bool isMade = false;
};

}  // namespace

// --- Coming

void RecollectionSceneScript::OnPreAwake() {
    Needs({SCENES::ActiveCharacter, SCENES::IconSet});
    ApiQuestGetlist quests;
    quests.request.is_tutorial = false;
    // This list serves only to load banners early. Both callbacks keep what `DelayEntry` gave
    // them, so that the entry waits for the answers.
    Global::networkManager().Connect(quests, this, [this, entry = DelayEntry()](ApiQuestGetlist& done) {
        if (done.Result() == ApiCore::SUCCESS) LoadBanners(done.response->replace.special_quest_list);
    });
    Global::networkManager().Connect(ApiQuestSpecialquesthistory(), this, [this, entry = DelayEntry()](ApiQuestSpecialquesthistory& done) {
        // Without a usable answer `events` stays empty, and `Gather` then falls back on the events
        // that are held.
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
        events = done.response->replace.special_quest_list;
        LoadBanners(events);
    });
}

void RecollectionSceneScript::LoadBanners(const List<NwoSpecialQuestInfo>& list) {
    for (const NwoSpecialQuestInfo& event : list)
        if (QuestUtility::ExistEventToSpecialQuest(event.event_id))
            spriteCache.LoadRequest(std::string(RowOrEmpty(Accessor::SpecialQuest, event.event_id).questButtonTextureName));
}

// Banners that do not come keep nobody waiting.
bool RecollectionSceneScript::IsInEventStart() {
    // The order counts: `waited` grows only when the base is ready and the cache is not, so time
    // spent on other loading does not use up the banners' share. Unscaled time runs on even if the
    // game's time is slowed or stopped.
    return PagedScreen::IsInEventStart() &&
           (spriteCache.IsLoaded() || (waited += GetWorld().unscaledDeltaTime) > ResourceCacheSubdivisional::LongestWait);
}

void RecollectionSceneScript::OnInitialize() {
    AddPage<EpisodesPage>(RecollectionPage::Episodes, {.isRoot = true});
    AddPage<CharactersPage>(RecollectionPage::Characters, {.isRoot = true});
    AddPage<EventsPage>(RecollectionPage::Events, {.isRoot = true});
    AddPage<FilmsPage>(RecollectionPage::Films, {.isRoot = true});
    AddPage<ChaptersPage>(RecollectionPage::Chapters);
    AddPage<ListPage>(RecollectionPage::List);
}

// The lists are gathered here and not in `OnPreAwake`, since `events` is filled only when the
// server has answered.
void RecollectionSceneScript::OnInEventPreStart() {
    recollections = Recollections::Gather(events);
    if (auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter)) figures->OnClose();
}
void RecollectionSceneScript::OnInEventPost() { ChangeState(RecollectionPage::Episodes); }

// --- From page to page

BottomMenuTabs RecollectionSceneScript::CreateBottomMenuTabSetting() {
    // Pages below the tabs, `Chapters` and `List`, have none to show.
    if (!IsOnTab()) return nullptr;
    // In the order of `RecollectionPage`, because the pressed index is cast straight to a page.
    constexpr int Names[] = {2893, 2894, 2895, 2896};
    auto tabs = MakeBottomMenuTabs(Names, std::identity(), [this](int index) {
        if (IsOnTab()) ChangeState(RecollectionPage(index));
    });
    tabs->back().isInteractable = !recollections.movies.empty();
    return tabs;
}

int RecollectionSceneScript::GetFirstActiveTabIndex() { return IsOnTab() ? current : 0; }

void RecollectionSceneScript::OnPageChanged() {
    using Title = UICOMMONTITLEGUIDESETTINGS;
    // One title for each page up to `Chapters`. The index is capped there, so `List` without
    // entries also takes the last title instead of reading past the end.
    constexpr uint32_t Titles[] = {Title::TitleGuideRecollectionMainTop, Title::TitleGuideRecollectionBiographyTop,
                                   Title::TitleGuideRecollectionSpecialTop, Title::TitleGuideRecollectionMovieTop,
                                   Title::TitleGuideRecollectionMainTop};
    constexpr uint32_t ListTitles[] = {Title::TitleGuideRecollectionMain, Title::TitleGuideRecollectionBiography,
                                       Title::TitleGuideRecollectionSpecial, Title::TitleGuideRecollectionMovie,
                                       Title::TitleGuideRecollectionMovie};
    // The first entry speaks for the whole list, as its type picks the title. An empty list must
    // be kept out, since `front` has nothing to give then.
    const bool isList = GetCurrentPage() == RecollectionPage::List && !shown.list.empty();
    OpenTitleAndGuide(isList ? ListTitles[int(shown.list.front().type)] : Titles[std::min(current, int(RecollectionPage::Chapters))]);
    // Compares the state before with the one now, and has the menu reopened only when the tabs
    // come or go. Episodes to Events is tab to tab and leaves it alone; Events to List does not.
    if (std::exchange(wasOnTab, IsOnTab()) != IsOnTab())
        if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>()) menu->Reopen(sceneId);
}

void RecollectionSceneScript::ShowList(Shown what) {
    shown = std::move(what);
    ChangeState(RecollectionPage::List);
}

// A film does not set `isPlaying`, so the scene it plays in is looked at instead, both while it
// loads and once it is there.
void RecollectionSceneScript::OnBackEvent() {
    const SceneController& scenes = Global::sceneController();
    if (!isPlaying && !scenes.IsLoading(SCENES::PreviewMovie) && !scenes.IsLoadComplete(SCENES::PreviewMovie, false))
        PagedScreen::OnBackEvent();
}

void RecollectionSceneScript::LeaveScreen() { CampSceneScript::ReturnTo(CampPage::Reading); }

// --- Seeing it again

void RecollectionSceneScript::Replay(const RecollectionData& entry) {
    if (isPlaying) return;
    if (entry.type == RecollectionType::Movie) return MoviePlayer::Instance().PlaySubScene(entry.controlCode);
    if (entry.type != RecollectionType::Ending) return PlayStory(entry.controlCode);
    isPlaying = true;
    // The cue is noted before the ending starts, so that the same music can be put back
    // afterwards. With no music playing it is 0, and nothing is started.
    const auto music = SoundManager::Instance().GetCurrentBGM();
    EpisodeOneEndingSceneScript::Play(this, [this, uid = music ? music->cueId : 0] {
        isPlaying = false;
        Global::sceneController().UnloadScene(SCENES::EpisodeOneEnding);
        if (uid) SoundManager::Instance().PlayBGM(uid);
    });
}

void RecollectionSceneScript::PlayStory(uint32_t scenarioId) {
    // Must come before `isPlaying` is set: with an invalid id no story would ever end to clear it,
    // and the screen would stay blocked.
    if (!ScenarioUtility::IsValidId(scenarioId)) return;
    // Set before the fade and not when the story begins, so a second click while the picture
    // darkens is already refused.
    isPlaying = true;
    // The screen may be gone by the time the fade is done, hence the reference that can be tested.
    Global::transitionController().FadeOut([self = Ref(this), scenarioId] {
        if (!self) return;
        self->SwitchScenes(false);
        Global::scenarioPlayer().PlayOnCurrentScene(scenarioId, PlayTiming::Recollection, true,
                                                    {.owner = self.Get(), .end = [self] {
                                                         // Undoes everything in the dark: the scenes return
                                                         // and the music starts before the picture fades in.
                                                         self->isPlaying = false;
                                                         self->SwitchScenes(true);
                                                         ExternalSound::PlayBGMBySceneId(self->sceneId);
                                                         Global::transitionController().FadeIn({}, true);
                                                     }});
    });
}

// Hides or shows this screen and the scenes that stand around it, so that the story has the
// picture to itself. A missing background counts as scene 0, which the loop passes over.
void RecollectionSceneScript::SwitchScenes(bool isActive) const {
    const UIBackGroundSceneScript* background = GetBackGround();
    for (uint32_t scene : {sceneId, uint32_t(SCENES::ActiveCharacter), uint32_t(SCENES::OutGameBottomMenu),
                           uint32_t(SCENES::CommonGlobalMenu), uint32_t(SCENES::CommonTitleGuide), background ? background->sceneId : 0})
        if (scene) Global::sceneController().SwitchSceneActive(scene, isActive);
}

}  // namespace Orvane
