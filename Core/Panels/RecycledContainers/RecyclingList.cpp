/*
 * Lays out a list from the sizes its source reports and keeps real rows only for the part in view.
 * Measure turns the sizes into Top and Bottom distances and sets the content's height.
 * SetContentPosition and LateUpdate then call ShowRows, which compares the window with those
 * distances, returns rows that have left to the pool and asks the source for those that came in.
 * Shown rows must be taken back before Measure, because it discards the places that point to them.
 */
#include "Core/Panels/RecycledContainers/RecyclingList.hpp"

#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RecyclingList);

void RecycledListItem::Describe(MemberTable& table)
{
    table.Member("CellIdentifier", &RecycledListItem::_cellIdentifier);
}

const Node& RowTemplate::Example() const
{
    // Made at the first question and kept, so asking for a height or identifier again makes no
    // further node.
    if (!_example)
        _example = Templates::Make(_path);
    return *_example;
}

void RecyclingList::Describe(MemberTable& table)
{
    ScrollRectFasterEx::Describe(table);
    table.Member("Spacing", &RecyclingList::Spacing);
    table.Member("SpaceAbove", &RecyclingList::SpaceAbove);
    table.Member("SpaceBelow", &RecyclingList::SpaceBelow);
}

// ---- Content

void RecyclingList::SetSource(IListSource* source, RecycledContainer* pool)
{
    // Must come before _pool changes, so that the rows go back to the pool in use until now.
    TakeBackRows(_begin, _end);
    _source = source;
    _pool = pool;
    Measure();
    SetNormalizedPosition({0, 1});
}

void RecyclingList::Reload()
{
    // Read before Measure changes the content's height.
    auto position = NormalizedPosition();
    TakeBackRows(_begin, _end);
    Measure();
    SetNormalizedPosition(position);
}

// With SpaceAbove 10, Spacing 5, SpaceBelow 10 and rows of 40 and 60, the places are 10 to 50 and
// 55 to 115, and the content is 125 high. Without rows only the two outer spaces remain.
void RecyclingList::Measure()
{
    // A running jump aims at a goal worked out from the old places.
    _jump.Kill();
    _places.clear();
    _begin = _end = 0;
    auto bottom = SpaceAbove;
    for (int i = 0, count = _source ? _source->GetNumberOfCells() : 0; i < count; ++i) {
        auto top = bottom + (i > 0 ? Spacing : 0);
        bottom = top + _source->GetCellViewSize(i);
        _places.push_back({top, bottom});
    }
    auto& rect = Content->Rect();
    // Anchored and pivoted at the top edge, so a new height moves only the bottom.
    rect.AnchorMin.y = rect.AnchorMax.y = rect.Pivot.y = 1;
    rect.Size.y = bottom + SpaceBelow;
}

// ---- Rows

RecycledContainer& RecyclingList::Pool()
{
    if (_pool)
        return *_pool;
    if (!_ownPool)
        _ownPool.emplace(GetNode());
    return *_ownPool;
}

IRecycledCellView& RecyclingList::GetRow(const RowTemplate& rowTemplate)
{
    // The example row supplies the identifier to look for, so templates with equal identifiers
    // also share their parked rows.
    auto row = Pool().GetRecycledCellView(rowTemplate.Example<IRecycledCellView>().CellIdentifier());
    if (!row)
        return Templates::Spawn(rowTemplate.Path(), Content, _container).Require<IRecycledCellView>();
    row->CellNode().SetParent(Content, false);
    return *row;
}

void RecyclingList::TakeBackRows(int begin, int end)
{
    for (int i = begin; i < end; ++i) {
        _places[i].IsShown = false;
        if (auto row = std::exchange(_places[i].Row, nullptr)) {
            row->PrepareToReuse();
            Pool().RecycleCell(*row);
        }
    }
}

