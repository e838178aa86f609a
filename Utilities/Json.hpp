// Reading and writing values as JSON text. What a class keeps is listed in its member table (MemberTable.hpp); types
// with a form of their own specialise JsonValue. Key order is kept.
#pragma once

#include "Utilities/JsonReader.hpp"
#include "Utilities/JsonValues.hpp"
#include "Utilities/MemberCheck.hpp"
