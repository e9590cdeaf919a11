// The guild screen (scene 92): the player's guilds, others to join, and what their people do there.
#pragma once

#include "screens/guild/GuildManagerUIApiConnect.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class GuildPage { Top, Create, Search, SearchResult, Detail, Members, Donation, Recruit };

class GuildManagerSceneScript : public PagedScreen<GuildPage> {
public:
    using GuildPointer = std::shared_ptr<Data::DataGuild>;

    GuildManagerUIApiConnect requests;

    // The guild that is looked at. Replies make the player's own records anew, so nobody keeps them: this asks each time.
    void SelectGuild(GuildPointer guild);
    const Data::DataGuild& GetSelectedGuild() const;
    void OpenDetail(GuildPointer guild);
    void OpenChat(GuildPointer guild);
    void ReturnToTop();  // once the server has said what the player still belongs to
    Event<> onNews;      // of the player's guilds, or of what was said there

    static int32_t CountGuilds();    // the player's, those applied to among them
    static int32_t GetMostGuilds();  // at this rank

    // Asks to be taken in, or takes that back; then the guild as the player sees it now, or none when it has gone.
    void ChangeApplication(const Data::DataGuild& guild, Owner owner, std::function<void(const Data::DataGuild* now)> onEnd);
    // The latest lines of a guild's chat, unless they have been read since its record came.
    void ReadLatestMessages(const Data::DataGuild& guild, Owner owner, std::function<void()> onRead);

    void OnBackEvent() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPost() override { isFinishedInEvent = true; }
    void OnUpdate() override;
    void LeaveScreen() override;

private:
    void Withdraw(int32_t id, const std::string& name, Owner owner, std::function<void(const Data::DataGuild* now)> onEnd);
    void ReadChat(int32_t guildId, Owner owner, std::function<void()> onRead);

    GuildPointer selected = std::make_shared<Data::DataGuild>();
    uint32_t toMoveSceneInEnd = 0;
    bool isFinishedInEvent = false;  // the screen has faded in
};

}  // namespace Orvane
