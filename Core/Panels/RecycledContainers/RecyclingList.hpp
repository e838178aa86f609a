// A list of any length, of which only the rows in sight exist. Rows out of sight go back to a pool and come again with
// other content.
//
// In a template it is a scroll view: { "RecyclingList": { "Content": "Viewport/Content" } }. Whoever fills it is its
// source:
//
//     void MyPanel::Initialize() { _list->SetSource(this); }                        // shows the first rows
//     int MyPanel::GetNumberOfCells() const { return std::ssize(_things); }
//     float MyPanel::GetCellViewSize(int index) const { return _rowTemplate.Height(); }
//     IRecycledCellView* MyPanel::GetCellView(RecyclingList& list, int index)
//     {
//         auto& row = list.GetRow<MyRow>(_rowTemplate);                             // from the pool, or new
//         row.Show(_things[index]);
//         return &row;
//     }
#pragma once

#include "Core/Panels/RecycledContainers/RecycledContainer.hpp"
#include "Core/Panels/RecycledContainers/ScrollRectFasterEx.hpp"
#include "Engine/Motion/Tween.hpp"

#include <optional>

namespace Corvanne::Core {

// The base of rows. Across the list a row stands as its template says; the list places it from above.
class RecycledListItem : public Component, public IRecycledCellView {
public:
    const std::string& CellIdentifier() const override { return _cellIdentifier; }
    Node& CellNode() const override { return GetNode(); }
    void PrepareToReuse() override {}
    static void Describe(MemberTable& table);

private:
    std::string _cellIdentifier;
};

// What rows of one kind are made from. In JSON the path of the template.
class RowTemplate {
public:
    RowTemplate() = default;
    explicit RowTemplate(std::string path) : _path(std::move(path)) {}

    const std::string& Path() const { return _path; }
    float Height() const { return Example().LocalRect().Size().y; }
    // One that no player ever sees, to ask what such rows are like.
    template <class T>
    const T& Example() const
    {
        return Example().Require<T>();
    }

private:
    const Node& Example() const;

    std::string _path;
    mutable std::shared_ptr<Node> _example;
};

class RecyclingList;

struct IListSource {
    virtual int GetNumberOfCells() const = 0;
    virtual float GetCellViewSize(int index) const = 0;
    // The row with its content; null leaves its place empty.
    virtual IRecycledCellView* GetCellView(RecyclingList& list, int index) = 0;
    virtual ~IListSource() = default;
};

class RecyclingList final : public ScrollRectFasterEx {
public:
    float Spacing = 0;                    // between two rows
    float SpaceAbove = 0, SpaceBelow = 0; // before the first row and after the last

    RecyclingList() { Horizontal = false; }

    // The list begins anew, at its top. Without a source it is empty. Rows wait in the pool, or in one of the list's
    // own.
    void SetSource(IListSource* source, RecycledContainer* pool = nullptr);
    // Asks the source for everything again and stays where it is.
    void Reload();

    // Brings a row to the top, as far as the list's end allows. A finger on the list stops that.
    Tween JumpTo(int index, float seconds = 0);
    // The row that is shown at that index, or null: it is out of sight or of another kind.
    template <class T = IRecycledCellView>
    T* RowAt(int index) const
    {
        return index >= 0 && index < std::ssize(_places) ? dynamic_cast<T*>(_places[index].Row) : nullptr;
    }
    // For the source: a row of that kind, still with no content.
    template <class T>
    T& GetRow(const RowTemplate& rowTemplate)
    {
        return GetRow(rowTemplate).CellNode().template Require<T>();
    }

    void SetContentPosition(Vector2 position) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    void LateUpdate() override;
    static void Describe(MemberTable& table);

private:
    struct Place {
        float Top, Bottom; // distances from the list's beginning
        bool IsShown = false;
        IRecycledCellView* Row = nullptr;
    };
    IRecycledCellView& GetRow(const RowTemplate& rowTemplate);
    RecycledContainer& Pool();
    void Measure();
    void ShowRows();
    void TakeBackRows(int begin, int end);

    IListSource* _source = nullptr;
    RecycledContainer* _pool = nullptr;
    std::optional<RecycledContainer> _ownPool;
    std::vector<Place> _places;
    int _begin = 0, _end = 0; // the places in sight
    Tween _jump;
    Need<Container*> _container{this};
};

} // namespace Corvanne::Core

namespace Corvanne::Utilities {

template <>
struct JsonValue<Core::RowTemplate> {
    static void Read(const Json& json, Core::RowTemplate& value, JsonReader& reader);
    static Json Write(const Core::RowTemplate& value, JsonWriter&) { return value.Path(); }
};

} // namespace Corvanne::Utilities
