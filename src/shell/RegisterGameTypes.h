#pragma once

class Types;

// Every type of the game that data may name.
void RegisterGameTypes(Types& types);
