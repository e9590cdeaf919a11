/*
 * Writes the game's descriptions of skills, quest missions, symbols, reverse rush abilities and
 * items into five XML files in one folder. Update has to be called repeatedly while the export
 * runs: the first call makes the Export steps, and that call and later ones advance them. Export
 * connects to the server and checks that the resources are ready, then runs the Save functions in
 * turn, which gather their texts in a Records and write it out at the end. An exception that
 * reaches the handler in Update ends the export as failed; files written before it stay.
 */
#include "debug/OutputWikiText.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "data/EffectDescription.h"
#include "data/ItemUtility.h"
#include "data/Symbol.h"
#include "debug/DeveloperStart.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "screens/quest/QuestMissions.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Skill.h"
#include "tables/Symbol.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {
namespace {

constexpr double Patience = 120;  // seconds in which the server must have handed out the texts

// For text between tags, so quotes are left as they are. The carriage return needs its own code,
// since an XML reader would turn a plain one into a line feed.
std::string Escape(std::string_view text) {
    std::string escaped;
    for (char letter : text) switch (letter) {
            case '&': escaped += "&amp;"; break;
            case '<': escaped += "&lt;"; break;
            case '>': escaped += "&gt;"; break;
            case '\r': escaped += "&#xD;"; break;
            default: escaped += letter;
        }
    return escaped;
}

std::string TextElement(std::string_view indent, std::string_view text) {
    return std::string(indent) + (text.empty() ? "<text />\n" : "<text>" + Escape(text) + "</text>\n");
}

// One file: a list of records, which are known by a number.
class Records {
public:
    // The xml starts from the member this->kind, which is built first because it is declared
    // first; swapping the two fields would read a string that does not exist yet.
    explicit Records(std::string_view kind)
        : kind(kind),
          xml("<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<ArrayOf" + this->kind +
              " xmlns:xsi=\"http://www.w3.org/2001/XMLSchema-instance\" xmlns:xsd=\"http://www.w3.org/2001/XMLSchema\">\n") {}

    // The content is put in as it is, so it must be finished XML, with its texts escaped by
    // TextElement. Without content the element closes itself.
    void Add(uint32_t uid, std::string_view content) {
        const std::string number = std::to_string(uid);
        xml += "  <" + kind + " uid=\"" + number + (content.empty() ? "\" />\n" : "\">\n" + std::string(content) + "  </" + kind + ">\n");
    }

    void Save(const std::string& folder, std::string_view name) const {
        const std::string path = JoinPath(folder, name);
        if (!WriteFile(path, xml + "</ArrayOf" + kind + ">\n", false)) throw std::runtime_error("cannot write " + path);
    }

private:
    const std::string kind;
    std::string xml;
};

// A text that cannot be written must not keep the others from being read.
template <class Write>
std::string TextOrError(uint32_t uid, Write write) {
    try {
        return write(uid);
    } catch (const std::exception& error) {
        LogError("No text of " + std::to_string(uid) + ": " + error.what());
        return "(Error)";
    }
}

void SaveSkills(const std::string& folder) {
    Records records("SkillTextInfo");
    for (const SKILL& skill : Accessor::Skill) {
        if (skill.uid == 0) continue;
        const std::string text = TextOrError(
            skill.uid, [](uint32_t uid) { return Global::skillEffectDescriptionGenerator().GenerateDescriptionWithoutTag(uid); });
        // A skill without a text keeps its record but gets no text element, unlike the other
        // lists, which write an empty one or "(Error)".
        records.Add(skill.uid, text.empty() ? "" : TextElement("    ", text));
    }
    records.Save(folder, "client_skill_text.xml");
}

std::string Trim(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(Blanks);
    // With nothing but blanks `first` is npos, and the result is empty. Otherwise the length runs
    // up to and including the last letter that is no blank.
    return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(Blanks) + 1 - first));
}

