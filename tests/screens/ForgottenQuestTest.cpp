// A quest that the player turned away from has no say elsewhere.
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "sample/Calendar.h"
#include "sample/Growth.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "scenes/CharacterDetail.h"
#include "scenes/GranWarsCommonMenu.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/PartySet.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/element/UISceneBase.h"

using namespace Orvane;

TEST(ForgottenQuest, BindsNobodyInTheGuildWar) {
    constexpr uint32_t ForFireOnly = 90000201, Gate = 12010500;
    // Ten minutes, 600 seconds, into an entry phase of the calendar. It is set before Play is
    // made, so that the game starts inside that phase.
    Clock::StopAt(Sample::FindPhase(Sample::Mode::GuildWar, Sample::Phase::Entry, Clock::UnixSeconds()).start + 600);
    Play play;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        Sample::OpenFateBranch(mia, Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7)));
        mia.state.quest_list.push_back({.quest_id = int32_t(Gate), .state = QUESTENUMERATION::StatusClear, .clear_count = 1});  // opens it
    };
    play.ComeHome();
    StartDownloads(play);
    // This is the quest whose rule must not reach the war. Nothing below chooses another in its
    // place.
    Global::localData().temporary->SetCurrentSelectedQuestId(ForFireOnly);
    play.GoTo(SCENES::FriendSelect);
    play.Wait(1);
    const auto* rules = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::QuestRuleHeader);
    // Asserted, because the next line goes through the pointer.
    ASSERT_TRUE(rules);
    // No plain text at all is fine, too. If there is one, a closing tag among its words means that
    // the markup is shown and not turned into colour.
    const auto* plain = rules->GetSceneObject()->GetBelow<PlainText>();
    EXPECT_TRUE(!plain || plain->GetText().find("</color>") == std::string::npos) << "the colours are read as words";

    // From the party to a member's roads, back, and home.
    play.Tap("Edit");
    play.IsAt(SCENES::EditParty);
    play.Wait(1);
    play.Hold(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, 1, -100);
    play.Wait(1);
    play.Tap("About");
    play.Wait(1);
    play.Tap(UIElement::CharacterDetail::Btn_InfoPage_BtnFate);
    play.IsAt(SCENES::FateBranch);
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::EditParty);
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::Home);

    // The war is entered only now, after the quest's party was left step by step with Back, as a
    // player would do it.
    play.GoTo(SCENES::GranWarsMain);
    play.Wait(1);
    play.SkipStory();
    play.Wait(1);
    play.Tap(UIElement::GranWarsCommonMenu::Btn_JoinSet_SelfEntry);
    play.Wait(1);
    play.Tap(UIElement::GranWarsCommonMenu::Btn_uiGvGapplication04_BtnMrv);
    play.Wait(1);
    if (play.Shows("Yes")) play.Tap("Yes");  // the war may need parties more
    play.Wait(1);
    play.SeesNot("Cannot battle");
    const auto decide = UIElementGlobalManager::Instance().GetElement(UIElement::MorvaMemberSelect::Btn_uiRaidChange01_BtnDecision);
    // The button must be there and take a touch. If the old quest's rule still applied to the
    // members, this is where it would show.
    EXPECT_TRUE(decide && decide.GetButton()->IsInteractable());
    // The clock is shared, so it would stand still for later tests as well.
    Clock::Run();
}
