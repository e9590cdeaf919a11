// The emblems of guilds:
//
//     EmblemSetSceneScript::Load(this, [this] {
//         GuildUtility::SetEmblem(SceneId, GetElement(Node_Guild_Emblem), {uint32_t(guild.frame_id), uint32_t(guild.picture_id)});
//     });
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class EmblemSetSceneScript : public UISceneBase {
public:
    static void Load(Owner owner, std::function<void()> onLoaded = {});

protected:
    void OnInitialize() override;
};

namespace GuildUtility {

struct Emblem {
    uint32_t frameId = 0, markId = 0;  // rows of `GuildEmblem`; 0: none
    uint32_t seasonNumber = 0;         // of the guild league, in which the frame was won; 0: none
    std::string seasonRank{};
};
// Puts a copy in a place. It belongs to the screen and its number; -1: one that is free. None while the scene is not there.
UIElementObject SetEmblem(uint32_t sceneId, const UIElementObject& place, const Emblem& emblem, int index = 0);

}  // namespace GuildUtility

}  // namespace Orvane
