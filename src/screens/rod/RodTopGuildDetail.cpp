// A guild of the league's ranking: what it says of itself, and who belongs to it.
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataGuild.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "scenes/GuildManagerDetail.h"
#include "scenes/RodGuildMemberList.h"
#include "screens/guild/GuildDetailPage.h"
#include "screens/guild/GuildManagerUIApiConnect.h"
#include "screens/guild/GuildMemberListPage.h"
#include "screens/rod/RodTopSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GuildManagerDetail;
using State = RodTopSceneScript::State;
using Parts = RodTopSceneScript::Parts;

// Needs no behaviour of its own: it gives the scene a script, so that the member list below can
// use the scene's elements.
class RodGuildMemberListSceneScript : public UISceneBase {};
SCENE_SCRIPT(RodGuildMemberListSceneScript);

namespace {

// The lobby has waited for it.
UISceneBase& Get(uint32_t sceneId) { return *Global::sceneController().FindSceneBase<UISceneBase>(sceneId); }

// The function keeps the element names of the member list's scene to itself, while the rest of the
// file uses those of GuildManagerDetail.
constexpr GuildMemberListPage::Elements GetMembers() {
    using namespace UIElement::RodGuildMemberList;
    return GUILD_MEMBERS_ELEMENTS;
}
constexpr GuildMemberListPage::Elements Members = GetMembers();

// Lives in the scene GuildManagerDetail, not in the lobby's, yet the lobby's state decides when it
// is open. The page and the member list take turns: ShowMembers hides the page's root once the
// list has come, and HideMembers brings it back.
class RodTopPartsGuildDetail : public UIPartsBase {
public:
    // Both scenes must already stand when this runs, since Get dereferences what it finds.
    explicit RodTopPartsGuildDetail(RodTopSceneScript& lobby)
        : UIPartsBase(Get(SCENES::GuildManagerDetail), Canvas_uiGuildDetailed01),
          lobby(lobby),
          settings(*GetParent(), GUILD_SETTINGS_ELEMENTS, [] {}),
          members(std::make_shared<GuildMemberListPage>(Get(SCENES::RodGuildMemberList), Members, requests, GuildMemberListPage::Ways())) {
        members->Initialize();
        OnClick(Btn_BtnSet_BtnMembers, [this] { ShowMembers(); });
    }

    // The result tells the back button whether it has been used up by closing the list.
    bool HideMembers() {  // false: they are not seen
        if (!members->IsShow()) return false;
        members->Close(this, [this] {
            // Closing ends later, and by then the player may be on the way to another state; the
            // page must not reappear there.
            if (lobby.GetNextState() != State::Guild) return;
            Show();
            GetRoot().SetActive(true);
        });
        return true;
    }

protected:
    void OnOpen() override {
        GetRoot().SetVisible(false);  // until it is known
        ApiGuildInfo api;
        api.request.guild_id = lobby.selectedGuildId;
        auto goBack = [this] {
            // Only a lobby that still wants this page is sent back to the ranking, so a late
            // answer cannot pull the player out of another state.
            if (lobby.GetNextState() == State::Guild) lobby.ChangeState(State::Ranking);
        };
        Global::networkManager().Connect(
            api, WhileOpen(),
            [this, goBack](ApiGuildInfo& done) {
                if (done.Result() != ApiCore::SUCCESS) return false;
                // An answer without guild data leaves nothing to show, so it leads back like a
                // failed request.
                if (!done.response->replace.guild_data.present) {
                    goBack();
                    return true;
                }
                // Starts from an empty guild, so that nothing of the one looked at before can
                // remain.
                guild = Data::DataGuild();
                guild.Apply(done.response->replace.guild_data);
                Show();
                GetRoot().SetVisible(true);
                return true;
            },
            goBack);
    }
    void OnClose() override {
        members->Close();
        GetParent()->CloseTitleAndGuide();
    }
    void OnRelease() override { members->Release(); }

private:
    void Show() {
        GetParent()->OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideGuildDetail);
        settings.Show(guild, false);
        GuildDetailPage::ShowFacts(*GetParent(), guild);
        // These belong to the dealings of a guild with its own members; here it is only looked at.
        // As Show runs again after the member list closes, they are hidden again too.
        for (uint64_t own : {Btn_BtnSet_BtnChat, Btn_BtnSet_BtnApplicants, Btn_BtnSet_BtnChangeLeader, Btn_BtnSet_BtnExpulsion,
                             Btn_BtnSet_BtnLeave, Btn_BtnSet_BtnDissolve, Node_uiGuildDetailed01_Chat})
            GetElement(own).SetActive(false);
    }

    void ShowMembers() {
        // The page stays in sight until the members have arrived, so there is no empty screen in
        // between.
        members->Request(GuildMemberListPage::ListType::Follow, guild.guildID, [this] {
            if (lobby.GetNextState() != State::Guild) return;
            GetRoot().SetActive(false);
            members->Open();
        });
    }

    RodTopSceneScript& lobby;
    // Must stay above `members`: fields are built in this order, and the list is given `requests`
    // when it is made.
    GuildManagerUIApiConnect requests;
    GuildSettingsPanel settings;
    const std::shared_ptr<GuildMemberListPage> members;
    Data::DataGuild guild;
};

class RodTopStateGuildDetal : public UIStateBase {
public:
    explicit RodTopStateGuildDetal(RodTopSceneScript& lobby) : UIStateBase(lobby), lobby(lobby) {}

    void OnBackEvent() override {
        // From the member list the first step back leads to the guild's page, and only the next
        // one to the ranking.
        auto* detail = lobby.GetParts<RodTopPartsGuildDetail>(Parts::Guild);
        if (!detail || !detail->HideMembers()) lobby.ChangeState(State::Ranking);
    }

private:
    RodTopSceneScript& lobby;  // owns it
};

}  // namespace

void AddRodGuildDetail(RodTopSceneScript& lobby) {
    lobby.AddParts<RodTopPartsGuildDetail>(Parts::Guild);
    lobby.AddState<RodTopStateGuildDetal>(State::Guild, {Parts::Guild});
}

}  // namespace Orvane
