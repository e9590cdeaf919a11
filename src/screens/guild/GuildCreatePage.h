// Founding a guild.
#pragma once

#include "screens/guild/GuildSettingsPanel.h"
#include "ui/parts/UIPartsBase.h"
#include "ui/widgets/NameField.h"

namespace Orvane {

class GuildCreatePage : public UIPartsBase {
public:
    GuildCreatePage(GuildManagerSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    void Create();

    GuildManagerSceneScript& screen;
    // OnOpen gives it the default guild, and Create reads the guild back from it when the button
    // is pressed.
    GuildSettingsPanel settings;
    NameField name;
};

}  // namespace Orvane
