/*
 * Tells which target a field of a record points to, from a fixed list of triples. ReferenceOf
 * walks the list from the top, compares both names exactly, upper and lower case included, and
 * returns the target of the first match. The list is a compile-time constant, so calls need no
 * set-up, and the views returned stay valid for the whole run.
 */
#include "tables/References.h"

namespace Orvane {
namespace {

struct Reference {
    std::string_view record, field, target;
};

// The search does not depend on the order of the entries, but a second entry for the same pair
// would never be reached.
constexpr Reference references[] = {
    {"DOWNLOADSETTINGS", "downloadType", "ASSETBUNDLEDOWNLOADTYPE"},
    {"DOWNLOADSETTINGS", "executeType", "DOWNLOADEXECUTETYPE"},
    {"DOWNLOADSETTINGS", "sceneId", "Scenes"},
    {"ICONLISTSETTING", "scene", "Scenes"},
    {"PLAYBGMSCENETRANSITION", "bgmId", "SoundCue"},
    {"PLAYBGMSCENETRANSITION", "sceneId", "Scenes"},
    {"REFRESHONRESUMESETTINGS", "sceneId", "Scenes"},
    {"SCENES", "sceneGroup", "SceneGroup"},
    {"SOUNDCUE", "cueSheet", "SoundCueSheet"},
    {"SPRITEATLASRELEASESETTINGS", "executeType", "DOWNLOADEXECUTETYPE"},
    {"SPRITEATLASRELEASESETTINGS", "sceneId", "Scenes"},
    {"SYSTEMRELEASEFLAG", "releaseMessageId", "BuiltInText"},
    {"TIPS", "conditionOfQuest", "Quest"},
    {"TIPS", "textId", "Text"},
    {"TIPS", "titleId", "Text"},
    {"TIPSONLONGLOADING", "tipsId", "BuiltInText"},
    {"TIPSONLONGLOADING", "titleId", "BuiltInText"},
    {"UIATTENDANTCHARACTER", "character", "Character"},
    {"UIBACKGROUNDENABLED", "enabledSceneId", "Scenes"},
    {"UIBACKGROUNDSETTINGS", "bgSceneId", "UIBackgroundEnabled"},
    {"UIBACKGROUNDSETTINGS", "sceneId", "Scenes"},
    {"UICOMMONGLOBALMENUSETTINGS", "visibleSceneId", "Scenes"},
    {"UICOMMONHEADERSETTINGS", "visibleSceneId", "Scenes"},
    {"UICOMMONTITLEGUIDESETTINGS", "guideMsgId", "Text"},
    {"UICOMMONTITLEGUIDESETTINGS", "titleMsgId", "Text"},
    {"UISHORTAGEDIALOG", "changeEffectName", "Text"},
    {"UISHORTAGEDIALOG", "titleId", "Text"},
    {"UISHORTAGEDIALOG", "topId", "Text"},
    {"UISHORTAGEDIALOG", "unitMessage", "Text"},
    {"UISHORTAGEDIALOG", "unitTitleMessage", "Text"},
    {"WEBAPICONTROLCODE", "sceneId", "Scenes"},
};

}  // namespace

std::string_view ReferenceOf(std::string_view record, std::string_view field) {
    for (const Reference& reference : references)
        if (reference.record == record && reference.field == field) return reference.target;
    return {};
}

}  // namespace Orvane
