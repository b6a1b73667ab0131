/*
 * Shows a popup with a rarity table for each attribute category and refills the tables whenever it
 * is shown. Template builds the trays and stores each table under its category;
 * PopulateRarityTables groups the trait rows by the same strings, so a row's category must be one
 * of AttributeTraits.attributes or the dictionary lookup throws. The shares count traits and
 * ignore any weights.
 */
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Rewards.Chests;

namespace Korvu.Game.Screens.Creation;

/// <summary>Shows the percentages of common, rare, epic and legendary traits in each category.</summary>
public sealed class KorvCreation_TraitRarities : PNL_YesNoPopup
{
    const int RarityCount = 4;

    readonly Dictionary<string, UI_RarityTable> tablesByCategory = [];

    public static new UIPanelReference Template =>
        UIPanelReference.Create<KorvCreation_TraitRarities>(General_UIPanelIds.Traits, static panel =>
        {
            var board = panel.AddPopupFrame(new(1560, 850), LocIDs.Collection_KavomariTraits, text: 0, Palette.Green);
            for (var i = 0; i < AttributeTraits.attributes.Count; i++)
            {
                var category = AttributeTraits.attributes[i];
                var tray = board.Object.AddTray();
                // Three trays fit in a row. For i = 4, column 1 and row 1 give x = 48 + 492 = 540
                // and y = 98 + 352 = 450.
                tray.Area.PlaceTopLeft(48 + i % 3 * 492, 98 + i / 3 * 352, 480, 340);
                tray.Object.AddLabel(PF_TraitPipTweenController.GetCategoryNameId(category),
                    TextStyle.PaperTitle with { Size = 40 })
                    .Area.PlaceTopLeft(20, 8, 440, 56);
                var tableArea = tray.Object.AddArea("Rows");
                tableArea.PlaceTopLeft(24, 66, 600, 354);
                tableArea.Object.LocalScale = new(0.72f);
                panel.tablesByCategory[category] = UI_RarityTable.AddTo(tableArea.Object);
            }
            board.Object.AddCloseButton(panel.UI_ClosePopup_Cancel);
        });

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        PopulateRarityTables();
    }

    void PopulateRarityTables()
    {
        var korvuService = KorvuService.instance;
        // A lookup has no empty groups, so the divisor is at least 1. If 5 of a category's 20
        // traits have one rarity, its entry is 5 / 20f = 0.25; without the cast, integer division
        // would give 0.
        foreach (var raritiesInCategory in korvuService.korvuTraitWeights.allKorvuTraitLocalData.ToLookup(
            static row => row.attributeTrait, row => korvuService.GetTraitRarity(row.name)))
            tablesByCategory[raritiesInCategory.Key]
                .PopulateRarityTable(new([.. Enumerable.Range(0, RarityCount)
                    .Select(rarity => new RarityTableData.RarityTableEntry(
                        new LocID($"DeckBuilding_Rarity_{(KorvuRarityEnum)rarity}"),
                        raritiesInCategory.Count(traitRarity => (int)traitRarity == rarity)
                            / (float)raritiesInCategory.Count()))]));
    }
}
