#pragma once

class Types;

void RegisterUiTypes(Types& types);
