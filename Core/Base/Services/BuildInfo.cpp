#include "Core/Base/Services/BuildInfo.hpp"

#include "Engine/Assets/Assets.hpp"

#include <optional>
#include <stdexcept>

namespace Corvanne::Core {

namespace {

constexpr std::string_view FileName = "BuildInfo.json";

struct Record {
    bool isValid = true;
    std::string version;
    int number = 0;
    BuildType type = BuildType::Development;
    Environment environment = Environment::Staging;
    Distributor distributor = Distributor::Firebase;
    std::string branch, commit, notes;
    std::uint64_t runId = 0;
    std::string actor;
    std::string submodules;
    std::vector<std::string> submodulesList;

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("VERSION", &Record::version);
        table.Member("NUMBER", &Record::number);
        table.Member("BUILD_TYPE", &Record::type);
        table.Member("ENVIRONMENT", &Record::environment);
        table.Member("DISTRIBUTOR", &Record::distributor);
        table.Member("BRANCH", &Record::branch);
        table.Member("COMMIT", &Record::commit);
        table.Member("NOTES", &Record::notes);
        table.Member("RUN_ID", &Record::runId);
        table.Member("ACTOR", &Record::actor);
        table.Member("SUBMODULES", &Record::submodules);
        table.LeaveOut(&Record::isValid);
        table.LeaveOut(&Record::submodulesList);
    }
};
std::optional<Record> info;

// "Board|Menu\nold|Sounds": the pipeline can't write line breaks as such.
std::vector<std::string> Split(std::string text)
{
    if (text.empty())
        return {};
    for (auto at = text.find("\\n"); at != text.npos; at = text.find("\\n", at))
        text.replace(at, 2, "\n");
    std::vector<std::string> entries(1);
    for (char letter : text) {
        if (letter == '|')
            entries.emplace_back();
        else
            entries.back() += letter;
    }
    return entries;
}

Record Parse(std::string_view json)
{
    Record record;
    Utilities::JsonReader reader(std::string(FileName), {.skipNulls = false, .refuseUnknownKeys = true});
    reader.Read(Utilities::ParseJson(json, FileName), record);
    record.submodulesList = Split(record.submodules);
    return record;
}

Record Unknown()
{
    Record record;
    record.isValid = false;
    record.version = "0.0.0-d";
    return record;
}

const Record& Info()
{
    if (!info)
        BuildInfo::Load(Assets::Exists(FileName) ? Assets::Text(FileName) : "");
    return *info;
}

} // namespace

bool IsStore(Distributor distributor)
{
    switch (distributor) {
    case Distributor::Firebase:
        return false;
    case Distributor::GooglePlay:
    case Distributor::AppleStore:
        return true;
    }
    throw std::invalid_argument("distributor");
}

void BuildInfo::Load(std::string_view json)
{
    try {
        info = Parse(json);
    } catch (const Utilities::JsonError&) {
        info = Unknown(); // a build that nobody described is a developer's own
    }
}
void BuildInfo::BeDevelopment()
{
    Info();
    info->type = BuildType::Development;
}
void BuildInfo::Forget() { info.reset(); }

bool BuildInfo::IsValid() { return Info().isValid; }
const std::string& BuildInfo::Version() { return Info().version; }
int BuildInfo::Number() { return Info().number; }
BuildType BuildInfo::Type() { return Info().type; }
Environment BuildInfo::Environment() { return Info().environment; }
Distributor BuildInfo::Distributor() { return Info().distributor; }
const std::string& BuildInfo::Branch() { return Info().branch; }
const std::string& BuildInfo::Commit() { return Info().commit; }
const std::string& BuildInfo::Notes() { return Info().notes; }
std::uint64_t BuildInfo::RunId() { return Info().runId; }
const std::string& BuildInfo::Actor() { return Info().actor; }
const std::vector<std::string>& BuildInfo::Submodules() { return Info().submodulesList; }

} // namespace Corvanne::Core
