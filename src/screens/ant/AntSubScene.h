// A scene that lends parts to the courses' top screen:
//
//     class PrePlayersBattleSceneScript : public AntSubScene {
//     public:
//         UIPartsBase* GetParts(AntTopSceneScript::Parts) const override { return parts.get(); }
//
//     protected:
//         void OnInitialize() override { … parts->Initialize(); }
//         std::shared_ptr<PrePlayersBattleParts> parts;
//     };
//
// It finds the screen with `FindScreen`.
#pragma once

#include "screens/ant/AntTopSceneScript.h"
#include "tables/Scenes.h"
#include "ui/multipart/LendingScene.h"

namespace Orvane {

using AntSubScene = LendingScene<AntTopSceneScript, SCENES::AntTop>;

}  // namespace Orvane
