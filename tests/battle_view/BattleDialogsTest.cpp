// The dialogs that lie over a battle.
#include "Play.h"
#include "StartDownloads.h"
#include "battle/BattleSave.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/BattleContinueDialogSceneScript.h"
#include "battle_view/BattleDetailsSceneScript.h"
#include "battle_view/BattleOptionSceneScript.h"
#include "battle_view/BattleReverseRushDetailSceneScript.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "data/Zenbel.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "scenes/BattleContinueDialog.h"
#include "scenes/BattleDetails.h"
#include "scenes/BattleOption.h"
#include "scenes/BattleReverseRushDetail.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Zenbel.h"

using namespace Orvane;

namespace {

// Gives every test a battle that waits for a command and has already dropped items. No view draws
// the battle: the dialogs are loaded one by one and given the model directly.
struct BattleDialogs : testing::Test {
    Play play{{"Blank"}};
    std::unique_ptr<Battle::BattleRoot> battle;
    // One item comes twice, 3 and then 2 pieces. The battle is given the addresses of these
    // entries, which live as long as the fixture.
    std::vector<Battle::DropItem> drops{{500000001, 3}, {ITEMCONSUMABLE::StaminaHealHalf, 1}, {500000001, 2}, {200000003, 1}};

    void SetUp() override {
        // Signing in comes first, since MakeParty takes its character from the local data.
        play.SignIn();
        auto setup = std::make_shared<Data::Battle>();
        setup->type = BattleType::Quest;
        setup->id = setup->continueKey = 1;
        setup->waves.emplace_back();
        setup->waves.back().enemyParty = MakeParty();
        BattleSave::Battle::Current()->Initialize(setup, MakeParty());
        battle = std::make_unique<Battle::BattleRoot>();
        // Steps the battle without letting time pass until it asks for a command. The limit of 100
        // keeps a battle that never gets there from hanging the test.
        for (int i = 0; i < 100 && battle->model->stateId() != Battle::StateId::SelectCommand; ++i) battle->Update(0);
        for (const Battle::DropItem& drop : drops) battle->model->progress->OnItemDropped(&drop);
    }
    // Each side gets the same first character, a symbol and a default rush. Only the second side
    // has a Zenbel, which the rush dialog looks for behind the front.
    static std::shared_ptr<Data::Party> MakeParty() {
        auto party = std::make_shared<Data::Party>();
        party->startingSideId = ArmyId::Law;
        for (Data::Side& side : party->sides) {
            side.memberData[0]->character = Data::LocalData::Instance().characters.begin()->second;
            side.memberData[0]->soulSymbol = std::make_shared<Data::Symbol>(300000001u);
            side.SetDefaultReverseRush();
        }
        party->sides[1].zenbel = std::make_shared<Data::Zenbel>(Accessor::Zenbel.begin()->uid);
        return party;
    }
    template <class Script>
    Script& Load(uint32_t sceneId) {
        // The scene is loaded in the background, so the script is looked up again on each try and
        // counts only once it is initialized.
        Global::sceneController().LoadSceneAdditive(sceneId);
        Script* found = nullptr;
        EXPECT_TRUE(
            play.Until([&] { return (found = Global::sceneController().FindSceneBase<Script>(sceneId)) && found->IsInitialized(); }));
        return *found;
    }
    Battle::Progress& Progress() { return *battle->model->progress; }
};

}  // namespace

TEST_F(BattleDialogs, OfferToFightOn) {
    using namespace UIElement::BattleContinueDialog;
    StartDownloads(play);
    auto& dialog = Load<BattleContinueDialogSceneScript>(SCENES::BattleContinueDialog);
    std::string said;
    // UpdateDialog comes before Show, so the dialog opens with the progress as it is now. Each
    // answer is appended to said, which shows an answer given twice or in the wrong order as well
    // as a missing one.
    auto ask = [&] {
        dialog.UpdateDialog(Progress());
        dialog.Show(Owner::Nobody(), [&](bool continues) { said += continues ? "on " : "lost "; });
        play.Wait(0.4f);
    };
    ask();
    play.Sees("Rewards so far");
    play.Wait(0.5f);
    play.Picture("battle-continue");
    EXPECT_FALSE(play.Shows("Continues left")) << "there is no limit";
    // The answer expected after the next tap is "on " alone, so an answer given by this Back would
    // show.
    play.Back();  // does not answer for the player
    play.Tap(Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([&] { return said == "on "; })) << said;
    ask();
    play.Tap(Btn_Dialog_BtnRETURN);
    EXPECT_TRUE(play.Until([&] { return said == "on lost "; })) << said;

    // The quest allows none.
    QUEST quest = *Accessor::Quest.begin();
    Data::LocalData::Instance().temporary->SetCurrentSelectedQuestId(quest.uid);
    // As many continues as the quest permits have been used, so none is left. Now there is nothing
    // to decide, and Back does answer, with a defeat.
    Progress().continueCount = quest.continueLimit;
    ask();
    play.Sees("cannot be continued");
    EXPECT_EQ(dialog.GetElement(Img_Dialog_Picture).GetComponent<Image>()->sprite->name, "BattleTutorial1");
    play.Wait(0.5f);
    play.Picture("battle-fallen");
    play.Back();
    EXPECT_TRUE(play.Until([&] { return said == "on lost lost "; })) << said;
}

