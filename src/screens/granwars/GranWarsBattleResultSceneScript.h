// How a round has ended, over its map (scene 232): won or lost, and what it was worth to the guild.
#pragma once

#include "core/DelayAction.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct GranWarsFightUIData;

class GranWarsBattleResultSceneScript : public UISceneBase {
public:
    void Open(const GranWarsFightUIData& data, std::function<void()> onEnd);

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void Show(uint64_t group, std::function<void()> onEnd);
    void ShowScore(const GranWarsFightUIData& data, std::function<void()> onEnd);

    DelayActionContainer delays;
    std::function<void()> close;  // what is shown, at a touch or by itself
};

}  // namespace Orvane
