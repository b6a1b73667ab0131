using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Collection;

static class CollectionExhibits
{
    [Exhibit("collection")]
    static void Creatures(ExhibitRoom room)
    {
        var korvuService = KorvuService.instance;
        // The first creature has wings, which makes it the widest of all.
        (string Name, int AppearanceId)[] samples = [("Biscuit", 44), ("Mothball", 11), ("Domino", 12),
            ("Sir Wags", 13), ("Lollipop", 14)];
        korvuService.korvuInventoryItems = new();
        korvuService.korvuInventoryItems.OrganizeData([.. samples.Select((sample, i) =>
        {
            var appearance = korvuService.allKorvuAppearanceData[sample.AppearanceId];
            return new FullKorvuItem(new()
            {
                kavomariID = 10 + i, korvuName = sample.Name, diciplineID = (int)DisciplineEnum.Raderidaz + i,
                kavomariAttributes = [.. appearance.GetTraitNames().Select(korvuService.GetCardSetIDFromTrait)],
            }, appearance);
        })]);
        ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots =
            [.. samples.Select(
                static (_, i) => new KorvuSlotsPlayfabData.ActiveSlotData { slotID = i, korvuID = 10 + i })];
        room.Panels.Show(Hub_UIPanelIds.Kavomari);
    }

    [Exhibit("collection-filters")]
    static void Filters(ExhibitRoom room)
    {
        Creatures(room);
        room.Panels.GetPanel<PNL_Kavomari>().UI_ToggleFiltersActive();
    }

    [Exhibit("KavomariRetirement")]
    static void Retirement(ExhibitRoom room) =>
        room.Panels.GetPopup<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement)
            .Show(LocIDs.Armory_RetireKavomari, LocIDs.Armory_RetireKavomariBody, bodyExtraText: " ").Forget();

    /// <summary>Shows the labels of all traits and disciplines, in the smallest width that the game uses.</summary>
    [Exhibit("trait-slips")]
    static void TraitLabels(ExhibitRoom room)
    {
        const int Columns = 6;
        var wall = room.Screen.AddArea("Wall");
        wall.Fill();
        wall.Object.LocalScale = new(0.9f);
        foreach (var (i, set) in KorvuService.instance.cardSets.allCardSets.Where(
            static set => set.currentId > 0).Index())
        {
            var label = PF_TraitDisplay.AddTo(wall.Object);
            label.Area.PlaceTopLeft(20 + i % Columns * 314, i / Columns * 74 - 50, 292, 70);
            label.Setup(set);
        }
    }
}
