/*
 * Turns table ids and enum values into the text the player sees. The getters for table rows look
 * up a row, take a message id from it and hand that to `Downloaded`; a character's name may
 * instead be the one the user chose. The getters for elements and bad conditions add the enum's
 * number to the id of the first message of a run, so those messages must keep the enum's order.
 * `Initialize` loads the client's three message groups, and `LoadAfterDownload` then adds a fourth
 * and lays overwrites on the three.
 */
#include "data/MessageUtility.h"

#include "data/DataUtility.h"
#include "data/Growth.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Skill.h"
#include "tables/Symbol.h"
#include "tables/Text.h"
#include "tables/Zenbel.h"

namespace Orvane::MessageUtility {
namespace {

constexpr uint32_t TutorialWithoutOwnName = 301;  // a phase in which the hero bears the name of the story

std::string Downloaded(uint32_t id) { return MessageManager::GetMessage(int(id), MessageType::Download); }

}  // namespace

std::string GetCharacterName(uint32_t uid) {
    const CHARACTER& row = RowOrEmpty(Accessor::Character, uid);
    const GlobalData& session = GlobalData::Instance();
    // The user's name replaces the table's only when the profile is there, the unit is the hero
    // and the tutorial is not in the phase above. The test goes by `baseId`, so different rows of
    // the hero with the same base id are treated alike. `BreakTags` is applied to the user's name
    // only; text from the tables goes out as it stands.
    if (session.user_profile.present && DataUtility::IsHeroOfEpisode2(row.baseId) &&
        Singleton<TutorialSystemManager>::Instance().nowPhaseId != TutorialWithoutOwnName)
        return StringSurrogateUtility::BreakTags(session.GetUserName());
    return Downloaded(row.nameId);
}

std::string GetCharacterAnotherName(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::Character, uid).epithetId); }

std::string GetCharacterAnotherFullName(uint32_t uid) {
    // Without an epithet the name stands alone, so that it does not begin with the full-width
    // space.
    std::string epithet = GetCharacterAnotherName(uid);
    return epithet.empty() ? GetCharacterName(uid) : epithet + "\u3000" + GetCharacterName(uid);
}

std::string GetCharacterElementName(uint32_t uid) { return GetElementString(Element(RowOrEmpty(Accessor::Character, uid).element)); }
std::string GetSkillName(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::Skill, uid).name); }
std::string GetSkillTextOnReady(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::Skill, uid).textOnReady); }
std::string GetGranSkillName(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::GranSkill, uid).nameId); }
std::string GetGranSkillDescription(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::GranSkill, uid).SkillDescription); }
std::string GetItemConsumableText(uint32_t uid) { return Downloaded(uint32_t(RowOrEmpty(Accessor::ItemConsumable, uid).text)); }
std::string GetSymbolName(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::Symbol, uid).nameId); }
std::string GetZenbelDefaultName(uint32_t uid) { return Downloaded(RowOrEmpty(Accessor::Zenbel, uid).defaultNameId); }

std::string ArmyIdToMessage(ArmyId army, bool isAlphabet) {
    switch (army) {
        case ArmyId::Neutral:
            return MessageManager::GetMessage(isAlphabet ? MsgId::UICommonArmyNeutralToAlphabet : MsgId::UICommonArmyNeutral);
        case ArmyId::Law: return MessageManager::GetMessage(isAlphabet ? MsgId::UICommonArmyLawToAlphabet : MsgId::UICommonArmyLaw);
        case ArmyId::Chaos: return MessageManager::GetMessage(isAlphabet ? MsgId::UICOmmonArmyChaosToAlphabet : MsgId::UICommonArmyChaos);
        // An army other than the three gives an empty text.
        default: return {};
    }
}

// The messages of the elements stand in the elements' order.
std::string GetElementString(Element element) {
    // Validity is tested before the sum, because an index outside the elements would land on an
    // unrelated message.
    return IsValid(element) ? MessageManager::GetMessage(MsgId::UICommonElementFire + ToIndex(element)) : std::string();
}

std::string GetElementStringWithColorTag(Element element, bool withCategoryString) {
    // Only the start of the run differs between the two styles, so both runs need the same order
    // of elements.
    int fire = withCategoryString ? MsgId::UICommonElementCategoryColorFire : MsgId::UICommonElementColorFire;
    return IsValid(element) ? MessageManager::GetMessage(fire + ToIndex(element)) : std::string();
}

std::string GetBadCondtionName(BadConditionType type) {
    // `All` is answered before the range check, so it gets its own message whatever its number is.
    if (type == BadConditionType::All) return MessageManager::GetMessage(MsgId::UIBadConditionAll);
    // `Confusion` ends the run of messages that begins at `UIBadConditionNone`; anything above it
    // has no name here.
    if (type > BadConditionType::Confusion) return {};
    return MessageManager::GetMessage(MsgId::UIBadConditionNone + int(type));
}

void Initialize() {
    MessageManager& messages = MessageManager::Instance();
    messages.Initialize();
    for (uint32_t file : {MESSAGERESOURCE::Initialize, MESSAGERESOURCE::uiCommon, MESSAGERESOURCE::uiMenu}) messages.LoadGroup(file);
}

void LoadAfterDownload() {
    MessageManager& messages = MessageManager::Instance();
    messages.LoadGroup(MESSAGERESOURCE::downloadCommon);
    // These are the same three groups that `Initialize` loads; one added there needs its entry
    // here too if a download may change it.
    for (uint32_t file : {MESSAGERESOURCE::Initialize, MESSAGERESOURCE::uiCommon, MESSAGERESOURCE::uiMenu})
        messages.LoadOverwriteGroup(file);
}

bool IsLoadComplete() { return MessageManager::Instance().IsLoadComplete(); }

}  // namespace Orvane::MessageUtility
