// A message file is one object of texts, one a line, by their numbers. Behind the number stands the name
// by which code knows the text, if it has one: "109 UICommonYes": "Yes". core/MessageWriter.h tells how to
// write control codes.
#include "Content.h"
#include "core/Json.h"
#include "core/MessageWriter.h"
#include "core/MsgId.h"
#include "core/Record.h"

namespace Orvane {
namespace {

int ReadKey(const std::string& key) {
    int id = 0;
    const size_t digits = size_t(std::from_chars(key.data(), key.data() + key.size(), id).ptr - key.data());
    if (id <= 0) throw std::runtime_error("it does not begin with a number");
    if (digits < key.size() && MsgId::FromName(key.substr(digits + 1)) != id)
        throw std::runtime_error("code knows no text by this number and name");
    return id;
}

void BuildFile(ContentBuild& build, const std::string& name, bool hasFile) {
    const std::string file = "messages/" + name + ".json";
    std::string error;
    auto entries = JsonMapper::ToObject<Map<std::string, std::string>>(hasFile ? build.Read(file) : "{}", &error);
    if (!entries) return build.Fail(file, error);

    std::map<int, std::string>& texts = build.texts[name];
    for (auto& [key, text] : *entries) {
        try {
            if (!texts.emplace(ReadKey(key), std::move(text)).second) throw std::runtime_error("it stands there twice");
        } catch (const std::exception& problem) {
            build.Fail(file, "'" + key + "': " + problem.what());
        }
    }
    for (auto& [id, text] : texts) {
        try {
            text = EncodeMessageText(text);
        } catch (const std::exception& problem) {
            build.Fail(file, "message " + std::to_string(id) + ": " + problem.what());
        }
    }
    build.Write("message/ja/" + name + "_ja.msg", WriteMessageFile(texts));
}

}  // namespace

void BuildMessages(ContentBuild& build) {
    const std::vector<std::string> files = build.List("messages");
    for (const std::string& name : files) build.texts[name];
    for (auto& [name, texts] : build.texts) BuildFile(build, name, std::ranges::binary_search(files, name));
}

}  // namespace Orvane
