/*
 * Lets the player search for guilds and page through what was found. GuildSearchPage gathers the
 * criteria, sends them and hands the records to GuildSearchResultPage before switching to it. The
 * whole result is held there and paged locally, so turning a page sends no request. Each time the
 * result page opens, its guilds are matched against LocalData, and ShowPage takes out those the
 * player is a member of.
 */
#include "screens/guild/GuildSearchPages.h"

#include "data/LocalData.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "net/api/Guild.h"
#include "scenes/GuildManager.h"
#include "scenes/GuildSearchDialog.h"
#include "screens/guild/GuildManagerSceneScript.h"
#include "screens/guild/GuildView.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/UIComponents.h"

namespace Orvane {

using Data::DataGuild, Data::LocalData;

// Adds nothing of its own: GuildSearchPage handles the elements of this dialog.
class GuildSearchDialogSceneScript : public UISceneBase {};
SCENE_SCRIPT(GuildSearchDialogSceneScript);

// --- What to look for

namespace {

using namespace UIElement::GuildSearchDialog;

// By the values of what they stand for; the first is "any".
const std::vector<uint64_t> Times{Tog_Set01_ToggleSort01, Tog_Set01_ToggleSort02, Tog_Set01_ToggleSort03, Tog_Set01_ToggleSort04};
const std::vector<uint64_t> Plays{Tog_Set02_ToggleSort01, Tog_Set02_ToggleSort02, Tog_Set02_ToggleSort03, Tog_Set02_ToggleSort04,
                                  Tog_Set02_ToggleSort05};
const std::vector<uint64_t> Events{Tog_Set03_ToggleSort01, Tog_Set03_ToggleSort02, Tog_Set03_ToggleSort03};
const std::vector<uint64_t> Accepts{Tog_Set04_ToggleSort01, Tog_Set04_ToggleSort02, Tog_Set04_ToggleSort03, Tog_Set04_ToggleSort04};

}  // namespace

// Works with two scenes: the input fields and toggles belong to the dialog's scene, while
// requests, titles and page changes go through the manager's screen.
GuildSearchPage::GuildSearchPage(GuildManagerSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiDialogGuildSort01),
      screen(screen),
      name(scene.GetElement(Img_Dialog_InputField).GetComponent<InputField>()),
      displayId(scene.GetElement(Img_Dialog_InputField2).GetComponent<InputField>()) {
    constexpr int LongestName = 10, LongestId = 9;
    name->characterLimit = LongestName;
    // The name is cleaned at every change, the ID only when editing ends. Search sends what the
    // fields contain at that moment.
    name->onValueChanged.Add(this, [this](const std::string& text) { name->SetText(StringSurrogateUtility::StripEmoji(text)); });
    displayId->characterLimit = LongestId;
    displayId->onEndEdit.Add(this, [this](const std::string& text) { displayId->SetText(StringSurrogateUtility::StripSurrogate(text)); });
    OnClick(Btn_Dialog_BtnDECIDE, [this] { Search(); });
    // Written with this-> because the constructor's parameter of the same name hides the member,
    // and the lambda captures only this.
    OnClick(Btn_Dialog_BtnRETURN, [this] { this->screen.OnBackEvent(); });
}

// Every opening starts from blank criteria, also on the way back from the results.
void GuildSearchPage::OnOpen() {
    screen.CloseTitleAndGuide();
    for (const auto* group : {&Times, &Plays, &Events, &Accepts}) UIToggleMulti(*GetParent(), *group).SetValue(0);
    name->SetText("");
    displayId->SetText("");
}

void GuildSearchPage::Search() {
    auto get = [this](const std::vector<uint64_t>& group) { return UIToggleMulti(*GetParent(), group).GetValue(); };
    ApiGuildSearch api;
    // Filled by position, with the toggles for acceptance last, after the two texts. Values of the
    // same kind stand side by side, so the compiler need not notice if two are swapped.
    api.request = {get(Times), get(Plays), get(Events), name->GetText(), displayId->GetText(), get(Accepts)};
    screen.requests.Connect<ApiGuildSearch>(api, this, [this](ApiGuildSearch& done) {
        std::vector<std::shared_ptr<DataGuild>> found;
        for (const NwoGuildData& record : done.response->replace.guild_search_result) {
            found.push_back(std::make_shared<DataGuild>());
            found.back()->Apply(record);
        }
        // The guilds must be set before the change of state, because the result page draws from
        // them when it opens. An empty result goes the same way and shows the text for nothing
        // found.
        screen.GetPage<GuildSearchResultPage>(GuildPage::SearchResult)->SetGuilds(std::move(found));
        screen.ChangeState(GuildPage::SearchResult);
    });
}

// --- What was found

using namespace UIElement::GuildManager;

GuildSearchResultPage::GuildSearchResultPage(GuildManagerSceneScript& screen)
    : UIPartsBase(screen, Canvas_uiGuildSearchList),
      screen(screen),
      pages(screen, PAGE_BUTTONS_ELEMENTS(HLayout_uiGuildSearchList_SearchPages, SearchPages), this, [this](int page) { ShowPage(page); }) {
    OnClick(Btn_Guilds_Result, [this](int row) { this->screen.OpenDetail(GetGuild(row)); });
    OnClick(Btn_Result_BtnJoining_2, [this](int row) { ChangeApplication(row); });
}

// A new result starts on page 0, which looks like no turn if page 0 was shown before; isNew makes
// ShowPage scroll up all the same.
void GuildSearchResultPage::SetGuilds(std::vector<std::shared_ptr<DataGuild>> found) {
    guilds = std::move(found);
    pages.Show(0, 0);
    isNew = true;
}

// Whoever comes back finds the list as it was, but for what has become of the guilds meanwhile.
void GuildSearchResultPage::OnOpen() {
    screen.OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideGuildSearch);
    // A guild known to LocalData is replaced by the shared object from there, so the row shows its
    // current state. Any other is marked as outside: an application that has since vanished from
    // LocalData must not go on showing.
    for (auto& guild : guilds)
        if (const auto* own = LocalData::Instance().guilds.Find(guild->guildID)) guild = *own;
        else guild->identification = DataGuild::MyIdentification::OutSide;
    ShowPage(pages.GetPage());
}

