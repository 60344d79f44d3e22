/*
 * Declares the function that enters the platform's script types in a registry.
 */
#pragma once

class Types;

void RegisterPlatformTypes(Types& types);
