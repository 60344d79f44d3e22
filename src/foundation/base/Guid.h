#pragma once

#include <string>

// A new identifier that no other device makes either, in its form of 36 characters with hyphens.
std::string NewGuid();
