using Korvu.Game.Backend;
using Korvu.Game.Collection;
using Korvu.Game.Showroom;
using Korvu.Game.UI;

namespace Korvu.Game.Screens.Collection;

static class CollectionExhibits
{
    [Exhibit("collection")]
    static void House(Room room)
    {
        var korvus = KorvuService.instance;
        string[] names = ["Biscuit", "Mothball", "Domino", "Sir Wags", "Lollipop"];
        korvus.korvuInventoryItems = new();
        korvus.korvuInventoryItems.OrganizeData([.. names.Select((name, i) => new FullKorvuItem(new()
        {
            kavomariID = 10 + i, korvuName = name, diciplineID = (int)DisciplineEnum.Raderidaz + i,
            kavomariAttributes = [.. korvus.allKorvuAppearanceData[10 + i].GetTraitNames().Select(korvus.GetCardSetIDFromTrait)],
        }, korvus.allKorvuAppearanceData[10 + i]))]);
        ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots = [.. names.Select((_, i) => new KorvuSlotsPlayfabData.ActiveSlotData { slotID = i, korvuID = 10 + i })];
        room.Panels.Show(Hub_UIPanelIds.Kavomari);
    }

    [Exhibit("collection-filters")]
    static void Search(Room room)
    {
        House(room);
        room.Panels.GetPanel<PNL_Kavomari>().UI_ToggleFiltersActive();
    }
}
