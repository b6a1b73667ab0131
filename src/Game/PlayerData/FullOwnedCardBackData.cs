namespace Korvu.Game.PlayerData;

public sealed class FullOwnedCardBackData(int cardBackID, LocalCardBackData? localCardBackData)
{
    public int cardBackID = cardBackID;

    /// <summary>Null if the game has no card back with this id.</summary>
    public LocalCardBackData? localCardBackData = localCardBackData;
}
