/*
 * Checks that the serializer reports unreadable text by its result instead of throwing, and that
 * offers can be read from JSON and written back.
 */
#include "Core/Base/Config/DefaultJsonSerializer.hpp"
#include "Core/Base/Profile/BundleDataModel.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Core {

TEST(JsonSerializer, AnswersFalseAndGivesNothingForWhatItCannotRead)
{
    DefaultJsonSerializer serializer;
    int number = 5;
    // A fraction is rounded for an int, 3.5 giving 4.
    EXPECT_TRUE(serializer.TryDeserialize("3.5", number));
    EXPECT_EQ(number, 4);
    std::vector<int> numbers{1};
    for (auto text : {"{", "", "[1,\"x\"]", "[1] 2", "[null]"}) {
        // Failure also empties the target; the 1 it held at first is gone.
        EXPECT_FALSE(serializer.TryDeserialize(text, numbers)) << text;
        EXPECT_TRUE(numbers.empty());
    }
    std::unique_ptr<BundleDataModel> offer;
    // Progress is accepted as a bare number but written as an object with Value.
    EXPECT_TRUE(serializer.TryDeserialize(R"({"Spot":null,"CurrentStep":2,"Progress":3,"New":1})", offer));
    EXPECT_EQ(offer->CurrentStep, 2);
    EXPECT_EQ(serializer.Serialize(numbers), "[]");
    EXPECT_THAT(serializer.Serialize(*offer), testing::HasSubstr(R"("Progress":{"Value":3})"));
}

} // namespace Corvanne::Core
