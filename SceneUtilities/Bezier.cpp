/*
 * Computes points and directions on Bezier curves and moves a node along them. A spline is a row
 * of cubic curves in which neighbours share a junction point; every third point is a junction,
 * with a handle on each side and a mode that ties the two handles together. Each edit goes through
 * EnforceMode, which puts the opposite handle right. Points are kept in the node's own space and
 * brought into the world on reading. SplineWalker advances a progress from 0 to 1 each frame and
 * asks the spline for the place.
 */
#include "SceneUtilities/Bezier.hpp"

#include "Engine/Math/Angle.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(BezierCurve);
SCENE_COMPONENT(BezierSpline);
SCENE_COMPONENT(SplineWalker);

namespace {

Vector3 Normalized(Vector3 way)
{
    // Too short a vector gives zero instead of a division by almost nothing.
    auto length = way.Length();
    return length > 0.00001f ? way * (1 / length) : Vector3();
}

Vector3 ToWorld(const Node& node, Vector3 point)
{
    // The matrix acts on x and y only; z is merely shifted by the node's.
    return {node.WorldMatrix().Apply(point.Flat()), point.z + node.WorldZ()};
}

} // namespace

// ---- Bezier

Vector3 Bezier::GetPoint(Point p0, Point p1, Point p2, float t)
{
    t = std::clamp(t, 0.f, 1.f);
    auto s = 1 - t;
    return p0 * (s * s) + p1 * (2 * s * t) + p2 * (t * t);
}

Vector3 Bezier::GetFirstDerivative(Point p0, Point p1, Point p2, float t)
{
    return (p1 - p0) * (2 * (1 - t)) + (p2 - p1) * (2 * t);
}

Vector3 Bezier::GetPoint(Point p0, Point p1, Point p2, Point p3, float t)
{
    t = std::clamp(t, 0.f, 1.f);
    auto s = 1 - t;
    // The weights add up to 1: at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8.
    return p0 * (s * s * s) + p1 * (3 * s * s * t) + p2 * (3 * s * t * t) + p3 * (t * t * t);
}

Vector3 Bezier::GetFirstDerivative(Point p0, Point p1, Point p2, Point p3, float t)
{
    t = std::clamp(t, 0.f, 1.f);
    auto s = 1 - t;
    return (p1 - p0) * (3 * s * s) + (p2 - p1) * (6 * s * t) + (p3 - p2) * (3 * t * t);
}

// ---- BezierCurve

void BezierCurve::Describe(MemberTable& table) { table.Member("Points", &BezierCurve::Points); }

Vector3 BezierCurve::GetPoint(float t) const
{
    return ToWorld(GetNode(), Bezier::GetPoint(Points.at(0), Points.at(1), Points.at(2), Points.at(3), t));
}

Vector3 BezierCurve::GetVelocity(float t) const
{
    auto way = Bezier::GetFirstDerivative(Points.at(0), Points.at(1), Points.at(2), Points.at(3), t);
    // A velocity is a difference, not a place, so the node's position, which ToWorld adds, is
    // taken off again.
    return ToWorld(GetNode(), way) - GetNode().WorldPosition();
}

Vector3 BezierCurve::GetDirection(float t) const { return Normalized(GetVelocity(t)); }

// ---- BezierSpline

void BezierSpline::Describe(MemberTable& table)
{
    table.Member("Points", &BezierSpline::_points);
    table.Member("Modes", &BezierSpline::_modes);
    table.Member("Loop", &BezierSpline::_loop);
}

void BezierSpline::Created()
{
    // For example, 7 points make 2 curves and need 3 modes.
    if (_points.size() < 4 || _points.size() % 3 != 1 || static_cast<int>(_modes.size()) != CurveCount() + 1)
        throw std::runtime_error("a spline has three points a curve and one more, and a mode for each junction");
}

void BezierSpline::Reset()
{
    _points = {{1, 0}, {2, 0}, {3, 0}, {4, 0}};
    _modes = {BezierControlPointMode::Free, BezierControlPointMode::Free};
}

void BezierSpline::SetLoop(bool loop)
{
    _loop = loop;
    if (!loop)
        return;
    _modes.back() = _modes.front();
    // Moves nothing at the start, but lays the last point on the first and enforces their common
    // mode.
    SetControlPoint(0, _points.front());
}

void BezierSpline::SetControlPoint(int index, Vector3 point)
{
    int last = ControlPointCount() - 1;
    // Measured before any point changes, since the handles must move by the same amount.
    auto move = point - GetControlPoint(index);
    auto take = [&](int handle) {
        if (handle >= 0 && handle <= last)
            At(handle) = At(handle) + move;
    };
    // A junction takes its handles along: moving point 3 also moves 2 and 4. In a loop the first
    // and last points are one junction, with handles 1 and last - 1.
    if (index % 3 == 0) {
        if (_loop && (index == 0 || index == last)) {
            take(1);
            take(last - 1);
            _points.front() = _points.back() = point;
        } else {
            take(index - 1);
            take(index + 1);
        }
    }
    At(index) = point;
    EnforceMode(index);
}

void BezierSpline::SetControlPointMode(int index, BezierControlPointMode mode)
{
    auto place = ModeOf(index);
    _modes.at(place) = mode;
    if (_loop && place == 0)
        _modes.back() = mode;
    else if (_loop && place == _modes.size() - 1)
        _modes.front() = mode;
    EnforceMode(index);
}

