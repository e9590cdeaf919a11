// What follows a quest that was won: its reward for the first clear, whom it has raised, and the stories that it
// leads to. Each is a production in scenes of its own, between two fades. Then the player is led on.
#pragma once

#include "core/Steps.h"
#include "net/records/Item.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

namespace Data {
class Character;
}

class QuestCompleteSceneScript : public UISceneBase {
protected:
    void OnInEventPreStart() override;
    void OnUpdate() override;
    void OnUnloadEventPre() override;

private:
    struct Production {
        std::vector<uint32_t> sceneIds;
        std::function<void(std::function<void()> onEnd)> play;  // once they are there
    };

    void ListProductions();
    void AddReward(const NwoItem& reward, bool isNewItem, bool isPartOne);
    void AddGrowth(std::shared_ptr<Data::Character> unit, bool isPotential);
    void AddBondingStory();
    void PlayDestinyBonus(std::function<void()> onEnd);

    Steps Run();
    Steps Play(Production production);
    void LeadOn();

    std::deque<Production> productions;
    Steps flow;
};

}  // namespace Orvane
