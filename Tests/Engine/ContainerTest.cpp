/*
 * Follows the container from binding through Build, which fills Need fields and runs hooks, to
 * frame ticks and Dispose. Oven and Baker need each other, so neither can be completed first. The
 * food types mix plain, virtual and private bases, so that a lookup has to return the right part
 * of an object. The last tests cover a Build that fails and the teardown after it.
 */
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/FrameLoop.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

namespace {

struct IHeat {
    virtual int Degrees() = 0;
    virtual ~IHeat() = default;
};
struct Baker : Object {
    Need<IHeat> heat{this};
    Need<Baker*, "spare"> spare{this};
    std::string name;
    explicit Baker(std::string name = "first") : name(std::move(name)) {}
};
struct Oven : Object, IHeat, IInitializable, IDisposable, ITickable {
    Need<Baker> baker{this};
    std::string log;
    // Writes "given" if the needs were filled before this hook ran, "early" if not.
    void Construct() override { log += baker ? "given " : "early "; }
    int Degrees() override { return 200; }
    void Initialize() override { log += "init "; }
    void Tick() override { log += "tick "; }
    void Dispose() override { log += "dispose "; }
};
struct Guild : Object {
    Need<All<Baker>> members{this};
};
struct MasterBaker : Baker {
    Need<Guild*> guild{this};
};
struct Shop : Object {
    Need<Guild> guild{this};
};

struct IFlour;
struct ISugar;
struct Mixer : Object {
    Need<IFlour> flour{this};
    Need<ISugar> sugar{this};
    // A pointer type makes the need optional: nothing is bound as "brown", yet Build does not
    // throw and leaves it empty.
    Need<ISugar*, "brown"> brown{this};
    Need<All<IFlour>> sacks{this};
};
struct IGoods {
    int price = 1;
    virtual ~IGoods() = default;
};
struct IFlour : virtual IGoods {
    virtual int Grind() { return 3; }
};
struct ISugar : virtual IGoods {
    virtual int Sweeten() { return 4; }
};
struct Hidden {
    virtual ~Hidden() = default;
};
// Object is not the first base, so a lookup must adjust the pointer. IFlour and ISugar share one
// virtual IGoods, which leaves a single price and an unambiguous cast.
struct Larder : IFlour, Object, ISugar, Hidden {
    int Sweeten() override { return price + 5; }
};
struct Cellar : Object, private Hidden, IFlour {
    int Grind() override { return price + 6; }
};

} // namespace

TEST(Container, InjectsCyclesByInterfaceAndIdAndRunsHooksOnceAnObject)
{
    auto container = Container::Create();
    auto& oven = container->Bind<Oven>();
    // This binds the same oven again under an id; its log must still show each hook once.
    container->BindReady(oven, "hot");
    auto& baker = container->Bind<Baker>();
    auto& spare = container->BindNamed<Baker>("spare", "second");
    auto& guild = container->Bind<Guild>();
    container->Build();
    EXPECT_EQ(oven.baker, &baker);
    EXPECT_EQ(baker.heat->Degrees(), 200);
    EXPECT_EQ(baker.spare, &spare);
    EXPECT_EQ(guild.members->size(), 2u);
    EXPECT_EQ(&container->Resolve<IHeat>("hot"), &oven);

    auto module = Container::Create(container);
    auto& master = module->Bind<MasterBaker>();
    module->Build();
    // The module has no oven, so the need is met from the parent.
    EXPECT_EQ(master.heat, &oven);
    EXPECT_EQ(master.guild, &guild);
    EXPECT_EQ(&module->Resolve<Baker>(), &master); // the child's binding hides the parent's
    FrameLoop::RunFrame(0.01);
    module->Dispose();
    container->Dispose();
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(oven.log, "given init tick dispose ");
}

TEST(Container, FindsThePartOfAnObjectThatWasAskedFor)
{
    auto container = Container::Create();
    auto& mixer = container->Bind<Mixer>();
    auto& larder = container->Bind<Larder>();
    auto& cellar = container->BindNamed<Cellar>("below");
    container->Build();
    EXPECT_EQ(mixer.flour, static_cast<IFlour*>(&larder));
    EXPECT_EQ(mixer.flour->Grind(), 3);
    // price is 1, so the Larder gives 1 + 5 = 6 and the Cellar further down 1 + 6 = 7.
    EXPECT_EQ(mixer.sugar->Sweeten(), 6);
    EXPECT_FALSE(mixer.brown);
    EXPECT_EQ(*mixer.sacks, (All<IFlour>{&larder, &cellar}));
    EXPECT_EQ(mixer.sacks->back()->Grind(), 7);
    // The Cellar is an IGoods too, but it is bound under an id, so a lookup without one finds the
    // Larder.
    EXPECT_EQ(&container->Resolve<IGoods>(), static_cast<IGoods*>(&larder));
    EXPECT_EQ(&container->Resolve<Hidden>(), static_cast<Hidden*>(&larder));
    EXPECT_FALSE(container->TryResolve<Hidden>("below")); // what a class keeps to itself is nobody's need
}

TEST(Container, ErrorsNameWhatIsMissingOrAmbiguousAndWhoNeedsIt)
{
    auto message = [](auto bind) -> std::string {
        auto container = Container::Create();
        bind(*container);
        try {
            container->Build();
            return "none";
        } catch (const ContainerError& error) {
            return error.what();
        }
    };
    EXPECT_EQ(message([](Container& c) { c.Bind<Shop>(); }), "Guild is not bound, needed by Shop");
    EXPECT_EQ(message([](Container& c) {
                  c.Bind<Oven>();
                  c.Bind<Baker>();
                  c.Bind<Baker>();
              }),
              "2 things could be meant (Baker, Baker), needed by Oven");
}

// A scene whose making fails is taken down again.
TEST(Container, EndsOnlyWhatHasBegun)
{
    auto container = Container::Create();
    container->Bind<Shop>(); // there is no guild
    auto& oven = container->Bind<Oven>();
    // Build fails before the oven's Construct or Initialize has run, so Dispose must skip its hook
    // as well.
    EXPECT_THROW(container->Build(), ContainerError);
    container->Dispose();
    EXPECT_EQ(oven.log, "");
}

} // namespace Corvanne
