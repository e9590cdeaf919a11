/*
 * Checks that the names of an enumeration come from its declaration, in order.
 */
#include "engine/EnumNames.h"

using namespace Orvane;

namespace {
// Oak, Ash and Elm are 0, 1 and 2. Any is far from that run, so it is neither listed nor named.
enum class Tree { Oak, Ash, Elm, Any = 100 };
}

TEST(EnumNames, AreThoseOfTheSource) {
    EXPECT_EQ(NameOf(Tree::Elm), "Elm");
    EXPECT_EQ(std::vector(NamesOf<Tree>().begin(), NamesOf<Tree>().end()), (std::vector<std::string_view>{"Oak", "Ash", "Elm"}));
    EXPECT_EQ(NameOf(Tree::Any), "") << "what lies apart has no place in a list";
}
