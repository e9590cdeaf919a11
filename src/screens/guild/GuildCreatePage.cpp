/*
 * Gathers a name and settings for a new guild, sends them to the server, and on success opens the
 * detail page for the guild in the reply. OnOpen fills the settings panel with defaults each time,
 * and Create later reads the player's choices from settings.guild. The name is kept apart from
 * that guild, in a field that opens empty. Create stops early while a dialog is open or when the
 * name is blank.
 */
#include "screens/guild/GuildCreatePage.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "engine/ui/Controls.h"
#include "net/api/Guild.h"
#include "scenes/GuildCreateDialog.h"
#include "screens/guild/GuildManagerSceneScript.h"
#include "tables/Guild.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GuildCreateDialog;
using Data::DataGuild;

class GuildCreateDialogSceneScript : public UISceneBase {};
SCENE_SCRIPT(GuildCreateDialogSceneScript);

GuildCreatePage::GuildCreatePage(GuildManagerSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGuildMaking01),
      screen(screen),
      settings(scene, GUILD_SETTINGS_ELEMENTS, [] {}),
      name(scene.GetElement(Img_Name_InputField).GetComponent<InputField>()) {
    OnClick(Btn_MakingButton_BtnMaking, [this] { Create(); });
}

void GuildCreatePage::OnOpen() {
    screen.OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideGuildCreate);
    // A local guild is enough here: it carries only the starting values, and the request is later
    // built from the panel's own guild.
    DataGuild guild;
    const GuildStyleDataContainer styles;
    guild.activeTimeStyle = styles.timeStyle;
    guild.playStyle = styles.playStyle;
    guild.eventStyle = styles.eventStyle;
    guild.autoAccept = DataGuild::AutoAcceptEnum::NeedAccept;
    guild.guildEmblemFrame = GUILDEMBLEM::Default_EmblemFlame;
    guild.guildEmblemIcon = GUILDEMBLEM::Default_EmblemMark;
    guild.guildIntroduction = MessageManager::GetMessage(MsgId::UIGuildManagerBaseIntroduction);
    settings.Show(guild, true);
    name.Clear();
}

void GuildCreatePage::Create() {
    if (Global::dialogManger().IsOpenDialog()) return;  // the press has ended an entry that was refused
    if (name.IsBlank())
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose,
                                                            MsgId::UIGuildManagerCreatedGuildDialogTitleCaution,
                                                            MsgId::UIGuildManagerGuildNameOnlySpaceDialogMessage);
    const DataGuild& guild = settings.guild;
    ApiGuildCreate api;
    // The fields are filled by position, so their order must match the request's declaration. The
    // four enumerations travel as int.
    api.request = {name.GetName(),       guild.guildEmblemIcon, guild.guildEmblemFrame, guild.guildIntroduction, int(guild.activeTimeStyle),
                   int(guild.playStyle), int(guild.eventStyle), int(guild.autoAccept)};
    // By the time this runs, Connect has already stored a guild found in the reply, so the detail
    // page can find it among the player's own by its ID.
    screen.requests.Connect<ApiGuildCreate>(api, this, [this](ApiGuildCreate& done) {
        auto founded = std::make_shared<DataGuild>();
        founded->Apply(done.response->insert.guild_data);
        screen.OpenDetail(std::move(founded));
    });
}

}  // namespace Orvane
