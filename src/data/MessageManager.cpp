/*
 * Looks texts up by number in message files that are loaded and reference-counted by resource id.
 * A load finds the file's table row, then opens a bundled file at once or requests an asset and
 * stores its group when the answer comes. Requests made meanwhile are counted and added to the
 * group's references, and the unload that brings the count to zero removes the group. Reading maps
 * the number through the replacements, takes the text from the first group of that type that has
 * it, and fills in variables last.
 */
#include "data/MessageManager.h"

#include "assets/Cryption.h"
#include "assets/ResourceSystem.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Unicode.h"
#include "data/GeneralUtility.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {

namespace {

// An overwriting row lies this far above the built-in row it replaces: 107 belongs to 7, which
// `LoadGroup` finds as 107 % 100. Built-in rows that can be overwritten must therefore stay below
// 100.
constexpr uint32_t OverwriteOffset = 100;

// Plain files and enciphered ones.
MessageGroup Open(const std::string& file) {
    // A file that cannot be deciphered is opened as empty text instead of failing here. Duplicate
    // numbers are reported, but the group is still used.
    MessageGroup group(Cryption::IsEncryptedMessage(file) ? Cryption::DecryptBytes(file).value_or("") : file);
    if (group.duplicatedId)
        Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, "AnalysisData Failed",
                                               "MsgId(" + std::to_string(*group.duplicatedId) + ")が重複しています");
    return group;
}

// In one go: what a value holds is not filled in turn, since other players may have written it.
std::string Fill(std::string_view message, const std::vector<Variable>& variables) {
    constexpr std::string_view Opening = "$(";
    std::string filled;
    while (true) {
        const size_t begin = message.find(Opening);
        if (begin == message.npos) return filled.append(message);
        filled += message.substr(0, begin);
        message.remove_prefix(begin + Opening.size());
        const size_t end = message.find(')');
        const std::string_view inside = message.substr(0, end), name = inside.substr(0, inside.find(':'));
        const auto variable = std::ranges::find(variables, name, &Variable::identifier);
        // Without a closing bracket or a known name, only the "$(" is copied and the search goes
        // on right behind it. The text stays as written and a later placeholder is still found:
        // with Num as 7, "$(x $(Num)" becomes "$(x 7".
        if (end == message.npos || name.empty() || variable == variables.end()) {
            filled += Opening;
            continue;
        }
        // The width is the number of characters behind the colon, whatever they are. With Num as
        // 7, "$(Num:000)" has width 3 and length 1, so two zeros go before it and give "007". A
        // longer value is not cut.
        const size_t width = name.size() == inside.size() ? 0 : Unicode::CountCharacters(inside.substr(name.size() + 1));
        const size_t length = Unicode::CountCharacters(variable->value);
        if (length < width) filled.append(width - length, '0');
        filled += variable->value;
        message.remove_prefix(end + 1);
    }
}

template <class Row>
std::unordered_map<int, int> ReadReplacements(const RowTable<Row>& table) {
    std::unordered_map<int, int> replacements;
    for (const Row& row : table) replacements[row.from] = row.to;
    std::vector<int> twice;
    // A target that is itself replaced would need a second step, so its source is set to 0, which
    // `Read` answers with the empty text. With 1 to 2 and 2 to 3, 1 gives 0 and 2 still gives 3; a
    // circle gives 0 for all its members.
    for (auto [from, to] : replacements)
        if (replacements.contains(to)) twice.push_back(from);
    for (int from : twice) replacements[from] = 0;
    return replacements;
}

}  // namespace

int MessageReplacement::Replace(int from, MessageType type) {
    if (type != MessageType::Buildin && type != MessageType::Download) return from;
    auto& table = tables[size_t(type)];
    // Built at the first use and then kept until `Initialize`.
    if (!table)
        table = type == MessageType::Buildin ? ReadReplacements(Accessor::MessageReplacementBuildin)
                                             : ReadReplacements(Accessor::MessageReplacementDownload);
    auto found = table->find(from);
    return found != table->end() ? found->second : from;
}

