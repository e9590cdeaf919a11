// A tower's parts of the quest screen: how high the player has climbed, what the next floor gives, and what is behind it.
// And the list of all that it gives, which also stamps what was just received.
#pragma once

#include "core/DelayAction.h"
#include "screens/quest/QuestSubScene.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct NwoTowerInfo;

struct TowerRemunerationData {
    struct Item {
        uint32_t id = 0;
        int64_t number = 0;
        bool isFirstTimeOnly = false;
    };
    uint32_t floorNumber = 0;
    bool isNewlyCleared = false;
    std::vector<Item> remuneration;  // what is given once comes first
};
std::vector<TowerRemunerationData> ListTowerRemuneration(const NwoTowerInfo& tower);  // the highest floor first

class QuestPartsTowerSubParts : public UIPartsBase {
public:
    explicit QuestPartsTowerSubParts(UISceneBase& scene);
    void Setup(uint32_t eventId);

private:
    void ShowNextReward(const NwoTowerInfo& tower);
    uint32_t eventId = 0;
};

class QuestTowerSceneScript : public QuestSubScene {
public:
    UIPartsBase* GetParts(QuestSceneScript::Parts part) const override;
    std::shared_ptr<QuestPartsTowerSubParts> towerSubParts;

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<UIPartsBase> towerBackground;
};

class QuestPartsTowerRemunerationDialog : public DialogPartsBase {
public:
    explicit QuestPartsTowerRemunerationDialog(UISceneBase& scene);
    void Setup(const NwoTowerInfo& tower);
    void Update(float deltaTime) override;
    bool IsAnimationEnded() const { return stamping.IsEmpty(); }

private:
    void Stamp(const UIElementObject& newStamp);
    void FinishStamp();  // at once, without a sound

    DelayActionContainer stamping;
    UIElementObject stamp;  // of the floor that was just cleared
};

class RemunerationDialogSceneScript : public DialogSceneScript<QuestPartsTowerRemunerationDialog>, public IUsingDetail {
public:
    bool RequestOpenDetail(std::function<void()> openDetail) override;  // not before all is stamped
    void ClosedDetail() override;

    static void OpenTowerRemunerationDialog(const NwoTowerInfo& tower, Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});
    static bool isOpenDialog();

protected:
    void OnUpdate() override;
};

}  // namespace Orvane
