/*
 * Lets a guild's emblem, styles, way of accepting and introduction be seen and changed on a copy
 * of its own. Show takes the copy and draws it. A click borrows the scene that offers the choice,
 * and the answer is written into the copy, drawn by ShowValues and reported by onChanged, so that
 * keeping or sending it is left to the owner. The introduction is typed in place instead, and is
 * formed and checked when the typing ends.
 */
#include "screens/guild/GuildSettingsPanel.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Unicode.h"
#include "data/SmutFilter.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "screens/guild/GuildDialogs.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {

GuildSettingsPanel::GuildSettingsPanel(UISceneBase& scene, const Elements& elements, std::function<void()> onChanged)
    : scene(scene),
      elements(elements),
      onChanged(std::move(onChanged)),
      introduction(scene.GetElement(elements.introduction).GetComponent<InputField>()) {
    // The member pointer is captured by value, since the handler outlives this helper and its
    // argument.
    auto click = [&](uint64_t button, void (GuildSettingsPanel::*change)()) {
        scene.eventDistributor.AddClick(button, this, [this, change] { (this->*change)(); });
    };
    click(elements.changeEmblem, &GuildSettingsPanel::ChangeEmblem);
    click(elements.changeStyles, &GuildSettingsPanel::ChangeStyles);
    click(elements.changeAccept, &GuildSettingsPanel::ChangeAccept);
    introduction->multiLine = true;
    introduction->onValueChanged.Add(
        this, [this](const std::string& text) { introduction->SetText(StringSurrogateUtility::StripSurrogate(text)); });
    introduction->onEndEdit.Add(this, [this](const std::string& text) { ChangeIntroduction(text); });
}

// Works on a copy, so the caller's guild stays as it was until the caller takes `guild` back. Who
// may not change anything sees the values without the buttons, and the field takes no typing.
void GuildSettingsPanel::Show(const Data::DataGuild& shown, bool mayChange) {
    guild = shown;
    auto choose = []<class Style>(Style& style) { style = std::max(style, Style(1)); };  // what was never chosen is the first one
    choose(guild.activeTimeStyle);
    choose(guild.playStyle);
    choose(guild.eventStyle);
    for (uint64_t button : {elements.changeEmblem, elements.changeStyles, elements.changeAccept})
        scene.GetElement(button).SetActive(mayChange);
    introduction->SetInteractable(mayChange);
    ShowValues();
}

void GuildSettingsPanel::ShowValues() const {
    GuildView::ShowEmblem(scene.GetElement(elements.emblem), guild, 0);
    GuildView::ShowStyles(scene, elements.styles, GuildStyleDataContainer(guild));
    scene.GetElement(elements.accept).SetText(GuildView::GetAcceptText(guild.autoAccept));
    introduction->SetText(guild.guildIntroduction);
}

// --- Changes

void GuildSettingsPanel::ChangeEmblem() {
    Borrow<GuildManagerEmblemSceneScript>(SCENES::GuildManagerEmblem, this, [this](GuildManagerEmblemSceneScript& emblems) {
        // The answer is a whole guild, but just its emblem is taken over, so that other changes
        // made on this panel stay.
        emblems.Open(guild, this, [this](const Data::DataGuild& chosen) {
            guild.guildEmblemFrame = chosen.guildEmblemFrame;
            guild.guildEmblemIcon = chosen.guildEmblemIcon;
            guild.guildEmblemFrameParam1 = chosen.guildEmblemFrameParam1;
            guild.guildEmblemFrameParam2 = chosen.guildEmblemFrameParam2;
            ShowValues();
            onChanged();
        });
    });
}

void GuildSettingsPanel::ChangeStyles() {
    Borrow<GuildManagerSetStyleDialogSceneScript>(
        SCENES::GuildManagerSetStyleDialog, this, [this](GuildManagerSetStyleDialogSceneScript& styles) {
            styles.OpenDialog(GuildStyleDataContainer(guild), this, [this](const GuildStyleDataContainer& chosen) {
                guild.activeTimeStyle = chosen.timeStyle;
                guild.playStyle = chosen.playStyle;
                guild.eventStyle = chosen.eventStyle;
                ShowValues();
                onChanged();
            });
        });
}

void GuildSettingsPanel::ChangeAccept() {
    Borrow<GuildSetAcceptModeDialogSceneScript>(SCENES::GuildSetAcceptModeDialog, this, [this](GuildSetAcceptModeDialogSceneScript& modes) {
        modes.OpenDialog(guild.autoAccept, this, [this](Data::DataGuild::AutoAcceptEnum chosen) {
            guild.autoAccept = chosen;
            ShowValues();
            onChanged();
        });
    });
}

// A text that is blank or holds a forbidden word is not kept: a dialog says why, and the field
// goes back to the introduction held before. Empty text counts as blank, as all_of is true for no
// letters. 0x3000 is the full-width space. What passes is kept in its formed shape, so the field
// may show other line breaks than were typed.
void GuildSettingsPanel::ChangeIntroduction(const std::string& typed) {
    if (typed == guild.guildIntroduction) return;
    const std::string text = FormText(typed);
    const bool isBlank = std::ranges::all_of(Unicode::Decode(text), [](char32_t letter) { return letter <= ' ' || letter == 0x3000; });
    if (isBlank || SmutFilter::IsNGNameWord(text, false))
        Global::dialogManger().OpenDialogByMessageId(
            CommonDialogType::ButtonClose, MsgId::UIGuildManagerCreatedGuildDialogTitleCaution,
            isBlank ? MsgId::UIGuildManagerGuildIntroductionOnlySpaceDialogMessage : MsgId::UIGuildManagerGuildNameNgWordDialogMessage);
    else guild.guildIntroduction = text;
    introduction->SetText(guild.guildIntroduction);
    onChanged();
}

// Counts letters, not bytes, which is why the text is decoded first. With a width of 5, "aaa bbb"
// is full at its second b: the blank at 3 becomes the line break, the next line begins at 4, and
// "aaa\nbbb" comes out.
std::string GuildSettingsPanel::FormText(std::string_view text, int width, int lines) {
    std::u32string formed;
    size_t line = 0;  // where it begins
    for (const char32_t letter : Unicode::Decode(text)) {
        if (letter == '\r') continue;
        if (letter == '\n' || formed.size() == line + size_t(width)) {
            // The break that would begin one line too many ends the text, even within a word.
            if (--lines == 0) break;
            const bool isBetween = letter == '\n' || letter == ' ';
            const size_t blank = isBetween ? formed.npos : formed.rfind(U' ');
            // A blank before `line` belongs to an earlier line, and one right at `line` would
            // leave an empty line behind. Without a blank to use, the word is cut where the line
            // is full.
            if (blank != formed.npos && blank > line) {  // the word goes on whole
                formed[blank] = U'\n';
                line = blank + 1;
            } else {
                formed += U'\n';
                line = formed.size();
            }
            // The letter has become the break itself, so it is not added again.
            if (isBetween) continue;
        }
        formed += letter;
    }
    return Unicode::Encode(formed);
}

}  // namespace Orvane