void SaveQuestMissions(const std::string& folder) {
    Records records("QuestMissionTextInfo");
    // A quest without missions still gets a record, with an empty text.
    for (const QUEST& quest : Accessor::Quest) {
        std::string lines;
        if (QuestUtility::IsQuestMissionExist(quest.uid))
            for (int i = 0; i < QuestUtility::QuestMissionCount; ++i)
                if (const std::string line = QuestUtility::GetQuestMissionMessage(quest.uid, i); !line.empty()) lines += line + "\n";
        records.Add(quest.uid, TextElement("    ", Trim(lines)));
    }
    records.Save(folder, "client_quest_mission_text.xml");
}

void SaveSymbols(const std::string& folder) {
    // Levels run from 1 up to and including this one: a value of 3 gives three entries for a
    // symbol.
    const auto highest = int32_t(Accessor::SymbolConstant[SYMBOLCONSTANT::SymbolLevelMax].value);
    Records records("SymbolTextInfo");
    for (const SYMBOL& symbol : Accessor::Symbol) {
        std::string levels = "    <levelInfo>\n";
        for (int32_t level = 1; level <= highest; ++level)
            levels += "      <SymbolLevelInfo level=\"" + std::to_string(level) + "\">\n" +
                      TextElement("        ", Data::Symbol(symbol.uid, level).abilityText()) + "      </SymbolLevelInfo>\n";
        records.Add(symbol.uid, levels + "    </levelInfo>\n");
    }
    records.Save(folder, "client_symbol_text.xml");
}

void SaveReverseRushes(const std::string& folder) {
    Records records("ReverseRushTextInfo");
    for (const ZENBELREVERSERUSHABILITY& ability : Accessor::ZenbelReverseRushAbility) {
        if (ability.uid == 0) continue;
        const std::string text = TextOrError(ability.uid, [](uint32_t uid) {
            return Global::reverseRushAbilityEffectDescriptionGenerator().GenerateDescriptionWithTag(uid);
        });
        records.Add(ability.uid, TextElement("    ", text.empty() ? "(Error)" : text));
    }
    records.Save(folder, "client_reverserush_text.xml");
}

void SaveItems(const std::string& folder) {
    Records records("ItemTextInfo");
    auto add = [&](const auto& table) {
        for (const auto& item : table) {
            const std::string text = TextOrError(item.uid, ItemUtility::GetItemDescription);
            records.Add(item.uid, TextElement("    ", text.empty() ? "(Error)" : text));
        }
    };
    add(Accessor::ItemStack);
    add(Accessor::ItemConsumable);
    add(Accessor::ItemStackExchange);
    add(Accessor::ItemStackEnemy);
    add(Accessor::ItemSpecial);
    records.Save(folder, "client_item_text.xml");
}

// The folder is taken by value, because what a coroutine's reference parameter points to could be
// gone when it is resumed.
Steps Export(std::string folder) {
    if (!std::filesystem::is_directory(folder)) throw std::runtime_error("there is no folder " + folder);
    auto connected = DeveloperStart::Connect();
    co_yield connected;
    // The connecting steps can end without an exception and without success, so this is asked
    // after them.
    if (!Global::resourceSystem().isReady) throw std::runtime_error("the server cannot be reached");
    for (auto* save : {SaveSkills, SaveQuestMissions, SaveSymbols, SaveReverseRushes, SaveItems}) save(folder);
}

}  // namespace

void OutputWikiText::Update() {
    if (state != State::Running) return;
    const double now = GetWorld().unscaledTime;
    // A negative time means that the export has not begun.
    if (since < 0) {
        since = now;
        flow = Export(outputFileDir);
    }
    try {
        // The patience is tested only while steps remain, so an export that ends in a late step
        // still counts as done.
        if (!flow.Advance()) state = State::Done;
        else if (now - since > Patience) throw std::runtime_error("the server does not answer");
    } catch (const std::exception& error) {
        LogError("The texts were not exported: " + std::string(error.what()));
        state = State::Failed;
    }
}

}  // namespace Orvane
