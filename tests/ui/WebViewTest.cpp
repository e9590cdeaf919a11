/*
 * Reads small web pages with ReadWebPage and compares the rich text and the links that come out.
 * Cases without links need the text alone. Where links are asked for, the addresses and the places
 * of the links in the text are checked too, and the last test lays the text out to prove that
 * those places fit the letters on the screen.
 */
#include "ui/WebView.h"

#include <gtest/gtest.h>

#include "engine/draw/Fonts.h"
#include "engine/ui/TextLayout.h"

using namespace Orvane;

TEST(WebView, ReadsTheTextsOfPages) {
    const std::pair<const char*, const char*> cases[] = {
        {"<html><head><title>No</title></head><body><p>One\n  two</p><p>three</p></body></html>", "One two\n\nthree"},
        {"<script>if (a < b) c();</script>a<br>b &amp; c<!-- no > --> d", "a\nb & c d"},
        {"<ul><li>one</li><li>two</li></ul>end", "• one\n• two\n\nend"},
        {"<H2 class=\"x\">Head</H2>text <b>strong</b> text", "<color=#FFE9A8>Head</color>\n\ntext <b>strong</b> text"},
        {"<table><tr><th>Rank</th><th>Prize</th></tr>\n<tr> <td>1</td> <td>100 gems</td> </tr></table>", "Rank   Prize\n1   100 gems"},
        {"It&#8217;s &ldquo;new&rdquo; &#x2605;&#160;&hellip; & so on; &unknown; &#;", "It’s “new” ★ … & so on; &unknown; &#;"},
        {"plain", "plain"},
        {"a<p", "a"},
        {"a<!--", "a"},
        {"<script>", ""},
        {"<HTML><HEAD><TITLE>No</TITLE></HEAD><BODY>Yes</BODY></HTML>", "Yes"},
        {"", ""},
    };
    for (auto [page, text] : cases) EXPECT_EQ(ReadWebPage(page), text) << page;
}

TEST(WebView, FindsTheLinksOfPages) {
    std::vector<WebLink> links;
    // The delimiter x is needed because the page itself holds a bracket followed by a quote, which
    // would end a plain raw string.
    const std::string text = ReadWebPage(R"x(<p>See <a href="https://orvane.example/a">the <b>rules</b></a> or
        <button onclick="app.call('http://orvane.example/b?c=1&amp;d=2')">ask</button>, <a href="#top">top</a></p>)x",
                                         &links);
    EXPECT_EQ(text, "See <u>the <b>rules</b></u> or <u>ask</u>, top");
    ASSERT_EQ(links.size(), 2u);
    EXPECT_EQ(links[0].address, "https://orvane.example/a");
    // Places count the shown letters without tags, and the end is exclusive: "See " takes 0 to 3,
    // so "the rules" is 4 to 13.
    EXPECT_EQ(std::pair(links[0].begin, links[0].end), std::pair(4, 13));
    EXPECT_EQ(links[1].address, "http://orvane.example/b?c=1&d=2");
    EXPECT_EQ(std::pair(links[1].begin, links[1].end), std::pair(17, 20));
}

// A sign that a page writes is none of a tag, and a link stands where it is seen.
TEST(WebView, ShowsSignsOfTagsAsText) {
    std::vector<WebLink> links;
    const std::string text = ReadWebPage(R"(Rank &lt; 20, &lt;b&gt;: <a href="https://orvane.example/a">rules</a>)", &links);
    TextSettings settings;
    settings.font = Fonts::Find("");
    settings.isRich = true;
    ASSERT_EQ(links.size(), 1u);
    std::string seen, link;
    for (const PlacedLetter& letter : LayOutText(text, settings).letters) {
        seen += char(letter.letter);
        // Link places and letter.index must count alike, or the link would gather the wrong
        // letters. Blanks get no placed letter, so the expected strings have none.
        if (links[0].begin <= letter.index && letter.index < links[0].end) link += char(letter.letter);
    }
    EXPECT_EQ(seen, "Rank<20,<b>:rules");
    EXPECT_EQ(link, "rules");
}