std::string MessageManager::GetMessage(int id, MessageType type) { return Instance().Read(id, type); }

std::string MessageManager::GetMessageWithVariables(int id, const std::vector<Variable>& variables) {
    return AssignValueToVariables(GetMessage(id), variables);
}

std::string MessageManager::GetDownloadMessageWithVariables(int id, const std::vector<Variable>& variables) {
    return AssignValueToVariables(GetMessage(id, MessageType::Download), variables);
}

std::string MessageManager::GetMessageForScenario(int id, const ScenarioText& scenario, const std::vector<Variable>& variables) {
    return AssignValueToVariables(Instance().Read(id, MessageType::Scenario, scenario), variables);
}

std::string MessageManager::AssignValueToVariables(std::string message, const std::vector<Variable>& variables) {
    return Fill(message, variables);
}

int MessageManager::GetLanguage() {
    static constexpr std::string_view languages[] = {"Japanese", "English", "Italian", "French", "German", "Spanish"};
    // The place in the list plus one is the code, so French, at index 3, gives 4. Reordering the
    // names would change the codes.
    auto found = std::ranges::find(languages, GeneralUtility::GetSystemLanguageString());
    return found != std::end(languages) ? int(found - languages) + 1 : 1;
}

std::string MessageManager::Read(int id, MessageType type, const ScenarioText& scenario) {
    const auto* files = GroupsOf(type);
    if (id > 0) id = replacement.Replace(id, type);
    // Checked after the replacement, since that can turn a valid number into 0.
    if (!files || id <= 0) return {};
    for (const auto& [resourceId, group] : *files)
        if (group.CheckMsgId(id)) return group.GetText(id, scenario);
    return {};
}

void MessageManager::Initialize() {
    // The references go too. An unload that belongs to a load from before this would count against
    // a newer load of the same file.
    groups = {};
    loading.clear();
    overwriteFinished.clear();
    replacement.Initialize();
}

OrderedMap<uint32_t, MessageGroup>* MessageManager::GroupsOf(MessageType type) {
    // The type is cast unchecked from a table row, so a number beyond the array has to become null
    // here.
    return size_t(type) < groups.size() ? &groups[size_t(type)] : nullptr;
}

std::optional<MessageManager::Resource> MessageManager::FindResource(uint32_t resourceId) {
    const MESSAGERESOURCE* row = Accessor::MessageResource.Find(resourceId);
    // The server's row and rows without a file name count as having no file: loading and unloading
    // them does nothing, and they are never ready.
    if (!row || resourceId == MESSAGERESOURCE::server || row->filename.empty()) return {};
    return Resource{std::string(row->filename.View()) + "_ja.msg.bytes", MessageType(row->messageType)};
}

void MessageManager::LoadGroup(uint32_t resourceId) {
    auto resource = FindResource(resourceId);
    auto* files = resource ? GroupsOf(resource->type) : nullptr;
    if (!files) return;
    if (MessageGroup* group = files->Find(resourceId)) {
        ++group->reference;
        return;
    }
    switch (resource->type) {
        case MessageType::Buildin:
        case MessageType::Extract: {
            // Keeps what follows the last slash and drops the last extension: "a/b_ja.msg.bytes"
            // becomes "message/ja/b_ja.msg". Without a slash, npos + 1 wraps to 0 and the whole
            // name is kept.
            std::string name = resource->assetName.substr(resource->assetName.rfind('/') + 1);
            std::string path = "message/ja/" + name.substr(0, name.rfind('.'));
            if (auto file = Resources::Load(path)) files->Add(resourceId, Open(*file));
            else LogError("There is no file " + path);
            return;
        }
        case MessageType::Download:
        case MessageType::Scenario:
            // `files` points into the `groups` array, whose elements stay in place, so it is still
            // good when the answer comes. Three loads before the answer mean two further requests,
            // added to the count a new group starts with. If no file came, nothing is stored and a
            // later load asks again.
            return RequestFile(resource->assetName, [files, resourceId](const std::string* file, int furtherRequests) {
                if (!file) return;
                MessageGroup group = Open(*file);
                group.reference += furtherRequests;
                files->Add(resourceId, std::move(group));
            });
        case MessageType::BuildInOverwrite: return LoadOverwriteGroup(resourceId % OverwriteOffset);
        default: return;
    }
}

