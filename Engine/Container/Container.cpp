/*
 * Binds objects, injects them, starts them, ticks them and ends them. Add records an entry; Build,
 * or Add itself once Build has begun, has InitializeNew inject what waits and then initialise it.
 * Inject walks an object's needs, and these come back through Find, which remembers what it finds
 * here and otherwise asks the parent. The stack of classes being injected is shared by all
 * containers and serves the error messages.
 */
#include "Engine/Container/Container.hpp"

#include "Engine/Container/GuiPages.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"

#include <cxxabi.h>
#include <fmt/format.h>
#include <ranges>

namespace Corvanne {

namespace {

std::vector<const std::type_info*> injecting;

// Where the Construct of an A makes a B and B's injection fails, this gives "needed by A -> B".
std::string Chain()
{
    std::string text;
    for (auto type : injecting)
        text += (text.empty() ? "" : " -> ") + TypeName(*type);
    return text.empty() ? "asked for directly" : "needed by " + text;
}

} // namespace

// Takes the description of a pointer type, which typeid(T*) gives even while T is merely declared.
// The cast is unchecked, so any other description would be misread.
const std::type_info& ClassPointedTo(const std::type_info& pointer)
{
    return *static_cast<const abi::__pbase_type_info&>(pointer).__pointee;
}

void* FindPart(Object& object, const std::type_info& type)
{
    // A dynamic_cast to a class that is known only by its description, as the C++ ABI has it.
    auto described = [](const std::type_info& type) { return static_cast<const abi::__class_type_info*>(&type); };
    return abi::__dynamic_cast(&object, described(typeid(Object)), described(type), -1);
}

Container::ChainLink::ChainLink(const std::type_info& type) { injecting.push_back(&type); }
Container::ChainLink::~ChainLink() { injecting.pop_back(); }

std::shared_ptr<Container> Container::Create(std::shared_ptr<Container> parent)
{
    auto container = std::make_shared<Container>();
    container->_parent = std::move(parent);
    return container;
}

std::shared_ptr<Container> Container::Of(const Object& object)
{
    auto scope = object.Scope();
    // The void pointer holds the address of the Object part, so the way back to Container leads
    // through Object. An empty scope gives null.
    return {scope, static_cast<Container*>(static_cast<Object*>(scope.get()))};
}

Container::~Container() { _ticking.Dispose(); }

// Appends at the end, so needs are filled in the order of their construction. Nothing takes one
// out again: it must live as long as its owner, as a member does.
NeedBase::NeedBase(Object* owner)
{
    auto last = &owner->_needs;
    while (*last)
        last = &(*last)->_next;
    *last = this;
}

void Container::Inject(Object& object)
{
    // Comes first so that Construct can already reach this container through Of. The reference is
    // weak: an object does not keep its container alive.
    object.SetScope(weak_from_this());
    ChainLink link(typeid(object));
    for (auto need = object._needs; need; need = need->_next)
        need->Fill(*this);
    object.Construct();
}

std::vector<const std::type_info*> Container::NeedsOf(const Object& object)
{
    std::vector<const std::type_info*> classes;
    for (auto need = object._needs; need; need = need->_next)
        classes.push_back(&need->Class());
    return classes;
}

void Container::Add(std::shared_ptr<Object> object, std::string id, bool inject)
{
    // An object bound again, say under a second id, gets an entry that counts as injected and
    // initialised, so that neither happens twice.
    auto bound = std::ranges::any_of(_entries, [&](auto& entry) { return entry.object == object; });
    _entries.push_back({std::move(object), std::move(id), inject && !bound, bound});
    _found.clear();
    if (_built)
        InitializeNew();
}

void Container::Unbind(const Object& object)
{
    std::erase_if(_entries, [&](auto& entry) { return entry.object.get() == &object; });
    std::erase_if(_tickables, [&](auto tickable) { return dynamic_cast<Object*>(tickable) == &object; });
    std::erase_if(_lateTickables, [&](auto tickable) { return dynamic_cast<Object*>(tickable) == &object; });
    _found.clear();
}

// With just a Derived bound, asking for Base gives the Derived. With one Base and one Derived, the
// Base wins as the exact class. With two Deriveds, or two exact ones, it throws.
void* Container::Find(const std::type_info& type, std::string_view id)
{
    auto& known = _found[type];
    for (auto& [knownId, pointer] : known)
        if (knownId == id)
            return pointer;

    std::vector<Object*> matches;
    Object* exact = nullptr;
    int exactCount = 0;
    for (auto& entry : _entries) {
        if (entry.id != id || !FindPart(*entry.object, type) ||
            std::ranges::find(matches, entry.object.get()) != matches.end())
            continue;
        matches.push_back(entry.object.get());
        auto& object = *entry.object;
        if (typeid(object) == type)
            exact = &object, ++exactCount;
    }
    // The parent's answer is not remembered here: a later Add there clears the parent's memory,
    // not this one.
    if (matches.empty())
        return _parent ? _parent->Find(type, id) : nullptr;
    if (matches.size() > 1 && exactCount != 1) {
        std::string names;
        for (Object& match : matches | std::views::transform([](auto found) -> Object& { return *found; }))
            names += (names.empty() ? "" : ", ") + TypeName(typeid(match));
        throw ContainerError(fmt::format("{} things could be meant ({}), {}", matches.size(), names, Chain()));
    }
    // The wanted part can lie at another address than the object, and TryResolve casts the void
    // pointer straight to its type.
    auto found = FindPart(matches.size() > 1 ? *exact : *matches.front(), type);
    known.emplace_back(id, found);
    return found;
}

void Container::FailMissing(const std::type_info& type, std::string_view id)
{
    auto name = id.empty() ? TypeName(type) : fmt::format("{} \"{}\"", TypeName(type), id);
    throw ContainerError(fmt::format("{} is not bound, {}", name, Chain()));
}

void Container::Build()
{
    _built = true;
    InitializeNew();
    _ticking.Add(FrameLoop::Every(FramePhase::Update, [this] { Tick(false); }));
    _ticking.Add(FrameLoop::Every(FramePhase::LateUpdate, [this] { Tick(true); }));
}

void Container::InitializeNew()
{
    // Bindings may come while others are injected or initialised, so both walks go by position.
    for (std::size_t i = 0; i < _entries.size(); ++i)
        if (std::exchange(_entries[i].awaitsInjection, false))
            Inject(*std::shared_ptr(_entries[i].object));
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        // Marked before Initialize runs, so that a nested run, started by an Add, passes over it.
        // If Initialize throws, Dispose still reaches the object.
        if (std::exchange(_entries[i].initialized, true))
            continue;
        auto object = _entries[i].object;
        if (auto tickable = dynamic_cast<ITickable*>(object.get()))
            _tickables.push_back(tickable);
        if (auto tickable = dynamic_cast<ILateTickable*>(object.get()))
            _lateTickables.push_back(tickable);
        if (auto page = dynamic_cast<IGuiRenderable*>(object.get()))
            _ticking.Add(GuiPages::Add(*page));
        if (auto initializable = dynamic_cast<IInitializable*>(object.get()))
            initializable->Initialize();
    }
}

