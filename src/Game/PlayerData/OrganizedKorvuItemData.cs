/*
 * Indexes Korvu by the id in their server record; a repeated id throws, also across calls, because
 * OrganizeData uses Add.
 */
namespace Korvu.Game.PlayerData;

/// <summary>The player's Korvu by their ids.</summary>
public sealed class OrganizedKorvuItemData
{
    public readonly Dictionary<int, FullKorvuItem> allKorvuIDDictionary = [];

    public void OrganizeData(List<FullKorvuItem> data)
    {
        foreach (var korvu in data)
            allKorvuIDDictionary.Add(korvu.playfabData.kavomariID, korvu);
    }
}
