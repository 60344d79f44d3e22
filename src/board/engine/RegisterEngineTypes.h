#pragma once

class Types;

// Names the engine's own configurations.
void RegisterEngineTypes(Types& types);
