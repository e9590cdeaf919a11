// Looking for a guild: what it should be like, and the guilds that are.
#pragma once

#include "screens/common/PageButtons.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildManagerSceneScript;
class InputField;
namespace Data {
struct DataGuild;
}

class GuildSearchPage : public UIPartsBase {
public:
    GuildSearchPage(GuildManagerSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    void Search();

    GuildManagerSceneScript& screen;
    Ref<InputField> name, displayId;
};

class GuildSearchResultPage : public UIPartsBase {
public:
    explicit GuildSearchResultPage(GuildManagerSceneScript& screen);

    void SetGuilds(std::vector<std::shared_ptr<Data::DataGuild>> found);  // but those that the player belongs to

protected:
    void OnOpen() override;

private:
    void ShowPage(int page);
    std::shared_ptr<Data::DataGuild> GetGuild(int row) const;
    void ChangeApplication(int row);

    GuildManagerSceneScript& screen;
    std::vector<std::shared_ptr<Data::DataGuild>> guilds;
    PageButtons pages;
    bool isNew = false;  // to be read from the top
};

}  // namespace Orvane
