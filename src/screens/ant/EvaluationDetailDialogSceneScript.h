// How a battle in the courses came to its score (scene 269).
#pragma once

#include "net/records/Ant.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Battle {
class Result;
class Team;
}  // namespace Battle

struct EvaluationDetail {
    struct Deeds {
        int32_t damage = 0, heal = 0;
    };
    NwoAntBattleScore score;
    uint32_t ownStrength = 0, enemyStrength = 0;  // as corrected for the course
    std::array<Deeds, 4> byElement;               // of the player's characters, backups too

    static std::array<Deeds, 4> CountDeeds(const Battle::Team& team);
    static EvaluationDetail Of(const Battle::Result& result);
};

class EvaluationDetailDialogSceneScript : public UISceneBase {
public:
    static void OpenDialog(uint32_t ownerSceneId, const EvaluationDetail& detail);

protected:
    void OnInitialize() override;

private:
    void Show(const EvaluationDetail& detail);

    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
