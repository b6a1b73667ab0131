/*
 * Keeps owned card backs by id for CheckIfOwned and in a list by order of adding; adding an id
 * twice throws and leaves both unchanged.
 */
namespace Korvu.Game.PlayerData;

public sealed class OrganizedOwnedCardBackData
{
    public readonly Dictionary<int, FullOwnedCardBackData> allCardBacksByID = [];
    public readonly List<FullOwnedCardBackData> allCardBacksByList = [];

    public bool CheckIfOwned(int cardBackID) => allCardBacksByID.ContainsKey(cardBackID);

    public void AddOwnedCardBack(FullOwnedCardBackData cardBack)
    {
        allCardBacksByID.Add(cardBack.cardBackID, cardBack);
        allCardBacksByList.Add(cardBack);
    }
}
