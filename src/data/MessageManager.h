// Every text that the player reads has a number and comes from here.
//
//     MessageManager::GetMessage(MsgId::UICommonYes)
//     MessageManager::GetMessageWithVariables(MsgId::UICommonEpisodeShort, {{"Num", episode}})
//
// A number that no loaded file holds gives the empty text.
#pragma once

#include "core/MessageFile.h"
#include "core/MsgId.h"
#include "core/Ordered.h"
#include "core/Singleton.h"

namespace Orvane {

enum class MessageType { Buildin = 0, Download = 1, Scenario = 2, BuildInOverwrite = 4, Extract = 5, Max = 6 };

// Fills "$(Num)", and "$(Num:000)" with zeros before it.
struct Variable {
    Variable(std::string identifier, std::string value) : identifier(std::move(identifier)), value(std::move(value)) {}
    template <std::integral Number>
    Variable(std::string identifier, Number value) : Variable(std::move(identifier), std::to_string(value)) {}

    std::string identifier;
    std::string value;
};

// Which message stands in for another; one step, never in a circle.
class MessageReplacement {
public:
    void Initialize() { tables = {}; }  // when the master tables have changed
    int Replace(int from, MessageType type);

private:
    std::array<std::optional<std::unordered_map<int, int>>, 2> tables;
};

class MessageManager : public Singleton<MessageManager> {
public:
    static std::string GetMessage(int id, MessageType type = MessageType::Buildin);
    static std::string GetMessageWithVariables(int id, const std::vector<Variable>& variables);
    static std::string GetDownloadMessageWithVariables(int id, const std::vector<Variable>& variables);
    // For stories, which also learn what is to happen while the text is shown.
    static std::string GetMessageForScenario(int id, const ScenarioText& scenario, const std::vector<Variable>& variables = {});

    static std::string AssignValueToVariables(std::string message, const std::vector<Variable>& variables);
    static int ConvertToMessageId(std::string_view name) { return MsgId::FromName(name); }

    // The device's language: 1 Japanese, 2 English, 3 Italian, 4 French, 5 German, 6 Spanish. All others count
    // as Japanese.
    static int GetLanguage();

    // Files, by their rows in the `MessageResource` table. Each load must be given back by an unload.
    void Initialize();  // forgets all
    void LoadGroup(uint32_t resourceId);
    void LoadOverwriteGroup(uint32_t resourceId);  // downloaded texts in place of a built-in file
    void UnloadGroup(uint32_t resourceId);
    bool IsReadyGroup(uint32_t resourceId) const;
    bool IsLoadComplete() const { return loading.empty(); }

    MessageReplacement replacement;

private:
    struct Load {
        int furtherRequests = 0;
    };
    struct Resource {
        std::string assetName;
        MessageType type;
    };
    static std::optional<Resource> FindResource(uint32_t resourceId);
    OrderedMap<uint32_t, MessageGroup>* GroupsOf(MessageType type);
    std::string Read(int id, MessageType type, const ScenarioText& scenario = {});
    // Answers with the file, if one came, and how often it was asked for meanwhile.
    void RequestFile(const std::string& assetName, std::function<void(const std::string* file, int furtherRequests)> onFinished);

    std::array<OrderedMap<uint32_t, MessageGroup>, size_t(MessageType::Max)> groups;  // by resource id
    std::map<std::string, std::shared_ptr<Load>> loading;                              // by asset name
    std::set<std::string> overwriteFinished;
};

}  // namespace Orvane