void GuildSearchResultPage::ShowPage(int page) {
    // Comes before the counting, so that page count, offset and the number shown all leave out the
    // guilds taken away here.
    std::erase_if(guilds, [](const auto& guild) { return guild->isMember(); });
    const int perPage = DataGuild::guildCountInOnePage(), count = PageButtons::Count(int(guilds.size()), perPage);
    // The exchange stands first so that isNew is cleared whatever the page is. GetPage must be
    // read before Show changes it.
    const bool turns = std::exchange(isNew, false) || page != pages.GetPage();
    pages.Show(page, count);
    // Taken from the page after Show, as GetGuild does too. With 10 to a page and 23 guilds, page
    // 2 starts at 20 and shows min(10, 3) = 3 rows. The start must not exceed the size, since the
    // subtraction is unsigned.
    const auto first = size_t(pages.GetPage() * perPage);
    const auto shown = std::span(guilds).subspan(first, std::min(size_t(perPage), guilds.size() - first));
    constexpr int FirstEmblem = 100;
    GuildView::ShowRows(screen, GUILD_ROW_ELEMENTS(Btn_Guilds_Result, Result, 2), shown, FirstEmblem);
    GetElement(TxtLabel_Ground_Found).SetNumberToText(int64_t(guilds.size()));
    GetElement(Txt_Results_NothingFound).SetActive(guilds.empty());
    if (turns) GetElement(ScrRect_Results_View).ScrollToTop();
}

// Turns a row of the current page into a place in the whole result: with 10 to a page, row 3 of
// page 1 is guild 13. A row beyond the end makes at() throw.
std::shared_ptr<DataGuild> GuildSearchResultPage::GetGuild(int row) const {
    return guilds.at(size_t(pages.GetPage() * DataGuild::guildCountInOnePage() + row));
}

void GuildSearchResultPage::ChangeApplication(int row) {
    // The ID is kept, not the row or an iterator, because the list can change before the answer
    // comes.
    const int32_t id = GetGuild(row)->guildID;
    screen.ChangeApplication(*GetGuild(row), this, [this, id](const DataGuild* now) {
        const auto guild = std::ranges::find(guilds, id, [](const auto& one) { return one->guildID; });
        if (guild == guilds.end()) return;
        // The entry gets its own copy of the new state, so it does not depend on how long the
        // pointer stays valid. Null takes the guild off the list.
        if (now) *guild = std::make_shared<DataGuild>(*now);
        else guilds.erase(guild);
        ShowPage(pages.GetPage());
    });
}

}  // namespace Orvane
