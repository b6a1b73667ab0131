namespace Korvu.Game.PlayerData;

/// <summary>The player's creatures by their id.</summary>
public sealed class OrganizedKorvuItemData
{
    public readonly Dictionary<int, FullKorvuItem> allKorvuIDDictionary = [];

    /// <summary>Refuses an id that is already there.</summary>
    public void OrganizeData(List<FullKorvuItem> data)
    {
        foreach (var item in data)
            allKorvuIDDictionary.Add(item.playfabData.kavomariID, item);
    }
}
