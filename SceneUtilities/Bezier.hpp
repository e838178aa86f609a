// Curves that scenes can hold, and a walker along them.
#pragma once

#include "Engine/Scene/Node.hpp"
#include "Utilities/EnumTable.hpp"

#include <vector>

namespace Corvanne::Utilities {

// Points of quadratic and cubic curves; t runs from 0 to 1.
class Bezier {
public:
    using Point = Vector3;
    static Point GetPoint(Point p0, Point p1, Point p2, float t);
    static Point GetFirstDerivative(Point p0, Point p1, Point p2, float t);
    static Point GetPoint(Point p0, Point p1, Point p2, Point p3, float t);
    static Point GetFirstDerivative(Point p0, Point p1, Point p2, Point p3, float t);
};

// One cubic curve. Its points are kept in the node's own coordinates and given in the world's.
class BezierCurve final : public Component {
public:
    std::vector<Vector3> Points = {{1, 0}, {2, 0}, {3, 0}, {4, 0}};

    Vector3 GetPoint(float t) const;
    Vector3 GetVelocity(float t) const;
    Vector3 GetDirection(float t) const;
    void Reset() { Points = {{1, 0}, {2, 0}, {3, 0}, {4, 0}}; }
    static void Describe(MemberTable& table);
};

// How the two handles of a junction go together.
enum class BezierControlPointMode { Free, Aligned, Mirrored };
constexpr auto EnumTable(BezierControlPointMode) { return Utilities::OwnNames<BezierControlPointMode>(); }

// A chain of cubic curves, open or closed. Every third point is a junction, the others are its handles.
class BezierSpline final : public Component {
public:
    BezierSpline() { Reset(); }

    bool Loop() const { return _loop; }
    void SetLoop(bool loop);
    int ControlPointCount() const { return static_cast<int>(_points.size()); }
    int CurveCount() const { return (ControlPointCount() - 1) / 3; }
    Vector3 GetControlPoint(int index) const { return _points.at(static_cast<std::size_t>(index)); }
    // A junction takes its handles along.
    void SetControlPoint(int index, Vector3 point);
    BezierControlPointMode GetControlPointMode(int index) const { return _modes.at(ModeOf(index)); }
    void SetControlPointMode(int index, BezierControlPointMode mode);

    std::vector<double> GetSizes() const; // an estimate of each curve's length
    Vector3 GetPoint(float t) const;
    Vector3 GetPoint(std::pair<int, double> place) const; // curve and t, in the node's own coordinates
    Vector3 GetVelocity(float t) const;
    Vector3 GetDirection(float t) const;
    void AddCurve();
    void Reset();

    void Created() override;
    static void Describe(MemberTable& table);

private:
    static std::size_t ModeOf(int index) { return static_cast<std::size_t>((index + 1) / 3); }
    Vector3& At(int index) { return _points[static_cast<std::size_t>(index)]; }
    std::pair<int, float> CurveAt(float t) const; // its first point, and t on it
    void EnforceMode(int index);

    std::vector<Vector3> _points;
    std::vector<BezierControlPointMode> _modes;
    bool _loop = false;
};

enum class SplineWalkerMode { Once, Loop, PingPong };
constexpr auto EnumTable(SplineWalkerMode) { return Utilities::OwnNames<SplineWalkerMode>(); }

// Moves its node along a spline.
class SplineWalker final : public Component {
public:
    Handle<BezierSpline> Spline;
    float Duration = 1; // seconds for the whole way
    bool LookForward = false;
    SplineWalkerMode Mode = SplineWalkerMode::Once;
    float Progress = 0;

    void Update() override;
    static void Describe(MemberTable& table);

private:
    bool _goingForward = true;
};

} // namespace Corvanne::Utilities
