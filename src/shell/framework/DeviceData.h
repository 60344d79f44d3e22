#pragma once

#include <filesystem>
#include <string>

class Device;

// What the game keeps on the device beside its stored values.
namespace Quorvix::DeviceData {

// The device's name for people and logs, from which its own identifier cannot be told: 32 hexadecimal digits.
std::string DeviceId();

// Where key-value stores lie. They are open while the game runs, and are emptied by their own DeleteAll.
std::filesystem::path StoreFolder(const Device& device);
// Deletes all other files that the game keeps on the device, its cache included.
void Clear();

}  // namespace Quorvix::DeviceData
