// The staging in which a character takes another form (scene 225). It plays over a screen, or as one:
//
//     FateBranchStagingSceneScript::StagingStartAsSubScene(before, after, this, [this] { … });
#pragma once

#include "data/Enumerations.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class PictureSlot;

// How the sides look and sound wherever fates are told.
Color GetLightOf(ArmyId army);
void PlayMusicOf(ArmyId army);

class FateBranchStagingSceneScript : public UISceneBase {
public:
    // `onFinished` comes once, also when there is nothing to see.
    static void StagingStartAsSubScene(uint32_t baseCharacterId, uint32_t branchCharacterId, Owner owner, std::function<void()> onFinished);
    // A waiting rise of the common bonus follows, and then the next screen.
    static void StagingStartAsMainScene(uint32_t baseCharacterId, uint32_t branchCharacterId, uint32_t nextSceneId);

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    enum class State { Wait, Loading, Playing, Finished };
    void Setup(uint32_t before, uint32_t after, std::function<void()> onFinished);
    void Finish();

    State state = State::Wait;
    float patience = 10;  // for somebody who tells whom to show
    std::function<void()> finished;
    std::array<std::shared_ptr<PictureSlot>, 2> forms;
};

}  // namespace Orvane
