#pragma once

class Types;

// The scripts of the runtime that templates can name.
void RegisterRuntimeTypes(Types& types);
