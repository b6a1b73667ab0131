namespace Korvu.Game.PlayerData;

/// <summary>The player's packs by their item ids.</summary>
public sealed class OrganizedOwnedCardPackData
{
    public readonly Dictionary<string, FullOwnedCardPackData> allPackByItemID = [];
}
