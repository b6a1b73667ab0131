namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>
/// A table with the chance of each card rarity in a chest. The rounded percentages always add up to 100.
/// </summary>
public sealed class UI_RarityTable : Component
{
    const float RowHeight = 84;

    public RectTransform rarityElementContainer = null!;
    public Template rarityElementPrefab = UI_RarityTableElement.Template;
    public RarityTableData rarityTableData;
    public List<UI_RarityTableElement> rarityTableElements = [];

    internal static UI_RarityTable AddTo(SceneObject parent)
    {
        var rows = parent.AddArea("Rarities");
        rows.Fill();
        rows.Object.Add<StackLayout>(static column => (column.StretchesChildren, column.Spacing) = (true, new(6)));
        return rows.Object.Add<UI_RarityTable>(table => table.rarityElementContainer = rows);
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

    public void PopulateRarityElements(RarityTableData _rarityData)
    {
        var sum = 0d;
        foreach (var entry in _rarityData.entries)
        {
            var row = rarityElementPrefab.Instantiate<UI_RarityTableElement>(rarityElementContainer.Object);
            RectTransform.Of(row.Object).SizeDelta = new(0, RowHeight);
            row.PopulteRarityElement(entry);
            row.SetRarityLevel(rarityTableElements.Count);
            rarityTableElements.Add(row);
            sum += row.roundedDisplayValue;
        }
        if (sum == 100 || rarityTableElements.FindLast(static row => row.roundedDisplayValue != 0) is not { } last)
            return;
        last.roundedDisplayValue += 100 - sum;
        last.RefreshAmount();
    }
}
