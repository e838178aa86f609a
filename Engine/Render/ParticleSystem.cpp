/*
 * Emits, moves and draws small quads that live for a limited time. Each Update first moves the
 * particles at hand, then Emit works out from the elapsed time how many are due, and Add creates
 * them within the limits. Positions are in the node's coordinates or, with StaysBehind, in the
 * world's, and Add, Move and Draw must agree on that. All systems share one total, which Recount
 * brings up to date with this system's own number.
 */
#include "Engine/Render/ParticleSystem.hpp"

#include "Engine/Math/Angle.hpp"
#include "Engine/Time.hpp"

namespace Corvanne {

SCENE_COMPONENT(ParticleSystem);

void ParticleBurst::Describe(MemberTable& table)
{
    table.Member("Time", &ParticleBurst::Time);
    table.Member("Count", &ParticleBurst::Count);
    table.Member("Cycles", &ParticleBurst::Cycles);
    table.Member("Interval", &ParticleBurst::Interval);
}

void ParticleSystem::Describe(MemberTable& table)
{
    Drawable::Describe(table);
    table.Member("PlayOnAwake", &ParticleSystem::PlayOnAwake);
    table.Member("Loop", &ParticleSystem::Loop);
    table.Member("Duration", &ParticleSystem::Duration);
    table.Member("Delay", &ParticleSystem::Delay);
    table.Member("Rate", &ParticleSystem::Rate);
    table.Member("Bursts", &ParticleSystem::Bursts);
    table.Member("MaxParticles", &ParticleSystem::MaxParticles);
    table.Member("Shape", &ParticleSystem::Shape);
    table.Member("Radius", &ParticleSystem::Radius);
    table.Member("ShapeScale", &ParticleSystem::ShapeScale);
    table.Member("Direction", &ParticleSystem::Direction);
    table.Member("Spread", &ParticleSystem::Spread);
    table.Member("StaysBehind", &ParticleSystem::StaysBehind);
    table.Member("Sprites", &ParticleSystem::Sprites);
    table.Member("Colors", &ParticleSystem::Colors);
    table.Member("Lifetime", &ParticleSystem::Lifetime);
    table.Member("Speed", &ParticleSystem::Speed);
    table.Member("Size", &ParticleSystem::Size);
    table.Member("Rotation", &ParticleSystem::Rotation);
    table.Member("Spin", &ParticleSystem::Spin);
    table.Member("Gravity", &ParticleSystem::Gravity);
    table.Member("Drag", &ParticleSystem::Drag);
    table.Member("SizeOverLife", &ParticleSystem::SizeOverLife);
    table.Member("AlphaOverLife", &ParticleSystem::AlphaOverLife);
    table.Member("Additive", &ParticleSystem::Additive);
    table.Member("SortingLayer", &ParticleSystem::SortingLayer);
    table.Member("SortingOrder", &ParticleSystem::SortingOrder);
    table.Method("Play", &ParticleSystem::Play);
    table.Method("Clear", &ParticleSystem::Clear);
}

template <class Action>
void ParticleSystem::Everywhere(Action action)
{
    for (auto system : GetNode().GetAllInChildren<ParticleSystem>(true))
        action(*system);
}

// Starting at -Delay lets the clock reach 0, where emission begins, just when the delay is over.
// Particles already under way stay.
void ParticleSystem::Play()
{
    Everywhere([](ParticleSystem& system) {
        system._playing = true;
        system._time = -system.Delay;
        system._owed = 0;
    });
}

void ParticleSystem::Stop(bool clear)
{
    Everywhere([=](ParticleSystem& system) {
        system._playing = false;
        if (clear)
            system._particles.clear();
    });
}

void ParticleSystem::Clear()
{
    Everywhere([](ParticleSystem& system) { system._particles.clear(); });
}

void ParticleSystem::Enabled()
{
    if (!PlayOnAwake)
        return;
    _playing = true;
    _time = -Delay;
}

// Recount gives the room back to the other systems at once.
void ParticleSystem::Disabled()
{
    _playing = false;
    _particles.clear();
    Recount();
}

void ParticleSystem::Update()
{
    float step = Time::Delta();
    Move(step);
    if (!_playing)
        return;
    Emit(_time, _time + step);
    _time += step;
    if (_time < Duration)
        return;
    // What ran past the end belongs to the next round. With a Duration of 1, a step from 0.95 to
    // 1.05 emits up to 1, sets the clock to 0.05 and then emits from 0 to 0.05. The lower bound
    // keeps fmod from dividing by 0.
    _time = Loop ? std::fmod(_time, std::max(Duration, 0.01f)) : 0;
    _playing = Loop;
    if (Loop)
        Emit(0, _time);
}

// What is due after `from`, up to and including `to`; time 0 itself belongs to the step that begins there.
void ParticleSystem::Emit(float from, float to)
{
    // During the delay `to` is negative and nothing is emitted; a step from -0.02 to 0.03 counts
    // from 0 on.
    from = std::max(from, 0.f);
    to = std::min(to, Duration);
    if (to < from)
        return;
    // A burst with Time 0.5, Interval 0.25 and 3 Cycles falls due at 0.5, 0.75 and 1. A due time
    // equal to `from` counts and one equal to `to` does not, so adjoining steps don't fire it
    // twice.
    for (auto& burst : Bursts)
        for (int cycle = 0; cycle < std::min(burst.Cycles, MostParticles); ++cycle)
            if (float due = burst.Time + cycle * burst.Interval; due >= from && due < to)
                Add(burst.Count);
    // Fractions carry over: at a Rate of 30, a step of 0.05 owes 1.5, so one particle comes now
    // and 0.5 waits. The cap keeps the conversion to int in range. What Add has no room for is not
    // made up later.
    _owed = std::min(_owed + Rate * (to - from), static_cast<float>(MostParticles));
    int whole = static_cast<int>(_owed);
    _owed -= static_cast<float>(whole);
    Add(whole);
}

float ParticleSystem::Pick(Vector2 range)
{
    constexpr int steps = 1 << 20;
    return Lerp(range.x, range.y, static_cast<float>(_random.Next(steps)) / steps);
}

void ParticleSystem::Add(int count)
{
    auto world = StaysBehind ? GetNode().WorldMatrix() : Affine();
    // The tightest limit wins: with 480 of 500 particles present, at most 20 are added. A negative
    // result adds none.
    for (count = std::min({count, MaxParticles - Count(), MostParticles - _all}); count > 0; --count) {
        float angle = Radians(Direction + Pick({-Spread, Spread}));
        Vector2 place;
        if (Shape == ParticleShape::Circle) {
            angle = Radians(Pick({0, 360}));
            // The root spreads them evenly over the area.
            place = Vector2{std::cos(angle), std::sin(angle)} * ShapeScale * (Radius * std::sqrt(Pick({0, 1})));
        } else if (Shape == ParticleShape::Box) {
            place = ShapeScale * Vector2{Pick({-0.5f, 0.5f}), Pick({-0.5f, 0.5f})};
        }
        auto velocity = Vector2{std::cos(angle), std::sin(angle)} * Pick(Speed);
        // The least lifetime keeps Draw from dividing by 0.
        _particles.push_back({world.Apply(place), world.ApplyDirection(velocity), 0, std::max(Pick(Lifetime), 0.01f),
                              Pick(Size), Pick(Rotation), Pick(Spin), _random.Next(static_cast<int>(Sprites.size())),
                              Colors.empty() ? Color{} : Colors[_random.Next(static_cast<int>(Colors.size()))]});
    }
    Recount();
}

void ParticleSystem::Move(float step)
{
    auto pull = Gravity * step;
    // Velocities of particles that stay behind are the world's, so the pull has to be converted as
    // well.
    if (StaysBehind && Gravity != Vector2{})
        pull = GetNode().WorldMatrix().ApplyDirection(pull);
    // As a power of the time, the loss doesn't depend on the frame rate: with a Drag of 0.5, two
    // steps of half a second keep about 0.707 each, together 0.5.
    float kept = std::pow(1 - std::clamp(Drag, 0.f, 0.999f), step);
    for (auto& particle : _particles) {
        particle.age += step;
        particle.velocity = (particle.velocity + pull) * kept;
        particle.position += particle.velocity * step;
        particle.rotation += particle.spin * step;
    }
    std::erase_if(_particles, [](auto& particle) { return particle.age >= particle.lifetime; });
    Recount();
}

void ParticleSystem::Draw(DrawList& list, const DrawState& state)
{
    list.SetBlend(Additive ? Blend::Additive : Blend::Normal);
    // Only the position is brought back from the world; rotation and size are applied in the
    // node's coordinates.
    auto back = StaysBehind ? state.World.Inverse() : Affine();
    auto one = state;
    for (auto& particle : _particles) {
        float age = particle.age / particle.lifetime;
        float width = particle.size * SizeOverLife.Evaluate(age);
        if (width <= 0)
            continue;
        auto color = particle.color;
        color.a *= AlphaOverLife.Evaluate(age);
        one.Pixels = state.Pixels * Affine::Make(back.Apply(particle.position), particle.rotation, {1, 1});
        if (Sprites.empty()) {
            list.Quad(one, {}, {-width / 2, -width / 2, width, width}, color);
            continue;
        }
        // One texture serves all sizes: the largest.
        auto& sprite = Sprites[particle.sprite];
        auto natural = sprite.NaturalSize();
        if (natural.x <= 0)
            continue;
        float height = width * natural.y / natural.x;
        float largest = Size.y * state.PixelsPerUnit;
        list.Quad(one, sprite.At({largest, largest * natural.y / natural.x}), {-width / 2, -height / 2, width, height},
                  color);
    }
}

} // namespace Corvanne
