namespace Korvu.Game.Screens.Decks;

/// <summary>How to sort cards. Only the types ManaCost and Rarity have an effect.</summary>
public sealed class CardSortingType(CardFilterType sortType, bool ascending)
{
    public CardFilterType sortType = sortType;
    public bool ascending = ascending;
}
