namespace Korvu.Game.Screens.Decks;

/// <summary>An order of cards. Only mana cost and rarity make one.</summary>
public sealed class CardSortingType(CardFilterType sortType, bool ascending)
{
    public CardFilterType sortType = sortType;
    public bool ascending = ascending;
}