void Container::Tick(bool late)
{
    auto keepAlive = shared_from_this();
    auto each = [&](auto& tickables, auto tick) {
        // Size and _disposed are read anew at each step, since a tick may bind something or
        // dispose the container.
        for (std::size_t i = 0; i < tickables.size() && !_disposed; ++i) {
            try {
                tick(*tickables[i]);
            } catch (...) {
                Log::Exception(std::current_exception(), "A tick failed");
            }
        }
    };
    if (late)
        each(_lateTickables, [](ILateTickable& tickable) { tickable.LateTick(); });
    else
        each(_tickables, [](ITickable& tickable) { tickable.Tick(); });
}

void Container::Dispose()
{
    if (std::exchange(_disposed, true))
        return;
    _ticking.Dispose();
    std::vector<Object*> done;
    for (auto i = _entries.size(); i-- > 0;) {
        auto object = _entries[i].object;
        auto disposable = dynamic_cast<IDisposable*>(object.get());
        if (!disposable || std::ranges::find(done, object.get()) != done.end())
            continue;
        // Noted before the call, so an object with several bindings is disposed once, at its
        // newest. Its first entry tells whether it was initialised; later ones start out marked.
        done.push_back(object.get());
        // Where the building failed half-way, the rest has not got what it needs, and has nothing to end.
        if (!std::ranges::find(_entries, object, &Entry::object)->initialized)
            continue;
        try {
            disposable->Dispose();
        } catch (...) {
            auto& failed = *object;
            Log::Exception(std::current_exception(), "Disposing " + TypeName(typeid(failed)) + " failed");
        }
    }
}

} // namespace Corvanne
