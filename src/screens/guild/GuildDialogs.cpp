/*
 * Runs three dialogs in which a guild's styles, its way of accepting members and its emblem are
 * chosen. Each follows one path: opening stores the callback and shows the current values, and the
 * decide button closes the dialog and passes on the result. The first two read their toggles only
 * at that moment, through the shared Set and Get. The emblem dialog instead updates its own copy
 * of the guild at each press and redraws list and preview from it. The caller's data is not
 * changed here; applying the result is left to the callback.
 */
#include "screens/guild/GuildDialogs.h"

#include "core/Owned.h"
#include "data/MessageManager.h"
#include "engine/ui/Controls.h"
#include "scenes/GuildManagerEmblem.h"
#include "scenes/GuildManagerSetStyleDialog.h"
#include "scenes/GuildSetAcceptModeDialog.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/UIComponents.h"

namespace Orvane {

using Data::DataGuild;

// --- Styles

namespace {
namespace Styles = UIElement::GuildManagerSetStyleDialog;

// Values from 1 on. "Trading" can no longer be chosen; a guild that has it shows none.
const std::vector<uint64_t> Times{Styles::Tog_Set01_ToggleSort02, Styles::Tog_Set01_ToggleSort03, Styles::Tog_Set01_ToggleSort04};
// The order of the toggles is the meaning of the value: the first stands for 1, the second for 2
// and so on. Moving an entry would change what is saved.
const std::vector<uint64_t> Plays{Styles::Tog_Set02_ToggleSort02, Styles::Tog_Set02_ToggleSort03, Styles::Tog_Set02_ToggleSort04,
                                  Styles::Tog_Set02_ToggleSort05};
const std::vector<uint64_t> Events{Styles::Tog_Set03_ToggleSort02, Styles::Tog_Set03_ToggleSort03};

// Values count from 1 and toggles from 0, so a stored 2 selects index 1, the second toggle in the
// list.
void Set(UISceneBase& scene, const std::vector<uint64_t>& toggles, int value) { UIToggleMulti(scene, toggles).SetValue(value - 1); }
template <class Value>
void Get(UISceneBase& scene, const std::vector<uint64_t>& toggles, Value& value) {  // as it was where none is on
    // The reverse of Set: if the toggle at index 2 is on, the value becomes 3. If none is on, the
    // loop never writes and the caller's starting value stands.
    for (size_t i = 0; i < toggles.size(); ++i)
        if (scene.GetElement(toggles[i]).GetToggle()->IsOn()) value = Value(i + 1);
}

}  // namespace

SCENE_SCRIPT(GuildManagerSetStyleDialogSceneScript);

void GuildManagerSetStyleDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Styles::Canvas_uiDialogGuildSetting01,
                                               Styles::AnimGrp_uiDialogGuildSetting01_Dialogset, Styles::Btn_Dialog_BtnRETURN);
    dialog->OnClick(Styles::Btn_Dialog_BtnDECIDE, [this] {
        // The stored styles still hold what OpenDialog was given, so a group with no toggle on
        // keeps its former value.
        Get(*this, Times, styles.timeStyle);
        Get(*this, Plays, styles.playStyle);
        Get(*this, Events, styles.eventStyle);
        dialog->Close();
        onEndDialog(styles);
    });
}

void GuildManagerSetStyleDialogSceneScript::OpenDialog(const GuildStyleDataContainer& current, Owner owner,
                                                       std::function<void(const GuildStyleDataContainer&)> onDecide) {
    onEndDialog = Owned(std::move(owner), std::move(onDecide));
    // The copy serves twice: it sets the toggles below, and it is the fallback for Get when the
    // player decides.
    styles = current;
    Set(*this, Times, int(styles.timeStyle));
    Set(*this, Plays, int(styles.playStyle));
    Set(*this, Events, int(styles.eventStyle));
    dialog->Open();
}

// --- Who may join

namespace {
namespace Modes = UIElement::GuildSetAcceptModeDialog;
const std::vector<uint64_t> AcceptModes{Modes::Tog_Set01_ToggleSort01, Modes::Tog_Set01_ToggleSort02, Modes::Tog_Set01_ToggleSort03};
}  // namespace

SCENE_SCRIPT(GuildSetAcceptModeDialogSceneScript);

void GuildSetAcceptModeDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Modes::Canvas_uiDialogGuildSetting02, Modes::AnimGrp_uiDialogGuildSetting02_Dialogset,
                                               Modes::Btn_Dialog_BtnRETURN);
    dialog->OnClick(Modes::Btn_Dialog_BtnDECIDE, [this] {
        // This is the value reported when no toggle is on; the mode the dialog was opened with is
        // not kept.
        AcceptMode mode = AcceptMode::Noset;
        Get(*this, AcceptModes, mode);
        dialog->Close();
        onEnd(mode);
    });
}

void GuildSetAcceptModeDialogSceneScript::OpenDialog(AcceptMode startAcceptMode, Owner owner, std::function<void(AcceptMode)> onDecide) {
    onEnd = Owned(std::move(owner), std::move(onDecide));
    Set(*this, AcceptModes, int(startAcceptMode));
    dialog->Open();
}

// --- The emblem

using namespace UIElement::GuildManagerEmblem;

SCENE_SCRIPT(GuildManagerEmblemSceneScript);

void GuildManagerEmblemSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogGuildListEmblem01, AnimGrp_uiDialogGuildListEmblem01_Dialogset,
                                               Btn_Dialog_BtnRETURN);
    dialog->OnClick(Btn_Dialog_BtnDECIDE, [this] {
        dialog->Close();
        onEndDialog(guild);
    });
    // The list speaks of two numbers: index is the place in the choices of the current tab, copy
    // is the cell that displays it.
    list = std::make_unique<UIListView>(*this, UIListView::Ids{ScrRect_List_View, GLayout_Viewport_Content, Btn_Content_IconEmblemFrame},
                                        [this](int index, int copy) { Fill(index, copy); });
    OnClick(Tog_TabSet_ToggleTab01, [this] { ShowTab(Frames); });
    OnClick(Tog_TabSet_ToggleTab02, [this] { ShowTab(Marks); });
    // A press reports the cell, not the choice, so it is translated to a list index before
    // choosing.
    OnClick(Btn_Content_IconEmblemFrame, [this](int copy) { Choose(list->GetListIndex(copy)); });
}

void GuildManagerEmblemSceneScript::Open(const DataGuild& shown, Owner owner, std::function<void(const DataGuild&)> onDecide) {
    // Choices are made on this copy, so leaving the dialog without deciding changes nothing for
    // the caller.
    guild = shown;
    onEndDialog = Owned(std::move(owner), std::move(onDecide));
    // The lists are rebuilt at each opening because the presented frames and marks belong to the
    // guild at hand; without clearing, those of the guild shown before would remain.
    for (auto& some : choices) some.clear();
    // Only default emblems are offered to everybody. Category 1 goes to the frames, a lower one to
    // the marks, and rows above 1 are left out.
    for (const GUILDEMBLEM& emblem : Accessor::GuildEmblem)
        if (emblem.defaultFlag && emblem.category <= 1) choices[emblem.category == 1 ? Frames : Marks].push_back({emblem.uid});
    // Presented frames carry a season and a rank as well, so one frame ID can appear several times
    // with different values.
    for (const NwoGuildEmblemFrame& frame : guild.presentedFrameList)
        choices[Frames].push_back({frame.frame_id, frame.param_1, frame.param_2});
    for (uint32_t mark : guild.presentedMarkList) choices[Marks].push_back({mark});
    GuildView::ShowEmblem(GetElement(Node_EmblemSet_PositionEmblemSet), guild, 0);
    dialog->Open();
    // The tab last used is opened again. This must come after the lists are filled, because
    // ShowTab takes the item count from them.
    ShowTab(tab);
}

void GuildManagerEmblemSceneScript::ShowTab(Tab next) {
    tab = next;
    GetElement(next == Frames ? Tog_TabSet_ToggleTab01 : Tog_TabSet_ToggleTab02).ToggleSilently(true);
    list->SetItemNum(int(choices[tab].size()));
}

bool GuildManagerEmblemSceneScript::IsChosen(const Choice& choice) const {
    if (tab == Marks) return guild.guildEmblemIcon == int32_t(choice.uid);
    // The ID alone does not tell apart the same frame won in two seasons, so season and rank must
    // match too.
    return guild.guildEmblemFrame == int32_t(choice.uid) && guild.guildEmblemFrameParam1 == int32_t(choice.season) &&
           guild.guildEmblemFrameParam2 == int32_t(choice.rank);
}

void GuildManagerEmblemSceneScript::Fill(int index, int copy) {
    constexpr int Season = 8173, Rank = 8174;
    const Choice& choice = choices[tab].at(size_t(index));
    GetElement(SAtlas_IconEmblemFrame_IconFrame, copy).ChangeAtlasSprite(RowOrEmpty(Accessor::GuildEmblem, choice.uid).atlasName);
    GetElement(Img_IconEmblemFrame_Ef, copy).SetActive(IsChosen(choice));
    GetElement(Node_IconEmblemFrame_TextSet, copy).SetActive(choice.season != 0);
    // Default frames and marks have season 0. Their text node is hidden above, so the texts inside
    // need no update.
    if (choice.season == 0) return;
    GetElement(TxtLabel_TextSet_TextSeason, copy).SetMessageId(Season, {{"season", choice.season}});
    GetElement(TxtLabel_TextSet_TextRank, copy).SetMessageId(Rank, {{"rank", choice.rank}});
}

void GuildManagerEmblemSceneScript::Choose(int index) {
    // An index outside the current tab's list is ignored, which also covers an empty list.
    if (index < 0 || index >= int(choices[tab].size())) return;
    const Choice& choice = choices[tab][size_t(index)];
    if (tab == Frames) {
        // All three values are written together. Choosing a default frame after a presented one
        // thus sets season and rank back to 0.
        guild.guildEmblemFrame = int32_t(choice.uid);
        guild.guildEmblemFrameParam1 = int32_t(choice.season);
        guild.guildEmblemFrameParam2 = int32_t(choice.rank);
    } else {
        guild.guildEmblemIcon = int32_t(choice.uid);
    }
    // The highlight is worked out in Fill, so the list must be redrawn for it to move to the new
    // choice.
    list->RedrawListView();
    GuildView::ShowEmblem(GetElement(Node_EmblemSet_PositionEmblemSet), guild, 0);
}

}  // namespace Orvane
