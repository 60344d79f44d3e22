#pragma once

#include <filesystem>
#include <string>

class Device;

// What the game keeps on the device beside its stored values.
namespace Quorvix::DeviceData {

// A name for the device, for people and logs: 32 hexadecimal digits, which do not reveal its own identifier.
std::string DeviceId();

// The folder of the key-value stores. They are open while the game runs, so use their own DeleteAll to empty them.
std::filesystem::path StoreFolder(const Device& device);
// Deletes all other files that the game keeps on the device, its cache included.
void Clear();

}  // namespace Quorvix::DeviceData
