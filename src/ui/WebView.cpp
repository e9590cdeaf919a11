/*
 * Shows simple HTML pages as marked-up text in a label and opens their links when they are
 * touched. Load asks for a page, and Update has to be called repeatedly until the request is done;
 * its answer goes through Show to ReadWebPage, which walks the HTML once and gives back the text
 * together with the range of letters that each link covers. OnPointer finds the touched letter in
 * the label's layout and looks its index up in those ranges. The text and the ranges must
 * therefore come from the same reading, which is why Show replaces both.
 */
#include "ui/WebView.h"

#include "core/Singleton.h"
#include "core/Unicode.h"
#include "data/GeneralUtility.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/ParseNumber.h"
#include "engine/Paths.h"
#include "engine/ui/TextLayout.h"

namespace Orvane {
namespace {

constexpr std::string_view NotAvailable = "This page is not available.";

// What a kind of element does to the text in it.
struct ElementStyle {
    // In small letters, as GetName returns it.
    std::string_view name;
    int breaks = 0;  // before and after it
    std::string_view begin = "", end = "";
};
// clang-format off
constexpr ElementStyle Styles[] = {
    {"h1", 2, "<size=125%><color=#FFE9A8>", "</color></size>"},
    {"h2", 2, "<color=#FFE9A8>", "</color>"},
    {"h3", 2, "<b>", "</b>"},
    {"p", 2}, {"ul", 2}, {"ol", 2}, {"pre", 2}, {"table", 2}, {"li", 1, "• "}, {"div", 1}, {"tr", 1}, {"br", 1},
    {"b", 0, "<b>", "</b>"}, {"strong", 0, "<b>", "</b>"}, {"i", 0, "<i>", "</i>"}, {"em", 0, "<i>", "</i>"},
};
// clang-format on
constexpr std::string_view Unseen[] = {"head", "script", "style"};
constexpr std::string_view Column = "   ";  // between the cells of a table
// Signs that pages write by name. Any has a number, too.
constexpr std::pair<std::string_view, char32_t> Names[] = {
    {"lt", U'<'},    {"gt", U'>'},    {"amp", U'&'},    {"quot", U'"'},  {"apos", U'\''}, {"nbsp", U' '},  {"copy", U'©'},
    {"mdash", U'—'}, {"ndash", U'–'}, {"hellip", U'…'}, {"lsquo", U'‘'}, {"rsquo", U'’'}, {"ldquo", U'“'}, {"rdquo", U'”'},
};

// Takes the first sign off a text, which may stand there as "&amp;" or "&#8217;".
std::string TakeSign(std::string_view& html) {
    // The semicolon must be among the first 10 bytes, so a lone "&" in running text doesn't search
    // far for one.
    const size_t end = html.starts_with('&') ? html.substr(0, 10).find(';') : html.npos;
    char32_t sign = 0;
    if (end != html.npos) {
        std::string_view name = html.substr(1, end - 1);
        if (name.starts_with('#')) {
            const bool isHex = name.starts_with("#x");
            name.remove_prefix(isHex ? 2 : 1);
            // Control characters, the space and the non-breaking space (0xA0) all become a plain
            // space.
            if (const auto number = ParseNumber<uint32_t>(name, isHex ? 16 : 10)) sign = *number > U' ' && *number != 0xA0 ? *number : U' ';
        } else if (const auto known = std::ranges::find(Names, name, [](const auto& one) { return one.first; }); known != std::end(Names)) {
            sign = known->second;
        }
    }
    // Without a known sign a single byte is taken, so an unknown "&foo;" stays as written and
    // longer UTF-8 letters pass through byte by byte. The text must not be empty, as at least one
    // byte is removed.
    const std::string taken = sign ? Unicode::Encode({&sign, 1}) : std::string(html.substr(0, 1));
    html.remove_prefix(sign ? end + 1 : 1);
    return taken;
}

char ToLower(char letter) { return char(std::tolower(uint8_t(letter))); }

// The name of the element that a tag begins, in small letters.
std::string GetName(std::string_view tag) {
    std::string name;
    for (char letter : tag) {
        // Ends "br/" at "br"; a tag such as "<!DOCTYPE" gets an empty name and so no style.
        if (!std::isalnum(uint8_t(letter))) break;
        name += ToLower(letter);
    }
    return name;
}

// The first web address that a tag names.
std::string GetAddress(std::string_view tag) {
    // A missing one is npos, the largest value, so the minimum picks the one that is there.
    size_t start = std::min(tag.find("https://"), tag.find("http://"));
    if (start == tag.npos) return "";
    tag = tag.substr(start);
    tag = tag.substr(0, tag.find_first_of("\"'<> "));
    // Addresses in attributes are escaped too: "?a=1&amp;b=2" becomes "?a=1&b=2".
    std::string address;
    while (!tag.empty()) address += TakeSign(tag);
    return address;
}

int CountCharacters(const std::string& text) {
    const std::vector<int> seen = CountSeenCharacters(text);
    return seen.empty() ? 0 : seen.back();
}

}  // namespace

std::string ReadWebPage(std::string_view html, std::vector<WebLink>* links) {
    std::string text;
    std::optional<WebLink> link;
    int breaks = 0;  // due before the next letter
    std::string_view gap;  // due, too, where no line ends
    auto write = [&](std::string_view letters) {
        // Breaks and gaps wait until something follows them, so the text neither starts nor ends
        // with them, and a break swallows the gap beside it.
        if (!text.empty()) text.append(size_t(breaks), '\n');
        if (breaks == 0 && !text.empty()) text += gap;
        breaks = 0;
        gap = "";
        text += letters;
    };
    for (size_t at = 0; at < html.size();) {
        const std::string_view rest = html.substr(at);
        if (rest.starts_with("<!--")) {
            // An unclosed comment gives npos, which the minimum turns into the end of the page.
            at = std::min(html.find("-->", at), html.size() - 3) + 3;
        } else if (rest[0] == '<') {
            const bool isEnd = rest.starts_with("</");
            const std::string name = GetName(rest.substr(isEnd ? 2 : 1));
            // Jumps to the end tag, in whatever case it is written, or to the end of the page if
            // there is none; what lies between is never read as tags.
            if (!isEnd && std::ranges::count(Unseen, name))
                at += size_t(std::ranges::search(rest, "</" + name, {}, ToLower).begin() - rest.begin());
            const size_t start = at;
            at = std::min(html.find('>', at), html.size() - 1) + 1;
            if (isEnd && link && (name == "a" || name == "button")) {
                // Added directly, not by write, so that due breaks and gaps stay behind the link
                // and outside its range.
                text += "</u>";
                link->end = CountCharacters(text);
                links->push_back(*std::exchange(link, {}));
            } else if (links && !link && !isEnd && (name == "a" || name == "button")) {
                if (std::string address = GetAddress(html.substr(start, at - start)); !address.empty()) {
                    // Must come before the count, since it first writes the due breaks and gap,
                    // which don't belong to the link.
                    write("<u>");
                    link = {CountCharacters(text), 0, std::move(address)};
                }
            }
            // Replaces a plain space, and later spaces leave it alone: "<td>a</td> <td>b</td>"
            // becomes "a   b". In the first cell of a row the due break drops it.
            if (name == "td" || name == "th") gap = Column;
            auto style = std::ranges::find(Styles, name, &ElementStyle::name);
            if (style == std::end(Styles)) continue;
            if (!isEnd) {
                // The larger one counts, not the sum: "</p><p>" leaves one empty line, not three.
                breaks = std::max(breaks, style->breaks);
                if (!style->begin.empty()) write(style->begin);
            } else {
                text += style->end;
                breaks = std::max(breaks, style->breaks);
            }
        } else if (std::isspace(uint8_t(rest[0]))) {
            if (gap.empty()) gap = " ";
            ++at;
        } else {
            std::string_view after = rest;
            const std::string sign = TakeSign(after);
            write(sign == "<" ? "<\r" : sign);  // it begins no tag of `TextLabel`
            // What TakeSign removed may be longer than what it returned: 7 bytes for "&#8217;".
            at += rest.size() - after.size();
        }
    }
    return text;
}

void WebView::Load(const std::string& address) {
    Singleton<Device>::Instance().shownPages.push_back(address);
    // Drops an earlier request, so that its late answer can't replace the new page.
    page = nullptr;
    Show("");
    const std::string licences = JoinPath(Storage().persistent, "license.html");  // the one file that a page may be
    if (address == "file://" + licences) Show(ReadFile(licences).value_or(std::string(NotAvailable)));
    else page = Singleton<Http>::Instance().Send({address, "", ""});
}

void WebView::Hide() {
    page = nullptr;
    Show("");
}

void WebView::Update() {
    if (!page || !page->isDone) return;
    Show(page->error.empty() && page->status == 200 ? Unicode::Repair(page->data) : std::string(NotAvailable));
    // Each answer is shown once; after this Update does nothing until the next Load.
    page = nullptr;
}

void WebView::Show(std::string_view html) {
    // ReadWebPage only appends, so links of the former page would otherwise stay and match letters
    // of the new one.
    links.clear();
    auto* label = GetSceneObject()->Get<TextGraphic>();
    if (!label) return;
    label->SetText(ReadWebPage(html, &links));
    label->catchesTouches = true;
}

void WebView::OnPointer(PointerEvent& event) {
    auto* label = GetSceneObject()->Get<TextGraphic>();
    if (!label) return;
    const Rect rect = GetSceneObject()->GetRect();
    const Vector2 at = ToLocal(*GetSceneObject(), event.position);
    // Layout positions count from the left and top edge of the rect, with y growing downwards.
    const float x = at.x - rect.x, y = rect.YMax() - at.y;
    for (const PlacedLetter& letter : label->LayOut().letters) {
        // A letter of size 20 at y 100 is hit from 76 to 108, which covers the space around its
        // line.
        if (x < letter.x || x > letter.x + letter.advance || y < letter.y - letter.size * 1.2f || y > letter.y + letter.size * 0.4f)
            continue;
        // The end is exclusive. A letter outside every link doesn't end the search, as the boxes
        // of neighbouring lines may overlap.
        for (const WebLink& link : links)
            if (link.begin <= letter.index && letter.index < link.end) return GeneralUtility::OpenBrowser(link.address);
    }
}

}  // namespace Orvane
