#include "core/list/ListSetup.h"

#include "core/list/TableCell.h"
#include "core/list/TableManager.h"
#include "engine/object/Describe.h"
#include "engine/ui/ScrollView.h"

void RegisterListTypes()
{
    RegisterType<Table::TableCell>("TableCell");
    RegisterType<Table::TableManager>("TableManager");
}
