namespace Korvu.Game.PlayerData;

/// <summary>The player's creatures by their ids.</summary>
public sealed class OrganizedKorvuItemData
{
    public readonly Dictionary<int, FullKorvuItem> allKorvuIDDictionary = [];

    /// <summary>Throws an exception if two creatures have the same id.</summary>
    public void OrganizeData(List<FullKorvuItem> data)
    {
        foreach (var item in data)
            allKorvuIDDictionary.Add(item.playfabData.kavomariID, item);
    }
}
