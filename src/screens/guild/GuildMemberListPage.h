// The members of a guild, or those who want to join, page by page. What can be done with them depends on what the list is for.
#pragma once

#include "data/DataGuild.h"
#include "screens/common/PageButtons.h"
#include "screens/friend/PlayerDetailView.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildManagerSceneScript;

class GuildMemberListPage : public UIPartsBase {
public:
    using ListType = Data::DataGuildMember::MemberListType;

    explicit GuildMemberListPage(GuildManagerSceneScript& screen);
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

    GuildManagerSceneScript& screen;
    PageButtons pages;
    PlayerDetailView profile;
    ListType listType = ListType::Follow;
    int32_t guildId = 0;
    int32_t memberCount = 0;  // of all pages
    std::vector<Data::DataGuildMember> memberList;
    std::vector<Data::DataGuildPendingMember> pendingMemberList;
};

}  // namespace Orvane
