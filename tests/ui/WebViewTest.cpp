#include "ui/WebView.h"

#include <gtest/gtest.h>

using namespace Orvane;

TEST(WebView, ReadsTheTextsOfPages) {
    const std::pair<const char*, const char*> cases[] = {
        {"<html><head><title>No</title></head><body><p>One\n  two</p><p>three</p></body></html>", "One two\n\nthree"},
        {"<script>if (a < b) c();</script>a<br>b &amp; c<!-- no > --> d", "a\nb & c d"},
        {"<ul><li>one</li><li>two</li></ul>end", "• one\n• two\n\nend"},
        {"<H2 class=\"x\">Head</H2>text <b>strong</b> text", "<color=#FFE9A8>Head</color>\n\ntext <b>strong</b> text"},
        {"plain", "plain"},
        {"a<p", "a"},
        {"a<!--", "a"},
        {"<script>", ""},
        {"", ""},
    };
    for (auto [page, text] : cases) EXPECT_EQ(ReadWebPage(page), text) << page;
}
