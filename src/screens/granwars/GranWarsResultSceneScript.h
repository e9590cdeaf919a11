// What a guild war has brought, once it is over (scene 211): for the team's wins, for the guild's place, and each emblem.
#pragma once

#include "screens/granwars/GranWarsUIData.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class GranWarsResultSceneScript : public UISceneBase, public IUsingDetailAttachedItemDetail {
public:
    void Open(const GvGResultUIData& result);
    bool usingItemDetail() const override { return true; }

protected:
    void OnInitialize() override;

private:
    enum { TeamReward = 2906, RankingReward = 2909 };  // the first of their texts
    static std::string GetRankText(uint32_t rank);
    void ShowNext();
    void ShowRewards(int firstText, const std::string& guildName, const std::string& merit, const List<NwoItem>& items);
    void ShowEmblem(const GvGResultUIData::Emblem& emblem);

    std::deque<std::function<void()>> next;
    std::shared_ptr<DialogPartsBase> rewardDialog, emblemDialog;
};

}  // namespace Orvane