void RecyclingList::ShowRows()
{
    if (!Window())
        return;
    auto top = ContentPosition().y, bottom = top + Window()->LocalRect().Size().y;
    // Binary search works because places run from top to bottom, which needs sizes and spacing
    // that are not negative. Rows that merely touch the window's edge are out: with places 10 to
    // 50 and 55 to 115 and a window from 50 to 110, only the second is shown.
    auto first = std::ranges::partition_point(_places, [&](auto& place) { return place.Bottom <= top; });
    auto last = std::partition_point(first, _places.end(), [&](auto& place) { return place.Top < bottom; });
    auto begin = static_cast<int>(first - _places.begin()), end = static_cast<int>(last - _places.begin());
    auto oldBegin = std::exchange(_begin, begin), oldEnd = std::exchange(_end, end);
    // These two calls cover what dropped out above and below. Going from rows 2 to 5 to rows 4 to
    // 7, the first returns 2 and 3 and the second nothing. Doing this before asking for new rows
    // lets the source reuse them at once.
    TakeBackRows(oldBegin, std::min(oldEnd, begin));
    TakeBackRows(std::max(oldBegin, end), oldEnd);
    for (int i = begin; i < end; ++i) {
        // Marked even if the source then gives null, so an empty place is not asked for again
        // every frame while it stays in view.
        if (std::exchange(_places[i].IsShown, true))
            continue;
        auto row = _places[i].Row = _source->GetCellView(*this, i);
        if (!row)
            continue;
        auto& rect = row->CellNode().Rect();
        auto height = _places[i].Bottom - _places[i].Top;
        rect.AnchorMin.y = rect.AnchorMax.y = 1;
        rect.Size.y = height;
        // Position is that of the pivot, measured upwards from the content's top. A row from 55 to
        // 115 with its pivot at 0.5 gets -85, its middle.
        rect.Position.y = -_places[i].Top - height * (1 - rect.Pivot.y);
    }
}

// ---- Movement

Tween RecyclingList::JumpTo(int index, float seconds)
{
    _jump.Kill();
    StopMovement();
    if (_places.empty() || !Window())
        return {};
    auto hidden = std::max(Content->LocalRect().Size().y - Window()->LocalRect().Size().y, 0.f);
    // Index 0 or less goes to the very beginning, so SpaceAbove is seen too; an index past the end
    // means the last row.
    auto top = index > 0 ? _places[std::min(index, static_cast<int>(_places.size()) - 1)].Top : 0;
    // With content of 1000 in a window of 400 the goal is at most 600, so a row at 700 ends up
    // below the window's top.
    auto goal = std::min(top, hidden);
    auto moveTo = [this](float y) { SetContentPosition({0, y}); };
    if (seconds <= 0)
        return moveTo(goal), Tween();
    return _jump = Tweens::Change([this] { return ContentPosition().y; }, moveTo, goal, seconds)
                       .Ease(Ease::Linear)
                       .Owner(*this);
}

void RecyclingList::SetContentPosition(Vector2 position)
{
    ScrollRectFasterEx::SetContentPosition(position);
    ShowRows();
}

void RecyclingList::OnPotentialDrag(PointerEvent& event)
{
    // Otherwise the tween would go on setting the position against the finger.
    _jump.Kill();
    ScrollRectFasterEx::OnPotentialDrag(event);
}

void RecyclingList::OnScroll(PointerEvent& event)
{
    _jump.Kill();
    ScrollRectFasterEx::OnScroll(event);
}

void RecyclingList::LateUpdate()
{
    ScrollRectFasterEx::LateUpdate();
    ShowRows(); // the window may have become larger
}

} // namespace Corvanne::Core

namespace Corvanne::Utilities {

void JsonValue<Core::RowTemplate>::Read(const Json& json, Core::RowTemplate& value, JsonReader& reader)
{
    std::string path;
    reader.Read(json, path);
    // Assigning a whole new RowTemplate also drops an example made from the former path.
    value = Core::RowTemplate(std::move(path));
}

} // namespace Corvanne::Utilities
