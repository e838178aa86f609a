/*
 * Checks how marked-up text becomes styled characters and how these break into lines.
 * RichText::Parse yields characters that point by index into lists of styles and links, and
 * TextLayout::Set turns such a text into glyphs that carry a line number and a pen position. The
 * helpers flatten both results into plain strings for comparison.
 */
#include "Engine/Text/TextLayout.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

namespace {

std::string Plain(const RichText& text)
{
    std::string plain;
    for (auto& c : text.characters)
        plain += c.code < 128 ? static_cast<char>(c.code) : '?';
    return plain;
}

std::vector<std::string> Lines(const TextLayout& layout)
{
    // Sized by LineCount, not by the glyphs, so a line without glyphs stays as an empty string.
    std::vector<std::string> lines(static_cast<std::size_t>(layout.LineCount()));
    for (auto& glyph : layout.Glyphs())
        lines[static_cast<std::size_t>(glyph.line)] += static_cast<char>(glyph.code);
    return lines;
}

struct TextTest : testing::Test {
    ~TextTest() override { Font::CloseAll(); }
};

} // namespace

TEST_F(TextTest, MarkupIsTakenOutAndUnknownTagsAreShown)
{
    auto text =
        RichText::Parse("a <b>bun</b> <color=#FF0000>now</color> <3 <link=help>Help</link><uppercase>ok</uppercase>");
    EXPECT_EQ(Plain(text), "a bun now <3 HelpOK");
    // Indexes count the characters left after parsing: in "a bun now <3 HelpOK", 2 is the b of
    // "bun", 5 the space after it and 13 the H of "Help".
    auto styleOf = [&](std::size_t i) { return text.styles[static_cast<std::size_t>(text.characters[i].style)]; };
    EXPECT_TRUE(styleOf(2).bold);
    EXPECT_FALSE(styleOf(5).bold);
    EXPECT_EQ(styleOf(6).color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(text.links[static_cast<std::size_t>(styleOf(13).link)], "help");
    EXPECT_EQ(Plain(RichText::Parse("<b>x</b>", false)), "<b>x</b>");
    // C3 A9 is one character in UTF-8, and the FF, which is never valid there, still counts as
    // one: with the z that makes 3.
    EXPECT_EQ(RichText::Parse("\xC3\xA9\xFFz").characters.size(), 3u);
}

TEST_F(TextTest, ACapitalizedTextKeepsItsLettersInEveryScript)
{
    for (auto [text, expected] : {std::pair("", ""),
                                  {"tab.home", "Tab.home"},
                                  {"DAILY 2 GO", "Daily 2 go"},
                                  {"ÄRGER über STRASSEN", "Ärger über strassen"},
                                  {"éCLAIR", "Éclair"},
                                  {"ЁЛКА", "Ёлка"},
                                  {"寿司 BAR", "寿司 bar"}})
        EXPECT_EQ(Capitalized(text), expected);
}

TEST_F(TextTest, LinesBreakBetweenWordsAndReportWhenTheyDoNotFit)
{
    TextLayout layout;
    TextSettings settings{.size = 50};
    layout.Set(RichText::Parse("Pack the finished box"), settings, {0, 0, 210, 400});
    // The space at a break stays on the line it ends.
    EXPECT_EQ(Lines(layout), (std::vector<std::string>{"Pack the ", "finished ", "box"}));
    EXPECT_TRUE(layout.Fits());
    for (auto& glyph : layout.Glyphs())
        EXPECT_TRUE(glyph.pen.x >= 0 && glyph.pen.x + glyph.advance <= 210.5f);
    // A single word wider than the 120 units is broken inside, and Fits reports that.
    layout.Set(RichText::Parse("Unbelievable"), settings, {0, 0, 120, 400});
    EXPECT_FALSE(layout.Fits());
    EXPECT_GT(layout.LineCount(), 1);
    // The empty line counts too. The area runs from -100 to 100, so text centred in height has its
    // middle at 0.
    layout.Set(RichText::Parse("One\n\nTwo"), settings, {-100, -100, 200, 200});
    EXPECT_EQ(layout.LineCount(), 3);
    EXPECT_NEAR(layout.Bounds().Center().y, 0, 0.01);
}

} // namespace Corvanne
