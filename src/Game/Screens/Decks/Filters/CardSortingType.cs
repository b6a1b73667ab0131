namespace Korvu.Game.Screens.Decks;

/// <summary>Only the sort types ManaCost and Rarity have an effect.</summary>
public sealed class CardSortingType(CardFilterType sortType, bool ascending)
{
    public CardFilterType sortType = sortType;
    public bool ascending = ascending;
}
