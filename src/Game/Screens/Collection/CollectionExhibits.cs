/*
 * Fills the collection screens with sample data so that they can be shown without a server. The
 * main exhibit writes its samples into the shared KorvuService and the user's slot data, then
 * opens the panel that displays them. The filter exhibit builds on it, while the other two show a
 * retirement popup and a grid of trait labels on their own.
 */
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Collection;

static class CollectionExhibits
{
    [Exhibit("collection")]
    static void KorvuCollection(ExhibitWithoutServer room)
    {
        // The inventory and the slots both derive their ids from this number, so the five samples
        // have the ids 10 to 14 in both places.
        const int FirstKorvuId = 10;
        var korvuService = KorvuService.instance;
        (string Name, int AppearanceId)[] sampleKorvu = [("Biscuit", 44), ("Mothball", 11), ("Domino", 12),
            ("Sir Wags", 13), ("Lollipop", 14)];
        korvuService.korvuInventoryItems = new();
        korvuService.korvuInventoryItems.OrganizeData([.. sampleKorvu.Select((sample, i) =>
        {
            var appearance = korvuService.allKorvuAppearanceData[sample.AppearanceId];
            return new FullKorvuItem(new()
            {
                kavomariID = FirstKorvuId + i, korvuName = sample.Name,
                diciplineID = (int)DisciplineEnum.Raderidaz + i,
                kavomariAttributes = [.. appearance.GetTraitNames().Select(korvuService.GetCardSetIDFromTrait)],
            }, appearance);
        })]);
        // Each sample gets its own slot: slot 0 holds Korvu 10, slot 4 holds Korvu 14.
        ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots =
            [.. sampleKorvu.Select(static (_, i) =>
                new KorvuSlotsPlayfabData.ActiveSlotData { slotID = i, korvuID = FirstKorvuId + i })];
        room.Panels.Show(Hub_UIPanelIds.Kavomari);
    }

    [Exhibit("collection-filters")]
    static void CollectionWithFilters(ExhibitWithoutServer room)
    {
        // The panel must be filled and shown before its filter sheet is toggled.
        KorvuCollection(room);
        room.Panels.GetPanel<PNL_Kavomari>().UI_ToggleFiltersActive();
    }

    [Exhibit("KavomariRetirement")]
    static void RetirementQuestion(ExhibitWithoutServer room) =>
        room.Panels.GetPopup<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement)
            .Show(LocIDs.Armory_RetireKavomari, LocIDs.Armory_RetireKavomariBody, bodyExtraText: " ").Forget();

    [Exhibit("trait-slips")]
    static void TraitLabels(ExhibitWithoutServer room)
    {
        const int Columns = 6;
        var labelGrid = room.Screen.AddArea("LabelGrid");
        labelGrid.Fill();
        labelGrid.Object.LocalScale = new(0.9f);
        // The index is counted after the sets without a positive id are dropped, so they leave no
        // gaps in the grid.
        foreach (var (i, cardSet) in KorvuService.instance.cardSets.allCardSets.Where(
            static cardSet => cardSet.currentId > 0).Index())
        {
            var label = PF_TraitDisplay.AddTo(labelGrid.Object);
            // Index 7 lies in column 1 of row 1, so its left edge is 20 + 314 = 334 and its top is
            // 74 - 50 = 24.
            label.Area.PlaceTopLeft(20 + i % Columns * 314, i / Columns * 74 - 50, 292, 70);
            label.Setup(cardSet);
        }
    }
}