void BezierSpline::EnforceMode(int index)
{
    auto place = ModeOf(index);
    auto mode = _modes[place];
    // The ends of an open spline have a single handle, so there is nothing to match.
    if (mode == BezierControlPointMode::Free || (!_loop && (place == 0 || place == _modes.size() - 1)))
        return;
    int count = ControlPointCount(), middle = static_cast<int>(place) * 3;
    // Wraps around the loop: with 7 points, the junctions at 0 and 6 both have handles 5 and 1.
    int before = middle - 1 < 0 ? count - 2 : middle - 1;
    int after = middle + 1 >= count ? 1 : middle + 1;
    // The handle on the edited side stays and the other one follows; for the junction itself, the
    // one before it stays.
    int fixed = index <= middle ? before : after, enforced = index <= middle ? after : before;
    auto tangent = At(middle) - At(fixed);
    // Aligned keeps the other handle's own length; otherwise it mirrors the fixed one. With the
    // junction at x = 3 and the fixed handle at 2, the mirrored one lands at 4.
    if (mode == BezierControlPointMode::Aligned)
        tangent = Normalized(tangent) * (At(middle) - At(enforced)).Length();
    At(enforced) = At(middle) + tangent;
}

void BezierSpline::AddCurve()
{
    auto last = _points.back();
    for (float step : {1.f, 2.f, 3.f})
        _points.push_back(last + Vector3{step, 0});
    _modes.push_back(_modes.back());
    // This was the last point and is now a junction, so the first new handle must follow its mode.
    EnforceMode(ControlPointCount() - 4);
    if (!_loop)
        return;
    _points.back() = _points.front();
    _modes.back() = _modes.front();
    EnforceMode(0);
}

std::vector<double> BezierSpline::GetSizes() const
{
    std::vector<double> sizes;
    for (std::size_t i = 0; i + 3 < _points.size(); i += 3) {
        auto p = &_points[i];
        // Estimates the length as the mean of the straight way and the way through the handles, in
        // the spline's own space.
        sizes.push_back(
            ((p[3] - p[0]).Length() + (p[1] - p[0]).Length() + (p[2] - p[1]).Length() + (p[3] - p[2]).Length()) / 2);
    }
    return sizes;
}

std::pair<int, float> BezierSpline::CurveAt(float t) const
{
    // Without this, t = 1 would name a curve past the last one.
    if (t >= 1)
        return {ControlPointCount() - 4, 1.f};
    t = std::clamp(t, 0.f, 1.f) * static_cast<float>(CurveCount());
    auto curve = static_cast<int>(t);
    // Gives the index of the curve's first point, not its number: with 2 curves, 0.75 becomes 1.5,
    // hence point 3 and part 0.5.
    return {curve * 3, t - static_cast<float>(curve)};
}

Vector3 BezierSpline::GetPoint(std::pair<int, double> place) const
{
    // Here the pair holds a curve's number, and the result stays in the spline's own space.
    auto first = place.first * 3;
    return Bezier::GetPoint(GetControlPoint(first), GetControlPoint(first + 1), GetControlPoint(first + 2),
                            GetControlPoint(first + 3), static_cast<float>(place.second));
}

Vector3 BezierSpline::GetPoint(float t) const
{
    auto [first, part] = CurveAt(t);
    return ToWorld(GetNode(), GetPoint(std::pair<int, double>(first / 3, part)));
}

Vector3 BezierSpline::GetVelocity(float t) const
{
    auto [first, part] = CurveAt(t);
    auto way = Bezier::GetFirstDerivative(GetControlPoint(first), GetControlPoint(first + 1),
                                          GetControlPoint(first + 2), GetControlPoint(first + 3), part);
    return ToWorld(GetNode(), way) - GetNode().WorldPosition();
}

Vector3 BezierSpline::GetDirection(float t) const { return Normalized(GetVelocity(t)); }

// ---- SplineWalker

void SplineWalker::Describe(MemberTable& table)
{
    table.Member("Spline", &SplineWalker::Spline).Required();
    table.Member("Duration", &SplineWalker::Duration);
    table.Member("LookForward", &SplineWalker::LookForward);
    table.Member("Mode", &SplineWalker::Mode);
    table.Member("Progress", &SplineWalker::Progress);
}

void SplineWalker::Update()
{
    if (!Spline)
        return;
    // Without a duration the whole way is done in one step.
    auto step = Duration > 0 ? Time::Delta() / Duration : 1;
    Progress += _goingForward ? step : -step;
    // Carries the overshoot over: from 1.1, Loop goes on at 0.1, while the mode that turns back
    // goes to 0.9.
    if (_goingForward && Progress > 1) {
        if (Mode == SplineWalkerMode::Once)
            Progress = 1;
        else if (Mode == SplineWalkerMode::Loop)
            Progress -= 1;
        else
            Progress = 2 - Progress, _goingForward = false;
    } else if (Progress < 0) {
        Progress = -Progress;
        _goingForward = true;
    }
    GetNode().SetLocalPosition(Spline->GetPoint(Progress));
    if (!LookForward)
        return;
    auto way = Spline->GetDirection(Progress);
    GetNode().SetLocalRotation(Degrees(std::atan2(way.y, way.x)));
}

} // namespace Corvanne::Utilities
