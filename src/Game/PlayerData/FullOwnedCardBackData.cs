namespace Korvu.Game.PlayerData;

/// <summary>A card back that the player owns. The data is null if the table does not contain it.</summary>
public sealed class FullOwnedCardBackData(int cardBackID, LocalCardBackData? localCardBackData)
{
    public int cardBackID = cardBackID;
    public LocalCardBackData? localCardBackData = localCardBackData;
}
