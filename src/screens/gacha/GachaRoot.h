// One visit to the summoning. It is handed from screen to screen, and knows the road of a draw: whether the player can pay
// and wants to, what the server has drawn, its staging and its result.
//
//     GachaRoot::ChangeGachaScene(gachaId, SCENES::Quest, false);
#pragma once

#include "core/Record.h"
#include "engine/Object.h"

namespace Orvane {

struct ApiGachaExecute;
struct GachaData;
struct GachaPress;
struct NwoGachaButton;
struct NwoGachaParam;

class GachaRoot : public Object, public std::enable_shared_from_this<GachaRoot> {
public:
    // Begins a visit. Gacha 0: whatever comes first; back target 0: the way home.
    static void ChangeGachaScene(uint32_t gachaId, uint32_t backTargetSceneId, bool readDecoration);
    static void ExecuteGachaStaging(GachaData data);  // for who has drawn already
    // A draw that was paid for, but not seen to its end because the game was. `otherwise` runs when there is none.
    static void ShowInterruptedDraw(Owner owner, std::function<void()> otherwise);

    explicit GachaRoot(uint32_t backTargetSceneId = 0, bool readDecoration = false);

    // To the screen that goes on with this visit.
    void ChangeSelectScene(int32_t gachaId);
    void ChangeSelectSceneBoxGacha();  // the newest chest stands open there
    void ChangeStagingScene(GachaData data);
    void ChangeResultScene();

    void GachaExecute(GachaPress press);  // a draw button; the player is asked before anything is paid

    // The prizes of a button among which the player chooses one. Without `onSelectItem` they only look.
    using OnSelectItem = std::function<void(uint32_t itemId)>;
    static void OpenGachaItemSelectDialog(const NwoGachaButton& button, OnSelectItem onSelectItem, const List<int32_t>& rankingIdList);

    // Buttons whose number of draws depends on the tickets held and the prizes left. The player switches between a few, ten and
    // as many as there may be; the choice lasts for the visit.
    enum class ButtonType { Normal, MultipleFixed, MultipleFluctuation };
    void FirstButtonSetting(NwoGachaButton& button, int32_t remainPrize);
    void SwitchButtonSetting(NwoGachaButton& button, int32_t remainPrize);
    void UpdeteButtonSetting(NwoGachaButton& button, int32_t remainPrize);  // after a draw
    bool IsSwitchableButton(const List<NwoGachaButton>& buttons, int32_t remainPrize);
    static bool IsMultiple(const NwoGachaButton& button);  // the others never change
    static int32_t CalucGachaRemainPrizeCount(const NwoGachaParam& gacha);

    const uint32_t backTargetSceneId;
    bool readDecoration;                         // the player came by the decorated button
    bool startsAtNewestBox = false;
    int32_t startGachaId = 0;                    // the offer that the selection opens with, or its schedule
    const std::shared_ptr<GachaData> gachaData;  // the latest draw; empty before the first

private:
    void AskAboutRoom(int capacity);
    void AskForTickets(const NwoGachaButton& button);
    void AskForGems(const NwoGachaButton& button);
    void Confirm(const GachaPress& press);
    void RequestGachaExecute(const GachaPress& press, uint32_t itemId);
    void OnDrawn(const GachaPress& press, int64_t medals, ApiGachaExecute& done);

    std::map<int32_t, ButtonType> buttonTypeDict;  // by ticket
};

// The screens through which a visit leads.
class IGachaScreen {
public:
    virtual ~IGachaScreen() = default;
    virtual void OnPurchasedCashPoint() {}  // the player may have more to pay with

    std::shared_ptr<GachaRoot> gachaRoot;  // set as soon as this screen has taken the other's place, before it is entered
};

}  // namespace Orvane
