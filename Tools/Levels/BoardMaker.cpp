/*
 * Turns a wish into a level in stages. First comes a sketch with one sign for each slot: '?' for a
 * tile to come, '.' for a free slot, '#' for a locked one, 'O' for an oven and letters for kinds
 * of tiles. Fill replaces the question marks, and Make then translates the signs into cells, adds
 * covers and ice, and lays the boxes into the grid along their outline. All chance comes from one
 * generator, so changing the order of the steps changes the boards that come out. Wishes that
 * can't be met end in invalid_argument.
 */
#include "Tools/Levels/BoardMaker.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Utilities/ListExtensions.hpp"

#include <fmt/format.h>

#include <cmath>
#include <numeric>

namespace Corvanne::Gameplay::Levels {

namespace {

// The pictures of a family by the colour that catches the eye: Pink, Brown, White, Tan, Green, blUe, Orange, Violet,
// Yellow, Red.
struct Family {
    SkinCategoryType Category;
    // The place of a letter is the index of the picture in the category's list of skins, so both
    // must keep the same order and length.
    std::string_view Colours;
};
constexpr Family Families[] = {
    {SkinCategoryType::Donut, "PBWTGUOTPVWT"}, {SkinCategoryType::Muffin, "PBGVWBYVO"},
    {SkinCategoryType::Cake, "WBYRGYUOB"},     {SkinCategoryType::Candy, "VRUYPGBGU"},
    {SkinCategoryType::Cookie, "TBBRTWYPB"},   {SkinCategoryType::Croissant, "TTRBGWPTV"},
    {SkinCategoryType::Macaron, "GPBYVWUOB"},  {SkinCategoryType::CakeRoll, "OBGYRWVOU"},
    {SkinCategoryType::Cinnamon, "TBWBPBGVY"},
};
constexpr Family LongFamilies[] = {{SkinCategoryType::Eclair, "BPGY"}, {SkinCategoryType::Springroll, "TWGR"}};

// 'O' lies between the letters of the kinds but marks an oven, so it is left out.
bool IsTile(char sign) { return sign >= 'A' && sign <= 'P' && sign != 'O'; }
CellType KindOf(char tile) { return static_cast<CellType>(std::to_underlying(CellType::Type1) + tile - 'A'); }

// The outermost tile of a box; -1 when there is none.
int OutermostTile(const std::string& box)
{
    // The end of the string is the outer end of the box: "AB.." gives 1.
    int place = static_cast<int>(box.size()) - 1;
    while (place >= 0 && !IsTile(box[static_cast<std::size_t>(place)]))
        --place;
    return place;
}

} // namespace

LevelData BoardMaker::Make()
{
    Sketch sketch;
    std::string baked;
    // The first pass skips Fill, as there is nothing to fill yet. Fill changes the sketch even
    // when it fails, so each try needs a new one; after 1000 failures the wish is given up.
    for (int tries = 0; tries == 0 || !Fill(sketch, baked); ++tries) {
        if (tries == 1000)
            throw std::invalid_argument("the tiles never fit");
        sketch = SketchBoxes();
    }

    LevelData level;
    level.Version = LevelData::CurrentVersion;
    level.Columns = _wish.Outline.Columns;
    level.Rows = _wish.Outline.Rows;
    Spread(level);
    level.SkinsParams = ChooseSkins();

    std::vector<std::vector<CellData>> boxes;
    for (auto& signs : sketch)
        for (auto& cells = boxes.emplace_back(); char sign : signs) {
            // Whatever is not '.' starts as a locked slot; tiles and ovens overwrite that below,
            // so it remains for '#'.
            CellData cell{.CellType = sign == '.' ? CellType::Empty : CellType::AdditionalBox};
            if (IsTile(sign))
                cell = {.CellType = KindOf(sign), .CellDurability = 1};
            if (sign == 'O')
                cell = {.CellType = CellType::Oven,
                        .CellDurability = static_cast<std::uint16_t>(_wish.Bakes),
                        .CellDirection = CellDirection::Bottom};
            if (IsLong(sign)) {
                cell.CellDirection = CellDirection::Bottom;
                // The halves of one kind's tiles always follow each other: the second of two is the lower one.
                auto& above = cells.empty() ? cell : cells.back();
                // Only a cell whose predecessor is not itself a second half becomes one. Four A in
                // a row thus give first, second, first, second: two tiles rather than one long
                // chain.
                if (!cells.empty() && above.CellType == cell.CellType && above.ParentCell == CellOffset())
                    cell.ParentCell = {0, 1};
            }
            cells.push_back(cell);
        }
    // Hide stays below the outermost tile of a box and Freeze touches nothing but that tile, so no
    // cell gets both feats.
    Hide(boxes, sketch);
    Freeze(boxes, sketch);

    auto& columns = level.InitialValues.emplace().Cells;
    // Places that no box covers remain Void.
    columns.assign(static_cast<std::size_t>(level.Columns),
                   std::vector<CellData>(static_cast<std::size_t>(level.Rows), {.CellType = CellType::Void}));
    std::size_t next = 0;
    for (std::size_t box = 0; box < boxes.size(); ++box) {
        auto& [anchor, step, size] = _wish.Outline.Boxes[box];
        auto at = anchor;
        for (auto& cell : boxes[box]) {
            // The way back to the anchor: with the anchor at (3, 5) and a step of (0, -1), the
            // third cell lies at (3, 3) and gets {0, 2}.
            cell.BoxCell = {static_cast<std::int16_t>(anchor.X - at.X), static_cast<std::int16_t>(anchor.Y - at.Y)};
            columns[static_cast<std::size_t>(at.X)][static_cast<std::size_t>(at.Y)] = cell;
            at = at + step;
        }
        if (sketch[box].front() == 'O') {
            if (step.X != 0)
                columns[static_cast<std::size_t>(anchor.X)][static_cast<std::size_t>(anchor.Y)].CellDirection =
                    CellDirection::Right;
            if (!level.LocalDropParams)
                level.LocalDropParams.emplace();
            // Each oven takes the next share of the baked tiles: with three bakes the first gets 0
            // to 2, the second 3 to 5.
            for (int i = 0; i < _wish.Bakes; ++i)
                (*level.LocalDropParams)[anchor].push_back(KindOf(baked[next++]));
            level.GlobalDropParams = {{CellType::Type1, 1}}; // never drawn: the oven's own tiles last
        }
    }
    return level;
}

// Sweets are as large as the height allows; where there is room, columns stand apart. What the HUD of a phone leaves
// free is 1200 x 1500 pixels of a screen 1080 wide, a cell's breadth around the board included. A sweet that is 1.65
// units wide gets 12 % of the screen's width in the room below, more on smaller boards; lying boxes need higher rows.
void BoardMaker::Spread(LevelData& level) const
{
    bool hasLying = _wish.Outline.HasLying();
    double width = hasLying ? 15.1 : 14.3, height = hasLying ? 19 : 18;
    // A wished distance above 0 is taken as it is, without limits. Otherwise five columns without
    // lying boxes get 14.3 / 6, rounded to 2.38, while six would get 2.04 and are raised to 2.1.
    auto fit = [](double wish, double room, int cells, double least, double most) {
        return static_cast<float>(wish > 0 ? wish
                                           : std::round(std::clamp(room / (cells + 1), least, most) * 100) / 100);
    };
    level.ColumnsOffset = fit(_wish.Across, width, level.Columns, 2.1, hasLying ? 2.2 : 2.6);
    level.RowsOffset = fit(_wish.Down, height, level.Rows, 1.7, 2);
}

// Where tiles, free and locked slots and ovens come; the tiles are still unknown.
BoardMaker::Sketch BoardMaker::SketchBoxes()
{
    // A drawing is taken as it is; whether its places match the number of tiles shows only in
    // Fill.
    if (!_wish.Draw.empty())
        return _wish.Draw;
    Sketch boxes;
    for (auto& box : _wish.Outline.Boxes)
        boxes.emplace_back(static_cast<std::size_t>(box.Size), '?');
    // Boxes from count onwards are settled. Locked, shut and empty boxes are taken from the end,
    // so those before count are the ones that get tiles.
    auto count = boxes.size();
    for (int i = 0; i < _wish.Locked; ++i)
        std::ranges::fill(boxes[--count], '#');
    if (_wish.Shut > 0) {
        auto& box = boxes[--count];
        if (std::cmp_less(box.size(), _wish.Shut))
            throw std::invalid_argument(fmt::format("a box has only {} slots to shut", box.size()));
        box = std::string(box.size() - static_cast<std::size_t>(_wish.Shut), '.') +
              std::string(static_cast<std::size_t>(_wish.Shut), '#');
    }

    // An oven takes one slot, and its bakes wait inside it instead of on the board. Twelve boxes
    // of 6, ten kinds of 6 and one oven with 3 bakes make 71 slots for 57 tiles, so 14 are free.
    int slots = -_wish.Ovens, tiles = -_wish.Ovens * _wish.Bakes;
    for (auto& box : boxes)
        slots += static_cast<int>(std::ranges::count(box, '?'));
    for (int kind = 0; kind < _wish.Kinds; ++kind)
        tiles += _wish.SizeOf(kind);
    int free = slots - tiles;
    if (free < 0)
        throw std::invalid_argument(fmt::format("{} kinds need more than {} slots", _wish.Kinds, slots));
    auto loose = std::min(free, _wish.Loose);
    // Free slots beyond the loose ones are gathered into whole empty boxes. With 14 free and 2
    // loose, two boxes of 6 are emptied and 2 slots remain to be strewn.
    while (count > 0 && free - loose >= static_cast<int>(boxes[count - 1].size())) {
        std::ranges::fill(boxes[--count], '.');
        free -= static_cast<int>(boxes[count].size());
    }

    if (std::cmp_less(count, _wish.Ovens))
        throw std::invalid_argument("there are too few boxes with tiles for the ovens");

    std::vector<std::size_t> order(count);
    std::iota(order.begin(), order.end(), 0);
    Utilities::Shuffle(order, _random);
    std::map<std::size_t, int> spare; // boxes by size; a kind never fills one with an oven or a locked slot
    for (auto& box : boxes)
        spare[box.size()] += !box.contains('#');
    // Each kind claims one box of its own size; only what is left over may take an oven.
    for (int kind = 0; kind < _wish.Kinds; ++kind)
        --spare[static_cast<std::size_t>(_wish.SizeOf(kind))];
    for (int i = 0; i < _wish.Ovens; ++i) {
        auto place =
            std::find_if(order.rbegin(), order.rend(), [&](std::size_t box) { return spare[boxes[box].size()] > 0; });
        if (place == order.rend())
            throw std::invalid_argument("an oven takes a box that a kind needs");
        --spare[boxes[*place].size()];
        boxes[*place].front() = 'O';
        // The base of a reverse iterator points one element further on, hence the step. An oven's
        // box leaves the order, so it gets no loose slots either.
        order.erase(std::next(place).base());
    }
    // Each box can give up all its slots but one. The check against this sum is what guarantees
    // that the loop below ends.
    int room = 0;
    for (auto box : order)
        room += static_cast<int>(boxes[box].size()) - 1;
    if (free > room)
        throw std::invalid_argument("there are too few boxes with tiles for the loose slots");
    for (std::size_t i = 0; free > 0; i = (i + 1) % order.size())
        if (auto& box = boxes[order[i]]; box[1] == '?') {
            box[box.find_last_of('?')] = '.';
            --free;
        }
    return boxes;
}

bool BoardMaker::Fill(Sketch& boxes, std::string& baked)
{
    if (!PlaceLongTiles(boxes))
        return false;
    std::string tiles;
    for (int kind = 0; kind < _wish.Kinds; ++kind) {
        auto sign = static_cast<char>('A' + kind);
        // Long tiles and letters of a drawing are on the board already and count towards the size
        // of their kind.
        auto left = _wish.SizeOf(kind);
        for (auto& box : boxes)
            left -= static_cast<int>(std::ranges::count(box, sign));
        tiles.append(static_cast<std::size_t>(std::max(left, 0)), sign);
    }
    Utilities::Shuffle(tiles, _random);
    auto bakes = static_cast<std::size_t>(_wish.Ovens * _wish.Bakes);
    baked = tiles.substr(0, bakes);
    auto next = bakes;
    for (auto& box : boxes) {
        for (auto& sign : box)
            if (sign == '?')
                sign = next < tiles.size() ? tiles[next++] : '!';
        // A full box of one kind would be solved from the start, so the try is rejected. "AAAA"
        // fails, "AAA." passes.
        auto isSorted = std::ranges::all_of(box, [&](char sign) { return sign == box.front(); });
        if (isSorted && IsTile(box.front()))
            return false;
    }
    // Tiles left over show in next, places left over in the '!' signs.
    if (next != tiles.size() || std::ranges::any_of(boxes, [](auto& box) { return box.contains('!'); }))
        throw std::invalid_argument("the drawing doesn't have as many places as there are tiles");
    return true;
}

bool BoardMaker::PlaceLongTiles(Sketch& boxes)
{
    std::string tiles;
    for (int kind = 0; kind < _wish.Long; ++kind)
        tiles.append(static_cast<std::size_t>(_wish.SizeOf(kind) / 2), static_cast<char>('A' + kind));
    for (char tile : tiles) {
        // Collected anew for each tile, since the one before has used up two slots. The pointers
        // hold because no string changes its length.
        std::vector<char*> places;
        for (auto& box : boxes)
            for (std::size_t i = 0; i + 1 < box.size(); ++i)
                if (box[i] == '?' && box[i + 1] == '?')
                    places.push_back(&box[i]);
        auto place = Utilities::GetRandom(places, _random);
        if (!place)
            return false;
        (*place)[0] = (*place)[1] = tile;
    }
    return true;
}

// Covers whole boxes up to their outermost tile, so that a hidden tile tells where the next one lies.
void BoardMaker::Hide(std::vector<std::vector<CellData>>& boxes, const Sketch& sketch)
{
    std::vector<std::size_t> order(boxes.size());
    std::iota(order.begin(), order.end(), 0);
    Utilities::Shuffle(order, _random);
    // One box is covered after the other until the number is reached, so the last one may be
    // covered in part.
    int left = _wish.Hidden;
    for (auto box : order)
        for (int place = 0; place < OutermostTile(sketch[box]) && left > 0; ++place)
            if (auto sign = sketch[box][static_cast<std::size_t>(place)]; IsTile(sign) && !IsLong(sign)) {
                auto& cell = boxes[box][static_cast<std::size_t>(place)];
                cell = FeatUtilities::ChangeFeat(cell, FeatType::SecretItem, 1);
                --left;
            }
    if (left > 0)
        throw std::invalid_argument(fmt::format("{} tiles too many to hide", left));
}

void BoardMaker::Freeze(std::vector<std::vector<CellData>>& boxes, const Sketch& sketch)
{
    std::vector<std::size_t> order(boxes.size());
    std::iota(order.begin(), order.end(), 0);
    Utilities::Shuffle(order, _random);
    int left = _wish.Ice;
    for (auto box : order) {
        auto place = OutermostTile(sketch[box]);
        // At most one tile in each box is frozen, and none that lies in the first slot; -1, for a
        // box without tiles, is ruled out by the same test.
        if (left == 0 || place < 1 || IsLong(sketch[box][static_cast<std::size_t>(place)]))
            continue;
        auto& cell = boxes[box][static_cast<std::size_t>(place)];
        cell = FeatUtilities::ChangeFeat(cell, FeatType::Ice, _wish.Frost);
        --left;
    }
    if (left > 0)
        throw std::invalid_argument(fmt::format("{} boxes too many to freeze", left));
}

// Every kind comes from another family and, as far as possible, in another colour, so that nobody has to look twice.
std::vector<SkinParam> BoardMaker::ChooseSkins()
{
    std::vector<Family> families(std::begin(Families), std::end(Families));
    std::vector<Family> longFamilies(std::begin(LongFamilies), std::end(LongFamilies));
    Utilities::Shuffle(families, _random);
    Utilities::Shuffle(longFamilies, _random);
    std::vector<SkinParam> skins;
    std::string used;
    for (int kind = 0; kind < _wish.Kinds; ++kind) {
        if (auto place = static_cast<std::size_t>(kind); place < _wish.Look.size()) {
            auto skin = Utilities::ParseEnum<SkinType>("cell_" + _wish.Look[place]);
            if (!skin)
                throw std::invalid_argument("there is no picture " + _wish.Look[place]);
            skins.push_back({*skin, true});
            // The given pictures belong to the first kinds, so their families are gone before any
            // kind draws one by chance.
            std::erase_if(families, [&](auto& family) { return family.Category == SkinUtilities::ToCategory(*skin); });
            continue;
        }
        auto& from = kind < _wish.Long ? longFamilies : families;
        if (from.empty())
            throw std::invalid_argument(fmt::format("there are not enough families for {} kinds", _wish.Kinds));
        auto family = from.back();
        // Taking the family out of the list keeps a second kind from drawing it.
        from.pop_back();
        std::vector<std::size_t> pictures(family.Colours.size());
        std::iota(pictures.begin(), pictures.end(), 0);
        Utilities::Shuffle(pictures, _random);
        // Picks the colour used least so far. min_element returns the first of equals, so the
        // shuffle before it decides among them by chance.
        auto picture = *std::ranges::min_element(
            pictures, {}, [&](std::size_t i) { return std::ranges::count(used, family.Colours[i]); });
        used += family.Colours[picture];
        skins.push_back({SkinUtilities::GetSkinTypesByCategory(family.Category)[picture], true});
    }
    return skins;
}

} // namespace Corvanne::Gameplay::Levels
