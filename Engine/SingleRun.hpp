#pragma once

#include "Engine/Observables/Subscription.hpp"

#include <chrono>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

namespace Corvanne {

// Keeps a folder to one run of the program: two would overwrite each other's files. The lock is the system's own, on
// the folder itself, so it is free again however a program ends. A second one hands the running program the link with
// which it was started.
class SingleRun final {
public:
    explicit SingleRun(std::filesystem::path folder) : _folder(std::move(folder)) {}
    SingleRun(const SingleRun&) = delete;
    ~SingleRun();

    // Answers whether the folder is this run's now; else the running program has taken the link. A program that is
    // about to end is waited for. Throws if the folder stays taken: the other one doesn't answer, or there is no link
    // to hand over.
    bool Begin(const std::optional<std::string>& link, std::chrono::milliseconds patience = std::chrono::seconds(10));
    // Takes the links of later starts, from now on and until this run ends.
    void Listen(std::function<void(const std::string& link)> take);

private:
    bool TryLock();
    bool HandOver(const std::string& link) const;
    void TakeLinks() const;

    std::filesystem::path _folder;
    int _lock = -1, _door = -1;
    std::function<void(const std::string& link)> _take;
    Disposables _watches;
};

} // namespace Corvanne
