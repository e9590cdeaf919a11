// A message file is one object: "109 UICommonYes": "Yes". The name behind the number is what content
// and the client's code may call the message by.
#include "Content.h"
#include "core/Json.h"
#include "core/MessageFile.h"

namespace Orvane {

void BuildMessages(ContentBuild& build) {
    std::vector<std::string> names;
    for (auto& entry : std::filesystem::directory_iterator(build.source + "/messages")) names.push_back(entry.path().stem().string());
    std::ranges::sort(names);
    for (const std::string& name : names) {
        const std::string file = "messages/" + name + ".json";
        std::string error;
        auto entries = JsonMapper::ToObject<Map<std::string, std::string>>(build.Read(file), &error);
        if (!entries) {
            build.Fail(file, error);
            continue;
        }
        std::map<int, std::string>& texts = build.texts[name];
        for (auto& [key, text] : *entries) {
            int id = 0;
            std::from_chars(key.data(), key.data() + key.size(), id);
            if (id <= 0) build.Fail(file, "'" + key + "' does not begin with a number");
            else if (!texts.emplace(id, std::move(text)).second) build.Fail(file, "message " + std::to_string(id) + " stands there twice");
        }
        build.Write("message/ja/" + name + "_ja.msg", WriteMessageFile(0, texts));
    }
}

}  // namespace Orvane
