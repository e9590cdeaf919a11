// Members of a guild help each other to complete symbols: one asks for fragments, the others give theirs for medals.
#pragma once

#include "net/records/Unit.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildManagerSceneScript;
namespace Data {
class Symbol;
}

namespace SymbolRecruitVO {
int32_t GetNeedItemNum(int32_t rarity);  // fragments that one request asks for
}

class GuildSymbolDonationPage : public UIPartsBase {
public:
    GuildSymbolDonationPage(GuildManagerSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    struct Recruit : NwoSymbolRecruit {
        int32_t selectedFragmentCount = 0;  // that the player would give
        int32_t GetMost() const;
    };
    void AskForRecruits();
    void SetRecruits(const List<NwoSymbolRecruit>& records);
    void Filter(bool souls);
    void Fill(int index, int copy);
    void Select(int copy, int (*choose)(const Recruit& recruit));
    void Give(int copy);
    void ShowAllowance() const;
    void ShowWonMedals(int64_t won) const;

    GuildManagerSceneScript& screen;
    UIListView list;
    std::vector<Recruit> recruits;
    std::vector<size_t> shown;  // of them
    bool showsSouls = false;
};

class UISymbolRecruitPage : public UIPartsBase {
public:
    UISymbolRecruitPage(GuildManagerSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    enum Tab { Weapons, Souls, Recruiting };

    template <class Reply>
    void Take(const Reply& reply);
    void ChangeFilter(Tab next);
    void Fill(int index, int copy);
    void Ask(int copy);

    GuildManagerSceneScript& screen;
    UIListView list;
    Tab tab = Weapons;
    std::vector<std::shared_ptr<Data::Symbol>> symbols;  // of the tab
    List<NwoSymbolRecruit> recruits;
    int32_t recruitLimit = 0;
};

}  // namespace Orvane
