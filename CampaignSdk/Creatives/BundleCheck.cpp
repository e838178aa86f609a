/*
 * Parses a bundle's text and refuses it if it goes beyond fixed limits or names a game file
 * outside the open folders. Read leads the way: size first, then Look through every value, then
 * the count of nodes. One BundleCheck serves one bundle, as its letter total and its template
 * counts add up over the whole pass.
 */
#include "CampaignSdk/Creatives/BundleCheck.hpp"

#include "Engine/Assets/Assets.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Orbisk {

using Utilities::Json;

namespace {

constexpr std::size_t MostBytes = 1 << 20, LongestText = 2000, MostLetters = 50'000;
constexpr int MostNodes = 1000, DeepestPart = 100, LargestNumber = 100'000;
// The closing slash matters: without it, a folder whose name merely begins alike would be open
// too.
constexpr std::array OpenFolders{std::string_view("StreamingAssets/Orbisk/"), std::string_view("Templates/Offers/"),
                                 std::string_view("Templates/UI/"), std::string_view("Animators/")};

bool IsOpen(const std::string& path)
{
    // A path such as Templates/UI/../Other.json starts correctly but leads out of the folder, so
    // the start alone isn't enough.
    return !path.contains("..") &&
           std::ranges::any_of(OpenFolders, [&](auto folder) { return path.starts_with(folder); });
}

} // namespace

Json BundleCheck::Read(std::string_view text, std::string_view name)
{
    BundleCheck check(name);
    // Comes before parsing, so that an oversized text costs no more than this comparison.
    if (text.size() > MostBytes)
        check._reader.Fail(fmt::format("a screen may have {} kB, this one has {}", MostBytes >> 10, text.size() >> 10));
    auto bundle = Utilities::ParseJson(text, name);
    // Goes before the counting, as its depth limit also bounds how deep CountNodes can recurse in
    // this text.
    check.Look(bundle, 0);
    if (check.CountNodes(bundle) > MostNodes)
        check._reader.Fail(fmt::format("a screen may have {} nodes, this one has more", MostNodes));
    return bundle;
}

void BundleCheck::Look(const Json& part, int depth)
{
    if (depth > DeepestPart)
        _reader.Fail("this is nested too deeply");
    if (part.is_string())
        return LookAt(part.get_ref<const std::string&>());
    // Negated rather than written with >, so that NaN, which fails every comparison, is refused as
    // well. The limit holds for negative numbers too.
    if (part.is_number() && !(std::abs(part.get<double>()) <= LargestNumber))
        _reader.Fail(fmt::format("a number may be {} at most", LargestNumber));
    if (part.is_object())
        for (auto& [key, value] : part.items()) {
            // Lives for one pass of the loop, so a failure further down can name the way to this
            // value.
            Utilities::JsonReader::Step step(_reader, key);
            Look(value, depth + 1);
        }
    if (part.is_array())
        for (std::size_t i = 0; i < part.size(); ++i) {
            Utilities::JsonReader::Step step(_reader, fmt::format("[{}]", i));
            Look(part[i], depth + 1);
        }
}

void BundleCheck::LookAt(const std::string& text)
{
    if (text.size() > LongestText)
        _reader.Fail(fmt::format("a text may have {} letters, this one has {}", LongestText, text.size()));
    // Adds up over the whole bundle: 26 texts of 2000 letters pass one by one, but make 52000
    // together.
    if ((_letters += text.size()) > MostLetters)
        _reader.Fail(fmt::format("a screen may have {} letters, this one has more", MostLetters));
    // Only a text that names an existing file is judged as a path; others ending in .json pass as
    // plain text.
    if (text.ends_with(".json") && Assets::Exists(text) && !IsOpen(text))
        _reader.Fail(text + " is not for offers: they use what lies in Templates/Offers and Templates/UI");
}

int BundleCheck::CountNodes(const Json& node)
{
    if (!node.is_object())
        return 0; // whoever makes the nodes says what is wrong
    auto file = node.find("Template");
    // A node made from a template counts as all the nodes of that template: one of 5 nodes, given
    // 2 plain children here, makes 7.
    int count = file != node.end() && file->is_string() ? CountNodesOf(file->get_ref<const std::string&>()) : 1;
    // Past the limit the remaining children are skipped, so a result above MostNodes says only
    // that there are too many.
    if (auto children = node.find("Children"); children != node.end() && children->is_array())
        for (auto& child : *children)
            if (count <= MostNodes)
                count += CountNodes(child);
    return count;
}

int BundleCheck::CountNodesOf(const std::string& path)
{
    auto [known, isNew] = _nodesOf.try_emplace(path, 1); // so that one that contains itself ends, too
    // The counting may add further templates to the map; known stays valid, since inserting into a
    // std::map moves no entries. A missing file keeps the count of 1.
    if (isNew && Assets::Exists(path))
        known->second = CountNodes(Assets::Json(path));
    return known->second;
}

} // namespace Corvanne::Orbisk
