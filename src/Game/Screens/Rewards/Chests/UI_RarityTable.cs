/*
 * Shows the chance of each rarity as a stack of rows. PopulateRarityTable removes the old rows and
 * has PopulateRarityElements create one for each entry, then correct the rounded percentages.
 */
namespace Korvu.Game.Screens.Rewards.Chests;

public sealed class UI_RarityTable : Component
{
    const float RowHeight = 84;

    public RectTransform rarityElementContainer = null!;
    public Template rarityElementPrefab = UI_RarityTableElement.Template;
    public RarityTableData rarityTableData;
    public List<UI_RarityTableElement> rarityTableElements = [];

    internal static UI_RarityTable AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Rarities");
        area.Fill();
        area.Object.Add<StackLayout>(static layout => (layout.StretchesChildren, layout.Spacing) = (true, new(6)));
        return area.Object.Add<UI_RarityTable>(table => table.rarityElementContainer = area);
    }

    public void PopulateRarityTable(RarityTableData _rarityData)
    {
        rarityTableData = _rarityData;
        ClearActiveRarityElements();
        PopulateRarityElements(_rarityData);
    }

    public void ClearActiveRarityElements()
    {
        foreach (var row in rarityTableElements)
            row.Object.Destroy();
        rarityTableElements.Clear();
    }

    /// <summary>
    /// Expects an empty list: the sum covers only the new rows, while the gem index and the search
    /// for the last row use the whole list.
    /// </summary>
    public void PopulateRarityElements(RarityTableData _rarityData)
    {
        var totalPercentage = 0d;
        foreach (var entry in _rarityData.entries)
        {
            var row = rarityElementPrefab.Instantiate<UI_RarityTableElement>(rarityElementContainer.Object);
            RectTransform.Of(row.Object).SizeDelta = new(0, RowHeight);
            row.PopulteRarityElement(entry);
            // The count before adding is the index of the row, so entries must come in the order
            // of the gems.
            row.SetRarityLevel(rarityTableElements.Count);
            rarityTableElements.Add(row);
            totalPercentage += row.roundedDisplayValue;
        }
        // Three chances of 33.3 add up to 99.9, so the last one becomes 33.4. Rows at 0 are passed
        // over, so that an impossible rarity doesn't appear possible.
        var lastPossibleRarity = rarityTableElements.FindLast(static row => row.roundedDisplayValue != 0);
        if (totalPercentage == 100 || lastPossibleRarity is null)
            return;
        // Without this correction, the rounded chances may not add up to 100%.
        lastPossibleRarity.roundedDisplayValue += 100 - totalPercentage;
        lastPossibleRarity.RefreshAmount();
    }
}