void MessageManager::LoadOverwriteGroup(uint32_t resourceId) {
    auto base = FindResource(resourceId);
    auto overwrite = FindResource(resourceId + OverwriteOffset);
    if (!overwrite) return;
    if (auto* files = base ? GroupsOf(base->type) : nullptr)
        if (MessageGroup* group = files->Find(resourceId)) ++group->reference;
    // A name gets in here only after a readable file has arrived, so a missing or damaged one is
    // requested again at the next call.
    if (overwriteFinished.contains(overwrite->assetName)) return;

    auto& files = groups[size_t(MessageType::Buildin)];
    RequestFile(overwrite->assetName,
                [this, &files, resourceId, name = overwrite->assetName](const std::string* file, int furtherRequests) {
                    if (!file) return;
                    MessageGroup group = Open(*file);
                    if (group.Count() == 0) return;  // damaged: the built-in texts stay
                    // Those who loaded the replaced group still owe their unloads, so its count
                    // moves on to the new one.
                    if (const MessageGroup* replaced = files.Find(resourceId)) group.reference = replaced->reference;
                    group.reference += furtherRequests;
                    files[resourceId] = std::move(group);
                    overwriteFinished.insert(name);
                });
}

void MessageManager::RequestFile(const std::string& assetName,
                                 std::function<void(const std::string* file, int furtherRequests)> onFinished) {
    // A new name gets a null entry, which tells the first request from further ones. The callback
    // of a further request is dropped; the first one's answers for all.
    auto& load = loading[assetName];
    if (load) {
        ++load->furtherRequests;
        return;
    }
    // The load owns the answer: one that comes after `Initialize` concerns nobody any more.
    load = std::make_shared<Load>();
    Global::resourceSystem().RequestAsset(Owner(load), assetName,
                                          [this, assetName, onFinished](std::shared_ptr<Asset> asset, const std::string&) {
                                              // Taken out before the callback runs, so that
                                              // `IsLoadComplete` and new requests already see this
                                              // one as ended. The extracted node keeps the count
                                              // readable.
                                              auto ended = loading.extract(assetName);
                                              auto text = std::dynamic_pointer_cast<TextAsset>(asset);
                                              onFinished(text ? &text->bytes : nullptr, ended.mapped()->furtherRequests);
                                          });
}

void MessageManager::UnloadGroup(uint32_t resourceId) {
    auto resource = FindResource(resourceId);
    if (!resource) return;
    // While the file is on its way there may be no group to count down, so the unload takes back
    // one of the further requests instead.
    if (auto load = loading.find(resource->assetName); load != loading.end() && load->second->furtherRequests > 0) {
        --load->second->furtherRequests;
        return;
    }
    auto* files = GroupsOf(resource->type);
    MessageGroup* group = files ? files->Find(resourceId) : nullptr;
    // With a count of 2, the first unload leaves 1 and keeps the group; the second reaches 0 and
    // goes on to remove it.
    if (!group || --group->reference > 0) return;
    files->Remove(resourceId);
    loading.erase(resource->assetName);
    overwriteFinished.erase(resource->assetName);
}

// True only once the group is stored, so it is false while a request is open and also after one
// that brought no file.
bool MessageManager::IsReadyGroup(uint32_t resourceId) const {
    auto resource = FindResource(resourceId);
    return resource && size_t(resource->type) < groups.size() && groups[size_t(resource->type)].Contains(resourceId);
}

}  // namespace Orvane
