// Before a quest in which giants fight: the player chooses who becomes theirs, and the battle begins (scene 149).
#pragma once

#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/quest/BiographyQuests.h"

namespace Orvane {

struct ApiQuestMorvastart;
namespace Data {
class Party;
}
class MorvaMemberSelectSceneScript;

class QuestMorvaMemberSelectSceneScript : public UISceneBase, public IUsingDetail, public IBackButton {
public:
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    void OnBackEvent() override;

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;

private:
    MorvaMemberSelectSceneScript* GetMemberSelect() const;
    void Evacuate(bool isHidden);  // makes room for another screen over this one
    void Ask(std::shared_ptr<Data::Party> party);
    void CallApiQuestCreateMorva(std::shared_ptr<Data::Party> party);
    void PlayMorvaChange(const Data::Party& party, std::function<void()> enter);

    QuestUtility::FateBranchChoice fateBranch;
    bool isStarting = false;  // until the player or the server says no
};

}  // namespace Orvane
