namespace Korvu.Game.Backend;

/// <summary>What the server has stored for this player.</summary>
public sealed class UserPlayerHolder
{
    public AllPlayfabCardInventoryData userPlayfabInventoryCardData = new();
}
