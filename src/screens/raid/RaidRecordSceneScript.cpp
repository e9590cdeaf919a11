/*
 * Asks for the player's raid totals once, when the scene is initialised, and writes them into its
 * labels. The title stands in the header, a scene of its own that the raid screens share, so it is
 * set on entering and cleared on leaving. The header is looked up anew for this and may be absent.
 */
#include "screens/raid/RaidRecordSceneScript.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/RaidRecord.h"
#include "screens/common/EventPeriod.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RaidRecord;

SCENE_SCRIPT(RaidRecordSceneScript);

void RaidRecordSceneScript::OnInEventPre() {
    RaidSceneBase::OnInEventPre();
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaRecord);
}

void RaidRecordSceneScript::OnInEventPost() {
    SetOwnerSceneIdToChild(SCENES::RaidCommon);
    RaidCommonSceneScript* header = RaidCommonSceneScript::Find();
    if (!header) return;
    header->SetTitleName(MessageManager::GetMessage(MsgId::UIRaidRaidRecordTitleName));
    header->Open(RaidCommonSceneScript::Type::Record);
}

void RaidRecordSceneScript::OnOutEventPost() {
    RaidSceneBase::OnOutEventPost();
    // The header is shared with the other raid screens, so the title must not stay behind in it.
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->SetTitleName("");
}

void RaidRecordSceneScript::CallApiRaidRecord() {
    Global::networkManager().Connect(ApiRaidRecord(), this, [this, entry = DelayEntry()](ApiRaidRecord& api) {
        // Only an event that is over leads away from the screen, to HomeNavi. After another
        // failure the labels are left as they were.
        if (api.Result() == ApiCore::SUCCESS) Setup(api.response->replace.record);
        else if (IsEventOver(api)) LeaveEndedEvent(api, SCENES::HomeNavi);
    });
}

void RaidRecordSceneScript::Setup(const NwoRaidRecord& record) const {
    // Pairs each label with its figure, so that a new plain number needs just one more line here.
    const std::pair<uint64_t, int64_t> figures[] = {{TxtLabel_Bg_TextCombatCountNum, record.total_battle_participation_count},
                                                    {TxtLabel_Bg_TextReliefCountNum, record.rescue_count},
                                                    {TxtLabel_Bg_TextSubjugationCountNum, record.break_morva_count},
                                                    {TxtLabel_Bg_TextMaxDamageNum, record.max_damage},
                                                    {TxtLabel_Bg_TextCreateCountNum, record.morva_create_count},
                                                    {TxtLabel_Bg_TextMaxCrushingNum, record.max_break_character_count},
                                                    {TxtLabel_Bg_TextTotalCrashingNum, record.total_break_character_count}};
    for (const auto& [element, number] : figures) GetElement(element).SetNumberToText(number, true);
    // This number stands inside a message, so it is turned into text first: 1234 goes in as
    // "1,234".
    GetElement(TxtLabel_Bg_TextTypeNum)
        .SetMessageId(MsgId::UIRaidRaidRecordMorvaTypeCount,
                      {{"TypeCount", StringUtility::NumberToCommaSeparateString(record.create_morva_type_count)}});
}

}  // namespace Orvane
