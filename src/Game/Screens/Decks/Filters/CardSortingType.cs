namespace Korvu.Game.Screens.Decks;

/// <summary>An order for cards. Only the mana cost and the rarity are supported.</summary>
public sealed class CardSortingType(CardFilterType sortType, bool ascending)
{
    public CardFilterType sortType = sortType;
    public bool ascending = ascending;
}
