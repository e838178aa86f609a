/*
 * Stores notifications as one binary block: a version byte, a 32-bit count, then the records one
 * after another. Nothing in the file names its fields, so ReadAll must read in exactly the order
 * in which Serialize writes. Scheduled isn't stored and comes back false.
 */
#include "Core/Outside/Notifications/DefaultSerializer.hpp"

#include "CampaignSdk/BinaryStorage/BinaryStream.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {

namespace {

constexpr std::uint8_t Version = 0;

// A flag goes ahead of the number: 7 is written as true and 7, an absent number as false alone.
// ReadNumber must therefore stop after a false flag.
void Write(Orbisk::BinaryWriter& writer, std::optional<int> number)
{
    writer.Write(number.has_value());
    if (number)
        writer.Write(std::int32_t{*number});
}

std::optional<int> ReadNumber(Orbisk::BinaryReader& reader)
{
    bool isThere = false;
    std::int32_t number = 0;
    reader.Read(isThere);
    if (!isThere)
        return {};
    reader.Read(number);
    return number;
}

std::vector<GameNotification> ReadAll(const std::string& bytes)
{
    Orbisk::BinaryReader reader(bytes);
    std::uint8_t version = 0;
    reader.Read(version);
    std::vector<GameNotification> notifications(static_cast<std::size_t>(reader.ReadCount()));
    for (auto& notification : notifications) {
        notification.Id = ReadNumber(reader);
        for (auto text : {&notification.Title, &notification.Body, &notification.Subtitle, &notification.Group})
            *text = reader.ReadName();
        notification.BadgeNumber = ReadNumber(reader);
        std::int64_t ticks = 0;
        reader.Read(ticks);
        // Ticks are stored in local time and turned back here. At two hours ahead of UTC, 12:00
        // UTC is stored as 14:00 and read as 12:00 UTC again.
        notification.DeliveryTime = Utilities::DateTime(ticks, Utilities::DateTimeKind::Local).ToUtc();
    }
    return notifications;
}

} // namespace

void DefaultSerializer::Serialize(const std::vector<GameNotification>& notifications) const
{
    Orbisk::BinaryWriter writer;
    writer.Write(Version);
    writer.Write(static_cast<std::int32_t>(notifications.size()));
    for (auto& notification : notifications) {
        Write(writer, notification.Id);
        for (auto text : {&notification.Title, &notification.Body, &notification.Subtitle, &notification.Group})
            writer.WriteName(*text);
        Write(writer, notification.BadgeNumber);
        writer.Write(notification.DeliveryTime.ToLocal().Ticks());
    }
    Utilities::SafeFile::Write(_file, writer.Bytes());
}

std::optional<std::vector<GameNotification>> DefaultSerializer::Deserialize() const
{
    auto bytes = Utilities::SafeFile::Read(_file);
    // A missing or empty file means that nothing was saved, while a saved empty list comes back as
    // an empty vector.
    if (!bytes || bytes->empty())
        return {};
    try {
        return ReadAll(*bytes);
    } catch (const std::exception& problem) {
        // Whatever went wrong is thrown anew with the path in front, so the log tells which file
        // is damaged.
        throw std::runtime_error(_file.string() + ": " + problem.what());
    }
}

} // namespace Corvanne::Core
