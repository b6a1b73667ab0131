namespace Korvu.Game.PlayerData;

/// <summary>A card back that the player owns, with its row of the table if it has one.</summary>
public sealed class FullOwnedCardBackData(int cardBackID, LocalCardBackData? localCardBackData)
{
    public int cardBackID = cardBackID;
    public LocalCardBackData? localCardBackData = localCardBackData;
}
