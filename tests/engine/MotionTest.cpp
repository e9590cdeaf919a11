/*
 * Reads small motion texts from memory and checks the curves, hits and looks that come of them.
 * ReadMotions asks a function for a text by its name, and asks again when a kind is like another,
 * so the tests can hand over a map instead of files. Damaged texts follow, and at last the files
 * that the game itself uses.
 */
#include "engine/Motion.h"

#include "engine/Files.h"
#include "engine/Paths.h"

namespace Orvane {
namespace {

// The blade takes over the person's motions, then changes how the arm stands, writes its own Wave
// and stretches Nod from 2 to 4 seconds.
const std::map<std::string, std::string> files{
    {"person",
     "stand arm 10\nWave 1\n  0.5 arm 90, hit\nNod 2 loop\n  1 head by 4, face=shut\nBow like Wave\nFall 0.5 holds\n  0.4 figure 90\n"},
    {"blade", "like person\nstand arm -20\nWave 2\n  1 arm 50\nNod 4 like person\n"},
};
// The map moves into the function that is returned, which may therefore outlive the call. A name
// that is not there gives no text.
MotionTexts Texts(std::map<std::string, std::string> texts = files) {
    return
        [texts = std::move(texts)](const std::string& name) { return texts.contains(name) ? std::optional(texts.at(name)) : std::nullopt; };
}

// Gives a part's value at a time, or -1000 when the motion does not move that part, which no text
// here reaches. The motion itself must exist.
float At(const Motions& motions, std::string_view motion, std::string_view part, float time) {
    for (const Motion::Course& course : motions.Find(motion)->courses)
        if (motions.parts[course.part] == part) return course.curve.Evaluate(time);
    return -1000;
}

TEST(Motions, ComeFromHowItStandsAndReturnThere) {
    const Motions person = ReadMotions("person", Texts());
    // Wave names only the 90 at half a second. The 10 at both ends comes from how the person
    // stands.
    EXPECT_EQ(At(person, "Wave", "arm", 0), 10);
    EXPECT_EQ(At(person, "Wave", "arm", 0.5f), 90);
    EXPECT_EQ(At(person, "Wave", "arm", 1), 10);
    EXPECT_EQ(person.Find("Wave")->hits, std::vector{0.5f});
    // Fall holds: it reaches 90 at 0.4 seconds and does not return by its end at 0.5.
    EXPECT_EQ(At(person, "Fall", "figure", 0.5f), 90);

    // What one kind changes holds for all that it took over, and for what is like that.
    const Motions blade = ReadMotions("blade", Texts());
    // Bow is written for the person as like Wave, but follows the blade's Wave: from -20 to 50 at
    // one second.
    EXPECT_EQ(At(blade, "Bow", "arm", 0), -20);
    EXPECT_EQ(At(blade, "Bow", "arm", 1), 50);
    // At twice the length the times within double too, so what the person does at second 1 comes
    // at second 2, for the head and the face alike. The repeating is taken over.
    EXPECT_EQ(blade.Find("Nod")->seconds, 4);
    EXPECT_EQ(blade.Find("Nod")->end, Motion::End::Repeats);
    EXPECT_EQ(At(blade, "Nod", "head", 2), 4);
    EXPECT_EQ(blade.Find("Nod")->looks.at(0).time, 2);
}

TEST(Motions, SayWhichLineIsDamaged) {
    // Among them are a length, a time or a value left out, a value too many, a time after the end,
    // motions like each other in a circle, and a kind that is like itself.
    for (const char* text : {"Wave", "Wave 1\n  arm 2", "Wave 1\n  0.5 arm", "Wave 1\n  0.5 arm 2 3", "Wave 1\n  2 arm 3", "Wave like Bow",
                             "Wave like Bow\nBow like Wave", "like a", "  1 arm 2", "Wave 1 twice"})
        EXPECT_THROW(ReadMotions("a", Texts({{"a", text}})), std::runtime_error) << text;
}

TEST(Motions, ThoseOfTheGameAreWhole) {
    const char* const needed[] = {"Stay", "Abnormal", "Sing",    "Run",     "Back",   "Damage", "BlownUp", "BlownOff",
                                  "Dead", "Rise",     "Guard",   "Avoid",   "Appear", "Leave",  "Win",     "WinStay",
                                  "Down", "Attack1",  "Attack2", "Attack3", "Skill1", "Cast",   "Heal",    "Blast1"};
    // Goes by the files in the folder, so a new kind is checked without being named here.
    for (const auto& file : std::filesystem::directory_iterator(JoinPath(ContentFolder(), "motions"))) {
        const std::string kind = file.path().filename();
        if (kind == "README.md" || kind == "person" || kind == "story") continue;  // which nobody is alone
        const auto motions = GetMotions(kind);
        ASSERT_TRUE(motions) << kind;
        for (const char* name : needed) EXPECT_TRUE(motions->Find(name)) << kind << ' ' << name;
        // An attack without a hit would never tell when it lands.
        EXPECT_FALSE(motions->Find("Attack1")->hits.empty()) << kind;
    }
}

}  // namespace
}  // namespace Orvane
