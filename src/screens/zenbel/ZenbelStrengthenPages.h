// The two pages on which a Zenbel is raised. What the player plans on them can be taken back until it is confirmed.
#pragma once

#include "screens/common/HoldToRepeat.h"
#include "screens/icons/ItemChooser.h"
#include "screens/zenbel/ZenbelPaths.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"

namespace Orvane {

// Shares out its skill points.
class ZenbelSkillSettingPage : public UIPartsBase {
public:
    explicit ZenbelSkillSettingPage(ZenbelStrengthenSceneScript& screen);
    void Update(float deltaTime) override { hold.Update(deltaTime); }

protected:
    void OnOpen() override;
    void OnClose() override { hold.Stop(); }

private:
    void Begin();
    void Show();
    void Press(const UIEvent& event, int by);
    bool Change(ZenbelPath path, int by);

    ZenbelStrengthenSceneScript& screen;
    SkillPointPlan plan;
    ZenbelPaths paths;
    HoldToRepeat hold;
};

// Lets it rise higher, by candy.
class ZenbelLevelLimitPage : public UIPartsBase {
public:
    explicit ZenbelLevelLimitPage(ZenbelStrengthenSceneScript& screen);
    void Update(float deltaTime) override { chooser.Update(deltaTime); }

protected:
    void OnOpen() override;
    void OnClose() override { chooser.Stop(); }

private:
    void Begin();
    void Show();
    int32_t GetNewLimit() const;

    ZenbelStrengthenSceneScript& screen;
    ChosenItems candy;
    ItemChooser chooser;
};

}  // namespace Orvane