TEST_F(BattleDialogs, ShowAndSetWhatTheBattleIsLike) {
    using namespace UIElement::BattleOption;
    // A setting that only remembers its value. The dialog reads and changes it through the
    // interface, so the test can see at once what a tap has set.
    struct Switch : IOptionSettable {
        bool isOn = false;
        bool IsOptionEnabled() const override { return isOn; }
        void SetOptionEnabled(bool isEnabled) override { isOn = isEnabled; }
    } switches[6];
    switches[1].isOn = true;
    constexpr int Names[][2] = {{3840, 3841}, {3263, 3264}, {3141, 3142}, {3143, 3144}, {3145, 3146}, {3842, 3843}};
    std::vector<OptionSetting> settings;
    // The dialog gets pointers to the switches, which therefore have to outlive it. The place in
    // this list is also the copy of the switch that is tapped below.
    for (int i = 0; i < 6; ++i) settings.push_back({&switches[i], Names[i][0], Names[i][1]});

    auto& dialog = Load<BattleOptionSceneScript>(SCENES::BattleOption);
    dialog.InitializeByViewModel(*battle->model, settings);
    int hidden = 0;
    dialog.Show(Owner::Nobody(), [&] { ++hidden; });
    play.Wait(0.5f);
    play.Picture("battle-option");
    play.Tap("Rewards");
    play.Wait(0.5f);
    play.Picture("battle-option-drops");
    play.Tap("Settings");
    play.Sees("Command Assist");
    play.Wait(0.3f);
    play.Picture("battle-option-settings");
    // Setting 0 starts off and setting 1 starts on, so both taps change something and each must
    // reach its own setting.
    play.Tap(Tog_Switch_On, 0);
    play.Tap(Tog_Switch_Off, 1);
    EXPECT_TRUE(play.Until([&] { return switches[0].isOn && !switches[1].isOn; }));
    play.Back();
    EXPECT_TRUE(play.Until([&] { return hidden == 1; }));

    // The way out asks first.
    dialog.Show(Owner::Nobody(), [&] { ++hidden; });
    play.Tap(Btn_Dialog_BtnRetreat);
    play.Sees("Give up this battle?");
    play.Tap("No");
    play.SeesNot("Give up this battle?");
    EXPECT_FALSE(dialog.isResigned);
    play.Tap(Btn_Dialog_BtnRetreat);
    play.Sees("Give up this battle?");
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([&] { return hidden == 2; }));
    EXPECT_TRUE(dialog.isResigned);
}

TEST_F(BattleDialogs, ConfirmAReverseRush) {
    using namespace UIElement::BattleReverseRushDetail;
    Battle::Team& team = battle->model->team(TeamId::Player);
    team.reverseRushes.level = 2;
    auto& dialog = Load<BattleReverseRushDetailSceneScript>(SCENES::BattleReverseRushDetail);
    std::string said;
    auto ask = [&] { dialog.Show(nullptr, Owner::Nobody(), [&](bool isCanceled) { said += isCanceled ? "no " : "run "; }, team); };
    ask();
    play.Sees("Chaos side");
    play.Wait(0.5f);
    play.Picture("battle-reverse-rush");
    EXPECT_NE(play.Text(TxtLabel_Card_Target), "");
    // Back comes right after the answer, while the dialog is closing. A second answer would turn
    // said into "run no ".
    play.Tap(Btn_Root_Run);
    play.Back();  // it has answered
    EXPECT_EQ(said, "run ");
    play.SeesNot("Chaos side");
    // Without a Zenbel behind the front the dialog still opens and says so, and Back counts as a
    // refusal.
    team.zenbelOnBackup = nullptr;
    ask();
    play.Sees("No Zenbel on the backup side");
    play.Back();
    EXPECT_TRUE(play.Until([&] { return said == "run no "; }));
}

TEST_F(BattleDialogs, TellAllAboutWhoFights) {
    using namespace UIElement::BattleDetails;
    Battle::Character& hero = *battle->model->team(TeamId::Player).membersOnField.at(0);
    auto& details = Load<BattleDetailsSceneScript>(SCENES::BattleDetails);
    details.Show(hero, false);
    play.Sees(hero.name());
    play.Sees(hero.skills.back()->data.name());
    play.Wait(1);
    play.Picture("battle-details-skills");
    // The position is 1 at the top and falls as the list moves on, so 0.9 parts a list that was
    // dragged from one at its beginning.
    const auto place = [&] { return details.GetElement(ScrRect_Window_Skills).GetComponent<ScrollRect>()->GetNormalizedPosition().y; };
    play.Drag(ScrRect_Window_Skills, {0, 300});
    play.Wait(1);
    EXPECT_LT(place(), 0.9f);
    play.Back();
    play.SeesNot(hero.name());
    // The scene stays loaded between two visits, so the list would keep its place if Show did not
    // set it back.
    details.Show(hero, false);
    play.Wait(1);
    EXPECT_GT(place(), 0.9f) << "whoever is looked at next begins at the top";
    play.Tap(Tog_Tabs_StatusTab);
    play.SeesNot(hero.skills.back()->data.name());
    play.Tap(Tog_Tabs_SymbolTab);
    play.Sees(hero.memberData->soulSymbol->name());
    play.Wait(0.5f);
    play.Picture("battle-details-symbols");
    play.Back();
    play.SeesNot(hero.name());

    details.Show(hero, true);  // an enemy keeps its skills and symbols to itself
    play.Sees(hero.name());
    play.Wait(0.5f);
    play.Picture("battle-details-enemy");
    EXPECT_FALSE(play.Shows("Skills"));
    play.Tap(Btn_Window_Return);
    play.SeesNot(hero.name());

    // The text is put together before the shape changes. Two other characters are then laid over
    // the hero, one after the other, and the details must still show the names of the first.
    const std::string shown = hero.name() + ", " + MessageUtility::GetCharacterAnotherName(hero.data->uid);
    for (uint32_t shape : {10000800u, 10000300u})
        hero.OverwriteData(std::make_shared<Data::Character>(shape, 1, 1, 0), false);  // under its own names
    details.Show(hero, true);
    play.Sees(shown);
}
