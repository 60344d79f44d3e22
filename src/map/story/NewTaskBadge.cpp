/*
 * Shows a badge while a stored flag marks a new task as unseen; SetUnseen only writes the flag and
 * Update polls it, so neither needs to know the other.
 */
#include "map/story/NewTaskBadge.h"

#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"

const Named<NewTaskBadge, Base> named("NewTaskBadge");

namespace {

const PersistentInt hasUnseenNewTask("HasUnseenNewTask");

}  // namespace

void NewTaskBadge::SetUnseen(bool isUnseen) { hasUnseenNewTask.Set(isUnseen ? 1 : 0); }

void NewTaskBadge::Update() { badge->SetActive(hasUnseenNewTask.Get() == 1); }

void NewTaskBadge::Describe(Fields& field) {
    Base::Describe(field);
    field("badge", badge);
}
