#include "Engine/Container/Container.hpp"
#include "Engine/Flows/FrameLoop.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Engine {

namespace {

struct IHeat {
    virtual int Degrees() = 0;
    virtual ~IHeat() = default;
};
struct Baker;
struct Oven : Object, IHeat, IInitializable, IDisposable, ITickable {
    Baker* baker = nullptr;
    std::string log;
    void Construct(Baker& needed) { baker = &needed; }
    int Degrees() override { return 200; }
    void Initialize() override { log += baker ? "init " : "early "; }
    void Tick() override { log += "tick "; }
    void Dispose() override { log += "dispose "; }
};
struct Baker : Object {
    IHeat* heat = nullptr;
    Object* spare = nullptr;
    std::string name;
    explicit Baker(std::string name = "first") : name(std::move(name)) {}
    void Construct(IHeat& needed, Named<Baker*, "spare"> other) { heat = &needed, spare = other; }
};
struct Guild : Object {
    std::size_t members = 0;
    void Construct(All<Baker> all) { members = all.size(); }
};
struct MasterBaker : Baker {
    using Inherits = Baker;
    Guild* guild = nullptr;
    void Construct(Guild* optional) { guild = optional; }
};
struct Shop : Object {
    void Construct(Guild&) {}
};

} // namespace

TEST(Container, InjectsCyclesByInterfaceAndIdAndRunsHooksOnceAnObject)
{
    auto container = Container::Create();
    auto& oven = container->Bind<Oven>();
    container->BindReady(oven, "hot");
    auto& baker = container->Bind<Baker>();
    auto& spare = container->BindNamed<Baker>("spare", "second");
    auto& guild = container->Bind<Guild>();
    container->Build();
    EXPECT_EQ(oven.baker, &baker);
    EXPECT_EQ(baker.heat->Degrees(), 200);
    EXPECT_EQ(baker.spare, &spare);
    EXPECT_EQ(guild.members, 2u);
    EXPECT_EQ(&container->Resolve<IHeat>("hot"), &oven);

    auto module = Container::Create(container);
    auto& master = module->Bind<MasterBaker>();
    module->Build();
    EXPECT_EQ(master.heat, &oven);
    EXPECT_EQ(master.guild, &guild);
    EXPECT_EQ(&module->Resolve<Baker>(), &master); // the child's binding hides the parent's
    FrameLoop::RunFrame(0.01);
    module->Dispose();
    container->Dispose();
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(oven.log, "init tick dispose ");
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
    EXPECT_THROW(container->Build(), ContainerError);
    container->Dispose();
    EXPECT_EQ(oven.log, "");
}

} // namespace Corvanne::Engine
