#pragma once

#include "Engine/Motion/Curve.hpp"
#include "Engine/Render/Drawable.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Utilities/Random.hpp"

namespace Corvanne {

enum class ParticleShape { Point, Circle, Box };
constexpr auto EnumTable(ParticleShape) { return Utilities::OwnNames<ParticleShape>(); }

// Many particles at once, some of them repeatedly.
struct ParticleBurst {
    float Time = 0;
    int Count = 10;
    int Cycles = 1;
    float Interval = 0.1f; // between the cycles
    static void Describe(MemberTable& table);
};

// A shower of small pictures: confetti, sparkles, steam. Lengths are in the node's units, so the same component serves
// the world and a canvas. A range is [from, to]; every particle takes its own value from it.
class ParticleSystem final : public Drawable {
public:
    static constexpr int MostParticles = 2000; // of all systems together

    // ---- Emission
    bool PlayOnAwake = true; // whenever it becomes active
    bool Loop = false;
    float Duration = 1; // of one round of emission
    float Delay = 0;
    float Rate = 0; // particles a second
    std::vector<ParticleBurst> Bursts;
    int MaxParticles = 500;

    // ---- Where they begin and fly
    ParticleShape Shape = ParticleShape::Point;
    float Radius = 1;         // of a circle; from there they fly outwards
    Vector2 ShapeScale{1, 1}; // size of a box; stretches a circle
    float Direction = 90;     // degrees from the right, for points and boxes
    float Spread = 0;         // degrees to both sides of it
    bool StaysBehind = false; // what has left the node no longer moves with it

    // ---- Each particle
    std::vector<Sprite> Sprites; // one of them by chance
    std::vector<Color> Colors{{}};
    Vector2 Lifetime{1, 1};
    Vector2 Speed{1, 1};
    Vector2 Size{0.2f, 0.2f}; // its width
    Vector2 Rotation;
    Vector2 Spin; // degrees a second
    Vector2 Gravity;
    float Drag = 0; // share of the speed that is lost in a second
    Curve SizeOverLife = Curve::Constant(1);
    Curve AlphaOverLife = Curve::Constant(1);
    bool Additive = false; // lights up what is behind

    SortingLayer SortingLayer = SortingLayer::Default;
    int SortingOrder = 0;

    // All three also reach the particle systems below the node.
    void Play();
    void Stop(bool clear = false); // particles that are under way go on unless they are cleared
    void Clear();
    bool IsPlaying() const { return _playing || !_particles.empty(); }
    int Count() const { return static_cast<int>(_particles.size()); }

    ~ParticleSystem() override { _all -= _counted; }
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Draw(DrawList& list, const DrawState& state) override;
    DrawOrder Order() const override { return {SortingLayer, SortingOrder}; }
    static void Describe(MemberTable& table);

private:
    struct Particle {
        Vector2 position, velocity; // the node's, or the world's for those that stay behind
        float age, lifetime, size, rotation, spin;
        int sprite;
        Color color;
    };
    template <class Action>
    void Everywhere(Action action);
    void Emit(float from, float to);
    void Add(int count);
    void Move(float step);
    void Recount() { _all += Count() - std::exchange(_counted, Count()); }
    float Pick(Vector2 range);

    static inline int _all = 0; // particles of all systems
    int _counted = 0;           // how many of them are this one's
    std::vector<Particle> _particles;
    Utilities::Random _random{1};
    float _time = 0;
    float _owed = 0; // parts of particles that the rate has not yet made whole
    bool _playing = false;
};

} // namespace Corvanne
