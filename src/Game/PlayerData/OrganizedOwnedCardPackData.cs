namespace Korvu.Game.PlayerData;

/// <summary>The player's unopened packs, by item id.</summary>
public sealed class OrganizedOwnedCardPackData
{
    public readonly Dictionary<string, FullOwnedCardPackData> allPackByItemID = [];
}
