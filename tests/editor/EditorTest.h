#pragma once

#include <gtest/gtest.h>

#include "board/model/building/GameBoardCreator.h"
#include "board/model/config/LevelCatalogue.h"
#include "board/model/config/LevelFile.h"
#include "editor/EditModeController.h"
#include "editor/EditableFields.h"
#include "editor/EditorController.h"
#include "editor/EditorInputController.h"
#include "editor/modes/ItemEditingController.h"
#include "kit/Text.h"
#include "kit/TypeName.h"
#include "tests/support/TestServices.h"
#include "tests/support/board/BoardFactories.h"

// A level in the level editor, without a screen.
//
//     Open("River River Ground");
//     Choose(EditMode::River, {{"mode", "SettingRiverDirection"}});
//     Click({0, 0});
struct EditorTest : testing::Test {
    TestServices services;
    BoardFactories factories;
    LevelCatalogue levels;
    BoardConfig level;
    std::unique_ptr<EditorController> editor;

    EditorTest() { ServiceLocator::Register(levels); }

    // Opens a level of these squares, row by row. The items of a square are joined by "+", starting with its floor.
    void Open(std::string_view rows, int width) {
        level = {};
        level.boardWidth = width;
        for (const std::string& square : Split(rows, " ")) {
            CellConfig& cell = level.cells.emplace_back();
            for (const std::string& id : Split(square, "+")) {
                const BaseItemConfig& item = *levels.Items().Find(id);
                (IsCellLayer(item.GetItemType()) ? cell.cItemsArr : cell.itemsArr).emplace_back(item);
            }
        }
        Open(level);
    }
    void Open(BoardConfig& opened) {
        editor = std::make_unique<EditorController>(opened, *levels.Items().Find("Ground"));
        editor->Start();
        editor->Update(0);
    }

    void Choose(EditMode mode, const std::vector<std::pair<std::string, std::string>>& values = {}) {
        editor->GetSystem<EditModeController>()->SetMode(mode);
        editor->Update(0);
        for (const auto& [path, value] : values) EXPECT_TRUE(Set(path, value)) << path;
    }
    bool Set(std::string_view path, const std::string& value = {}) {
        for (const Ref<EditorGameplaySystem>& system : editor->GetSystem<EditModeController>()->CurrentControllers())
            if (SetEditableField(*system, path, value)) return true;
        return false;
    }
    void Click(IntVector2 position, EditorInputCommand::Button button = EditorInputCommand::Button::Left) {
        editor->GetSystem<EditorInputController>()->Apply({button, position});
        editor->Update(0);
    }
    void RightClick(IntVector2 position) { Click(position, EditorInputCommand::Button::Right); }
    std::string Description() const {
        return editor->GetSystem<EditModeController>()->CurrentControllers().front()->Description();
    }

    std::string Items(int cellIndex) const {
        const CellConfig& cell = editor->GetBoardConfig().cells.at(cellIndex);
        std::string text;
        for (const auto* layer : {&cell.cItemsArr, &cell.itemsArr})
            for (const ItemReference& item : *layer) text += (text.empty() ? "" : "+") + item.Id();
        return text;
    }
};
