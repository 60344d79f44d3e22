#pragma once

#include <string>

// A new identifier that no other device will make either: 36 characters, hyphens included.
std::string NewGuid();
