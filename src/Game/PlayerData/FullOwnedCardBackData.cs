namespace Korvu.Game.PlayerData;

/// <summary>A card back that the player owns. Its data is null if the game has no such card back.</summary>
public sealed class FullOwnedCardBackData(int cardBackID, LocalCardBackData? localCardBackData)
{
    public int cardBackID = cardBackID;
    public LocalCardBackData? localCardBackData = localCardBackData;
}
