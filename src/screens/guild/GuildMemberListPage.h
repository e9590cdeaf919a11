// The members of a guild, or those who want to join, page by page. What can be done with them depends on what the list is for.
// They stand in a scene as the fragment `GuildMembers`, which must be called `uiGuildMemberList`:
//
//     static constexpr GuildMemberListPage::Elements Members = GUILD_MEMBERS_ELEMENTS;
#pragma once

#include "data/DataGuild.h"
#include "screens/common/PageButtons.h"
#include "screens/friend/PlayerDetailView.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildManagerSceneScript;
class GuildManagerUIApiConnect;

class GuildMemberListPage : public UIPartsBase {
public:
    using ListType = Data::DataGuildMember::MemberListType;

    struct Elements {
        uint64_t root, title, count, caution, waiting, free, refuseAll, view, nobody;
        uint64_t row, own, face, name, rank, login, leader, first, firstText, second, secondText;  // of a row
        PageButtons::Elements pages;
    };
    struct Ways {  // for those who lead the guild: when they do so no more, and when they have given it away
        std::function<void()> toTop, back;
    };
    explicit GuildMemberListPage(GuildManagerSceneScript& screen);
    GuildMemberListPage(UISceneBase& screen, const Elements& elements, GuildManagerUIApiConnect& requests, Ways ways);
    void Request(ListType type, int32_t guild, std::function<void()> onArrived);  // the first page

protected:
    void OnOpen() override;

private:
    void Ask(int page, std::function<void()> onArrived = {});
    void AskAgain();  // for where the player is, once something has changed
    template <class Record>
    void FillRow(int row, const Record& person, int64_t time, bool isMine = false);
    void Fill();
    void FillMember(int row);

    struct Person {
        uint32_t id = 0;
        std::string name{};
    };
    Person GetPerson(int row) const;
    void OnFirst(int row);  // the buttons of a row
    void TellWhyNot() const;
    void OnSecond(int row);
    void OpenProfile(int row);
    void Follow(int row);
    // Asks the player first, then the server.
    template <class Api>
    void Decide(int question, const Person& person, Api api, std::function<void()> onDone);
    void RefuseAll();
    void ChangeLeader(const Person& person);

    UISceneBase& screen;
    const Elements& elements;
    GuildManagerUIApiConnect& requests;
    const Ways ways;
    PageButtons pages;
    PlayerDetailView profile;
    ListType listType = ListType::Follow;
    int32_t guildId = 0;
    int32_t memberCount = 0;  // of all pages
    std::vector<Data::DataGuildMember> memberList;
    std::vector<Data::DataGuildPendingMember> pendingMemberList;
};

#define GUILD_MEMBERS_ELEMENTS                                                                                                                \
    {                                                                                                                                         \
        .root = Canvas_uiGuildMemberList,                                                                                                     \
        .title = TxtLabel_UpperPartSet_Texttitle, .count = TxtLabel_Ground_TextNum, .caution = Node_uiGuildMemberList_Caution,                \
        .waiting = Node_Set01_Set, .free = TxtLabel_Set_TextNum, .refuseAll = Btn_Set01_BtnRefusal,                                           \
        .view = ScrRect_MemberListmain_MemberListpanel, .nobody = Txt_MemberListmain_Nobody, .row = Btn_Content_Memberpanelset01,             \
        .own = Node_Memberpanelset01_My, .face = SAtlas_IconBG_CharaFace, .name = Txt_Memberpanelset01_TextPlayerName,                        \
        .rank = TxtLabel_Memberpanelset01_TextRank, .login = TxtLabel_Memberpanelset01_Textlogintime,                                         \
        .leader = Node_Memberpanelset01_IconHead, .first = Btn_Memberpanelset01_BtnFirst, .firstText = TxtLabel_BtnFirst_First,               \
        .second = Btn_Memberpanelset01_BtnSecond, .secondText = TxtLabel_BtnSecond_Second,                                                    \
        .pages = PAGE_BUTTONS_ELEMENTS(HLayout_uiGuildMemberList_Pageset, Pageset)                                                            \
    }

}  // namespace Orvane
